// The page of the battle formations.
#include "team/formation/battle_form_page.h"

#include "engine/ui/label.h"
#include "support/pages_test.h"
#include "support/team_test.h"
#include "team/battle_form_pool.h"

namespace {

struct BattleFormPageTest : test::WithPages<test::TeamTest> {
  void open(int progress) {
    push(SocketCommand::SC_BattleForm, SC_BattleForm{progress});
    ccUIManage::f_Open("BattleFormPage");
  }
  Handle<Node> object(const char* name) { return page("BattleFormPage")->f_GetObject(name); }
  std::string text(const char* label) { return object(label)->get<Label>()->text(); }
};

TEST_F(BattleFormPageTest, ShowsTheNextPoint) {
  open(17);
  EXPECT_EQ(text("LabelPoints"), "8/9");
  EXPECT_EQ(text("LabelLightEffect"), "点亮效果：\n主角品质提升为橙色");
  EXPECT_EQ(text("LabelNeedNum"), "[cf3a26]0[-]/9");
  EXPECT_TRUE(object("BtnLight")->active());

  // News of another point that has been lit.
  push(SocketCommand::SC_BattleForm, SC_BattleForm{18});
  tick();
  EXPECT_EQ(text("LabelPoints"), "9/9");
  EXPECT_FALSE(object("Need")->active());
  EXPECT_EQ(text("LabelLightEffect"), "全体攻击:+40\n全体生命:+800\n全体物防:+32\n全体法防:+32");
}

TEST_F(BattleFormPageTest, IsCompleteWithTheLastPoint) {
  const int points = BattleFormPool::f_GetFormations() * BattleFormPool::kPoints;
  open(points);
  EXPECT_EQ(text("LabelPoints"), "9/9");
  EXPECT_FALSE(object("Need")->active());
}

}  // namespace
