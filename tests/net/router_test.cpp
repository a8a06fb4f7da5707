// Messages on their way to the code that listens for them.
#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "net/messages/common.h"
#include "net/messages/goods.h"
#include "net/router/message_router.h"

namespace {

// Checks that the router cuts a message body into the form each listener's parameter asks for: one
// record, a RecordList or a raw MessageBody. Tests register the fixture's handlers, pass bodies to
// f_Router, and compare the short texts that the handlers add to heard. Because all handlers share
// that list, it also shows the order of the calls. The log recorder catches what the router
// reports instead of throwing.
struct RouterTest : testing::Test, Tracked {
  LogRecorder log;
  ccSocketMessagePool router{Connection::Game};
  std::vector<std::string> heard;

  void hear(std::string what) { heard.push_back(std::move(what)); }
  void onAttribute(const SC_UserAttr& attribute) { hear("a" + std::to_string(attribute.iValue)); }
  void onAttributes(const RecordList<SC_UserAttr>& all) { hear("n" + std::to_string(all.size())); }
  void onGoods(const RecordList<SC_ItemInit>& goods) {
    std::string text = std::to_string(goods.values[0]) + ":";
    for (const SC_ItemInit& item : goods) text += std::to_string(item.iNum);
    hear(text);
  }
  void onFight(const MessageBody& fight) {
    hear(std::to_string(fight.values[0]) + "/" + std::to_string(fight.bytes.size()));
  }
  void onResult(const stGameCommandReturn&) {}

  template <class Record>
  void send(CommandId command, const std::vector<Record>& records, int32_t value = 0) {
    const std::span all(records);
    EXPECT_TRUE(router.f_Router(command, messageBody(command, all, {.values = {value}})));
  }
};

const std::vector<SC_UserAttr> kAttributes = {{1, 10}, {2, 20}};

TEST_F(RouterTest, GivesEachListenerTheMessageInTheFormItTakes) {
  router.f_AddListener(SocketCommand::SC_UserAttr, this, &RouterTest::onAttribute);
  router.f_AddListener(SocketCommand::SC_UserAttr, this, &RouterTest::onAttributes);
  router.f_AddListener(SocketCommand::SC_ItemInfo, this, &RouterTest::onGoods);
  router.f_AddListener(SocketCommand::SC_FightRet, this, &RouterTest::onFight);

  send(SocketCommand::SC_UserAttr, kAttributes);
  // An empty list still reaches the handler that takes the whole list, as n0, but the one that
  // takes single records has nothing to be called for.
  send(SocketCommand::SC_UserAttr, std::vector<SC_UserAttr>());
  send(SocketCommand::SC_ItemInfo, std::vector<SC_ItemInit>{{1, 2, 3}, {4, 5, 6}}, 1);
  // Two little-endian integers, 5 and the length 2, then two bytes of content: the handler hears
  // 5/2.
  const uint8_t fight[] = {5, 0, 0, 0, 2, 0, 0, 0, 11, 12};
  EXPECT_TRUE(router.f_Router(SocketCommand::SC_FightRet, fight));
  EXPECT_EQ(heard, (std::vector<std::string>{"a10", "a20", "n2", "n0", "1:36", "5/2"}));

  EXPECT_FALSE(router.f_Router(SocketCommand::SC_CardInit, {}));
  // Both registrations must fail at once, not when a message arrives: the first handler takes
  // records of another type than the command's, the second command belongs to the chat connection
  // while this router serves the game.
  EXPECT_THROW(router.f_AddListener(SocketCommand::SC_CardInit, this, &RouterTest::onGoods),
               std::invalid_argument);
  EXPECT_THROW(router.f_AddListener(ChatSocketCommand::RC_Login, this, &RouterTest::onFight),
               std::invalid_argument);
}

TEST_F(RouterTest, ReportsABodyThatIsCutOff) {
  router.f_AddListener(SocketCommand::SC_UserAttr, this, &RouterTest::onAttribute);
  Bytes body = messageBody<SC_UserAttr>(SocketCommand::SC_UserAttr, kAttributes);
  body.pop_back();
  EXPECT_TRUE(router.f_Router(SocketCommand::SC_UserAttr, body));
  // One missing byte spoils the whole message: even the first record, which is complete, is not
  // delivered. f_Router still returns true, so the logged error is the only sign.
  EXPECT_TRUE(heard.empty());
  EXPECT_EQ(log.errors().size(), 1u);
}

// Changes the listeners of the message that it hears.
struct Changer : Tracked {
  RouterTest& test;
  // Owned here so that the first Changer can destroy a second listener whose turn in the same
  // round is still to come.
  std::unique_ptr<Changer> other;
  explicit Changer(RouterTest& test) : test(test) {
    test.router.f_AddListener(SocketCommand::SC_UserAttr, this, &Changer::onAttributes);
  }
  void onAttributes(const RecordList<SC_UserAttr>&) {
    test.hear("changer");
    test.router.f_AddListener(SocketCommand::SC_UserAttr, &test, &RouterTest::onAttribute);
    test.router.f_RemoveListener(SocketCommand::SC_UserAttr, *this);
    other = nullptr;
    // Thrown last, after the listeners have been changed, to show that the remaining ones are
    // called all the same.
    throw std::runtime_error("broken listener");
  }
};

TEST_F(RouterTest, ListenersMayComeAndGoWhileTheyAreCalled) {
  Changer changer(*this);
  changer.other = std::make_unique<Changer>(*this);
  router.f_AddListener(SocketCommand::SC_UserAttr, this, &RouterTest::onAttributes);
  send(SocketCommand::SC_UserAttr, kAttributes);
  // The fixture's onAttribute, added during this round, is not called until the next one.
  EXPECT_EQ(heard, (std::vector<std::string>{"changer", "n2"})) << "what is gone is not called";
  EXPECT_EQ(log.count("broken listener"), 1);
  heard.clear();
  send(SocketCommand::SC_UserAttr, kAttributes);
  // The Changer has removed itself, and onAttribute now follows onAttributes because it was
  // registered later.
  EXPECT_EQ(heard, (std::vector<std::string>{"n2", "a10", "a20"}));
}

}  // namespace
