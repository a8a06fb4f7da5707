// Getting heroes on the local server: what it costs, and how good they are.
#include "net/messages/shop.h"
#include "support/realm_test.h"
#include "tables/base/sc_pool.h"
#include "tables/cards/card.h"

namespace {

using enum EM_ResourceType;
using Command = SocketCommand;

// Sends the requests that turn tickets, ingots, fragments and spare copies into heroes or treasure
// fragments, and checks both the answer and what the player has afterwards. Refusals mostly come
// before the success they belong to, so that the same things serve for both. The draws are judged
// by position: new heroes stand at the end of the player's list, and a round is ten draws.
constexpr int kNormal = 1, kSuperior = 2;
constexpr int kNorAd = 206, kGenAd = 207;  // tickets
constexpr uint8_t kOneForTickets = 1, kOneForSycee = 2, kTenForTickets = 3, kTenForSycee = 4;

struct RecruitTest : test::RealmTest {
  int32_t draw(int kind, uint8_t way, bool isFree = false) {
    return ask(Command::CS_ShopLotteryBuy, kind, way, static_cast<uint8_t>(isFree));
  }
  int heroes() { return static_cast<int>(player().all<SC_CardInit>().size()); }
  // How many heroes came since there were so many, by their quality.
  std::map<int, int> qualities(int before = 0) {
    // Sorted by quality, so that begin() is the poorest hero; the tests rely on that.
    std::map<int, int> count;
    const auto cards = player().all<SC_CardInit>();
    // Skips the heroes that were there before, which works because new ones are listed last.
    for (std::size_t i = before; i < cards.size(); ++i)
      ++count[tables().m_CardSC.f_GetSC(cards[i].tempId)->iImportant];
    return count;
  }
};

TEST_F(RecruitTest, TakesWhatADrawCosts) {
  // A fixed time, from which the wait for the next free draw is counted in seconds.
  clock.set(1'770'000'000);
  const int before = heroes();
  EXPECT_EQ(draw(3, kOneForTickets), eOR_ParamErr);
  EXPECT_EQ(draw(kNormal, 5), eOR_ParamErr);
  EXPECT_EQ(draw(kNormal, kOneForTickets), eOR_ItemError);
  EXPECT_EQ(draw(kNormal, kOneForSycee), eOR_ParamErr) << "it is not for ingots";
  // The free draw is for one hero; asking for ten with the flag set is refused even when it is
  // still unused.
  EXPECT_EQ(draw(kNormal, kTenForTickets, true), eOR_NotyetFreeTime);

  EXPECT_EQ(draw(kNormal, kOneForTickets, true), OR_Succeed);
  EXPECT_EQ(draw(kNormal, kOneForTickets, true), eOR_NotyetFreeTime);
  clock.set(1'770'000'000 + 600);
  EXPECT_EQ(draw(kNormal, kOneForTickets, true), eOR_NotyetFreeTime) << "a second later it is";
  clock.set(1'770'000'000 + 601);
  EXPECT_EQ(draw(kNormal, kOneForTickets, true), OR_Succeed);
  EXPECT_EQ(heroes(), before + 2);

  const int sycee = player().attribute(eUserAttr_Sycee);
  // Pays for exactly two single draws: 140 at half price and 280 at the full one. Ten at once cost
  // more than there is, and that refusal must leave the half price unused.
  give(Money, eUserAttr_Sycee, 420);
  EXPECT_EQ(draw(kSuperior, kTenForSycee), eOR_Sycee);
  EXPECT_EQ(draw(kSuperior, kOneForSycee), OR_Succeed) << "half the price, once";
  EXPECT_EQ(draw(kSuperior, kOneForSycee), OR_Succeed);
  EXPECT_EQ(player().attribute(eUserAttr_Sycee), sycee);
  give(Good, kGenAd, 10);
  EXPECT_EQ(draw(kSuperior, kTenForTickets), OR_Succeed);
  EXPECT_EQ(have(kGenAd), 0);
  // Two free ones, two for ingots and ten for tickets.
  EXPECT_EQ(heroes(), before + 14);
}

TEST_F(RecruitTest, TheLastDrawOfARoundBringsAGoodHero) {
  constexpr int kRounds = 60;
  give(Good, kNorAd, kRounds * 10);
  give(Good, kGenAd, kRounds * 10);
  for (const auto& [kind, least] : {std::pair(kNormal, 4), std::pair(kSuperior, 5)}) {
    const int start = heroes();
    for (int round = 0; round < kRounds; ++round) {
      const int before = heroes();
      ASSERT_EQ(draw(kind, kTenForTickets), OR_Succeed);
      // Nine of the ten new heroes are skipped, so the map holds just the last one and begin() is
      // his quality.
      EXPECT_GE(qualities(before + 9).begin()->first, least);
    }
    const std::map<int, int> all = qualities(start);
    // Over all rounds the poorest quality has to turn up as well, or the check of the last draw
    // would prove little.
    EXPECT_EQ(all.begin()->first, kind == kNormal ? 2 : 4);
    // More than 200 of 600 draws; the bound is low enough for chance not to break it.
    EXPECT_GT(all.begin()->second, kRounds * 10 / 3) << "most are what one expects";
  }
  // Still 600 after as many superior draws, since each kind has its own count.
  EXPECT_EQ(player().find<SC_ShopLotteryInfo>(kNormal)->totalTimes, kRounds * 10);
}

TEST_F(RecruitTest, FragmentsMakeHeroes) {
  constexpr int kGuoJia = 1100, kNeed = 50;
  const int before = heroes();
  // 103 fragments: three heroes would take 150 and are refused as a whole, two take 100 and leave
  // 3.
  give(CardFragment, kGuoJia, 2 * kNeed + 3);
  EXPECT_EQ(ask(Command::CS_CardSynthesis, kGuoJia, 3), eOR_CardFragmentError);
  EXPECT_EQ(ask(Command::CS_CardSynthesis, kGuoJia, 0), eOR_ParamErr);
  EXPECT_EQ(ask(Command::CS_CardSynthesis, 9999, 1), eOR_ParamErr);
  EXPECT_EQ(ask(Command::CS_CardSynthesis, kGuoJia, 2), OR_Succeed);
  EXPECT_EQ(heroes(), before + 2);
  EXPECT_EQ(player().all<SC_CardFragmentInfo>().front().iNum, 3);
}

TEST_F(RecruitTest, ExchangesTakeSpareCopiesOnly) {
  constexpr int kZhangFei = 1202, kZhaoYun = 1203, kGuanYu = 1201;
  const auto exchange = [&](int target, int64_t first, int64_t second) {
    return ask(Command::CS_CardTransmigration, target, 2, first, second);
  };
  // Two plain copies and one that has been raised, which may not be given away.
  const int64_t one = add(kZhangFei, 1), two = add(kZhangFei, 1), raised = add(kZhangFei, 2);
  EXPECT_EQ(exchange(kZhaoYun, one, raised), eOR_CardError);
  // The same id twice is one copy, not two.
  EXPECT_EQ(exchange(kZhaoYun, one, one), eOR_CardError);
  EXPECT_EQ(exchange(kZhaoYun, one, add(kGuanYu, 1)), eOR_CardError);
  EXPECT_EQ(exchange(kGuanYu, one, two), eOR_ParamErr) << "he is too good";
  EXPECT_EQ(ask(Command::CS_CardTransmigration, kZhaoYun, 1, one), eOR_ParamErr);
  // Named in this record the copy is in use; the empty record put later sets it free again.
  player().put(SC_ReinforceInfo{{one}});
  EXPECT_EQ(exchange(kZhaoYun, one, two), eOR_CardError);
  player().put(SC_ReinforceInfo{});
  // Ingots come first, so that the next refusal can only be about the souls.
  give(Money, eUserAttr_Sycee, 500);
  EXPECT_EQ(exchange(kZhaoYun, one, two), eOR_ResLimit) << "he has no general souls";
  give(Money, eUserAttr_GeneralSoul, 2000);
  EXPECT_EQ(exchange(kZhaoYun, one, two), OR_Succeed);
  EXPECT_FALSE(player().find<SC_CardInit>(one));
  EXPECT_EQ(player().all<SC_CardInit>().back().tempId, kZhaoYun);
}

TEST_F(RecruitTest, TreasuresBringFragmentsOfBetterOnes) {
  constexpr int kLamp = 5013, kFragment = 6161;
  give(Treasure, kLamp, 3);
  // A copy of the list, whose ids stay at hand when the treasures themselves are gone.
  auto lamps = player().all<SC_TreasureInfo>();
  const auto exchange = [&](std::size_t first, std::size_t second) {
    return ask(Command::CS_TreasureTransmigration, kFragment, 2, lamps[first].id, lamps[second].id);
  };
  // Changes the copy only; the player has it after put().
  lamps[0].lvRefine = 1;
  player().put(lamps[0]);
  EXPECT_EQ(exchange(0, 1), eOR_TreasureError);
  give(Money, eUserAttr_Sycee, 500);
  EXPECT_EQ(exchange(1, 2), OR_Succeed);
  // Two of the three lamps were used up, and the refined one is left.
  EXPECT_EQ(player().all<SC_TreasureInfo>().size(), 1U);
  EXPECT_EQ(player().all<SC_TreasureFragmentInfo>().front().tempId, kFragment);
}

}  // namespace
