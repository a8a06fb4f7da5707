/*
 * Plans which experience goods a hero uses up to gain some levels. f_PlanCardFood works out the
 * missing experience and takes from the sorted goods, stack by stack; f_GetFoods turns the plan
 * into what a request carries.
 */
#include "cards/card_food.h"

#include "playerdata/level_walk.h"
#include "tables/game/base_goods.h"

namespace {

constexpr int kCardExp = 6;  // effect of such goods
constexpr std::size_t kMostKinds = 3;

// One more than what is missing exactly, when there is one.
int takeFrom(const BaseGoodsPoolDT& goods, int& missing) {
  const int exp = goods.m_BaseGoodsDT()->iEffectData;
  // With 100 each and 250 missing it takes 3. With 200 missing it also takes 3, or 2 if the stack
  // ends there.
  int taken = 0;
  while (taken < goods.m_iNum) {
    ++taken;
    if (exp > missing) {
      missing = 0;
      break;
    }
    missing -= exp;
  }
  return taken;
}

}  // namespace

CardFoods CardFoodPlan::f_GetFoods() const {
  CardFoods foods;
  // Fits because a plan has at most three stacks for four places.
  std::ranges::transform(stacks, foods.food.begin(), [](const Stack& stack) {
    return CardFood{stack.goods->iId(), stack.num};
  });
  return foods;
}

BaseGoodsPool::List f_GetCardFood() {
  BaseGoodsPool::List food;
  std::ranges::copy_if(pools().m_BaseGoodsPool->f_GetAll(), std::back_inserter(food),
                       [](const auto& goods) {
                         const BaseGoodsDT& row = *goods->m_BaseGoodsDT();
                         // Goods worth nothing would never lower what is missing.
                         return row.iEffect == kCardExp && row.iEffectData > 0;
                       });
  std::ranges::stable_sort(food, {},
                           [](const auto& goods) { return goods->m_BaseGoodsDT()->iPriority; });
  return food;
}

CardFoodPlan f_PlanCardFood(const CardPoolDT& card, int levels) {
  CardFoodPlan plan;
  // Starts below zero because experience already gained counts: 30 of 100 leaves 70.
  int missing = -card.m_iExp;
  for (int level = card.m_iLv; level < card.m_iLv + levels; ++level)
    missing += card.CountNeedExp(level);
  for (const auto& goods : f_GetCardFood()) {
    const int taken = takeFrom(*goods, missing);
    plan.stacks.push_back({goods, taken});
    plan.exp += taken * goods->m_BaseGoodsDT()->iEffectData;
    // If the goods run out first, the plan falls short of the levels.
    if (missing == 0 || plan.stacks.size() == kMostKinds) break;
  }
  return plan;
}

int f_GetLevelsGained(const CardPoolDT& card, int exp) {
  const LevelNeed need = [&card](int level) { return card.CountNeedExp(level); };
  return f_WalkUp({card.m_iLv, card.m_iExp}, exp, need).level - card.m_iLv;
}
