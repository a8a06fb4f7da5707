// The dungeon's pages: where they begin, and what they tell who cannot go on.
#include "dungeon/dungeon_pool.h"
#include "dungeon/main/dungeon_windows.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "playerdata/privileges.h"
#include "playerdata/user_data_unit.h"
#include "support/pages_test.h"
#include "support/pools_test.h"
#include "ui/windows/params.h"

namespace {

using enum EM_DungeonType;

// Opens pages with the data a caller would hand over, then reads the shown names, tabs and tips.
// Progress comes in through pushed server messages or is written straight into the pool's stages.
// A page that is already open is opened again after such a direct write, so that it shows the new
// state. Tips are read one at a time through tip(), which also lets the app run on afterwards.
struct DungeonPagesTest : test::WithPages<test::PoolsTest> {
  DungeonPool& dungeon = *pools().m_DungeonPool;
  const DungeonPool::Ref first = dungeon.f_GetChapters(Main).front();

  void have(EM_UserAttr which, int value) {
    push(SocketCommand::SC_UserAttr, SC_UserAttr{static_cast<uint8_t>(which), value});
  }
  void pass(const DungeonPoolDT& chapter, int stages) {
    push(SocketCommand::SC_DungeonChapter,
         std::vector{SC_DungeonChapterInfo{.uChapterId = static_cast<int>(chapter.iId()),
                                           .uTollgates = static_cast<uint8_t>(stages)}},
         EM_Change::Changed);
  }
  // With -1 no stage is asked for, and the page chooses one itself.
  void openStages(const DungeonPool::Ref& chapter, int chosen = -1) {
    ccUIManage::f_Open(DungeonTollgatePageParam{chapter, chosen});
  }
  // The short turn lets the tip appear before it is read. The longer run afterwards gives it time
  // to go, so that the next call does not read the same text again.
  std::string tip() {
    app.turn(0.1);
    const std::string said =
        page("LabelTipPage")->f_GetObject("ItemParent")->getBelow<Label>()->text();
    app.turns(5);
    return said;
  }
  // Gives the first button whose SelectIcon is active, or an empty text if there is none.
  std::string chosenTab() {
    for (const char* button : {"MainLineBtn", "EliteBtn", "FamousGeneralBtn", "DailyPveBtn"})
      if (page("DungeonChapterPage")->f_GetObject(button)->child("SelectIcon")->active())
        return button;
    return "";
  }
};

TEST_F(DungeonPagesTest, TheMapBeginsWithATabThatIsOpen) {
  const auto open = [&](const Arg& data) {
    ccUIManage::f_Open("DungeonChapterPage", data);
    return chosenTab();
  };
  // At the starting level a missing value and both numbers end at the main tab. The tip below
  // shows that a locked tab was asked for and refused with its level.
  for (const Arg& wanted : {Arg(), Arg(5), Arg(2)}) EXPECT_EQ(open(wanted), "MainLineBtn");
  EXPECT_EQ(tip(),
            formatted("精英副本{0}级开启", f_GetSysOpenLevel(EM_NeedLevel::DungeonEliteLevel)));
  pools().m_UserData->f_UpdateLeader(80, 0);
  EXPECT_EQ(open(EM_Fight_Enum::eFight_DungeonElite), "EliteBtn");
  EXPECT_EQ(open(EM_Fight_Enum::eFight_DailyPve), "DailyPveBtn");
}

// A fight leads back to its chapter. A stage that does not belong there counts for nothing.
TEST_F(DungeonPagesTest, AFightLeadsBackToItsStage) {
  pools().m_UserData->f_UpdateLeader(80, 0);
  const auto comeBack = [&](std::vector<Arg> place) {
    // The stage page is closed first. Otherwise one left open by the previous call would look like
    // the result of this one.
    ccUIManage::f_Close(DungeonTollgatePageParam::kPage);
    ccUIManage::f_Open("DungeonChapterPage", std::make_shared<Battle2MenuProcessParam>(
                                                 EM_Battle2MenuProcess::Dungeon, place));
    return isOpen(DungeonTollgatePageParam::kPage) ? text("DungeonTollgatePage", "StageName") : "";
  };
  const auto nameOf = [&](int stage) {
    return std::string(first->mTollgateList[stage].mTollgateTemplate->szTollgateName);
  };
  // Marks the chapter as loaded, so that its stages need not be asked for before the page can show
  // them.
  first->mInitByServer = true;
  // Two passed stages make index 2 the next one, which is where an id foreign to the chapter has
  // to lead.
  pass(*first, 2);
  const int id = first->mTollgateList[1].mTollgateTemplate->iId;
  EXPECT_EQ(comeBack({Main, first->iId(), id}), nameOf(1));
  EXPECT_EQ(comeBack({Main, first->iId(), 10201}), nameOf(2)) << "the one to be passed next";
  EXPECT_EQ(comeBack({Main, dungeon.f_GetChapters(Main)[1]->iId(), 10201}), "") << "still locked";
  // A daily fight has no chapter to return to, so no stage page opens and only the tab is chosen.
  EXPECT_EQ(comeBack({EM_Fight_Enum::eFight_DailyPve, 1, 1}), "");
  EXPECT_EQ(chosenTab(), "DailyPveBtn");
}

TEST_F(DungeonPagesTest, StagesBeginWhereThePlayerIs) {
  // Turns the shown name back into an index. The name has to belong to a stage of the chapter,
  // because the search result is used without a check for the end.
  const auto chosen = [&](const DungeonPool::Ref& chapter, int index = -1) {
    openStages(chapter, index);
    const std::string name = text("DungeonTollgatePage", "StageName");
    return std::ranges::find_if(chapter->mTollgateList,
                                [&](const DungeonTollgatePoolDT& stage) {
                                  return stage.mTollgateTemplate->szTollgateName == name;
                                })
        ->mIndex;
  };
  const int count = first->mTollgateMaxNum();
  EXPECT_EQ(chosen(first), 0);
  // Indices run from 0 to count - 1, so count is the first one that does not exist. The choice
  // falls back to the player's own stage.
  EXPECT_EQ(chosen(first, count), 0) << "there is no such stage";
  // An existing index is kept although nothing has been passed yet.
  EXPECT_EQ(chosen(first, 3), 3);
  pass(*first, count);
  // With everything passed there is no next stage, so the last one is chosen.
  EXPECT_EQ(chosen(first), count - 1);
  const DungeonPool::Ref legend = dungeon.f_GetChapters(Legend).front();
  pass(*legend, legend->mTollgateMaxNum());
  // In a legend chapter the last index is count - 1, so count - 2 is the stage before it.
  EXPECT_EQ(chosen(legend), legend->mTollgateMaxNum() - 2)
      << "the last one was fought once for all";
}

TEST_F(DungeonPagesTest, WhoCannotGoOnIsToldWhy) {
  DungeonTollgatePoolDT& stage = first->mTollgateList[0];
  // Three stars and enough energy are given, which leaves the level or VIP as the reason for the
  // refusal.
  stage.mStarNum = 3;
  openStages(first, 0);
  have(eUserAttr_Energy, 100);
  tick();
  app.turn(0.1);
  tap("DungeonTollgatePage", "SweepBtn");
  EXPECT_EQ(tip(),
            formatted("扫荡{0}级或VIP{1}开启", f_GetSysOpenLevel(EM_NeedLevel::SweepLevel), 1));
  tap(app.world().find("SelectItem1")->worldPosition().xy());
  EXPECT_EQ(tip(), "未开放");

  // All fights of the day and one reset are used up. Opening the page again makes it read these
  // fields.
  stage.mTimes = stage.mTollgateTemplate->iCountLimit;
  stage.mResetTimes = 1;
  openStages(first, 0);
  tap("DungeonTollgatePage", "ChallengeBtn");
  EXPECT_EQ(tip(), "今日挑战次数已用完");
  tap("DungeonTollgatePage", "ResetBtn");
  // One reset is spent and VIP 1 would allow only one, so the tip names VIP 2 with its two.
  EXPECT_EQ(tip(), "提升至VIP2每日可重置2次") << "VIP 1 has no more than he has";

  const DungeonPool::Ref legend = dungeon.f_GetChapters(Legend).front();
  // One fight uses up this stage for good, so its tip must not speak of today.
  legend->mTollgateList.back().mTimes = 1;
  openStages(legend, legend->mTollgateMaxNum() - 1);
  tap("DungeonTollgatePage", "ChallengeBtn");
  EXPECT_EQ(tip(), "该关卡只能通关一次") << "no day brings it back";
}

// Somebody looks for god souls, and is shown the stages that drop them.
TEST_F(DungeonPagesTest, WhoWasSentToAStageComesBackFromThere) {
  pools().m_UserData->f_UpdateLeader(80, 0);
  // The whole chapter is passed, so that the stage the way leads to is open.
  pass(*first, first->mTollgateMaxNum());
  ccUIManage::f_Open(GetWayPageParam{EM_ResourceType::Money, eUserAttr_GodSoul});
  app.turn(0.1);
  tap(app.world().find("SprGoto")->worldPosition().xy());
  EXPECT_TRUE(isOpen("DungeonTollgatePage"));
  EXPECT_FALSE(isOpen("GetWayPage"));
  tap("DungeonTollgatePage", "BackBtn");
  EXPECT_TRUE(isOpen("GetWayPage"));
}

// The list follows the newest result, and is the player's from then on.
TEST_F(DungeonPagesTest, SweepsCanBeLookedAtAgain) {
  // Five empty results are enough, since only the scrolling matters here.
  ccUIManage::f_Open(DungeonSweepPageParam{std::vector<DungeonSweepResult>(5)});
  const auto bar = page("DungeonSweepPage")->f_GetObject<Slider>("ScrollBar");
  // Gives the list time to show its results. The bar then stands at its end, 1.
  app.turns(4);
  EXPECT_EQ(bar->value(), 1);
  // Moving the bar by hand has to end the following, or the next run would pull it back to 1.
  bar->value(0);
  app.turns(1);
  EXPECT_EQ(bar->value(), 0);
}

TEST_F(DungeonPagesTest, PagesWithoutWhatTheyShowCanBeLeft) {
  // Opened by name alone, the page has no chapter. It must hide the fight button but keep the way
  // out.
  ccUIManage::f_Open(DungeonTollgatePageParam::kPage);
  EXPECT_TRUE(page("DungeonTollgatePage")->f_GetObject("BackBtn")->activeInScene());
  EXPECT_FALSE(page("DungeonTollgatePage")->f_GetObject("ChallengeBtn")->activeInScene());
  // A text is not a list of results. The page still has to reach the state in which it can be
  // finished.
  ccUIManage::f_Open(DungeonSweepPageParam::kPage, "?");
  app.turns(0.5);
  EXPECT_TRUE(page("DungeonSweepPage")->f_GetObject("BtnFinish")->active());
  EXPECT_EQ(dungeon.f_GetTollgatePoolDTByType(EM_Fight_Enum::eFight_Boss), nullptr);
}

}  // namespace
