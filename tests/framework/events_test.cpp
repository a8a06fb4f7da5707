// The event bus and the direct dispatcher.
#include <gtest/gtest.h>

#include "framework/events/event_dispatcher.h"
#include "framework/events/message_pool.h"

namespace {

// Writes down what it hears, and can do something at that moment.
struct Listener : Tracked {
  Listener(std::string& heard, char name) : heard(heard), name(name) {}
  void onEvent(const Arg& data) {
    heard += name + data.text();
    // The action is taken out before it runs, so an event it sets off itself finds nothing to do
    // and cannot loop.
    if (then) std::exchange(then, nullptr)();
  }
  // A new callback is built with each call. Removal still works because callbacks with the same
  // object and method count as equal.
  ccCallback callback() { return {this, &Listener::onEvent}; }
  std::string& heard;
  char name;
  std::function<void()> then;
};

// The listeners write into one string, so its letters show who heard what and in which order. It
// is declared before them because they keep a reference to it.
class EventsTest : public testing::Test {
 protected:
  std::string heard;
  Listener a{heard, 'a'}, b{heard, 'b'}, c{heard, 'c'};
  ccMessagePoolV2 bus;
  FLEventDispatcher dispatcher;
};

TEST_F(EventsTest, BusDeliversInItsUpdate) {
  // Without listeners nothing is queued, so the "0" does not turn up later either.
  EXPECT_EQ(bus.f_Broadcast("E", "0"), 0);
  bus.f_AddListener("E", a.callback());
  bus.f_AddListener("E", b.callback());
  EXPECT_EQ(bus.f_Broadcast("E", "1"), 1);
  // What is broadcast during an update is delivered in that same update, after the event in
  // progress: a1 b1 and then a2 b2.
  a.then = [&] { bus.f_Broadcast("E", "2"); };
  EXPECT_EQ(heard, "");
  bus.f_Update();
  EXPECT_EQ(heard, "a1b1a2b2");
  // Here the result is the number of handlers that ran, while f_Broadcast gave 1 for the same two
  // listeners.
  EXPECT_EQ(bus.f_ForceBroadcast("E", "3"), 2);
  EXPECT_EQ(heard, "a1b1a2b2a3b3");
}

TEST_F(EventsTest, BusQueuesARedrawOnce) {
  bus.f_BroadcastOnce("E");
  bus.f_AddListener("E", a.callback());
  bus.f_AddListener("F", b.callback());
  // Four calls leave two entries, E and F, in the order of their first call. After the update E
  // may be queued again.
  for (const char* event : {"E", "F", "E", "E"}) bus.f_BroadcastOnce(event);
  bus.f_Update();
  EXPECT_EQ(heard, "ab");
  bus.f_BroadcastOnce("E");
  bus.f_Update();
  EXPECT_EQ(heard, "aba");
}

TEST_F(EventsTest, BusSeesChangesAtOnce) {
  bus.f_AddListener("E", a.callback());
  bus.f_AddListener("E", b.callback());
  // The changes count for the event being delivered: b loses its turn, and c, added behind a,
  // still gets one.
  a.then = [&] {
    bus.f_RemoveListener("E", b.callback());
    bus.f_AddListener("E", c.callback());
  };
  bus.f_ForceBroadcast("E");
  EXPECT_EQ(heard, "ac");
}

TEST_F(EventsTest, BusCountsHandlersOneByOne) {
  // Removing and adding again must leave exactly one entry, which the two removals below show: the
  // first succeeds and the second finds nothing.
  bus.f_AddListener("E", a.callback());
  bus.f_RemoveListener("E", a.callback());
  bus.f_AddListener("E", a.callback());
  EXPECT_TRUE(bus.f_RemoveListener("E", a.callback()));
  EXPECT_FALSE(bus.f_RemoveListener("E", a.callback()));
  bus.f_ForceBroadcast("E");
  EXPECT_EQ(heard, "");
  // Two additions make two entries, so one removal leaves one and a is still heard once.
  bus.f_AddListener("E", a.callback());
  bus.f_AddListener("E", a.callback());
  bus.f_RemoveListener("E", a.callback());
  bus.f_Update();
  bus.f_ForceBroadcast("E");
  EXPECT_EQ(heard, "a");
}

TEST_F(EventsTest, RemovingAnEventDropsWhatIsQueuedForIt) {
  bus.f_AddListener("E", a.callback());
  bus.f_Broadcast("E", "1");
  // This removes the listeners of the event together with the queued "1". A listener added
  // afterwards must not receive it.
  bus.f_RemoveListener("E");
  EXPECT_EQ(bus.f_Broadcast("E", "2"), 0);
  bus.f_Update();
  bus.f_AddListener("E", b.callback());
  bus.f_Broadcast("E", "3");
  bus.f_Clear();  // what is queued still arrives
  bus.f_Update();
  EXPECT_EQ(heard, "b3");
}

TEST_F(EventsTest, OneFailureCostsNobodyElseTheirTurn) {
  const LogRecorder log;
  a.then = [] { throw std::runtime_error("坏了"); };
  bus.f_AddListener("E", a.callback());
  {
    // This listener dies at the end of the block while still registered, and the bus has to pass
    // over it.
    Listener gone{heard, 'x'};
    bus.f_AddListener("E", gone.callback());
  }
  bus.f_AddListener("E", b.callback());
  // The handler that throws counts as run, so a and b make 2. It had written its letter before it
  // threw.
  EXPECT_EQ(bus.f_ForceBroadcast("E"), 2);  // the one that is gone does not count
  bus.f_ForceBroadcast("E");
  EXPECT_EQ(heard, "abab");
  // The second broadcast adds no error, because a had already used up its action.
  EXPECT_EQ(log.errors(), std::vector<std::string>{"Listener: 坏了"});
}

TEST_F(EventsTest, DispatcherAppliesChangesBetweenDispatches) {
  // A second addition of the same callback changes nothing here, unlike on the bus: a hears each
  // event once.
  dispatcher.AddEventListener("E", a.callback());
  dispatcher.AddEventListener("E", a.callback());
  dispatcher.AddEventListener("E", b.callback());
  // Both changes wait for the end of the dispatch, so b still hears "1" and c only begins with
  // "2".
  a.then = [&] {
    dispatcher.RemoveEventListener("E", b.callback());
    dispatcher.AddEventListener("E", c.callback());
  };
  dispatcher.DispatchEvent("E", "1");
  EXPECT_EQ(heard, "a1b1");
  dispatcher.DispatchEvent("E", "2");
  EXPECT_EQ(heard, "a1b1a2c2");
  heard.clear();
  // Additions take effect before a dispatch and removals after it. That is why b hears "3"
  // although it was removed before, and why a would still hear an E sent at this point.
  dispatcher.RemoveEventListener("E", a.callback());
  dispatcher.AddEventListener("F", b.callback());
  dispatcher.RemoveEventListener("F", b.callback());
  dispatcher.DispatchEvent("F", "3");  // once, then removed; it also ends a's time
  dispatcher.DispatchEvent("F", "4");
  dispatcher.DispatchEvent("E", "5");
  EXPECT_EQ(heard, "b3c5");
}

}  // namespace
