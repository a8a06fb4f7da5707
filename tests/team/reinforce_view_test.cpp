// The reinforcements on the line-up page.
#include "team/reinforce/reinforce_view.h"

#include "engine/ui/label.h"
#include "support/pages_test.h"
#include "support/team_test.h"

namespace {

constexpr int kLiuBei = 1200, kGuanYu = 1201, kZhangFei = 1202;

struct ReinforceViewTest : test::WithPages<test::TeamTest> {
  // Level 44 is one short of the 45 that BtnForceB4 asks for, so the last open place and the first
  // locked one can be checked side by side.
  ReinforceViewTest() {
    ownHeroes({kLeader}, 44);
    ownHeroes({kLiuBei, kGuanYu, kZhangFei});
    place(0, kLeader);
    place(1, kLiuBei);
    // The order of the fight, given as places of the line-up: Liu Bei (1) comes first and the
    // leader (0) second. Place 5 is empty, and 8 stands for no place at all.
    push(SocketCommand::SC_FightPos, SC_ClothArrayInfo{{1, 0, 5, 8, 8, 8}});
    ccUIManage::f_Open("LineUpPage", eFormationPos_Reinforce);
  }
  Handle<Node> object(const char* name) { return page("LineUpPage")->f_GetObject(name); }
};

TEST_F(ReinforceViewTest, OpensPlacesByTheLevelOfThePlayer) {
  EXPECT_FALSE(object("HeroView")->active());
  EXPECT_TRUE(object("BtnForceB3")->child("Plus")->active());
  const Handle<Node> locked = object("BtnForceB4");
  EXPECT_TRUE(locked->child("NeedLevel")->active());
  EXPECT_EQ(locked->child("NeedLevel")->get<Label>()->text(), "45级");
  // The locked button has to be tapped first, since the open one brings up SelectCardPage and
  // would hide a wrong opening.
  tap("LineUpPage", "BtnForceB4");
  EXPECT_FALSE(isOpen("SelectCardPage"));
  tap("LineUpPage", "BtnForceB2");
  EXPECT_TRUE(isOpen("SelectCardPage"));
  EXPECT_EQ(team.CurrentSelectReinforcePos, eReinforcePos_B2);
}

TEST_F(ReinforceViewTest, CountsTheFatesOfThoseWhoFight) {
  // The children of ForceField follow the pushed order, so fighter(0) is Liu Bei and not the
  // leader.
  const auto fighter = [this](int place) { return object("ForceField")->child(place); };
  const auto fates = [&] { return fighter(0)->child("Note")->get<Label>()->text(); };
  EXPECT_EQ(fates(), "0条缘分");
  EXPECT_FALSE(fighter(2)->active()) << "nobody has this place of the line-up";
  // Liu Bei lacks two brothers for his fate. Both come in only as reinforcements, and that is
  // enough to take the count from 0 to 1.
  reinforce({kGuanYu, kZhangFei, 0, 0, 0, 0});
  tick();
  EXPECT_EQ(fates(), "1条缘分");

  tap("LineUpPage", "BtnViewFateEffect");
  EXPECT_FALSE(object("ObjForceRoleContent")->active());
  EXPECT_EQ(object("FateGrid")->childCount(), 2);
  tap("LineUpPage", "BtnCardMain");
  EXPECT_TRUE(object("HeroView")->active());
  EXPECT_FALSE(object("ForceField")->activeInScene());
}

}  // namespace
