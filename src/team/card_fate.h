// Fates: what binds a hero to companions, equipment and treasures.
#pragma once

#include "team/team_pool.h"

// All fates of a kind of hero, and whether those that they ask for are with him. Without a place in
// the line-up nobody is.
std::vector<CardFate> f_GetCardFates(int templateId, const TeamPoolDT* place, const TeamPool& team);
