// The tower: what a run has brought, what comes behind a chapter, and what a refusal leaves behind.
#include "challenges/tower/running_man_buff_add_page.h"
#include "challenges/tower/running_man_pool.h"
#include "challenges/tower/tower_rules.h"
#include "engine/ui/label.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/user_data_unit.h"
#include "support/pages_test.h"
#include "support/pools_test.h"
#include "tables/challenges/running_man_buff.h"
#include "tables/game/award.h"

namespace {

using Chapter = CMsg_SC_ChapInfoNode;
using Kind = EM_RunningManSweepResultType;

// The two forms of tell() push the totals of the run and the state of single chapters. The level
// is set to 80 before anything else happens.
struct TowerTest : test::WithPages<test::PoolsTest> {
  RunningManPool& tower = *pools().m_RunningManPool;

  TowerTest() { pools().m_UserData->f_UpdateLeader(80, 0); }

  void tell(const CMsg_SC_RunningMan& state) { push(SocketCommand::SC_RunningMan, state); }
  void tell(const std::vector<Chapter>& chapters) {
    push(SocketCommand::SC_RunningManChap,
         messageBody(SocketCommand::SC_RunningManChap, std::span(chapters)));
  }
  // The page goes on to a pending choice only after its first request is answered, so opening it
  // takes both steps.
  void openTower() {
    ccUIManage::f_Open("RunningManPage");
    answer(SocketCommand::CS_RunningManInit);
  }
};

TEST_F(TowerTest, WhatARunHasBroughtFollowsFromItsChapters) {
  EXPECT_EQ(tower.f_GetCurPoolDt()->iId(), 1);
  // A chapter is its id, whether its chest is open, which offer was chosen from 1 on, the three
  // buffs offered and the stars of its stages. Stages with stars are the passed ones: 3 + 3 + 1
  // make 7.
  const std::vector<Chapter> chapters{
      {1, 1, 2, {1, 2, 3}, {3, 3, 2}}, {2, 0, 1, {2, 5, 6}, {1, 1, 1}}, {3, 0, 0, {}, {2, 0, 0}}};
  tell(chapters);
  tell(chapters);  // what is told again counts once
  EXPECT_EQ(tower.m_iCurPassChapter(), 2);
  EXPECT_EQ(tower.f_GetCurPoolDt()->iId(), 3);
  EXPECT_EQ(tower.f_GetPassNum(), 7);
  EXPECT_FALSE(tower.m_bIsLose());
  const RunningManBuffDT& buff = *tables().m_RunningManBuffSC.f_GetSC(2);
  const RunningManPool::BuffList buffs = tower.m_BuffPropertyList();
  ASSERT_EQ(buffs.size(), 1) << "both raise the same attribute";
  EXPECT_EQ(buffs[0].m_iPropertyType, buff.iAttrId);
  // Chapter 1 took its second offer, buff 2, at its second value. Chapter 2 took its first, again
  // buff 2, at its first value. One attribute is raised, so the list has one entry with the sum.
  EXPECT_EQ(buffs[0].m_iPropertyValue, buff.iValue2 + buff.iValue1);

  // Negative stars mark a lost stage, and with it the run. Chapter 4 has all its stars but does
  // not count, because chapter 3 before it is not passed.
  tell({{3, 0, 0, {}, {2, -3, 0}}, {99, 0, 0, {}, {3, 3, 3}}, {4, 0, 9, {}, {3, 3, 3}}});
  EXPECT_TRUE(tower.m_bIsLose());
  EXPECT_EQ(tower.m_iCurPassChapter(), 2) << "chapters and buffs that do not exist change nothing";
}

TEST_F(TowerTest, StarsAndRatesPayByTheirGrades) {
  const RunningManChapterDT& row = *tower.f_GetForId(1)->m_ChapterTemplate;
  // These are the two ends of each grade: 3 to 5 stars pay the first box, 6 to 8 the second and 9,
  // the most that three stages give, the third. Below 3 there is none.
  constexpr int kStars[] = {2, 3, 5, 6, 8, 9};
  const int awards[] = {0, row.iBox3, row.iBox3, row.iBox6, row.iBox6, row.iBox9};
  for (std::size_t i = 0; i < std::size(kStars); ++i)
    EXPECT_EQ(TowerRules::f_GetBoxAward(row, kStars[i]), awards[i]) << kStars[i];
  EXPECT_EQ(TowerRules::f_GetCritDesc(100), "");
  EXPECT_EQ(TowerRules::f_GetCritDesc(150), "") << "no such grade";
  EXPECT_EQ(TowerRules::f_GetCritDesc(200), "[F5BF3D]（幸运暴击）[-]");
}

// It starts at the last stage of chapter 4.
TEST_F(TowerTest, ASweepTellsOfEachChapterBehindItsStages) {
  tell({{4, 1, 1, {1, 2, 3}, {2, 3, 3}}, {5, 1, 3, {1, 2, 3}, {3, 3, 3}}});
  const std::vector<CMsg_SC_RunningManSweepRetNode> stages{
      {100, 100}, {200, 100}, {100, 100}, {100, 100}};
  // The index counts the stages of a chapter from 0. From 4 and 2 the four results are the last
  // stage of chapter 4 and the three of chapter 5, and each chapter end adds a buff and a chest
  // before the total.
  const auto sweep = [&](int chapter, int index) {
    const BodyExtras place{.values = {chapter, index}, .text = {}};
    push(SocketCommand::CS_RunningManSweepRet,
         messageBody(SocketCommand::CS_RunningManSweepRet, std::span(stages), place));
    std::vector<Kind> kinds;
    for (const RunningManSweepResult& line : tower.f_GetSweepResult())
      kinds.push_back(line.m_eResultType);
    return kinds;
  };
  using enum EM_RunningManSweepResultType;
  EXPECT_EQ(sweep(4, 2), (std::vector{Tollgate, Buff, ChapBox, Tollgate, Tollgate, Tollgate, Buff,
                                      ChapBox, Total}));
  const auto& lines = tower.f_GetSweepResult();
  // Three chapters of three stages lie before chapter 4, so its last stage is 9 + 3 = 12.
  EXPECT_EQ(lines[0].m_iTollgateId, 12);
  EXPECT_EQ(lines[3].m_szMoneyDesc, TowerRules::f_GetCritDesc(200));
  // Chapter 4 has 2 + 3 + 3 = 8 stars, which pays the box for six.
  EXPECT_EQ(
      lines[2].m_ChapBoxAward,
      readAwards(
          tables().m_AwardSC.f_GetSC(tower.f_GetForId(4)->m_ChapterTemplate->iBox6)->szAward));
  int money = 0;
  for (const RunningManSweepResult& line : lines)
    if (line.m_eResultType == Tollgate) money += line.m_iMoney;
  EXPECT_EQ(lines.back().m_iMoney, money);
  EXPECT_FALSE(lines.back().m_ChapBoxAward.empty());
  EXPECT_EQ(sweep(99, 0), std::vector{Total}) << "no such place";
  // Index 3 is one past the last stage, so the place is as unknown as chapter 99 and just an empty
  // total is told.
  EXPECT_EQ(sweep(1, 3), std::vector{Total});
}

TEST_F(TowerTest, EliteStagesOpenOneAfterAnother) {
  const auto lock = [&](int id) { return tower.f_GetEliteLock(*tower.f_GetEliteData(id)); };
  tell(CMsg_SC_RunningMan{.hisChap = 4, .eliteFirstProg = 2, .eliteTimes = 3, .eliteBuyTimes = 1});
  EXPECT_EQ(tower.f_GetCurElitePoolDt()->iId(), 3);
  // Two are won, so stage 3 is open, and stage 4 names the one that has to be won before it. Stage
  // 5 asks for chapter 5, which is not reached with 4, and that is told first: 5 times 3 are 15
  // stages.
  EXPECT_EQ(lock(3), "");
  EXPECT_EQ(lock(4), std::string(tower.f_GetEliteData(3)->m_Template->szName));
  EXPECT_EQ(lock(5), "15关");
  EXPECT_EQ(tower.m_iEliteLeftTimes(), 1);
  EXPECT_EQ(dots(EM_ReddotMsgType::RunningManEliteLeftTimes), 1);

  // The field in the message is 16 bits wide, and braces do not allow a narrowing, hence the cast.
  // With the last one won there is no next, and the current one stays the last instead of being
  // null.
  const auto last = static_cast<uint16_t>(tower.m_EliteList().back()->iId());
  tell(CMsg_SC_RunningMan{.hisChap = 99, .eliteFirstProg = last});
  EXPECT_EQ(tower.f_GetCurElitePoolDt()->iId(), last) << "all are won";
}

TEST_F(TowerTest, ARefusalFreesTheWay) {
  tell({{1, 1, 1, {1, 2, 3}, {3, 3, 3}}});
  int refusals = 0;
  const SocketCallbackDT count{{}, [&] { ++refusals; }};
  tower.f_RunningManSweep(count);
  EXPECT_TRUE(tower.m_bIsSweeping());
  answer(SocketCommand::CS_RunningManSweep, eOR_ParamErr);
  EXPECT_FALSE(tower.m_bIsSweeping());
  EXPECT_EQ(refusals, 1);

  // The reset clears the chapters before the server has agreed. A refusal therefore makes the pool
  // ask for the run again, and the caller hears of it only when that answer is in, with the old
  // chapters back.
  tower.f_RunningManReset(count);
  EXPECT_EQ(tower.m_iCurPassChapter(), 0);
  answer(SocketCommand::CS_RunningManReset, eOR_TimesLimit);
  EXPECT_EQ(refusals, 1) << "the run as it was is asked for first";
  tell({{1, 1, 1, {1, 2, 3}, {3, 3, 3}}});
  answer(SocketCommand::CS_RunningManInit);
  EXPECT_EQ(refusals, 2);
  EXPECT_EQ(tower.m_iCurPassChapter(), 1);
}

TEST_F(TowerTest, BehindAChapterABuffIsChosenAndThenTheChestOpened) {
  // 8 stars won less 3 spent leave 5 for buffs. No chapter is told of yet, so the page opens
  // without a choice.
  tell(CMsg_SC_RunningMan{.hisStars = 8, .hisChap = 1, .uStars = 8, .uesdStars = 3});
  openTower();
  EXPECT_FALSE(isOpen("RunningManBuffAddPage"));
  tell({{1, 0, 0, {1, 2, 3}, {3, 3, 2}}});
  openTower();
  ASSERT_TRUE(isOpen("RunningManBuffAddPage"));
  EXPECT_EQ(text("RunningManBuffAddPage", "StarNumLabel"), "5");

  const auto isChosen = [&](const char* offer) {
    return page("RunningManBuffAddPage")->f_GetObject(offer)->child("Selected")->active();
  };
  tap("RunningManBuffAddPage", "AddItem1");
  EXPECT_FALSE(isChosen("AddItem1")) << "it takes six stars";
  tap("RunningManBuffAddPage", "AddItem0");
  EXPECT_TRUE(isChosen("AddItem0"));
  tap("RunningManBuffAddPage", "BtnChallenge");
  answer(SocketCommand::CS_RunningManBuff, eOR_ResLimit);
  EXPECT_TRUE(isOpen("RunningManBuffAddPage"));

  tap("RunningManBuffAddPage", "BtnChallenge");
  // The chapter with its chosen offer is pushed before the answer, since the success looks at the
  // chapter to see what comes next, and that is the chest.
  tell({{1, 0, 1, {1, 2, 3}, {3, 3, 2}}});
  answer(SocketCommand::CS_RunningManBuff);
  EXPECT_FALSE(isOpen("RunningManBuffAddPage"));
  EXPECT_TRUE(isOpen("WaitTipPage")) << "the chest is asked for";
  answer(SocketCommand::CS_RunningManChapBox, eOR_ParamErr);
  EXPECT_FALSE(isOpen("WaitTipPage")) << "once, until the page is opened again";
}

// One whose chest is open already is done with the choice.
TEST_F(TowerTest, AChoiceWithoutAChestGoesOnAsWell) {
  bool isDone = false;
  // The chest is marked open and no offer is chosen. After the choice nothing is left to ask for,
  // so the callback runs right away. The 9 stars are there to pay for the third offer.
  const std::vector<Chapter> chapters{{1, 1, 0, {1, 2, 3}, {3, 3, 3}}};
  tell(CMsg_SC_RunningMan{.uStars = 9});
  tell(chapters);
  ccUIManage::f_Open(RunningManBuffAddPageParam{tower.f_GetForId(1), [&] { isDone = true; }});
  tap("RunningManBuffAddPage", "AddItem2");
  tap("RunningManBuffAddPage", "BtnChallenge");
  answer(SocketCommand::CS_RunningManBuff);
  EXPECT_TRUE(isDone);
  EXPECT_FALSE(isOpen("RunningManBuffAddPage"));
}

TEST_F(TowerTest, ResultsTellWhatWasReachedAndPaid) {
  const RunningManTollgateDT& stage =
      *tower.f_GetForId(2)->m_TollgatePoolDTs[1]->m_TollgateTemplate;
  const auto end = [&](const CMsg_SC_RunningManRet& result) {
    push(SocketCommand::SC_RunningManRet, result);
    ccUIManage::f_Open("RunningManBattleFinishPage");
  };
  // The second 2 is the stage, counted from 1, which is entry 1 of the chapter's list above. The
  // pay is that of two stars times 140 over 100, in whole numbers.
  end({2, 2, 2, 140, 100});
  EXPECT_EQ(text("RunningManBattleFinishPage", "WinMoneyLabel"),
            formatted("银币：{0}[F5BF3D]（小暴击）[-]",
                      TowerRules::f_GetGrade(stage, 2).money * 140 / 100));
  // A loss carries the grade that was tried for as a negative number, so the condition told is the
  // one for 3 stars.
  end({2, 2, -3, 0, 0});
  EXPECT_EQ(text("RunningManBattleFinishPage", "LoseDesc"),
            formatted("未达成过关条件：{0}，请再接再厉！", TowerRules::f_GetPassDesc(stage, 3)));
  EXPECT_EQ(text("RunningManBattleFinishPage", "LoseMoneyLabel"), "银币：0");
  // There is neither a stage 0 nor a chapter 77. Such a result is shown as lost, though it has 3
  // stars.
  for (const CMsg_SC_RunningManRet& unknown :
       {CMsg_SC_RunningManRet{2, 0, 3, 100, 100}, CMsg_SC_RunningManRet{77, 1, 3, 100, 100}}) {
    end(unknown);
    EXPECT_TRUE(page("RunningManBattleFinishPage")->f_GetObject("LoseObj")->active());
  }
}

TEST_F(TowerTest, RanksGoOnFromPageToPage) {
  CMsg_SC_RunningManRank third{.page = 2};
  third.info[0] = {session().m_iUserId + 1, 9};
  third.info[2] = {session().m_iUserId + 2, 7};
  push(SocketCommand::SC_RunningManRank, third);
  const auto& ranks = tower.f_GetRankList().f_GetAll();
  ASSERT_EQ(ranks.size(), 2) << "places without a player are left out";
  // Pages count from 0 and hold ten places: 2 times 10 plus the first place is 21. The empty
  // second place keeps its rank 22, so the next player is 23rd.
  EXPECT_EQ(ranks[0]->m_iRank, 21);
  EXPECT_EQ(ranks[1]->m_iRank, 23);
}

}  // namespace
