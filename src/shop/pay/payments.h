// Payments: from the tier that the player chooses, through the store, to what the game server makes
// of it.
#pragma once

#include "shop/pay/pay_settlement.h"

struct PccaccyDT;

namespace Payments {

// Orders are settled as long as their account is in use; the next login lists what is left.
void f_Pay(const PccaccyDT& tier);
// The home page is there: now the player can be told of orders that the server has listed.
void f_SettleListed();

}  // namespace Payments

// Has them listened for whenever another player comes.
void registerPayments();
