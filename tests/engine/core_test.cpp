// Handles, callbacks, arguments, listener lists, field lists, texts, time and the log.
#include <thread>

#include "engine/core/arg.h"
#include "engine/core/callback.h"
#include "engine/core/clock.h"
#include "engine/core/fields.h"
#include "engine/core/format.h"
#include "engine/core/listeners.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/utf8.h"
#include "support/support.h"

namespace engine {
namespace {

using TextCallback = Callback<const std::string&, int>;

// Checks the core building blocks with small stand-alone types. Pages are tracked objects, so
// handles, callbacks and arguments that point to one can tell when it is gone. They write what
// reaches them into a text, which shows both which handler ran and in what order. Further down,
// plain integers serve as listeners, and clocks, random numbers and logs are made for each test,
// so no test leans on another.
struct Page : Tracked {
  void onText(const std::string& text, int) { seen += text; }
  void onNothing() { seen += "."; }
  void onDrop() {
    *own = nullptr;
    seen += "dropped";
  }
  std::string seen;
  // Has to point to a callback before onDrop runs, because onDrop writes through it.
  TextCallback* own = nullptr;
};
// Adds nothing but a type of its own, for narrowing handles and for the owner's name.
struct ShopPage : Page {};

TEST(Handle, ReadsAsNoneOnceTheObjectIsGone) {
  auto page = std::make_unique<ShopPage>();
  const Handle<Page> handle(page.get());
  EXPECT_EQ(handle.as<ShopPage>().get(), page.get());
  Page plain;
  // Narrowing looks at the real type, and a plain Page is no ShopPage.
  EXPECT_FALSE(Handle<Page>(&plain).as<ShopPage>());

  // The copy is a new object. Handles to it must not end when the original is deleted.
  Page copy = *page;  // has a life of its own
  const Handle<Page> ofCopy(&copy);
  page.reset();
  EXPECT_FALSE(handle);
  // A handle whose object is gone equals one that never had any.
  EXPECT_EQ(handle, Handle<Page>());
  // Using such a handle throws before the deleted object is touched.
  EXPECT_THROW(handle->onNothing(), GoneError);
  EXPECT_TRUE(ofCopy);
}

TEST(Callback, IsEqualWhenTargetAndMethodAre) {
  Page one, other;
  const TextCallback callback(&one, &Page::onText);
  EXPECT_EQ(callback, TextCallback(&one, &Page::onText));
  EXPECT_FALSE(callback == TextCallback(&one, &Page::onNothing));
  EXPECT_FALSE(callback == TextCallback(&other, &Page::onText));
  const auto function = [] {};
  const TextCallback closure(function);
  // Functions cannot be compared, so a closure equals only its own copies. Wrapping the same
  // lambda a second time gives a different callback.
  EXPECT_EQ(closure, TextCallback(closure));
  EXPECT_FALSE(closure == TextCallback(function));
  EXPECT_EQ(TextCallback(), TextCallback(nullptr));
}

TEST(Callback, TakesLeadingArgumentsAndFallsSilentWithItsOwner) {
  auto page = std::make_unique<ShopPage>();
  std::string heard;
  const TextCallback all(page.get(), &Page::onText);
  // The method takes no arguments, and both given ones are dropped for it. The closure below takes
  // only the first.
  const TextCallback none(page.get(), &Page::onNothing);
  const TextCallback closure(page.get(), [&](std::string_view text) { heard += text; });
  // Without an owner nothing can silence this one, so it is the only one heard after the page is
  // gone.
  const TextCallback free([&] { heard += "!"; });
  const auto callEach = [&] {
    // The list holds copies, which have to follow the owner's life as well. The empty callback at
    // the end does nothing when called.
    for (const TextCallback& call : {all, none, closure, free, TextCallback()}) call("a", 1);
  };
  callEach();
  EXPECT_EQ(page->seen, "a.");
  EXPECT_EQ(heard, "a!");
  EXPECT_EQ(closure.ownerName(), "ShopPage");
  EXPECT_EQ(free.ownerName(), "");

  page.reset();
  callEach();
  EXPECT_EQ(heard, "a!!");
  EXPECT_FALSE(all);
  EXPECT_FALSE(closure);
}

TEST(Callback, SurvivesAHandlerThatDropsIt) {
  Page page;
  TextCallback method(&page, &Page::onDrop);
  page.own = &method;
  method("", 0);
  EXPECT_EQ(page.seen, "dropped");
  EXPECT_FALSE(method);

  TextCallback closure;
  // The handler destroys the callback that holds it and then reads its captured text. A hundred
  // characters are too long to be stored inside the string object itself, so a closure freed too
  // early would read released memory. The call has to keep it alive until it returns.
  closure = TextCallback([&closure, text = std::string(100, 'x')] {
    closure = nullptr;
    EXPECT_EQ(text.size(), 100u);
  });
  closure("", 0);
  EXPECT_FALSE(closure);
}

// The values have gaps, so reading by position instead of by number would be noticed.
enum class Place { None, Home = 3, Arena = 4 };
struct Hero : Shared {};
struct Guest : Hero {};
// Lacks the Shared base, so an Arg can give it back only as the very type it was stored as.
struct Plain {
  int value = 0;
};
struct Row {
  // Lets an Arg hold a bare pointer to a row, which it refuses for a Page. Such rows must outlive
  // each Arg that points to them.
  static constexpr bool livesForever = true;
};

TEST(Arg, WrongReadsGiveNone) {
  EXPECT_TRUE(Arg().isNone());
  EXPECT_TRUE(Arg(std::shared_ptr<Hero>()).isNone());
  EXPECT_EQ(Arg("7").toInt(-1), -1);
  EXPECT_EQ(Arg(7).text(), "");
  // Numbers and truth values do not stand in for each other in either direction.
  EXPECT_FALSE(Arg(1).toBool());
  EXPECT_EQ(Arg(true).toInt(), 0);
  EXPECT_EQ(Arg(2.5).toInt(9), 9);
  // An integer may be read as a double, but 2.5 above is not cut down to an integer and gives the
  // fallback.
  EXPECT_EQ(Arg(2).toDouble(), 2.0);
  EXPECT_EQ(Arg(int64_t{1} << 40).toLong(), int64_t{1} << 40);
  EXPECT_EQ(Arg(7).object<Hero>(), nullptr);
  EXPECT_FALSE(Arg(7).handle<Page>());
  // C++ would quietly turn a pointer into a bool, so the constructor has to rule it out.
  static_assert(!std::is_constructible_v<Arg, Page*>, "a pointer is no bool");
}

TEST(Arg, EnumerationsAndIntegersReadAsEachOther) {
  EXPECT_EQ(Arg(Place::Arena).toInt(), 4);
  EXPECT_EQ(Arg(3).toEnum<Place>(), Place::Home);
  // A text is not parsed, even if it holds a number, so the fallback is returned.
  EXPECT_EQ(Arg("3").toEnum(Place::Arena), Place::Arena);
  EXPECT_EQ(Arg(Place::Home), Arg(3));
}

TEST(Arg, SharedObjectsReadAsTheirOwnKindOrABase) {
  const auto guest = std::make_shared<Guest>();
  const Arg arg(guest);
  EXPECT_EQ(arg.object<Guest>(), guest);
  EXPECT_EQ(arg.object<Hero>(), guest);
  EXPECT_EQ(arg.object<const Hero>(), guest);
  // Stored as a Hero but really a Guest, and the real type counts.
  EXPECT_EQ(Arg(std::shared_ptr<Hero>(guest)).object<Guest>(), guest);
  EXPECT_EQ(Arg(std::make_shared<Hero>()).object<Guest>(), nullptr);
  EXPECT_EQ(arg.object<Plain>(), nullptr);
  EXPECT_EQ(arg, Arg(guest));
  // Equality means the same object, not the same contents.
  EXPECT_FALSE(arg == Arg(std::make_shared<Guest>()));

  const auto plain = std::make_shared<Plain>();
  EXPECT_EQ(Arg(plain).object<Plain>(), plain);
  EXPECT_EQ(Arg(plain).object<const Plain>(), plain);
  // Reading may add const but not take it away.
  EXPECT_EQ(Arg(std::shared_ptr<const Plain>(plain)).object<Plain>(), nullptr);

  // Static, as the Arg keeps only the pointer.
  static const Row row;
  EXPECT_EQ(Arg(&row).row<Row>(), &row);
  EXPECT_EQ(Arg(plain).row<Row>(), nullptr);
}

TEST(Arg, HandlesReadAsNoneOnceTheObjectIsGone) {
  auto page = std::make_unique<ShopPage>();
  const Arg arg(Handle<ShopPage>(page.get()));
  // A handle can be read as one to a base class, just like a shared object.
  EXPECT_EQ(arg.handle<Page>().get(), page.get());
  page.reset();
  EXPECT_FALSE(arg.handle<Page>());
}

// Calls all listeners and tells which; the first one may change the list.
template <ListenerRule Rule>
std::string walk(ListenerList<int, Rule>& list, const std::function<void()>& inFirst = {}) {
  std::string called;
  list.forEach([&](int listener) {
    called += std::to_string(listener);
    // One digit has been written only while the first listener runs, so the change happens once.
    // Listeners therefore need to be single digits.
    if (called.size() == 1 && inFirst) inFirst();
  });
  return called;
}

template <ListenerRule Rule>
std::string changedWhileCalled() {
  ListenerList<int, Rule> list;
  for (const int listener : {1, 2, 3}) list.add(listener);
  // The first half of the result shows the walk in which the change happens, the second half the
  // next one.
  const std::string changed = walk(list, [&] {
    list.remove(2);
    list.add(4);
  });
  return changed + " " + walk(list);
}

template <ListenerRule Rule>
std::string changedBetween() {
  ListenerList<int, Rule> list;
  // The second 2 shows whether duplicates are kept, and the 1 removed and added again shows
  // whether it moves to the end.
  for (const int listener : {1, 2, 2}) list.add(listener);
  list.remove(1);
  list.add(1);
  const std::string next = walk(list);
  return next + " " + walk(list);
}

TEST(ListenerList, KeepsTheRuleOfItsFront) {
  // On the bus a change counts at once: 2 is skipped and 4 is called in the same walk. The other
  // two finish the walk with the old list and show the change in the next.
  EXPECT_EQ(changedWhileCalled<kBusRule>(), "134 134");
  EXPECT_EQ(changedWhileCalled<kRouteRule>(), "123 134");
  EXPECT_EQ(changedWhileCalled<kDispatchRule>(), "123 134");
  EXPECT_EQ(changedBetween<kBusRule>(), "221 221");
  EXPECT_EQ(changedBetween<kRouteRule>(), "221 221");
  // The removal waits for the next walk, so until then the second addition is a duplicate.
  EXPECT_EQ(changedBetween<kDispatchRule>(), "12 2");
}

TEST(ListenerList, BearsNestedWalksAndRaisingListeners) {
  ListenerList<int, kRouteRule> list;
  for (const int listener : {1, 2, 3}) list.add(listener);
  std::string inner;
  const std::string outer = walk(list, [&] {
    list.remove(3);
    // The inner walk starts after the removal and calls 1 and 2. The outer one goes on with the
    // list it began with and still calls 3.
    inner = walk(list);
  });
  EXPECT_EQ(inner + " " + outer, "12 123");
  // An error that leaves a walk must also end it, or the list would still count as being walked
  // when it is cleared.
  EXPECT_THROW(list.forEach([](int) { throw std::runtime_error("x"); }), std::runtime_error);
  list.clear();
  EXPECT_TRUE(list.empty());
  EXPECT_EQ(walk(list), "");
}

struct Item {
  int id = 1;
  // The underscore at the end is not part of the name that the visitor gets.
  std::string name_ = "剑";
  FIELDS(id, name_)
};
struct Weapon : Item {
  float damage = 2;
  // Puts the fields of Item in front, so that the order is id, name, damage.
  FIELDS_AFTER(Item, damage)
};

TEST(Fields, AreVisitedInOrderWithThoseOfTheBaseFirst) {
  Weapon weapon;
  std::string names;
  forEachField(weapon, [&](std::string_view name, auto& field) {
    names.append(name) += ' ';
    // Fields are handed over by reference, so this empties the weapon itself.
    field = {};
  });
  EXPECT_EQ(names, "id name damage ");
  EXPECT_EQ(weapon.id, 0);
  EXPECT_EQ(weapon.name_, "");
  // Two fields of the base and one of its own, counted while compiling.
  static_assert(fieldCount<Weapon>() == 3);
  static_assert(!HasFields<Plain>);
}

TEST(Format, ReplacesEachPlaceOnce) {
  EXPECT_EQ(formatted("第{0}关 {1}/{0}", 3, "七"), "第3关 七/3");
  // The sign does not count among the digits, so -7 with three digits becomes -007.
  EXPECT_EQ(formatted("{0:d2}:{1:d2} {2:d3}", 5, 61, -7), "05:61 -007");
  // 12.25 lies exactly between two results and goes to the even digit, 12.2. A float is written
  // with its own shortest digits, so 0.1f does not show the tail it would have as a double.
  EXPECT_EQ(formatted("{0:f1}% {1} {2} {3}", 12.25f, 0.1f, 100000.0, 0.1), "12.2% 0.1 100000 0.1");
  // An integer can be shown with decimals. A form that does not fit the value or is not known is
  // ignored.
  EXPECT_EQ(formatted("{0:f1} {1:d2} {0:?}", 3, "x"), "3.0 x 3");
  // Inserted text is not searched for places again, so braces in a player's words stay as they
  // are.
  EXPECT_EQ(formatted("{0}{1}", "{1}", "{0}"), "{1}{0}");
}

TEST(Format, LeavesWhatHasNoValueAsItIs) {
  for (const char* pattern :
       {"满", "{1}", "{", "}", "{}", "{x}", "{-1}", "{0 }", "100%{", "{99999999999999999999}"}) {
    EXPECT_EQ(formatted(pattern, 5), pattern);
  }
  // Only the inner {0} is a place. The outer braces and the unfinished {x are ordinary text.
  EXPECT_EQ(formatted("{{0}}{x{0}", 5), "{5}{x5");
}

TEST(Utf8, ReadsWritesAndCutsByCharacter) {
  // The four characters take 1, 2, 3 and 4 bytes, so each length is covered.
  const std::string text = "a\u00e9三\U0001F600";
  std::string again;
  for (std::string_view rest = text; !rest.empty();) appendCharacter(again, takeCharacter(rest));
  EXPECT_EQ(again, text);
  EXPECT_EQ(characterCount(text), 4u);
  EXPECT_EQ(cutToCharacters(text, 3), "a\u00e9三");
  EXPECT_EQ(cutToCharacters(text, 9), text);
  // The first two characters take 3 bytes and the third would end at 6. A limit of 5 falls inside
  // it, so it is left out whole; a limit of 6 takes it in.
  EXPECT_EQ(cutToBytes(text, 5), "a\u00e9");
  EXPECT_EQ(cutToBytes(text, 6), "a\u00e9三");
}

TEST(Utf8, ReadsDamagedBytesOneByOne) {
  struct Case {
    std::string bytes;
    std::size_t characters;
  };
  const Case cases[] = {
      {"\x80", 1},              // a tail without a start
      {"\xE4\xB8", 2},          // cut off
      {"\xC0\xAF", 2},          // a slash in a forbidden long form
      {"\xED\xA0\x80", 3},      // half a surrogate pair
      {"\xF4\x90\x80\x80", 4},  // beyond the last character
      {"\xE4z", 2},
  };
  for (const Case& c : cases) {
    std::string_view rest = c.bytes;
    // A damaged start gives the replacement character and uses up one byte only. In the last case
    // the z is therefore read as a character of its own.
    EXPECT_EQ(takeCharacter(rest), char32_t{0xFFFD}) << c.bytes;
    EXPECT_EQ(characterCount(c.bytes), c.characters) << c.bytes;
  }
}

TEST(Clock, SimulatedTimeMovesOnlyWhenTold) {
  Clock clock = Clock::simulated(1'700'000'000);
  EXPECT_EQ(clock.utcNow(), (DateTime{2023, 11, 14, 22, 13, 20, 0}));
  // Local time is eight hours ahead of UTC, which here already falls on the next day.
  EXPECT_EQ(clock.localNow(), (DateTime{2023, 11, 15, 6, 13, 20, 0}));
  // Ten steps of 0.1 do not add up to exactly 1 in floating point, yet the clock must show a full
  // second.
  for (int i = 0; i < 10; ++i) clock.advance(0.1);
  EXPECT_EQ(clock.utcMilliseconds(), 1'700'000'001'000);
  clock.timeScale(2);
  clock.advance(1);
  // The scale changes only the game's time: one second before and one after make 2 real seconds,
  // but 1 + 2 = 3 scaled ones.
  EXPECT_DOUBLE_EQ(clock.realTime(), 2);
  EXPECT_DOUBLE_EQ(clock.time(), 3);
  clock.setUtcSeconds(50);
  EXPECT_EQ(clock.utcSeconds(), 50);
}

TEST(Clock, DatesBecomeSecondsAndBack) {
  // Covers the start of 1970, the second before it, a leap day and the last second of 2099.
  for (const int64_t seconds : {0L, -1L, 951'782'400L, 4'102'444'799L}) {
    EXPECT_EQ(toSeconds(fromSeconds(seconds)), seconds);
  }
  EXPECT_EQ(fromSeconds(951'782'400), (DateTime{2000, 2, 29}));
  // Month 13 of 2024 is January 2025, and its day 32 is the first of February.
  EXPECT_EQ(toSeconds({2024, 13, 32}), toSeconds({2025, 2, 1}));
}

TEST(Random, StaysInItsRangeAndRepeats) {
  // The same seed has to give the same numbers, so both must be asked for the same ranges in the
  // same order.
  Random random(7), again(7);
  bool first = false, last = false;
  for (int i = 0; i < 200; ++i) {
    const int value = random.range(-1, 2);
    EXPECT_EQ(value, again.range(-1, 2));
    // For integers the upper end is left out, so only -1, 0 and 1 can come. For fractions below,
    // the upper end is allowed.
    EXPECT_TRUE(value >= -1 && value < 2);
    first |= value == -1;
    last |= value == 1;
    const float part = random.range(1.0f, 1.5f);
    EXPECT_EQ(part, again.range(1.0f, 1.5f));
    EXPECT_TRUE(part >= 1 && part <= 1.5f);
  }
  EXPECT_TRUE(first && last);
  // An empty range gives its lower end.
  EXPECT_EQ(random.range(5, 5), 5);
  // The width of this range does not fit into an int, so it has to be computed in a wider or
  // unsigned type.
  EXPECT_LT(random.range(INT32_MIN, INT32_MAX), INT32_MAX);
}

TEST(Log, ShowsLinesOfAllThreadsToItsWatches) {
  const LogRecorder recorder;
  int seen = 0;
  {
    const LogWatch watch([&](LogKind, const std::string&) {
      ++seen;
      logInfo("看见了");  // does not come back to the same watch
    });
    logWarning("一");
    // The thread is joined while the watch still lives, so its line is counted before seen is
    // read.
    std::thread([] { logError("二"); }).join();
  }
  logInfo("三");
  EXPECT_EQ(seen, 2);
  EXPECT_EQ(recorder.count("看见"), 2);
  // Each of the first two lines makes the watch write one more, and the last comes after the watch
  // has ended: 2 + 2 + 1 = 5.
  EXPECT_EQ(recorder.lines().size(), 5u);
  EXPECT_EQ(recorder.errors(), std::vector<std::string>{"二"});
}

TEST(Log, GuardedWorkNamesTheOwnerOfAnError) {
  const LogRecorder recorder;
  EXPECT_TRUE(guarded("ShopPage", [] {}));
  EXPECT_FALSE(guarded("ShopPage", [] { throw std::runtime_error("坏了"); }));
  // What is thrown here is no standard exception and has no text, so a general one is logged.
  // Without an owner nothing is put before it.
  EXPECT_FALSE(guarded("", [] { throw 1; }));
  EXPECT_EQ(recorder.errors(), (std::vector<std::string>{"ShopPage: 坏了", "未知的错误"}));
}

}  // namespace
}  // namespace engine
