// What everybody gets for coming, and what activities offer for little.
#include <set>

#include "activities/daily/activity_common_data.h"
#include "activities/daily/online_award_pool.h"
#include "activities/daily/sign_pool.h"
#include "activities/discount/time_discount_pool.h"
#include "activities/funds/ten_sycee_pool.h"
#include "activities/gifts/rank_gift_pool.h"
#include "activities/roses/valentines_day_pool.h"
#include "framework/util/math.h"
#include "month/habit.h"
#include "tables/activities/open_serv_fund.h"
#include "tables/game/game_param.h"

namespace month {

namespace {

using Command = SocketCommand;
using Activities = ActivityCommonData;

constexpr int kSaleLevel = 10;

// Asks how things stand first and sends the request only if the answer leaves something to take, a
// pattern that most habits here follow, since refused requests count against the month.
void sign(Bot& bot) {
  if (bot.hasDoneSoToday()) return;
  bot.look(Command::CS_IsUserSigned);
  if (!bot.toldOne<SC_IsUserSigned>().Signed)
    bot.ask(Command::CS_UserSigned, static_cast<int32_t>(SignType::DaySign));
}

void takeLoginGifts(Bot& bot) {
  if (bot.hasDoneSoToday()) return;
  bot.look(Command::CS_QueryActLoginGift);
  const auto [taken, isTakenToday] = bot.toldOne<SC_ActLoginGift>();
  // The number of gifts already taken is held against the length of the list: with all of them
  // taken there is nothing to ask for.
  if (!isTakenToday && taken < Activities::f_GetGifts(Activities::kForAll, bot.now()).size())
    bot.ask(Command::CS_ActLoginGift);
}

void takeGiftsOfNewServer(Bot& bot) {
  if (bot.hasDoneSoToday()) return;
  bot.look(Command::CS_QueryActLoginGiftNewServ);
  const auto [day, taken, isTakenToday] = bot.toldOne<SC_ActLoginGiftNewServ>();
  // As with the login gifts, but only during the first days of a server; after them nothing is
  // asked for, even if gifts are left.
  if (!isTakenToday && day <= Activities::kNewServerDays &&
      taken < Activities::f_GetGifts(Activities::kNewServer, bot.now()).size())
    bot.ask(Command::CS_ActLoginGiftNewServ);
}

void eatAtBanquet(Bot& bot) {
  // The values follow on from 3, so both is 4 and night alone is 5.
  enum State { kNoonEaten = 3, kBothEaten, kNightEaten };
  const Activities::Meal meal = Activities::f_GetMeal(bot.now());
  if (meal == Activities::Meal::None) return;
  bot.look(Command::CS_QueryGetPower);
  const int state = bot.toldOne<SC_GetPower>().IsGetSycee;
  // Asks unless this very meal, or both, have been eaten: state 3 stops him at noon, but lets him
  // eat at night.
  if (state != kBothEaten && state != (meal == Activities::Meal::Noon ? kNoonEaten : kNightEaten))
    bot.ask(Command::CS_GetPower);
}

void meetWealthMan(Bot& bot) {
  bot.look(Command::CS_QueryWealth);
  const auto visits = bot.toldOne<SC_WealthManInfo>();
  // Needs both a visit left for today and the pause since the latest one.
  if (visits.todayTimeCount < Activities::kVisits &&
      bot.now() >= visits.latestTime + Activities::kVisitPause)
    bot.ask(Command::CS_GetWealth);
  // Reads the answer anew instead of using the copy above, which dates from before the visit.
  if (Activities::f_IsBowlFull(bot.toldOne<SC_WealthManInfo>()))
    bot.ask(Command::CS_GetWealthFortune);
}

void takeOnlineAwards(Bot& bot) {
  constexpr int kMinute = 60, kSeconds = 1;
  bot.look(Command::CS_OpenServOnlineAwardInfo);
  const int seconds = bot.toldValue(Command::SC_OpenServOnlineAwardInfo, kSeconds);
  const auto states = bot.heard<SC_OpenServOnlineAwardInfo>();
  // Only the awards for this day of the week are gone through.
  for (const auto* award : OnlineAwardPool::f_GetRows(ccMath::f_GetDayOfWeekByTime(bot.now()))) {
    const auto own = std::ranges::find(states, award->iId, &SC_OpenServOnlineAwardInfo::Id);
    // The table has minutes, the server tells seconds: an award for 30 minutes needs 1800. One
    // that the server has not listed is passed over, and the check against end() has to come
    // before its state is read.
    if (own != states.end() && own->state != 0 && seconds >= award->iTime * kMinute)
      bot.ask(Command::CS_OpenServOnlineAward, award->iId);
  }
}

void takeIngotsForComing(Bot& bot) {
  if (bot.hasDoneSoToday()) return;
  bot.look(Command::CS_SyceeAwardInfo);
  const int taken = bot.toldOne<SC_SyceeAwardInfo_New>().awardFlag;
  // The id is checked against the largest one before its flag is looked up. The number of days in
  // the diary, today included, stands for the days on which he came, so a condition of 3 is met on
  // the third day.
  for (const SyceeAwardDT* award : tables().m_SyceeAwardSC.f_GetAll())
    if (award->iId <= TenSyceePool::kMost && !TenSyceePool::f_IsTaken(taken, award->iId) &&
        std::ssize(bot.diary.days) >= award->iCondition)
      bot.ask(Command::CS_SyceeAward, static_cast<int16_t>(award->iId));
}

// The first ones of a day cost little.
void buySilver(Bot& bot) {
  constexpr int kADay = 2;
  bot.look(Command::CS_QueryLuckySymbol);
  // Prices stand in the table by the number of the purchase: with none bought today it is row 1,
  // then row 2, and both must exist. The first time that he lacks the ingots or is refused ends
  // it, as going on would only repeat that.
  for (int bought = bot.toldOne<SC_LuckySymbol>().Count; bought < kADay; ++bought)
    if (const auto* symbol = tables().m_ActLuckySymbolSC.f_GetSC(bought + 1);
        bot.has(eUserAttr_Sycee) < symbol->iBuyPrice || !bot.ask(Command::CS_LuckySymbol))
      return;
}

// Of those of a level the box with parts of a hero, as long as he can pay for it.
void buyLevelGifts(Bot& bot) {
  // The reward by which the wanted box is recognised; gifts with other rewards are passed over.
  constexpr int kHeroes = 312;
  bot.look(Command::CS_QueryRankGfit);
  const auto bought = bot.heard<SC_GiftInfo>();
  // Each level comes with the time from which its window runs. A gift is bought only within that
  // window, if it is not among those already bought, and if his ingots, asked for again at each
  // gift, cover the price.
  for (const auto& [level, time] : bot.heard<SC_RankInfo>())
    for (const RankGiftDT* gift : RankGiftPool::f_GetGifts(level))
      if (gift->iRewardId == kHeroes && bot.now() < time + RankGiftPool::kWindow &&
          std::ranges::count(bought, gift->iId, &SC_GiftInfo::GiftId) == 0 &&
          bot.has(eUserAttr_Sycee) >= gift->iBuyPrice)
        bot.ask(Command::CS_RankGift, gift->iId);
}

// What is there for everybody because others have bought.
void takeWelfare(Bot& bot) {
  enum Type { kWelfare = 2 };
  if (bot.hasDoneSoToday()) return;
  bot.look(Command::CS_QBuyOpenServFund);
  bot.look(Command::CS_QueryOpenServFund);
  const auto taken = bot.heard<SC_OpenServFund>(Command::SC_OpenServFund);
  const int buyers = bot.toldOne<SC_QBuyOpenServFund>().count;
  // An award is due once enough others have bought, and is asked for only if its id is not among
  // those taken.
  for (const OpenServFundDT* award : tables().m_OpenServFundSC.f_GetAll())
    if (award->iActType == kWelfare && buyers >= award->iCondiction &&
        std::ranges::count(taken, award->iId, &SC_OpenServFund::GiftId) == 0)
      bot.ask(Command::CS_GetAllServFund, award->iId);

  // The second offer of this kind, with its own count of purchases and its own list of what he has
  // had. It does not depend on whether the first one gave anything.
  bot.look(Command::CS_DiscountAllServInfo);
  const int bought = bot.toldValue(Command::SC_DiscountAllServInfo, 0);
  const auto had = bot.heard<SC_DiscountAllServInfo>();
  for (const DiscountAllServDT* award : tables().m_DiscountAllServSC.f_GetAll())
    if (bought >= award->iGetLimit &&
        std::ranges::count(had, award->iId, &SC_DiscountAllServInfo::id) == 0)
      bot.ask(Command::CS_DiscountAllServ, award->iId);
}

// Parts of heroes and superior tickets, when they are cheap today.
void buyOffers(Bot& bot) {
  // Rewards that are worth buying, by their ids in the table.
  const std::set<int> wanted = {207, 312};
  bot.look(Command::CS_DiscountPropInfo);
  // iRescId is what the offer gives and iResID the money it costs: two fields that differ by
  // little more than a letter. The row is checked first, as the id comes from the server's answer
  // and may have none. Only offers not used yet are taken.
  for (const auto& [id, times] : bot.toldOne<SC_DiscountPropInfo>().info)
    if (const DiscountPropDT* offer = tables().m_DiscountPropSC.f_GetSC(id);
        offer && times == 0 && wanted.contains(offer->iRescId) &&
        bot.canPay({moneyOf(offer->iResID, offer->iDiscountPrice)}))
      bot.ask(Command::CS_DiscountProp, id);
}

// The roses that he has been given.
void giveRoses(Bot& bot) {
  using Roses = ValentinesDayPool;
  constexpr int kAtOnce = 10;
  constexpr uint8_t kLady = 0;
  // Gives ten at most each time; with 25 roses 15 are left for the next times.
  const int roses = std::min(bot.goods(Roses::kRose), kAtOnce);
  // Without roses, or when the gift is refused, the boxes are not looked at either.
  if (roses == 0 || !bot.ask(Command::CS_ValentineSendRose, kLady, roses)) return;
  const auto [points, boxes, given] = bot.toldOne<SC_ValentineSendRoseInit>();
  // Each box has its own score in the parameters. Several can be due after one gift, so all of
  // them are checked.
  for (uint8_t box = 0; box < Roses::kBoxes; ++box)
    if (!Roses::f_IsTaken(boxes, box) &&
        points >= Roses::f_GetParam(tables().m_GameParamSC.f_GetSC(Roses::Scores), box))
      bot.ask(Command::CS_ValentineSendRoseBoxAward, box);
}

}  // namespace

// The order is the one in which they are listed for follow(). The names are also keys in the
// diary: offBudget() finds "sale of the month" by this text, and a new name would drop its ingots
// from the budget without any error. The number is the level from which on a habit is tried; the
// roses take theirs from the system's opening level.
Habits activityHabits() {
  return {{"signs", 1, sign},
          {"login gifts", 1, takeLoginGifts},
          {"gifts of a new server", 1, takeGiftsOfNewServer},
          {"banquets", 1, eatAtBanquet},
          {"wealth man", 1, meetWealthMan},
          {"awards for being there", 1, takeOnlineAwards},
          {"ingots for coming", 1, takeIngotsForComing},
          {"lucky symbols", 1, buySilver},
          {"level gifts", 1, buyLevelGifts},
          {"welfare", 1, takeWelfare},
          {"sale of the month", kSaleLevel, buyOffers},
          {"roses", EM_NeedLevel::Festivals, giveRoses}};
}

}  // namespace month
