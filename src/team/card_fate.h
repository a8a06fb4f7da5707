// Fates: what binds a hero to companions, equipment and treasures.
#pragma once

#include <functional>
#include <vector>

#include "team/team_pool_dt.h"

struct CardFateDataDT;

// The kinds of heroes or things that a fate asks for.
std::vector<int> f_GetFateGoods(const CardFateDataDT& fate);

// All fates of a kind of hero, and whether those that they ask for are with him. Without a place in
// the line-up nobody is. Heroes of a kind are there when one of them fights or reinforces.
std::vector<CardFate> f_GetCardFates(int templateId, const TeamPoolDT* place,
                                     const std::function<bool(int templateId)>& isThere);
