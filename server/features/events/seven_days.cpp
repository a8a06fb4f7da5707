// The seven days of a new server: their tasks, the offer of each day for half the price, and its
// hot sale. For each player the server has opened on the day on which he came.
#include "events/seven_activity_task_pool.h"
#include "events/sevenday/every_day_hot_sale_pool.h"
#include "net/messages/goods.h"
#include "server/awards.h"
#include "server/features/challenges/rebels.h"
#include "server/features/challenges/tower.h"
#include "server/features/dungeon/dungeon.h"
#include "server/features/pvp/arena.h"
#include "server/fight/side.h"
#include "server/game_data.h"
#include "server/payments.h"
#include "server/people/legions.h"
#include "server/realm.h"
#include "server/today.h"

namespace server {

namespace {

using enum EM_eSevenDay;
using Kind = EM_eSevenDay;

constexpr int32_t kChanged = 2;  // a list of what is different
// Tasks and half-price offers stay open through day 10, while the hot sale ends with the days that
// SevenDayStanding counts.
constexpr int kSaleLasts = SevenDayStanding::kDays, kAwardsLast = 10;  // days

struct SevenDays {
  std::set<int32_t> taken;            // tasks
  std::map<int32_t, int16_t> halves;  // bought at half the price, by days
  std::map<int32_t, int16_t> hot;     // the same of the hot sale, by its offers
  FIELDS(taken, halves, hot)
};

int32_t firstDay(const Player& player) {
  return Clock::dayOf(player.role.createTime);
}

// --- What counts ---

const std::map<Kind, Deed> kDeeds = {
    {FightGeneral_Draw_X, Deed::NormalRecruit},
    {GodGeneral_Draw_X, Deed::SuperiorRecruit},
    {Card_Fit_X, Deed::Training},
    {Card_DiamondFit_X, Deed::TrainingForSycee},
    {Magic_Synthesis_X, Deed::TreasureMade},
    {Through_Reset_X, Deed::TowerReset},
    {Legion_Publicity_H, Deed::GreatOffering},
    {Legion_Publicity_M, Deed::MiddleOffering},
    {Legion_Publicity_L, Deed::SmallOffering},
    {FightGeneral_Shop_Refresh_X, Deed::GeneralsStoreRefreshed},
    {FightGeneral_Shop_Buy_X, Deed::GeneralsStoreBought},
    {Arena_Shop_Consume_X, Deed::FameSpent},
    {Rebels_Shop_Consume_X, Deed::FeatsSpent},
    {God_Shop_Consume_X, Deed::GeneralSoulsSpent},
    {Shop_Sycee_Consume_X, Deed::SyceeSpent},
    {Crusade_Buy, Deed::CrusadeTokenBought},
    {Rebels_Exploits_X, Deed::RebelExploit},
    {Patrol_H_X, Deed::PatrolForSycee},
    {Patrol_X, Deed::Patrol},
    {ThroughShop_Consume_X, Deed::PrestigeSpent},
    {Treasure_Grab_X, Deed::Grab},
    {MainPve_Win_X, Deed::MainStage},
    {Arena_Win_X, Deed::ArenaWin},
    {ElitePve_Fight_X, Deed::EliteStage},
    {High_CardDraw10_X, Deed::SuperiorTen},
    {SendEngery_X, Deed::VigorGiven},
    {Rebels_Attack_X, Deed::RebelAttack},
    {Rebels_Beat_X, Deed::RebelBeaten},
    {Treasure_Syn_Purple, Deed::PurpleTreasureMade},
    {Treasure_Syn_Orange, Deed::OrangeTreasureMade},
};

// A lower rank is better, so a raw 0 for no rank would pass as better than first.
int orLast(int rank) {
  return rank > 0 ? rank : SevenDayTask::kNoRank;
}

// With isLeader it looks at the leader alone; without it, at the whole team with the leader
// included. An empty team gives 0.
int evolvedMost(const Player& player, bool isLeader) {
  int most = 0;
  for (const TeamPoolDT& place : heroesOf(player))
    if (!isLeader || place.m_CardPoolDT->isLeader())
      most = std::max(most, place.m_CardPoolDT->m_iEvolveLv());
  return most;
}

// Kinds measured by what the player has reached or by a whole total, not by deeds since some day.
// progressOf looks here before kDeeds. The entries are plain function pointers, so the lambdas
// cannot capture anything.
const std::map<Kind, int (*)(Player&)> kRecords = {
    {Arena_Rank_X, [](Player& player) { return orLast(arenaPlacesOf(player).best); }},
    {Magic_Synthesis_Q_X,  // of a quality from purple on
     [](Player& player) {
       return timesOf(player, Deed::PurpleTreasureMade) + timesOf(player, Deed::OrangeTreasureMade);
     }},
    {Through_Rank_X, [](Player& player) { return orLast(towerRankOf(player)); }},
    {Through_Star_X, [](Player& player) { return int{bestStars(player)}; }},
    {Legion_Make, [](Player& player) { return int{legionOf(player) != nullptr}; }},
    {MainCard_Advanced_X, [](Player& player) { return evolvedMost(player, true); }},
    {Rebels_Dam_Max, bestBlowOf},
    {PluginLv_X,  // stars of the battle formation that are lit
     [](Player& player) { return player.find<SC_BattleForm>().value_or(SC_BattleForm{}).id; }},
    {BattleCard_Advance_X, [](Player& player) { return evolvedMost(player, false); }},
    {AllServ_Welfare_X,  // there are only so many
     [](Player& player) { return timesOf(player, Deed::WelfareTaken); }},
    {Login_Count, [](Player& player) { return timesOf(player, Deed::Login); }},
    {MainPve_Star_X, [](Player& player) { return progressIn(player, EM_DungeonType::Main).stars; }},
    {ElitePve_Clearance_X,
     [](Player& player) { return progressIn(player, EM_DungeonType::Elite).passedChapters; }},
    {ElitePve_Star_X,
     [](Player& player) { return progressIn(player, EM_DungeonType::Elite).stars; }},
};

// Gathers what can be read from the player as he is now. The payments are left out, and
// addPayments has to fill them in before tasks about recharging are judged.
SevenDayStanding standingOf(const Player& player) {
  SevenDayStanding standing;
  standing.level = player.level();
  standing.power = battlePower(player);
  standing.chapters = progressIn(player, EM_DungeonType::Main).passedChapters;
  for (const TeamPoolDT& place : heroesOf(player)) {
    standing.cards.push_back(place.m_CardPoolDT);
    // Empty places hold null and are skipped, so these two lists have no null entries.
    for (const auto& equip : place.m_aEquipPoolDT)
      if (equip) standing.equips.push_back(equip);
    for (const auto& treasure : place.m_aTreamPoolDT)
      if (treasure) standing.treasures.push_back(treasure);
  }
  return standing;
}

// Those that came in before this moment.
void addPayments(Player& player, SevenDayStanding& standing, int32_t end = INT32_MAX) {
  standing.yuan = yuanPaid(player, 0, end);
  // Slot 0 is the day on which the player came, and each next slot is the day after, bounded by
  // the beginning of that day and of the following one.
  for (int32_t day = firstDay(player); int& yuan : standing.yuanOfDay) {
    yuan = yuanPaid(player, Clock::beginOf(day), Clock::beginOf(day + 1));
    ++day;
  }
  for (int32_t card = 1; bool& has : standing.hasMonthCard) {
    // The second count is of the payments from end on. If the total is greater, at least one came
    // before: 3 in all with 2 later gives true, 2 with 2 later gives false.
    has = timesPaid(player, card) > timesPaid(player, card, end);
    ++card;
  }
}

// What was done before the first task of its kind had come does not count.
int32_t progressOf(Player& player, Kind kind) {
  if (const auto record = kRecords.find(kind); record != kRecords.end())
    return record->second(player);
  const auto deed = kDeeds.find(kind);
  // A kind in neither map has made no progress.
  if (deed == kDeeds.end()) return 0;
  const auto& rows = gameData().m_SevenActivityTaskSC.f_GetAll();
  const auto first = std::ranges::find(rows, static_cast<int>(kind), &SevenActivityTaskDT::itype);
  // For a player who came on day 100, a kind whose first row has iDayNum 3 is counted from 100 + 3
  // - 1 = 102. The table must have a row of the kind; the callers take the kind from such a row.
  return timesOf(player, deed->second, firstDay(player) + (*first)->iDayNum - 1);
}

// f_GetProgress answers for the kinds that the standing covers and gives nothing for the others,
// which then fall back on progressOf.
bool isReached(Player& player, const SevenActivityTaskDT& row) {
  SevenDayStanding standing = standingOf(player);
  addPayments(player, standing);
  const std::optional<int> own = SevenDayTask::f_GetProgress(row, standing);
  return SevenDayTask::f_IsReached(row,
                                   own ? *own : progressOf(player, static_cast<Kind>(row.itype)));
}

// --- Answers ---

int32_t tellTasks(Player& player, ReadBuf& /*request*/) {
  std::map<Kind, int32_t> kinds;
  // An empty standing serves just to ask whether f_GetProgress knows the kind; those kinds are
  // left out. The others are worked out once each, however many rows share them.
  for (const SevenActivityTaskDT* row : gameData().m_SevenActivityTaskSC.f_GetAll())
    if (const Kind kind{static_cast<uint8_t>(row->itype)};
        !SevenDayTask::f_GetProgress(*row, {}) && !kinds.contains(kind))
      kinds[kind] = progressOf(player, kind);
  std::vector<taskInfo> progress;
  for (const auto& [kind, value] : kinds) progress.push_back({static_cast<uint8_t>(kind), value});
  player.push(progress);

  std::vector<taskGain> taken;
  for (const int32_t task : player.state<SevenDays>().taken)
    taken.push_back({static_cast<int16_t>(task), 1, 1});
  player.push(taken, {{kChanged}});
  return OR_Succeed;
}

AwardList awardsOf(const SevenActivityTaskDT& row) {
  SevenActivityTaskPoolDT task;
  task.m_SevenActivityTaskDT = &row;
  return task.f_GetAwards();
}

int32_t payForTask(Player& player, ReadBuf& request) {
  const int32_t id = request.f_ReadInt();
  const SevenActivityTaskDT* row = gameData().m_SevenActivityTaskSC.f_GetSC(id);
  if (!row) return eOR_ParamErr;
  const int day = dayOfPlayer(player);
  // A task may be claimed late but not early: on day 4 those of days 1 to 4 are open, and after
  // day 10 none is.
  if (row->iDayNum > day || day > kAwardsLast) return eOR_OutOfTimeRange;
  std::set<int32_t>& taken = player.state<SevenDays>().taken;
  if (taken.contains(id)) return eOR_TimesLimit;
  if (!isReached(player, *row)) return eOR_ParamErr;
  taken.insert(id);
  player.push(std::vector<taskGain>{{static_cast<int16_t>(id), 1, 1}}, {{kChanged}});
  giveAwards(player, awardsOf(*row));
  return OR_Succeed;
}

// What somebody has recharged for in time, and not taken, waits in the award centre.
void leaveUntaken(Player& player) {
  constexpr int kRow = 20;  // of its table
  constexpr Kind kPaidFor[] = {Days_Recharge_X, Recharge_X, MonthCard};
  // payForTask still pays on day 10, so nothing is left in the centre before day 11.
  if (dayOfPlayer(player) <= kAwardsLast) return;
  SevenDayStanding standing;
  // Counts what was paid within the ten days: for a player who came on day 100, everything before
  // day 110 begins.
  addPayments(player, standing, Clock::beginOf(firstDay(player) + kAwardsLast));
  std::map<int32_t, AwardList> untaken;  // by the days of their tasks
  for (const SevenActivityTaskDT* row : gameData().m_SevenActivityTaskSC.f_GetAll()) {
    // The order of the tests matters. The standing must give a progress for the kinds in kPaidFor,
    // since it is dereferenced next, and the insert comes last so that a task not reached is not
    // marked. A task marked before, by payForTask or an earlier run, is passed over.
    if (std::ranges::count(kPaidFor, static_cast<Kind>(row->itype)) == 0 ||
        !SevenDayTask::f_IsReached(*row, *SevenDayTask::f_GetProgress(*row, standing)) ||
        !player.state<SevenDays>().taken.insert(row->iId).second)
      continue;
    addAwards(untaken[row->iDayNum], awardsOf(*row));
  }
  // Grouped by day, so several tasks of one day make a single entry.
  for (const auto& [day, awards] : untaken) leaveInAwardCentre(player, kRow, {day, 0}, awards);
}

int32_t tellHalves(Player& player, ReadBuf& /*request*/) {
  std::vector<HalfDiscInfo> bought;
  for (const auto& [day, times] : player.state<SevenDays>().halves)
    bought.push_back({static_cast<uint8_t>(day), times});
  player.push(bought);
  return OR_Succeed;
}

int32_t sellHalf(Player& player, ReadBuf& request) {
  // The day is also the id of its row, so there is one offer a day.
  const uint8_t day = request.f_ReadByte();
  const HalfDiscountDT* row = gameData().m_HalfDiscountSC.f_GetSC(day);
  if (!row) return eOR_ParamErr;
  // Offers of past days can still be bought through day 10; those of days to come cannot.
  if (day > dayOfPlayer(player) || dayOfPlayer(player) > kAwardsLast) return eOR_OutOfTimeRange;
  int16_t& bought = player.state<SevenDays>().halves[day];
  const HalfDiscountPoolDT offer{row, bought};
  if (offer.isSoldOut()) return eOR_SellOut;
  const AwardList price{moneyOf(eUserAttr_Sycee, offer.f_GetPrice())};
  if (const int32_t refusal = takeCosts(player, price)) return refusal;
  // Counted after the price is taken; the pre-increment makes the message carry the new number.
  player.push(std::vector<HalfDiscInfo>{{day, ++bought}});
  player.give(static_cast<EM_ResourceType>(row->iResType), row->iResId, row->iResNum);
  return OR_Succeed;
}

int32_t tellHotSale(Player& player, ReadBuf& /*request*/) {
  std::vector<hotSaleInfo> bought;
  for (const auto& [offer, times] : player.state<SevenDays>().hot) bought.push_back({offer, times});
  player.push(bought, {{kChanged}});
  return OR_Succeed;
}

int32_t sellHot(Player& player, ReadBuf& request) {
  const int32_t id = request.f_ReadShort();
  const EveryDayHotSaleDT* row = gameData().m_EveryDayHotSaleSC.f_GetSC(id);
  if (!row) return eOR_ParamErr;
  // Unlike the half-price offers, a hot one is sold on its own day alone.
  if (row->iDayNum != dayOfPlayer(player) || row->iDayNum > kSaleLasts) return eOR_OutOfTimeRange;
  int16_t& bought = player.state<SevenDays>().hot[id];
  if (bought >= row->iBuyMax) return eOR_SellOut;
  // The row names the currency as well as the amount, so this price need not be in sycee.
  const AwardList price{moneyOf(row->iConsumeType, row->iConsumeNum)};
  if (const int32_t refusal = takeCosts(player, price)) return refusal;
  player.push(std::vector<hotSaleInfo>{{id, ++bought}}, {{kChanged}});
  player.give(static_cast<EM_ResourceType>(row->iGoodsType), row->iGoodsId, row->iGoodsNum);
  return OR_Succeed;
}

int32_t tellOpening(Player& player, ReadBuf& /*request*/) {
  // The beginning of the day is sent, not the moment at which the player came, which agrees with
  // the day numbers that the tasks and offers go by.
  player.push(OpenSeverTime{Clock::beginOf(firstDay(player))});
  return OR_Succeed;
}

}  // namespace

void addSevenDays(Realm& realm) {
  realm.payWhenDue(leaveUntaken);
  realm.on(SocketCommand::CS_OpenServTime, tellOpening);
  realm.on(SocketCommand::CS_SevenDayTaskInfo, tellTasks);
  realm.on(SocketCommand::CS_SevenDayTaskAward, payForTask);
  realm.on(SocketCommand::CS_SevenDayTaskHalfDiscountInfo, tellHalves);
  realm.on(SocketCommand::CS_SevenDayTaskHalfDiscount, sellHalf);
  realm.on(SocketCommand::CS_EveryDayHotSaleInfo, tellHotSale);
  realm.on(SocketCommand::CS_EveryDayHotSaleBuy, sellHot);
}

}  // namespace server
