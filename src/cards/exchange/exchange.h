// What spare heroes and treasures can be exchanged for, and at what price.
#pragma once

#include "net/conn/base_socket.h"
#include "playerdata/award.h"

// So many copies of one thing, and money, bring another one.
struct ExchangeTerms {
  int iCost = 0;  // copies
  AwardList szCost = {};
};

namespace Exchange {

// Heroes and treasures of which the player has enough copies that nobody has raised or uses, with
// the number of these; the ones that come first in their pool are first.
AwardList f_GetSpareCards();
AwardList f_GetSpareTreasures(const ExchangeTerms& terms);

// --- Heroes are exchanged for those of a camp ---
ExchangeTerms f_GetCardTerms(int cardId);
AwardList f_GetTransmigrationCampArr(int cardId, int camp);

// --- Treasures for fragments of better ones ---
AwardList f_GetTreasureFragments();
ExchangeTerms f_GetFragmentTerms(int fragmentId);
// The red dot of the way there: something can be exchanged.
void f_CheckTransTreasureRedPoint();

// Spends so many copies of a hero or of a treasure.
void f_Send(const ResourceCommonDT& spent, int gainedId, SocketCallbackDT callbacks);

}  // namespace Exchange
