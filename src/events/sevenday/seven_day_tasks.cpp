/*
 * Works out how far a player has come with a task and whether that is enough. A table maps each
 * kind that can be measured to a function of the player's standing and the task's row; other kinds
 * have no entry, and their progress has to come from elsewhere. f_GetProgress gives the number,
 * f_GetAim what it is held against, and f_IsReached compares the two, the other way round for
 * ranks. Nothing is stored, so the same standing and row give the same answer.
 */
#include "events/sevenday/seven_day_tasks.h"

#include <algorithm>
#include <functional>
#include <map>

#include "cards/card_pool_dt.h"
#include "equipment/equip_pool_dt.h"
#include "equipment/treasure_pool_dt.h"
#include "tables/cards/card.h"
#include "tables/equipment/equip.h"
#include "tables/equipment/treasure.h"

namespace {

using enum EM_eSevenDay;
using Row = SevenActivityTaskDT;
using Standing = SevenDayStanding;

// Compared with iCondition1 of a MonthCard row to choose between the two entries of hasMonthCard.
constexpr int kFirstMonthCard = 25;  // yuan; tasks name the cards by their prices

// The highest value among the things, or 0 if there are none. std::invoke lets value be a plain
// function such as qualityOf or a pointer to a member such as &EquipPoolDT::m_lvRefine.
template <class Things, class Value>
int best(const Things& things, Value value) {
  int most = 0;
  for (const auto& thing : things) most = std::max(most, std::invoke(value, *thing));
  return most;
}

// Counts the things whose value is at least least, the limit included: levels 12, 10 and 9 with a
// limit of 10 give 2.
template <class Things, class Value>
int countFrom(int least, const Things& things, Value value) {
  return static_cast<int>(std::ranges::count_if(
      things, [&](const auto& thing) { return std::invoke(value, *thing) >= least; }));
}

int qualityOf(const CardPoolDT& card) {
  return card.m_CardDT()->iImportant;
}
int colourOf(const EquipPoolDT& equip) {
  return equip.m_EquipDT()->iColour;
}

using Measure = int (*)(const Standing& player, const Row& row);
// The lambdas have to stay without captures, or they would not convert to the plain function
// pointer Measure. Where a kind has two conditions, iCondition1 is the limit for a single thing
// and the result is how many pass it; how many are wanted is left to f_GetAim.
const std::map<EM_eSevenDay, Measure> kMeasures = {
    {Login, [](const Standing&, const Row&) { return 1; }},  // who asks is there
    {Days_Recharge_X, [](const Standing& player, const Row&) { return player.yuan; }},
    {Lv_X, [](const Standing& player, const Row&) { return player.level; }},
    {FightPower_X, [](const Standing& player, const Row&) { return player.power; }},
    {MainPve_X, [](const Standing& player, const Row&) { return player.chapters; }},
    {Battle_X_Card, [](const Standing& player, const Row&) { return int(player.cards.size()); }},
    {Battle_X_Card_Q_X,
     [](const Standing& player, const Row& row) {
       return countFrom(row.iCondition1, player.cards, qualityOf);
     }},
    {Battle_X_CardWear_Q_X,
     [](const Standing& player, const Row& row) {
       return countFrom(row.iCondition1, player.equips, colourOf);
     }},
    {Battle_X_WearEquip_X,
     [](const Standing& player, const Row& row) {
       return countFrom(row.iCondition1, player.equips, &EquipPoolDT::m_lvIntensify);
     }},
    {Battle_X_WearRefine_X,
     [](const Standing& player, const Row& row) {
       return countFrom(row.iCondition1, player.equips, &EquipPoolDT::m_lvRefine);
     }},
    {Battle_X_MagicStren_X,
     [](const Standing& player, const Row& row) {
       return countFrom(row.iCondition1, player.treasures, &TreasurePoolDT::m_lvIntensify);
     }},
    {Battle_X_MagicRefine_X,
     [](const Standing& player, const Row& row) {
       return countFrom(row.iCondition1, player.treasures, &TreasurePoolDT::m_lvRefine);
     }},
    {WearEquip_Refine_X, [](const Standing& player,
                            const Row&) { return best(player.equips, &EquipPoolDT::m_lvRefine); }},
    {LifStar_X,
     [](const Standing& player, const Row& row) {
       return countFrom(row.iCondition1, player.cards, &CardPoolDT::uSkyDestinyLv);
     }},
    {LifStar_Max, [](const Standing& player,
                     const Row&) { return best(player.cards, &CardPoolDT::uSkyDestinyLv); }},
    {Magic_Refine_Max,
     [](const Standing& player, const Row&) {
       return best(player.treasures, &TreasurePoolDT::m_lvRefine);
     }},
    {Recharge_X,
     [](const Standing& player, const Row& row) {
       // Days count from 1 and the array from 0, so day 3 reads entry 2. The clamp keeps a row
       // with another day from making at() throw.
       const int day = std::clamp(row.iDayNum, 1, Standing::kDays);
       return player.yuanOfDay.at(day - 1);
     }},
    {MonthCard,
     [](const Standing& player, const Row& row) {
       // The result is 0 or 1 for having the card: a condition of 25 looks at entry 0, another one
       // at entry 1.
       return int(player.hasMonthCard.at(row.iCondition1 == kFirstMonthCard ? 0 : 1));
     }},
};

// The enum has eight bits, so itype has to fit into them; a larger number would be cut down to
// another kind.
EM_eSevenDay kindOf(const Row& row) {
  return static_cast<EM_eSevenDay>(row.itype);
}

}  // namespace

std::optional<int> SevenDayTask::f_GetProgress(const Row& row, const Standing& standing) {
  const auto measure = kMeasures.find(kindOf(row));
  // No value is not the same as 0: it says that the progress can't be worked out here, not that
  // nothing has been done.
  if (measure == kMeasures.end()) return std::nullopt;
  return measure->second(standing, row);
}

int SevenDayTask::f_GetAim(const Row& row) {
  // In a MonthCard row iCondition1 names the card, so it must not be taken for an amount; having
  // the card is 1 of 1.
  if (kindOf(row) == MonthCard) return 1;
  // Rows with two conditions keep the wanted count in the second: limit 10 and count 4 give 4.
  // Rows with one leave the second at 0, so a level of 30 in the first gives 30.
  return row.iCondition2 != 0 ? row.iCondition2 : row.iCondition1;
}

bool SevenDayTask::f_IsReached(const Row& row, int progress) {
  // For a rank less is better: with a condition of 50, rank 37 is enough and kNoRank is not.
  // Otherwise more is better, and meeting the aim exactly is enough in both cases.
  return f_IsRank(row) ? progress <= row.iCondition1 : progress >= f_GetAim(row);
}

bool SevenDayTask::f_IsRank(const Row& row) {
  return kindOf(row) == Arena_Rank_X || kindOf(row) == Through_Rank_X;
}
