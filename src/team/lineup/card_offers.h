// The heroes who may come to a place of the line-up, and what they would bring there.
#pragma once

#include <string>
#include <vector>

#include "cards/card_pool.h"
#include "team/team_places.h"

struct CardOffer {
  CardPool::Ref card;
  std::string joint;  // "与张飞、赵云达成合击"; empty = no joint skill
  int fates = 0;      // of those who are there, that he would fulfil
};

// Joint skills come first, then fates, and else the order of the bag. Nobody comes whose kind
// fights or reinforces already. Who reinforces fights no joint attack; his place among the
// reinforcements counts only for him.
std::vector<CardOffer> f_GetCardOffers(EM_FormationPos position, EM_ReinforcePos reinforcement);
