// The stones from which heroes learn: which ones a level takes, and how far they lead.
#pragma once

#include "cards/card_pool.h"
#include "playerdata/base_goods_pool.h"

// A point of experience costs a coin.
struct CardFoodPlan {
  struct Stack {
    BaseGoodsPool::Ref goods;
    int num = 0;
  };
  std::vector<Stack> stacks;
  int exp = 0;
  CardFoods f_GetFoods() const;
};

BaseGoodsPool::List f_GetCardFood();  // those that the player has, the least precious first
// What leads a hero so many levels up, of three kinds at most.
CardFoodPlan f_PlanCardFood(const CardPoolDT& card, int levels);

int f_GetLevelsGained(const CardPoolDT& card, int exp);
