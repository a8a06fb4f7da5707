// Festivals in the client: what can be taken, which tabs are there, and the turntable's light.
#include "events/festival/festivals.h"
#include "events/festival/new_year_sign_pool.h"
#include "events/festival/recharge_award_pools.h"
#include "events/festival/red_packet_exchange_pool.h"
#include "events/festival/red_packet_task_pool.h"
#include "net/messages/shop.h"
#include "playerdata/user_data_unit.h"
#include "support/pages_test.h"
#include "support/request_test.h"
#include "support/team_test.h"
#include "tables/base/sc_pool.h"

namespace {

using enum EM_ResourceType;

// Tables that nobody has dated mean January of 2000.
constexpr int kMorning = 946'684'800 + 9 * 24 * 3600;

struct FestivalTest : test::WithPages<test::TeamTest> {
  FestivalTest() {
    // 946,684,800 is the first second of January 2000 in UTC, and nine days more lead to the 10th.
    // The clock must stand there before a test asks for windows, or the undated tables would look
    // long past.
    time(kMorning);
    pools().m_UserData->f_UpdateLeader(30, 0);
  }
};

TEST_F(FestivalTest, TasksOfAKindFollowEachOther) {
  RedPacketTaskPool& pool = *pools().m_RedPacketTaskPool;
  // The list is asked for anew with each call, so the lambda shows who stands first after each
  // message.
  const auto shown = [&] { return pool.f_GetTasks().front()->iId(); };
  push(SocketCommand::SC_RedPacketTaskInfo, std::vector<SC_RedPacketTaskTypeUpdate>{{1, 3}},
       EM_Change::Changed);
  EXPECT_EQ(shown(), 1);
  EXPECT_EQ(dots(EM_ReddotMsgType::RedPacketTask), 2);
  // The second number of the state decides: with 1 task 1 is done with and leaves the front, with
  // 0 it comes back there.
  push(SocketCommand::SC_RedPacketTaskState, std::vector<SC_RedPacketTaskInfo>{{1, 1}},
       EM_Change::Changed);
  EXPECT_NE(shown(), 1) << "the next one takes its place";
  EXPECT_EQ(dots(EM_ReddotMsgType::RedPacketTask), 1);
  push(SocketCommand::SC_RedPacketTaskState, std::vector<SC_RedPacketTaskInfo>{{1, 0}},
       EM_Change::Changed);
  EXPECT_EQ(shown(), 1) << "the server begins it anew";
}

TEST_F(FestivalTest, RechargesCountFromTheFirstDayToTheLast) {
  constexpr int8_t kTierOfThirty = 4;
  // The first second comes from the pool, so the test holds whatever days the table gives.
  const int64_t begin = pools().m_SingleRechargePool->f_GetForId(2)->window().begin;
  const auto pay = [&](int64_t time) {
    push(SocketCommand::SC_RechargeRecord,
         std::vector<CMsg_SC_PccaccyRecordInfoNode>{{kTierOfThirty, static_cast<int32_t>(time)}});
    // The dots are counted again by hand after the record has come in, before the test reads them.
    pools().m_SingleRechargePool->f_CheckRedPoint();
  };
  // The window includes its first second: begin - 1 does not count, begin does. The early payment
  // stays outside, so the dot becomes 1 and not 2.
  pay(begin - 1);
  EXPECT_EQ(dots(EM_ReddotMsgType::SingleRecharge), 0);
  pay(begin);
  EXPECT_EQ(dots(EM_ReddotMsgType::SingleRecharge), 1);
}

TEST_F(FestivalTest, WhatIsSpentIsPaidForAtOnce) {
  // No recount is asked for here: the two messages alone must light the dot and put it out again.
  push(SocketCommand::SC_CostRecord, std::vector<SC_HistoryConst>{{20'000'110, 500}},
       EM_Change::Changed);
  EXPECT_EQ(dots(EM_ReddotMsgType::TotalConst), 1);
  push(SocketCommand::SC_NewYearSyceeConsumeInfo, std::vector<SC_TotalConsumotion>{{1}},
       EM_Change::Changed);
  EXPECT_EQ(dots(EM_ReddotMsgType::TotalConst), 0);
}

TEST_F(FestivalTest, SignsAreMadeOneAfterTheOther) {
  NewYearSignPool& pool = *pools().m_NewYearSignPool;
  // Two signs are made and the last one is from this moment, so the third is held back. Moving the
  // last sign back by 24 hours is enough to free it.
  push(SocketCommand::SC_NewYearSignInfo, SC_NewYearSignInfo{2, kMorning});
  EXPECT_TRUE(pool.f_GetForId(2)->isTaken());
  EXPECT_TRUE(pool.f_GetForId(3)->isLater) << "tomorrow";
  push(SocketCommand::SC_NewYearSignInfo, SC_NewYearSignInfo{2, kMorning - 24 * 3600});
  EXPECT_FALSE(pool.f_GetForId(3)->isLater);
  // The end lies after now and at most seven days ahead, so an end that equals now would be wrong.
  EXPECT_GT(pool.f_GetCycleEnd(), kMorning);
  EXPECT_LE(pool.f_GetCycleEnd(), kMorning + 7 * 24 * 3600);

  const auto isLit = [&] {
    pool.f_CheckRedPoint();
    return dots(EM_ReddotMsgType::NewYearSign) > 0;
  };
  EXPECT_TRUE(isLit()) << "there is something to recharge for";
  pool.f_SetSeen();
  EXPECT_FALSE(isLit());
  // What was seen counts for one cycle only. One second past its end the dot must light again
  // without a new message.
  time(static_cast<int32_t>(pool.f_GetCycleEnd()) + 1);
  EXPECT_TRUE(isLit()) << "the awards have begun anew";
}

TEST_F(FestivalTest, ExchangesTellWhatIsMissing) {
  ExchangeOffer offer;
  offer.needs = {{Money, eUserAttr_Sycee, 10}, {Good, 361, 2}};
  EXPECT_EQ(offer.f_GetMissing().size(), 2U);
  // Owning exactly the 10 that are asked for is enough, so only the good is left in the list.
  own(eUserAttr_Sycee, 10);
  EXPECT_EQ(offer.f_GetMissing(), (AwardList{{Good, 361, 2}}));
  EXPECT_TRUE(pools().m_RedPacketExchangePool->f_GetOffers().empty());
}

// Also for whoever has slept through the first day with the game open.
TEST_F(FestivalTest, FestivalsComeAnewEachMonth) {
  constexpr int64_t kThirdDay = 2 * 24 * 3600;
  const auto days = [] { return pools().m_SingleRechargePool->f_GetForId(2)->window(); };
  // This is a copy of the old window, needed for comparison after the pool has moved on to the
  // next one.
  const TimeWindow before = days();
  EXPECT_TRUE(before.isOpen());
  // The award is taken first, so that the new month has something to reset.
  push(SocketCommand::SC_NewYearRechargeAwardInfo, std::vector<SC_NewYearRechargeAwardInfo>{{2, 1}},
       EM_Change::Changed);
  EXPECT_TRUE(pools().m_SingleRechargePool->f_GetForId(2)->isTaken());
  // Two days past the old end is the third day of the new window. The clock alone is not relied
  // on: the day message follows, and the new window must begin exactly where the old one ended.
  time(before.end + kThirdDay);
  gameEvents().f_ForceBroadcast(MessageDef::TheNextDay);
  EXPECT_EQ(days().begin, before.end);
  EXPECT_TRUE(days().isOpen());
  EXPECT_FALSE(pools().m_SingleRechargePool->f_GetForId(2)->isTaken());
}

// The light runs at least once and a half around, and what was won is shown once.
TEST_F(FestivalTest, TheTurntableStopsWhereThePrizeStands) {
  own(eUserAttr_Sycee, 1000);
  ccUIManage::f_Open("TurntablePage");
  // Slots count from 0 and prizes from 1, so prize 5 must light slot 4 and prize 2 slot 1. With no
  // light on it returns kNone.
  const auto lit = [this] {
    for (int slot = 0; slot < 10; ++slot)
      if (page("TurntablePage")->f_GetObject("Slots")->child(slot)->child("SpriteL")->active())
        return slot;
    return kNone;
  };
  answer(SocketCommand::CS_TurntableInfo);
  answer(SocketCommand::CS_TurntableBoxInfo);
  tap("TurntablePage", "BtnBuyOne");
  // The prize is pushed before the reply, so it is known when the request completes.
  push(SocketCommand::SC_TurntableLottery, std::vector<TurntableLottery>{{5, 1}});
  answer(SocketCommand::CS_TurntableLottery);
  // After 1.4 seconds the light is still running and nothing may be shown; after 3.4 it has
  // stopped.
  app.turns(1.4);
  EXPECT_FALSE(isOpen("GainAwardShowPage"));
  app.turns(2);
  EXPECT_EQ(lit(), 4);
  EXPECT_TRUE(isOpen("GainAwardShowPage"));
  ccUIManage::f_Close("GainAwardShowPage");

  tap("TurntablePage", "BtnBuyOne");
  push(SocketCommand::SC_TurntableLottery, std::vector<TurntableLottery>{{2, 1}});
  answer(SocketCommand::CS_TurntableLottery);
  // A tap on the background cuts the run short: light and award are there at once, with no turn in
  // between.
  tap("TurntablePage", "BtnBlackBg");
  EXPECT_EQ(lit(), 1);
  EXPECT_TRUE(isOpen("GainAwardShowPage"));
  ccUIManage::f_Close("GainAwardShowPage");
  // Four seconds is longer than the whole run above, so a run that had gone on behind the award
  // would show it a second time.
  app.turns(4);
  EXPECT_FALSE(isOpen("GainAwardShowPage"));
}

using FestivalRequestsTest = test::RequestTest;

TEST_F(FestivalRequestsTest, ASignInNamesNoAward) {
  // The 3 travels as four bytes with the lowest first. The sign sends an empty body, although it
  // is given the same 3.
  EXPECT_EQ(sent([] { pools().m_SingleRechargePool->f_GetAward(3, {}); }), "15016 03-00-00-00");
  EXPECT_EQ(sent([] { pools().m_NewYearSignPool->f_GetAward(3, {}); }), "15014 ");
}

}  // namespace
