// Which page opens when, with what, and who waits behind it.
#include "ui/navigation.h"

#include "playerdata/privileges.h"
#include "support/destination_test.h"
#include "tables/social/task_daily.h"
#include "team/team_red_points.h"

namespace {

struct NavigationTest : test::DestinationTest {
  NavigationTest() {
    // These pages are registered so that going to them can be observed through happened(), which
    // names the page and what it was given.
    for (const char* page : {"Dungeon/DungeonChapterPage", "ShopStore/ShopMutiCommonPage",
                             "Activity/ActivityPage", "RunningMan/RunningManPage", "ShopPage",
                             "ClothArray/LineUpPage", "CardProperty/CardProperty", "Task/TaskPage"})
      addPage(std::string("GameMain/") + page);
    // The task page is the one from which the tests set out, and it must be open to be put aside
    // and brought back.
    ccUIManage::f_Open("TaskPage");
    tasks = ccUIManage::GetInstance().f_GetUIHandler("TaskPage");
    happened();
    level(80);
  }
  // What has been opened, or the tip for why not.
  std::string go(std::string_view page, int tab = kNone, const Arg& data = {}) {
    return result(UITool::f_GotoPage(*tasks, page, tab, data));
  }
  // The check of the panel comes before f_UnHold, which brings the tasks back into sight. Each
  // case therefore begins at the task page again.
  std::string result(bool isOpened) {
    EXPECT_EQ(tasks->m_Panel()->active(), !isOpened) << "it waits while another page is there";
    if (isOpened) ccUIHoldPool::GetInstance().f_UnHold();
    return happened();
  }
  Handle<ccUIBase> tasks;
};

TEST_F(NavigationTest, PagesBeginWithATabThatTheyHave) {
  // opened is the page's name with the tab it was given directly behind it. No number means that
  // it was left to begin as it likes.
  struct Case {
    const char* page;
    int tab;
    const char* opened;
  };
  // A tab that a page doesn't have is replaced by its first: 0 and -3 give 1 for chapters, and 0
  // gives 6 for ShopMutiCommonPage. Activity 19 is unknown and dropped, while 0 is a real place in
  // the line-up and must not be taken for none.
  for (const Case& c :
       {Case{"DungeonChapterPage", 0, "DungeonChapterPage1"},
        Case{"DungeonChapterPage", -3, "DungeonChapterPage1"},
        Case{"DungeonChapterPage", 2, "DungeonChapterPage2"},
        Case{"ShopMutiCommonPage", 0, "ShopMutiCommonPage6"}, Case{"ShopPage", 0, "ShopPage1"},
        Case{"ActivityPage", 18, "ActivityPage18"}, Case{"ActivityPage", 19, "ActivityPage"},
        Case{"LineUpPage", 7, "LineUpPage7"}, Case{"LineUpPage", 0, "LineUpPage0"},
        Case{"LineUpPage", kNone, "LineUpPage"}})
    EXPECT_EQ(go(c.page, c.tab), c.opened);
  // The page is given the data, not the tab, when there is data.
  EXPECT_EQ(go("CardProperty", 4, "关羽"), "CardProperty关羽");
}

TEST_F(NavigationTest, LockedAndMissingPagesSayWhy) {
  const int open = f_GetSysOpenLevel(EM_NeedLevel::RunningManLvel);
  // One level too low is the nearest case that must still be refused. result() also checks that
  // the tasks stay in sight.
  level(open - 1);
  EXPECT_EQ(go("RunningManPage"), formatted("过关斩将{0}级开启", open));
  // This tab of the shop has the same level as the running page and is locked by itself, with its
  // own name in the tip.
  EXPECT_EQ(go("ShopMutiCommonPage", 5), formatted("神装商店{0}级开启", open));
  EXPECT_FALSE(UITool::f_IsOpenPage("ShopMutiCommonPage", 5));
  level(open);
  EXPECT_TRUE(UITool::f_IsOpenPage("ShopMutiCommonPage", 5));
  EXPECT_EQ(go("RunningManPage"), "RunningManPage");
  level(1);
  // At level 1 the page is open but its tab 4 is not. With tab 0 the same page opens, so the lock
  // must be looked up by page and tab together.
  EXPECT_EQ(go("CardProperty", 4),
            formatted("天命{0}级开启", f_GetSysOpenLevel(EM_NeedLevel::CardSky)));
  EXPECT_EQ(go("CardProperty", 0, "关羽"), "CardProperty关羽");
  // A page that nobody registered gives a tip and no failure.
  EXPECT_EQ(go("NoSuchPage"), "该功能暂未开放");
}

TEST_F(NavigationTest, WhoGoesToAPageThatLiesBelowComesBackToIt) {
  const auto page = [](const char* name) { return ccUIManage::GetInstance().f_GetUIHandler(name); };
  UITool::f_OpenPage("ShopPage");  // as a window does, which leaves the tasks open
  // This step puts the shop aside and opens the line-up, so there are now a page below, a waiting
  // one and one on top.
  UITool::f_GotoPage(*page("ShopPage"), "LineUpPage");
  // The target is already open at the bottom. Going there must clear away what lies above it
  // instead of opening it once more.
  EXPECT_TRUE(UITool::f_GotoPage(*page("LineUpPage"), "TaskPage"));
  EXPECT_TRUE(tasks->f_IsOpen());
  EXPECT_FALSE(page("ShopPage")->f_IsOpen() || page("LineUpPage")->f_IsOpen());
  // The shop must have left the hold pool too, or it would come up at the next way back.
  EXPECT_EQ(ccUIHoldPool::GetInstance().f_GetHoldNum(), 0);
}

TEST_F(NavigationTest, APageThatFailsLeavesThePlayerWhereHeIs) {
  struct FailingPage : ccUIBase {
    // The failure comes in the middle of opening, after the task page may have been put aside.
    void UI_OPEN(const Arg&) override { throw std::runtime_error("FailingPage"); }
  };
  app.types().add<FailingPage>("FailingPage");
  app.templates().add("UI/UIPrefab/GameMain/Friend/FriendPage",
                      "<page class='FailingPage'><node name='Panel'/></page>");
  // No page and no tip are reported, and result() checks that the tasks are in sight again. The
  // empty hold pool shows that nothing is left to come back later.
  EXPECT_EQ(go("FriendPage"), "");
  EXPECT_EQ(ccUIHoldPool::GetInstance().f_GetHoldNum(), 0);
}

TEST_F(NavigationTest, TasksLeadToWhereTheyAreDone) {
  using Daily = EM_DailyTaskCondition;
  using Achievement = EM_AchievementTaskCondition;
  EXPECT_EQ(result(UITool::f_DailyGoto(*tasks, Daily::EliteTollgate)), "DungeonChapterPage2");
  EXPECT_EQ(result(UITool::f_DailyGoto(*tasks, Daily::Reinforce)), "LineUpPage7");
  // A task can lead to something that isn't open to anybody, which is told like a page that
  // doesn't exist.
  EXPECT_EQ(result(UITool::f_DailyGoto(*tasks, Daily::Train)), "该功能暂未开放");
  EXPECT_EQ(result(UITool::f_AchievementGoto(*tasks, Achievement::eAchv_Power)), "LineUpPage0")
      << "the leader";
  // A condition without a destination does nothing at all, not even a tip.
  EXPECT_EQ(result(UITool::f_DailyGoto(*tasks, Daily{31})), "");
}

TEST_F(NavigationTest, MainTasksComeWhenTheyCanBeDone) {
  for (const char* page : {"Bag/EquipBagPage", "Bag/CardBagPage", "GrabTreasure/GrabTreasurePage",
                           "BattleFormPage", "PatrolPage/PatrolPage", "RebelArmy/RebelArmy"})
    addPage(std::string("GameMain/") + page);
  using Task = EM_DailyTaskCondition;
  // Pages with several features, of which one opens later than the page.
  const std::map<Task, int> levels = {
      {Task::CardSky, f_GetSysOpenLevel(EM_NeedLevel::CardSky)},
      {Task::CardAwake, f_GetSysOpenLevel(EM_NeedLevel::CardAwaken)},
      {Task::EquipRefine, f_GetSysOpenLevel(EM_NeedLevel::EquipRefine)},
      {Task::Reinforce, f_GetReinforcePosOpenLevel(eReinforcePos_B1)}};
  constexpr int kMainTask = 2;
  int before = 1;
  for (const TaskDailyDT* task : tables().m_TaskDailySC.f_GetAll()) {
    if (task->iTaskType != kMainTask) continue;
    // std::exchange returns the level of the task before and stores this one, so the levels may
    // repeat but never fall along the table.
    EXPECT_GE(task->iOpenLv, std::exchange(before, task->iOpenLv)) << task->iId;
    // The player gets exactly the level at which the task appears, the lowest at which it must be
    // possible.
    level(task->iOpenLv);
    const auto condition = static_cast<Task>(task->iCondition);
    const bool isOpened = UITool::f_DailyGoto(*tasks, condition);
    // result() runs before the check, so the page is always brought back and the message can
    // include the tip that explains a refusal.
    const std::string there = result(isOpened);
    EXPECT_TRUE(isOpened) << task->iId << there;
    if (levels.contains(condition)) {
      EXPECT_GE(task->iOpenLv, levels.at(condition)) << task->iId;
    }
  }
}

}  // namespace
