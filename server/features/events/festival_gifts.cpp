// What else the festival of a month has: a sale, exchanges, the god of wealth, and the step board.
#include "events/festival/new_year_activity_pool.h"
#include "events/festival/red_packet_exchange_pool.h"
#include "framework/util/math.h"
#include "server/awards.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "server/today.h"
#include "tables/events/new_year_selling.h"
#include "tables/game/game_param.h"

namespace server {

namespace {

// How often the player has bought or taken something in this month, by rows.
struct FestivalGoods {
  std::map<int32_t, int16_t> bought;
  std::map<int32_t, int32_t> exchanged, forPackets;
  FIELDS(bought, exchanged, forPackets)
};

// --- The sale ---

int32_t tellSale(Player& player, ReadBuf& /*request*/) {
  std::vector<SC_NewYearSellingInfo> bought;
  for (const auto& [id, times] : thisMonth<FestivalGoods>(player).bought)
    bought.push_back({id, times});
  player.push(bought);
  return OR_Succeed;
}

int32_t sell(Player& player, ReadBuf& request) {
  const NewYearSellingDT* row = gameData().m_NewYearSellingSC.f_GetSC(request.f_ReadInt());
  const int count = request.f_ReadShort();
  // A count below 1 is refused, since a negative one would turn the price below negative and lower
  // the number bought.
  if (!row || count < 1) return eOR_ParamErr;
  if (!TimeWindow::ofDays(row->iStarTime, row->iEndTime).holds(player.realm.clock.seconds()))
    return eOR_OutOfTimeRange;
  if (player.level() < row->iRankDownLimit) return eOR_LevelLimit;
  // A first purchase makes the entry with 0. The reference writes straight into the month's
  // record, so it is changed only after the price has been taken.
  int16_t& bought = thisMonth<FestivalGoods>(player).bought[row->iId];
  // The sum is an int and cannot wrap at 16 bits. With a limit of 5 and 3 bought, a count of 2
  // passes and 3 is refused. It also bounds count before it is multiplied by the price.
  if (bought + count > row->iBuyTime) return eOR_SellOut;
  const AwardList price{moneyOf(eUserAttr_Sycee, row->iDiscountPrice * count)};
  if (const int32_t refusal = takeCosts(player, price)) return refusal;
  bought = static_cast<int16_t>(bought + count);
  player.push(std::vector<SC_NewYearSellingInfo>{{row->iId, bought}});
  player.give(static_cast<EM_ResourceType>(row->iRescId), row->iSellId, row->iCount * count);
  return OR_Succeed;
}

// --- Exchanges ---

template <class Message>
int32_t tellExchanges(Player& player, const std::map<int32_t, int32_t>& made) {
  std::vector<Message> all;
  for (const auto& [id, times] : made) all.push_back({id, times});
  player.push(all);
  return OR_Succeed;
}

// Record and message are those of the exchange.
template <class Record, class Message, class Row>
int32_t exchange(Player& player, const Row* row, std::map<int32_t, int32_t>& made) {
  if (!row) return eOR_ParamErr;
  // The record is filled with just the row and the number of exchanges so far, both of which must
  // be set before the offer is asked for.
  Record record;
  record.m_Template = row;
  record.m_iBuyTimes = made[row->iId];
  const ExchangeOffer offer = record.f_GetOffer();
  if (!offer.window.holds(player.realm.clock.seconds())) return eOR_OutOfTimeRange;
  if (!offer.isLeft()) return eOR_SellOut;
  if (const int32_t refusal = takeCosts(player, offer.needs)) return refusal;
  // Counted only once the costs are taken, so a refused exchange uses up none of the limit.
  player.push(std::vector<Message>{{row->iId, ++made[row->iId]}});
  giveAwards(player, AwardList{offer.award});
  return OR_Succeed;
}

// --- The god of wealth: another gift each day, and the older one in the afternoon ---

struct MammonGifts {
  // Kept by day, unlike the goods of the month, so both gifts can be had again tomorrow.
  bool isTaken = false;
  int32_t older = 0;
  FIELDS(isTaken, older)
};

const MammonSendGiftDT* giftOf(const Clock& clock) {
  const auto& rows = gameData().m_MammonSendGiftSC.f_GetAll();
  // A row matches when its day begins at the same second as today, so f_GetDay has to give the
  // beginning of a day. Without a match the caller gets null.
  const auto gift = std::ranges::find_if(rows, [&](const MammonSendGiftDT* row) {
    return NewYearActivityPool::f_GetDay(*row) == Clock::beginOf(clock.day());
  });
  return gift == rows.end() ? nullptr : *gift;
}

int32_t tellGift(Player& player, ReadBuf& /*request*/) {
  const MammonSendGiftDT* gift = giftOf(player.realm.clock);
  player.push(SC_MammonGiftInfo{gift ? gift->iId : 0, today<MammonGifts>(player).isTaken});
  return OR_Succeed;
}

int32_t giveGift(Player& player, ReadBuf& request) {
  const MammonSendGiftDT* gift = giftOf(player.realm.clock);
  if (!gift) return eOR_OutOfTimeRange;
  if (player.level() < NewYearActivityPool::kMammonMinLevel) return eOR_LevelLimit;
  // Tests and marks in one step. It comes after the other checks, so that a refusal for the date
  // or the level does not cost the player the day's gift.
  if (std::exchange(today<MammonGifts>(player).isTaken, true)) return eOR_TimesLimit;
  giveAwards(player, readAwards(gift->szAwardId));
  return tellGift(player, request);
}

int32_t tellOlderGift(Player& player, ReadBuf& /*request*/) {
  player.push(SC_NewYearGiftInfo{today<MammonGifts>(player).older});
  return OR_Succeed;
}

int32_t giveOlderGift(Player& player, ReadBuf& request) {
  constexpr int kDays = 40, kNoon = 12 * 3600;
  const int32_t now = player.realm.clock.seconds();
  const GameParamDT* days = gameData().m_GameParamSC.f_GetSC(kDays);
  // The null test comes first, as the dates are read from the row. The gift opens at second 43200
  // of the day.
  if (!days || !TimeWindow::ofDays(days->iParam1, days->iParam2).holds(now) ||
      ccMath::f_GetSecondOfDayByTime(now) < kNoon)
    return eOR_OutOfTimeRange;
  if (player.level() < NewYearActivityPool::kMammonMinLevel) return eOR_LevelLimit;
  // The first claim of a day sees 0 and passes, leaving 1 behind, which stops the next one.
  if (today<MammonGifts>(player).older++ > 0) return eOR_TimesLimit;
  giveAwards(player, NewYearActivityPool::f_GetDailyGift());
  return tellOlderGift(player, request);
}

// --- The step board: who spends ingots comes forward ---

struct Steps {
  int32_t taken = 0;
  FIELDS(taken)
};

// Points are not stored. They come from the month's spending less what the steps have cost, so
// taking a step lowers them by raising taken alone.
int32_t pointsOf(Player& player) {
  constexpr int kSyceeForAPoint = 10;
  const Clock& clock = player.realm.clock;
  const DateTime date = ccMath::time_t2DateTime(clock.seconds());
  const int64_t nextMonth = ccMath::DateTime2time_t({.year = date.year, .month = date.month + 1});
  // Counting back date.day - 1 days gives the first of the month: on the 16th, with day number
  // 115, that is 100.
  const int spent = timesOf(player, Deed::SyceeSpent, clock.day() - date.day + 1,
                            Clock::dayOf(static_cast<int32_t>(nextMonth)));
  // The month's total is divided, not each purchase, so small sums add up: 4 and 9 make 13 and
  // give 1 point.
  return spent / kSyceeForAPoint - thisMonth<Steps>(player).taken * NewYearActivityPool::kStepCost;
}

int32_t tellSteps(Player& player, ReadBuf& /*request*/) {
  player.push(SC_NewYearStepInfo{pointsOf(player), thisMonth<Steps>(player).taken});
  return OR_Succeed;
}

// Each house gives other red packets.
int32_t step(Player& player, ReadBuf& request) {
  constexpr int kFirstPacket = 361, kPackets = 5, kNum = 3;
  if (pointsOf(player) < NewYearActivityPool::kStepCost) return eOR_ParamErr;
  const int32_t taken = ++thisMonth<Steps>(player).taken;
  // Five packets take turns by taken % 5: step 1 gives 362, step 4 gives 365, step 5 gives 361 and
  // step 6 begins again with 362.
  player.give(EM_ResourceType::Good, kFirstPacket + taken % kPackets, kNum);
  return tellSteps(player, request);
}

}  // namespace

void addFestivalGifts(Realm& realm) {
  realm.on(SocketCommand::CS_NewYearSellingInfo, tellSale);
  realm.on(SocketCommand::CS_NewYearSellingBuy, sell);
  // Both kinds of exchange run through the same templates and differ in record, message, table and
  // counter.
  realm.on(SocketCommand::CS_FestivalExchangeInfo, [](Player& player, ReadBuf&) {
    return tellExchanges<CMsg_SC_FestivalExchange>(player,
                                                   thisMonth<FestivalGoods>(player).exchanged);
  });
  realm.on(SocketCommand::CS_FestivalExchange, [](Player& player, ReadBuf& request) {
    return exchange<FestivalExchangePoolDT, CMsg_SC_FestivalExchange>(
        player, gameData().m_FestivalExchangeSC.f_GetSC(request.f_ReadInt()),
        thisMonth<FestivalGoods>(player).exchanged);
  });
  realm.on(SocketCommand::CS_RedPacketExchangeInfo, [](Player& player, ReadBuf&) {
    return tellExchanges<SC_RedPacketExchangeInfo>(player,
                                                   thisMonth<FestivalGoods>(player).forPackets);
  });
  realm.on(SocketCommand::CS_RedPacketExchange, [](Player& player, ReadBuf& request) {
    return exchange<RedPacketExchangePoolDT, SC_RedPacketExchangeInfo>(
        player, gameData().m_RedPacketExChangeSC.f_GetSC(request.f_ReadInt()),
        thisMonth<FestivalGoods>(player).forPackets);
  });
  realm.on(SocketCommand::CS_MammonGiftInfo, tellGift);
  realm.on(SocketCommand::CS_MammonGiftAward, giveGift);
  realm.on(SocketCommand::CS_NewYearGiftInfo, tellOlderGift);
  realm.on(SocketCommand::CS_NewYearGiftRecv, giveOlderGift);
  realm.on(SocketCommand::CS_NewYearStepInfo, tellSteps);
  realm.on(SocketCommand::CS_NewYearStep, step);
}

}  // namespace server
