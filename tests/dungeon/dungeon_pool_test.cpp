// How far the player is in the main dungeon, and what that opens.
#include "dungeon/dungeon_pool.h"

#include "playerdata/player_level_info.h"
#include "playerdata/properties/game_formula.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/user_data_unit.h"
#include "support/pools_test.h"
#include "tables/game/game_param_const.h"

namespace {

using enum EM_DungeonType;
using enum EM_BoxGetState;

// Plays the server for the main dungeon: chapter and stage news is pushed into the pool, and
// locks, chests, dots and sweep counts are read back from it. Chapter news carries how many stages
// are passed and the stars, while stage news carries the fights and stars of a single stage.
// Requests such as loading, taking a chest or sweeping are sent first, then the data is pushed,
// and the plain answer comes last.
struct DungeonPoolTest : test::PoolsTest {
  DungeonPool& dungeon = *pools().m_DungeonPool;

  const DungeonPool::Ref& chapter(EM_DungeonType type, int index) {
    return dungeon.f_GetChapters(type).at(index);
  }
  // The record takes its values in another order than this method: id, stages, stage chests,
  // stars, star chests. The stars therefore move behind the stage chests, and a swap would compile
  // unnoticed. Each count is cut to one byte.
  void tell(const DungeonPoolDT& about, int stages, int stars, int stageBoxes = 0,
            int starBoxes = 0) {
    push(SocketCommand::SC_DungeonChapter,
         std::vector{
             SC_DungeonChapterInfo{static_cast<int>(about.iId()), static_cast<uint8_t>(stages),
                                   static_cast<uint8_t>(stageBoxes), static_cast<uint8_t>(stars),
                                   static_cast<uint8_t>(starBoxes)}},
         EM_Change::Changed);
  }
  // Gives three stars for each passed stage, so 4 stages bring 12 stars.
  void pass(EM_DungeonType type, int index, int stages) {
    tell(*chapter(type, index), stages, stages * 3);
  }
  void passAll(EM_DungeonType type, int index) {
    pass(type, index, chapter(type, index)->mTollgateMaxNum());
  }
  bool isOpen(EM_DungeonType type, int index) {
    return !dungeon.f_CheckChapterLockState(*chapter(type, index));
  }
  // Takes the news by value and fills in the stage's id, so that a caller names only the fields it
  // cares about. The chapter travels in the extras beside the list, as the record names only the
  // stage.
  void tellStage(const DungeonTollgatePoolDT& stage, SC_DungeonTollgateInfo news) {
    news.uTollgateId = stage.mTollgateTemplate->iId;
    const std::vector stages{news};
    const BodyExtras extras{.values = {2, stage.mChapterId}, .text = {}};
    push(SocketCommand::SC_DungeonTollgate,
         messageBody(SocketCommand::SC_DungeonTollgate, std::span(stages), extras));
  }
  void have(EM_UserAttr which, int value) {
    push(SocketCommand::SC_UserAttr, SC_UserAttr{static_cast<uint8_t>(which), value});
  }
};

TEST_F(DungeonPoolTest, ChaptersOpenOneAfterTheOther) {
  EXPECT_TRUE(isOpen(Main, 0));
  EXPECT_FALSE(isOpen(Main, 1) || isOpen(Elite, 0) || isOpen(Legend, 0));
  EXPECT_FALSE(dungeon.f_CheckIsFightChapter(*chapter(Elite, 0)));
  // A single passed stage is not enough; the whole first chapter has to be passed.
  pass(Main, 0, 1);
  EXPECT_FALSE(isOpen(Main, 1));
  passAll(Main, 0);
  EXPECT_TRUE(isOpen(Main, 1) && isOpen(Elite, 0) && isOpen(Legend, 0));
  EXPECT_TRUE(dungeon.f_CheckIsFightChapter(*chapter(Elite, 0)));
  EXPECT_FALSE(isOpen(Elite, 1));
  passAll(Main, 1);
  // The second elite chapter needs both the second main chapter and the first elite one. The first
  // legend chapter is likewise still unpassed.
  EXPECT_FALSE(isOpen(Elite, 1) || isOpen(Legend, 1)) << "the first elite chapter is not passed";
  passAll(Elite, 0);
  // A legend chapter need not be passed to its end. This many stages already open the next one.
  pass(Legend, 0, GameParamConst::LegendDungeonRestIdx);
  EXPECT_TRUE(isOpen(Elite, 1) && isOpen(Legend, 1));
}

// Lists begin at the chapter that the player fights in, or at the one that he comes from.
TEST_F(DungeonPoolTest, ListsBeginAtAChapterThatIsThere) {
  EXPECT_EQ(dungeon.f_GetFightChapterIdx(Elite, 0), 0);
  EXPECT_EQ(dungeon.f_GetFightChapterIdx(Elite, 3), 0) << "main chapters have to be passed before";
  const int last = static_cast<int>(dungeon.f_GetChapters(Main).size()) - 1;
  // An index beyond the list is brought back to the last chapter.
  EXPECT_EQ(dungeon.f_GetFightChapterIdx(Main, last + 5), last);
  for (int i = 0; i <= last; ++i) passAll(Main, i);
  EXPECT_EQ(dungeon.f_GetFightChapterIdx(Main, 0), last) << "there is none behind it";
  // With the main chapters passed, the wanted elite index is kept, although no elite chapter has
  // been passed.
  EXPECT_EQ(dungeon.f_GetFightChapterIdx(Elite, 3), 3);
}

TEST_F(DungeonPoolTest, OnlyStagesThatReallyCameCountAsLoaded) {
  const DungeonPool::Ref first = chapter(Main, 0);
  const DungeonTollgatePoolDT& stage = first->mTollgateList[1];
  // Both callbacks count, so the number tells that each request was answered, whether it worked or
  // not.
  int answers = 0;
  const auto ask = [&] {
    dungeon.f_DungeonTollgate(first, {[&answers] { ++answers; }, [&answers] { ++answers; }});
  };
  // News that nobody asked for updates the fights, but it covers one stage only and so must not
  // mark the chapter as loaded.
  tellStage(stage, {.times = 4});  // of a fight, before anybody has asked
  EXPECT_EQ(stage.f_GetLeftTimes(), stage.mTollgateTemplate->iCountLimit - 4);
  ask();
  // A good answer without any stage data before it leaves the chapter unloaded, so it can be asked
  // for again.
  answer(SocketCommand::CS_DungeonTollgate);
  EXPECT_FALSE(first->mInitByServer);
  ask();
  answer(SocketCommand::CS_DungeonTollgate, OR_Fail);
  EXPECT_FALSE(first->mInitByServer);
  ask();
  // The data has to come before the answer, because the answer decides whether the chapter counts
  // as loaded.
  tellStage(stage, {.times = 4});
  answer(SocketCommand::CS_DungeonTollgate);
  EXPECT_TRUE(first->mInitByServer);
  ask();
  // Three answers came from the server. The fourth request is answered at once, since the chapter
  // is loaded by then.
  EXPECT_EQ(answers, 4) << "what is there is not asked for again";
}

// In a legend chapter all but the stages behind the fourth one are open again.
TEST_F(DungeonPoolTest, ANewDayGivesNewFights) {
  have(eUserAttr_Vip, 0);
  // One fight more than the limit is used, and what is left must stop at 0 and not become -1.
  push(SocketCommand::SC_DungeonLegend, basicNode1{dungeon.mDungeonLegendLimit() + 1});
  EXPECT_EQ(dungeon.mDungeonLegendLeftTimes(), 0);
  const DungeonPoolDT& legend = *chapter(Legend, 0);
  for (const DungeonTollgatePoolDT& stage : legend.mTollgateList) tellStage(stage, {.times = 1});

  gameEvents().f_Broadcast(MessageDef::TheNextDay);
  // The broadcast is followed by a tick before anything is read, which gives its listeners their
  // turn.
  tick();
  // Index 3 is the fourth stage and is open again, while index 4, the fifth, keeps its fight.
  EXPECT_EQ(legend.mTollgateList[3].mTimes, 0);
  EXPECT_EQ(legend.mTollgateList[4].mTimes, 1);
  EXPECT_EQ(dungeon.mDungeonLegendLeftTimes(), dungeon.mDungeonLegendLimit());
}

TEST_F(DungeonPoolTest, ChestsWaitUntilTheyAreTaken) {
  const DungeonPoolDT& first = *chapter(Main, 0);
  // A locked chest marks a stage that has one but has not been passed. The check below guards the
  // later uses of the iterator.
  const auto withBox =
      std::ranges::find(first.mTollgateList, Lock, &DungeonTollgatePoolDT::f_GetBoxState);
  ASSERT_NE(withBox, first.mTollgateList.end());
  EXPECT_FALSE(dungeon.f_CheckMainDungeonBoxGetRedPoint());
  // The index starts at 0, so index + 1 stages include this one. No stars are given, which keeps
  // the star chests out of the first red point.
  tell(first, withBox->mIndex + 1, 0);
  tellStage(*withBox, {.uStars = 1});
  EXPECT_EQ(withBox->f_GetBoxState(), CanGet);
  EXPECT_TRUE(dungeon.f_CheckMainDungeonBoxGetRedPoint());
  dungeon.f_DungeonTollgateBox(*withBox, {});
  // The stage's own news marks the chest as taken before the answer arrives, and no chapter news
  // follows.
  tellStage(*withBox, {.uStars = 1, .boxTimes = 1});
  answer(SocketCommand::CS_DungeonTollgateBox);
  EXPECT_EQ(withBox->f_GetBoxState(), AlreadyGet);
  EXPECT_FALSE(dungeon.f_CheckMainDungeonBoxGetRedPoint()) << "without news of the chapter";

  const int need = first.f_GetStarBox(1).need;
  // The stars are exactly what the second chest needs, so reaching the number is enough. The first
  // chest is already taken and the third needs more.
  tell(first, withBox->mIndex + 1, need, 1, 100);
  EXPECT_EQ(first.f_GetStarBox(0).state, AlreadyGet);
  EXPECT_EQ(first.f_GetStarBox(1).state, CanGet);
  EXPECT_EQ(first.f_GetStarBox(2).state, Lock);
  EXPECT_TRUE(first.f_CheckHasBoxCanGet());
  EXPECT_EQ(chapter(Legend, 0)->f_GetStarBox(0).state, Invalid)
      << "a chest needs at least one star";
}

TEST_F(DungeonPoolTest, LegendFightsHaveADotWhileThereAreAny) {
  const auto dots = [] {
    return pools().m_ReddotMessagePool->f_GetNum(EM_ReddotMsgType::LegendHavaTimes);
  };
  // The dot is counted only when asked here, so the check is repeated after the level and the
  // chapter have changed.
  dungeon.f_CheckLegionRedDot();
  EXPECT_EQ(dots(), 0) << "not open yet";
  pools().m_UserData->f_UpdateLeader(80, 0);
  passAll(Main, 0);
  dungeon.f_CheckLegionRedDot();
  EXPECT_EQ(dots(), 1);
  // Using up the fights takes the dot away by the message alone, without another check.
  push(SocketCommand::SC_DungeonLegend, basicNode1{dungeon.mDungeonLegendLimit()});
  EXPECT_EQ(dots(), 0);
}

// The count is the smallest of whole fights paid by energy, fights left today and five, and not
// less than 0. With 4 * cost - 1 energy three fights can be paid, so four left still give 3. With
// plenty of energy two left give 2, and an untouched stage gives 5. Three fights beyond the limit
// give 0, not -3.
TEST_F(DungeonPoolTest, SweepsEndWithEnergyFightsAndFive) {
  const DungeonTollgatePoolDT& stage = chapter(Main, 0)->mTollgateList[0];
  const int cost = stage.mTollgateTemplate->iEnergyCost,
            limit = stage.mTollgateTemplate->iCountLimit;
  struct Case {
    int energy, fights, sweeps;
  };
  for (const auto& [energy, fights, sweeps] : {Case{4 * cost - 1, limit - 3, 3},
                                               {4 * cost - 1, limit - 4, 3},
                                               {100 * cost, limit - 2, 2},
                                               {100 * cost, 0, 5},
                                               {cost - 1, 0, 0},
                                               {100 * cost, limit + 3, 0}}) {
    have(eUserAttr_Energy, energy);
    tellStage(stage, {.times = static_cast<uint8_t>(fights)});
    EXPECT_EQ(dungeon.f_GetSweepCount(stage), sweeps) << energy << " energy, " << fights;
  }
  DungeonTollgateDT free = *stage.mTollgateTemplate;
  // A stage without a cost must not lead to a division by zero. Energy then sets no bound and five
  // remains.
  free.iEnergyCost = 0;
  EXPECT_EQ(dungeon.f_GetSweepCount({.mTollgateTemplate = &free}), 5);
}

// The first one leads to the next level, so the second one pays more. What comes too much is left.
TEST_F(DungeonPoolTest, EachSweepPaysByTheLevelThatIsReached) {
  // Level 1 with 60 experience is close enough to the next level for the first sweep to reach it.
  pools().m_UserData->f_UpdateLeader(1, 60);
  const DungeonTollgatePoolDT& stage = chapter(Main, 0)->mTollgateList[0];
  const int cost = stage.mTollgateTemplate->iEnergyCost;
  dungeon.f_DungeonSweep(stage, 2, {});
  const BodyExtras sweep{.values = {2}, .text = {}};
  // The same good comes twice in one award and has to be joined into one entry of 2.
  const std::vector things{SC_Award{2, 116, 1}, SC_Award{2, 116, 1}};
  // Three awards arrive for two sweeps, and the third must not add a result.
  for (int i = 0; i < 3; ++i)
    push(SocketCommand::SC_RandAward,
         messageBody(SocketCommand::SC_RandAward, std::span(things), sweep));
  answer(SocketCommand::CS_DungeonSweep);
  const auto& results = dungeon.f_GetSweepResult();
  ASSERT_EQ(results.size(), 2U);
  // The first sweep is paid by level 1, where it began. The second one below is paid by level 2.
  EXPECT_EQ(results[0].m_iExp, GameFormula::f_EnergyCost2Exp(1, cost));
  const int level = staticValue().m_Param<PlayerLevelInfo>().m_iAddLv();
  EXPECT_GT(level, 1);
  EXPECT_EQ(results[1].m_iExp, GameFormula::f_EnergyCost2Exp(2, cost));
  EXPECT_EQ(results[1].m_AwardList, (AwardList{{EM_ResourceType::Good, 116, 2}}));
}

}  // namespace
