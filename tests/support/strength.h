// How strong heroes have to be to win a fight.
#pragma once

#include "server/fight/side.h"

namespace test {

// Three of four fights: as often as the power that pages recommend does it.
bool winsMostly(const server::Side& heroes, const server::Side& enemies);
// The part of their strength that is enough to win so often; above 1 they are too weak.
double partNeeded(const server::Side& heroes, const server::Side& enemies);

}  // namespace test
