// How far the player is in the main dungeon, and what that opens.
#include "dungeon/dungeon_pool.h"

#include "support/pools_test.h"
#include "tables/game_param_const.h"

namespace {

using enum EM_DungeonType;

struct DungeonPoolTest : test::PoolsTest {
  DungeonPool& dungeon = *pools().m_DungeonPool;

  const DungeonPool::Ref& chapter(EM_DungeonType type, int index) {
    return *std::ranges::find_if(dungeon.f_GetAll(), [&](const DungeonPool::Ref& one) {
      return one->m_eType() == type && one->mIndex == index;
    });
  }
  void pass(EM_DungeonType type, int index, int stages) {
    push(SocketCommand::SC_DungeonChapter,
         std::vector<SC_DungeonChapterInfo>{
             {.uChapterId = static_cast<int>(chapter(type, index)->iId()),
              .uTollgates = static_cast<uint8_t>(stages),
              .uStars = static_cast<uint8_t>(stages * 3),
              .uBoxFlag = 110}},
         EM_Change::Changed);
  }
  void passAll(EM_DungeonType type, int index) {
    pass(type, index, static_cast<int>(chapter(type, index)->mTollgateList.size()));
  }
  bool isOpen(EM_DungeonType type, int index) {
    return !dungeon.f_CheckChapterLockState(*chapter(type, index));
  }
  void answer(int result) {
    push(SocketCommand::CONTROL_CTG_OperateResult,
         stGameCommandReturn{static_cast<int32_t>(SocketCommand::CS_DungeonTollgate), result});
  }
  void tellStages(const DungeonPoolDT& about, uint8_t fights) {
    const std::vector stages{SC_DungeonTollgateInfo{
        .uTollgateId = about.mTollgateList[1].mTollgateTemplate->iId, .times = fights}};
    const BodyExtras extras{.values = {2, static_cast<int32_t>(about.iId())}, .text = {}};
    const CommandId command = SocketCommand::SC_DungeonTollgate;
    socketOf(command).route(command, messageBody(command, std::span(stages), extras));
  }
};

TEST_F(DungeonPoolTest, ChaptersOpenOneAfterTheOther) {
  EXPECT_TRUE(isOpen(Main, 0));
  EXPECT_FALSE(isOpen(Main, 1) || isOpen(Elite, 0) || isOpen(Legend, 0));
  pass(Main, 0, 1);
  EXPECT_FALSE(isOpen(Main, 1));
  passAll(Main, 0);
  EXPECT_TRUE(isOpen(Main, 1) && isOpen(Elite, 0) && isOpen(Legend, 0));
  EXPECT_FALSE(isOpen(Elite, 1));
  passAll(Main, 1);
  EXPECT_FALSE(isOpen(Elite, 1) || isOpen(Legend, 1)) << "the first elite chapter is not passed";
  passAll(Elite, 0);
  pass(Legend, 0, GameParamConst::LegendDungeonRestIdx);
  EXPECT_TRUE(isOpen(Elite, 1) && isOpen(Legend, 1));
  EXPECT_EQ(chapter(Main, 0)->mBoxGet, (std::array{true, true, false}));
}

TEST_F(DungeonPoolTest, OnlyStagesThatReallyCameCountAsLoaded) {
  const DungeonPool::Ref first = chapter(Main, 0);
  int answers = 0;
  const auto ask = [&] {
    dungeon.f_DungeonTollgate(first, {[&answers] { ++answers; }, [&answers] { ++answers; }});
  };
  tellStages(*first, 4);  // of a fight, before anybody has asked
  EXPECT_EQ(first->mTollgateList[1].f_GetLeftTimes(),
            first->mTollgateList[1].mTollgateTemplate->iCountLimit - 4);
  ask();
  answer(OR_Succeed);
  EXPECT_FALSE(first->mInitByServer);
  ask();
  answer(OR_Fail);
  EXPECT_FALSE(first->mInitByServer);
  ask();
  tellStages(*first, 4);
  answer(OR_Succeed);
  EXPECT_TRUE(first->mInitByServer);
  ask();
  EXPECT_EQ(answers, 4) << "what is there is not asked for again";
}

TEST_F(DungeonPoolTest, ANewDayGivesNewFights) {
  const DungeonPool::Ref first = chapter(Main, 0);
  tellStages(*first, 4);
  gameEvents().f_Broadcast(MessageDef::TheNextDay);
  tick();
  EXPECT_EQ(first->mTollgateList[1].mTimes, 0);
}

}  // namespace
