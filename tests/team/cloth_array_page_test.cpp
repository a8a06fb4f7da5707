// Dragging heroes to their places in the fight.
#include "team/arrangement/cloth_array_page.h"

#include "support/pages_test.h"
#include "support/request_test.h"

namespace {

constexpr int kGuanYu = 1201, kZhangFei = 1202;

struct ClothArrayPageTest : test::WithPages<test::RequestTest> {
  ClothArrayPageTest() {
    ownHeroes({kLeader, kGuanYu, kZhangFei});
    place(0, kLeader);
    place(1, kGuanYu);
    place(2, kZhangFei);
  }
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
  std::string leave() {
    return sent([this] { tap("ClothArrayPage", "BtnClose"); });
  }
};

TEST_F(ClothArrayPageTest, HeroesMoveAndChangePlaces) {
  open({{0, 1, 2, 8, 8, 8}});
  drag("BtnOneHand", 3);    // the leader steps back
  drag("BtnTwoHand", 3);    // Guan Yu takes his place
  drag("BtnThreeHand", 2);  // Zhang Fei stays
  EXPECT_EQ(leave(), "10403 08-00-02-01-08-08");
  EXPECT_FALSE(isOpen("ClothArrayPage"));
}

TEST_F(ClothArrayPageTest, ExactlyBetweenTwoPlacesIsTheFirst) {
  open({{8, 8, 8, 0, 1, 2}});
  const Handle<Node> places = object("Places");
  const Vec2 first = places->child(0)->worldPosition().xy();
  const Vec2 second = places->child(1)->worldPosition().xy();
  drag("BtnFourHand", (first + second) * 0.5F);
  EXPECT_EQ(leave(), "10403 00-08-08-08-01-02");
}

// The server names a place of the line-up where nobody stands, and one twice.
TEST_F(ClothArrayPageTest, PlacesWithoutAHeroAreEmpty) {
  open({{0, 5, 5, 1, 2, 8}});
  EXPECT_FALSE(object("BtnTwoHand")->active());
  drag("BtnOneHand", 1);
  EXPECT_EQ(leave(), "10403 05-00-05-01-02-08");
}

TEST_F(ClothArrayPageTest, HeroesHaveAPlaceBeforeTheServerNamesOne) {
  ccUIManage::f_Open("ClothArrayPage");
  EXPECT_TRUE(object("BtnThreeHand")->active());
  EXPECT_FALSE(object("BtnFourHand")->active());
}

TEST_F(ClothArrayPageTest, NothingIsSentWithoutAChange) {
  open({{0, 1, 2, 8, 8, 8}});
  drag("BtnOneHand", 3);
  drag("BtnOneHand", 0);
  tap("ClothArrayPage", "BtnClose");
  EXPECT_EQ(sent([this] { team.f_ChangeReinforce(eReinforcePos_B1, 5, {}); }).substr(0, 5),
            "13401");
}

}  // namespace
