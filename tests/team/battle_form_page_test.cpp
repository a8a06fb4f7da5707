// The page of the battle formations.
#include "team/formation/battle_form_page.h"

#include "engine/ui/label.h"
#include "support/pages_test.h"
#include "support/team_test.h"
#include "team/battle_form_pool.h"

namespace {

// The page shows the number of points lit so far, so open() pushes that number before it opens the
// page.
struct BattleFormPageTest : test::WithPages<test::TeamTest> {
  void open(int progress) {
    push(SocketCommand::SC_BattleForm, SC_BattleForm{progress});
    ccUIManage::f_Open("BattleFormPage");
  }
  Handle<Node> object(const char* name) { return page("BattleFormPage")->f_GetObject(name); }
  std::string text(const char* label) { return object(label)->get<Label>()->text(); }
};

TEST_F(BattleFormPageTest, ShowsTheNextPoint) {
  // A formation has nine points, so 17 are the whole first one and eight of the second.
  open(17);
  EXPECT_EQ(text("LabelPoints"), "8/9");
  EXPECT_EQ(text("LabelLightEffect"), "点亮效果：\n主角品质提升为橙色");
  // The red 0 is what the player owns of the piece; the 9 here is how many the point needs, not
  // the number of points.
  EXPECT_EQ(text("LabelNeedNum"), "[cf3a26]0[-]/9");
  EXPECT_TRUE(object("BtnLight")->active());

  // News of another point that has been lit.
  push(SocketCommand::SC_BattleForm, SC_BattleForm{18});
  // The push only broadcasts the change; the open page redraws when the event is delivered.
  tick();
  // With 18 the second formation is just full, and the page stays on it rather than going on to
  // 0/9 of the third.
  EXPECT_EQ(text("LabelPoints"), "9/9");
  EXPECT_FALSE(object("Need")->active());
  EXPECT_EQ(text("LabelLightEffect"), "全体攻击:+40\n全体生命:+800\n全体物防:+32\n全体法防:+32");
}

TEST_F(BattleFormPageTest, NobodyHasToWaitForTheLight) {
  ccUIManage::f_Open("SkillIntroDetailPage", "");  // something that waits behind the page
  ccUIHoldPool::GetInstance().f_Hold(*page("SkillIntroDetailPage"));
  open(0);
  tap("BattleFormPage", "BtnLight");
  EXPECT_TRUE(isOpen("GetWayPage")) << "he has no piece for it";
  ccUIManage::f_Close("GetWayPage");
  ownGoods(BattleFormPool::f_GetPoint(1, 1)->iActivePorpID, 99);
  tap("BattleFormPage", "BtnLight");
  // The news of the point arrives first, then the answer that ends the request. The test leaves
  // the page straight after that.
  push(SocketCommand::SC_BattleForm, SC_BattleForm{1});
  answer(SocketCommand::CS_BattleFormation);
  tap("BattleFormPage", "BtnReturn");
  EXPECT_FALSE(isOpen("BattleFormPage"));
  EXPECT_TRUE(isOpen("LabelTipPage")) << "what it has brought is told at once";
}

TEST_F(BattleFormPageTest, IsCompleteWithTheLastPoint) {
  // Worked out from the tables, so the test holds when formations are added. There is no next
  // point to show then, and the page must stay on the last formation.
  const int points = BattleFormPool::f_GetFormations() * BattleFormPool::kPoints;
  open(points);
  EXPECT_EQ(text("LabelPoints"), "9/9");
  EXPECT_FALSE(object("Need")->active());
}

}  // namespace
