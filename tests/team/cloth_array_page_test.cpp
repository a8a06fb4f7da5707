// Dragging heroes to their places in the fight.
#include "team/arrangement/cloth_array_page.h"

#include "support/pages_test.h"
#include "support/request_test.h"

namespace {

constexpr int kGuanYu = 1201, kZhangFei = 1202;

// Builds on RequestTest because the outcome of a drag is the request that it sends. Line-up
// positions 0, 1 and 2 are filled with the leader, Guan Yu and Zhang Fei.
struct ClothArrayPageTest : test::WithPages<test::RequestTest> {
  ClothArrayPageTest() {
    ownHeroes({kLeader, kGuanYu, kZhangFei});
    place(0, kLeader);
    place(1, kGuanYu);
    place(2, kZhangFei);
  }
  // The array is indexed by place in the fight and holds line-up positions, with 8 for nobody: {0,
  // 1, 2, 8, 8, 8} puts the three heroes into the first three places.
  void open(SC_ClothArrayInfo array) {
    push(SocketCommand::SC_FightPos, array);
    ccUIManage::f_Open("ClothArrayPage");
  }
  Handle<Node> object(const char* name) { return page("ClothArrayPage")->f_GetObject(name); }
  void drag(const char* hero, Vec2 to) {
    app.turn(0.1);
    app.touches().press(object(hero)->worldPosition().xy());
    app.touches().move(to);
    app.touches().release(to);
  }
  void drag(const char* hero, int place) {
    drag(hero, object("Places")->child(place)->worldPosition().xy());
  }
  // What the server is told then; it agrees.
  template <class Place>
  std::string told(const char* hero, Place to, SC_ClothArrayInfo agreed = {}) {
    // The peer does not answer by itself, so once the request has arrived the agreed array is
    // pushed by hand.
    const std::string request = sent([&] { drag(hero, to); });
    push(SocketCommand::SC_FightPos, agreed);
    return request;
  }
};

TEST_F(ClothArrayPageTest, HeroesMoveAndChangePlaces) {
  open({{0, 1, 2, 8, 8, 8}});
  // The text is the command and then one byte for each place. The leader goes from place 0 to the
  // empty place 3, so the 0 and an 8 change places.
  EXPECT_EQ(told("BtnOneHand", 3, {{8, 1, 2, 0, 8, 8}}), "10403 08-01-02-00-08-08")
      << "the leader steps back";
  // Place 3 is taken by the leader now, so the two swap: he goes to place 1, where Guan Yu came
  // from.
  EXPECT_EQ(told("BtnTwoHand", 3, {{8, 0, 2, 1, 8, 8}}), "10403 08-00-02-01-08-08")
      << "Guan Yu takes his place";
  tap("ClothArrayPage", "BtnClose");
  EXPECT_FALSE(isOpen("ClothArrayPage"));
}

TEST_F(ClothArrayPageTest, RefusedTheyStandAsBefore) {
  open({{0, 1, 2, 8, 8, 8}});
  const Vec3 place = object("BtnOneHand")->position();
  // The hero is moved at once, before the server has answered; the refusal below has to put him
  // back.
  sent([this] { drag("BtnOneHand", 3); });
  EXPECT_NE(object("BtnOneHand")->position(), place);
  answer(SocketCommand::CS_FightPos, eOR_ParamErr);
  EXPECT_EQ(object("BtnOneHand")->position(), place);
}

TEST_F(ClothArrayPageTest, ExactlyBetweenTwoPlacesIsTheFirst) {
  open({{8, 8, 8, 0, 1, 2}});
  const Handle<Node> places = object("Places");
  const Vec2 first = places->child(0)->worldPosition().xy();
  const Vec2 second = places->child(1)->worldPosition().xy();
  // The leader starts at place 3 and is let go equally far from places 0 and 1. The lower number
  // wins, so the 0 moves to the front.
  EXPECT_EQ(told("BtnFourHand", (first + second) * 0.5F), "10403 00-08-08-08-01-02");
}

// The server names a place of the line-up where nobody stands, and one twice.
TEST_F(ClothArrayPageTest, PlacesWithoutAHeroAreEmpty) {
  // Nobody holds line-up position 5. Its entries are shown as empty, but they are kept: the leader
  // swaps with one of them and the 5 is sent back from place 0.
  open({{0, 5, 5, 1, 2, 8}});
  EXPECT_FALSE(object("BtnTwoHand")->active());
  EXPECT_EQ(told("BtnOneHand", 1), "10403 05-00-05-01-02-08");
}

TEST_F(ClothArrayPageTest, HeroesHaveAPlaceBeforeTheServerNamesOne) {
  // No array has been pushed yet, so the three heroes stand in the first three places by default.
  ccUIManage::f_Open("ClothArrayPage");
  EXPECT_TRUE(object("BtnThreeHand")->active());
  EXPECT_FALSE(object("BtnFourHand")->active());
}

TEST_F(ClothArrayPageTest, NothingIsSentWithoutAChange) {
  open({{0, 1, 2, 8, 8, 8}});
  drag("BtnOneHand", 0);
  tap("ClothArrayPage", "BtnClose");
  // Packets arrive in order, so if the drag or the closing had sent anything, it would be received
  // here in place of the reinforcement request.
  EXPECT_EQ(sent([this] { team.f_ChangeReinforce(eReinforcePos_B1, 5, {}); }).substr(0, 5),
            "13401");
}

}  // namespace
