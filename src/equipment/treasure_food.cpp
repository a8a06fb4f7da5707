/*
 * Chooses treasures to feed to another one and reckons how far their experience leads. By hand, a
 * few places are filled from a list that leaves out the stacks those places have used up. For many
 * levels at once there are no places: whole stacks are summed up for the level they reach, or
 * split into how many of each a given level takes.
 */
#include "equipment/treasure_food.h"

#include "equipment/gear_levels.h"
#include "framework/util/math.h"

namespace {

constexpr int kGreen = 2, kBlue = 3, kPurple = 4, kOrange = 5, kRed = 6;

// Qualities 2 to 4 can be fed to a treasure of whatever quality, quality 5 only to one of quality
// 6, and pure food regardless of its own. Besides, the food must be spare and not the fed one
// itself.
bool canBeFed(const TreasurePoolDT& food, const TreasurePoolDT& fed) {
  const TreasureDT& row = *food.m_TreasureDT();
  const bool isCheap = row.iImportant >= kGreen && row.iImportant <= kPurple;
  const bool isWorthIt = row.iImportant == kOrange && fed.m_TreasureDT()->iImportant == kRed;
  return food.iId() != fed.iId() && (isCheap || isWorthIt || row.isOnlyFood()) &&
         TreasurePool::f_IsSpare(food);
}

LevelNeed needOf(const TreasurePoolDT& fed) {
  return f_GetTreasureIntenNeed(fed.m_TreasureDT()->iImportant);
}

// All but the one that is fed.
std::vector<TreasurePool::Ref> othersThan(const TreasurePoolDT& fed) {
  std::vector<TreasurePool::Ref> others = pools().m_TreasurePool->f_GetAllKnown();
  std::erase_if(others, [&](const auto& one) { return one->iId() == fed.iId(); });
  return others;
}

bool isWorse(const TreasurePoolDT& food, const TreasurePoolDT& fed) {
  return food.m_TreasureDT()->iImportant < fed.m_TreasureDT()->iImportant;
}

}  // namespace

// --- By hand ---

int f_GetFoodExp(const FoodPlaces& places) {
  int64_t exp = 0;
  for (const auto& food : places) exp += food ? food->m_TreasureDT()->iExp : 0;
  return ccMath::f_ToInt(exp);
}

// A stack can lie in several places, and each takes one from it: a stack of 3 that lies in two has
// 1 left.
int f_GetFoodLeft(const TreasurePool::Ref& food, const FoodPlaces& places) {
  return food->m_iNum - static_cast<int>(std::ranges::count(places, food));
}

std::vector<TreasurePool::Ref> f_GetTreasureFood(const TreasurePoolDT& fed,
                                                 const FoodPlaces& places) {
  std::vector<TreasurePool::Ref> all = pools().m_TreasurePool->f_GetAllKnown();
  std::erase_if(all, [&](const TreasurePool::Ref& food) {
    return !canBeFed(*food, fed) || f_GetFoodLeft(food, places) < 1;
  });
  std::ranges::stable_sort(all, std::greater(),
                           [](const auto& food) { return food->m_TreasureDT()->iList; });
  return all;
}

FoodPlaces f_ChooseTreasureFood(const TreasurePoolDT& fed) {
  FoodPlaces places;
  auto place = places.begin();
  for (const TreasurePool::Ref& food : f_GetTreasureFood(fed, {})) {
    if (f_IsPrecious(*food)) continue;
    // Stacks are used up in the order of the list: one of 3 and then one of 5 fill the four places
    // as 3 and 1. Places for which nothing is left stay empty.
    for (int i = 0; i < food->m_iNum && place != places.end(); ++i) *place++ = food;
  }
  return places;
}

bool f_IsPrecious(const TreasurePoolDT& food) {
  const TreasureDT& row = *food.m_TreasureDT();
  return row.iImportant > kBlue && !row.isOnlyFood();
}

// --- Many levels at once ---

int f_GetLevelForAllFood(const TreasurePoolDT& fed) {
  // One point of the sum is held back in the walk: if 100 points lead to the next level, food
  // worth 100 does not reach it, but 101 does.
  int64_t exp = 0;
  for (const TreasurePool::Ref& food : othersThan(fed))
    if (isWorse(*food, fed)) exp += int64_t{food->m_iNum} * food->m_TreasureDT()->iExp;
  // A level for which nothing would be left does not count.
  return f_WalkUp({fed.m_lvIntensify, fed.m_ExpIntensify}, std::max<int64_t>(exp - 1, 0),
                  needOf(fed))
      .level;
}

std::map<int64_t, int> f_CountFoodFor(const TreasurePoolDT& fed, int level, bool alsoGood) {
  std::vector<TreasurePool::Ref> foods = othersThan(fed);
  if (!alsoGood) std::erase_if(foods, [&](const auto& food) { return !isWorse(*food, fed); });
  std::vector<PointItem> items;
  for (const TreasurePool::Ref& food : foods)
    items.push_back({food->m_TreasureDT()->iExp, food->m_iNum});
  // Points already in the level are taken off: where the way costs 300 and 120 are in, 180 are
  // needed.
  const int64_t exp = f_GetWayCost(fed.m_lvIntensify, level, needOf(fed)) - fed.m_ExpIntensify;
  const std::vector<int> counts = f_SplitPoints(exp, items, Remainder::Dropped);
  std::map<int64_t, int> taken;
  for (std::size_t i = 0; i < foods.size(); ++i)
    if (counts[i] > 0) taken[foods[i]->iId()] = counts[i];
  return taken;
}
