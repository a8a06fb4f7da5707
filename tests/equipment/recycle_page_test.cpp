// The recycling page: what lies in its places, and when it asks the server.
#include "equipment/recycle/recycling.h"
#include "support/destination_test.h"

namespace {

using Command = SocketCommand;

constexpr int kBlue = 3004, kPurple = 3008;

// Each test finds the page already open, with the leader in team place 0, hero 1202 left out of
// the team and gear of seven kinds owned, two more than the page has places. The helpers act
// through taps on the window, so the tests see what a player sees and not the state behind it.
struct RecyclePageTest : test::DestinationTest {
  RecyclePageTest() {
    ownHeroes({kLeader, 1202}, 80);
    place(0, kLeader);
    ownEquips({kBlue, 3005, 3006, 3007, 3000, 3001, kPurple}, 2);
    ccUIManage::f_Open("Recycle");
  }
  Handle<Node> part(const char* id) { return page("Recycle")->f_GetObject(id); }
  void press(const char* id) { tap("Recycle", id); }
  // The next thing in the window that has not been chosen yet.
  void choose() {
    // Rows with a visible check mark are skipped, so repeated calls take different rows. When no
    // row is left the test is marked as failed but runs on.
    for (const Handle<Node>& row : part("SeleItemParent")->children())
      if (row->active() && !row->find("Toggle/Check")->active())
        return tap(row->worldPosition().xy());
    ADD_FAILURE() << "there is nothing more";
  }
  // Whether there is something in each of the five places.
  std::string filled() {
    std::string places;
    // The order of the ids fixes the order of the letters: "xxx--" means that BottomMagic,
    // LeftMagic and TopLeftMagic are filled and the two on the right are empty.
    for (const char* id :
         {"BottomMagic", "LeftMagic", "TopLeftMagic", "TopRightMagic", "RightMagic"})
      places += part(id)->child("Cell")->active() ? 'x' : '-';
    return places;
  }
  void answer(Command command, int result = OR_Succeed) {
    // The reply is handed over first, then one turn lets the page react before the test looks at
    // it.
    PoolsTest::answer(command, result);
    app.turn(0.1);
  }
};

TEST_F(RecyclePageTest, PlacesFollowWhatIsChosen) {
  press("EquipRecycleBtn");
  press("AutoAddBtn");
  EXPECT_EQ(filled(), "xxxxx") << "the sixth has no place";
  // The same button works twice because the remaining things close up: five become four, then
  // three, and the gap is at the end and not at LeftMagic.
  press("LeftClose");
  press("LeftClose");
  EXPECT_EQ(filled(), "xxx--");

  press("TopRightMagic");
  choose();
  press("Sele_CloseBtn");
  EXPECT_EQ(filled(), "xxx--") << "nothing was taken";
  press("TopRightMagic");
  // Three are in place, so this fourth keeps the list open, and the fifth below closes it by
  // itself.
  choose();
  EXPECT_TRUE(part("Sele")->active());
  choose();
  EXPECT_FALSE(part("Sele")->active()) << "five are enough";
  press("LeftMagic");
  choose();
  EXPECT_EQ(filled(), "xxxxx") << "a sixth is not taken";
  press("CardRecycleBtn");
  EXPECT_EQ(filled(), "-----");
}

TEST_F(RecyclePageTest, APreviewWaitsForAllAnswers) {
  press("EquipRecycleBtn");
  press("AutoAddBtn");
  // Three of five are taken out, so two pieces stay and the preview needs two answers, which is
  // the count of the loop below.
  press("LeftClose");
  press("LeftClose");
  press("LeftClose");
  const auto isShown = [&] { return part("Recycle_Preview")->active(); };
  press("RecycleSucBtn");
  for (int piece = 0; piece < 2; ++piece) {
    EXPECT_FALSE(isShown());
    // The costs are pushed before the reply that completes the request. The check at the top of
    // the loop runs before the first answer and again between the two.
    push(Command::SC_EquipCostHistory, SC_EquipCostHistory{.totalMoney = 100});
    answer(Command::CS_EquipCostHistory);
  }
  EXPECT_TRUE(isShown());
  press("Preview_Close");

  press("RecycleSucBtn");
  // One refused answer ends the whole wait, although two pieces were asked about.
  answer(Command::CS_EquipCostHistory, eOR_EquipError);
  EXPECT_FALSE(isShown() || isOpen("WaitTipPage"));
  EXPECT_NE(filled(), "-----") << "the choice stays";

  press("RecycleSucBtn");
  // Closing drops the wait, so the two late answers must not open a preview in the new window.
  ccUIManage::f_Close("Recycle");
  ccUIManage::f_Open("Recycle");
  answer(Command::CS_EquipCostHistory);
  answer(Command::CS_EquipCostHistory);
  EXPECT_FALSE(isShown()) << "nobody waits for it any more";
}

TEST_F(RecyclePageTest, ARebirthHasItsPrice) {
  press("CardRebirthBtn");
  press("RebirthSucBtn");
  EXPECT_EQ(happened(), "请先放入武将、装备或法宝");
  press("RebirthBtn");
  choose();
  press("RebirthSucBtn");
  answer(Command::CS_CardCostHistory);
  // One sycee short is refused, exactly the price is enough.
  own(eUserAttr_Sycee, kRebirthSycee - 1);
  press("Preview_Suc");
  EXPECT_EQ(happened(), "元宝不足，重生需要50元宝");
  own(eUserAttr_Sycee, kRebirthSycee);
  press("Preview_Suc");
  EXPECT_TRUE(isOpen("WaitTipPage"));
  answer(Command::CS_Rebirth);
  EXPECT_TRUE(part("RebirthBtn")->child("Empty")->active());
}

}  // namespace
