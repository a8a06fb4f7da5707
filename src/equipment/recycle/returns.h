// What comes back of heroes, equipment and treasures: of those that are given up for good, and of
// those that start anew. The player sees it before, and the server gives exactly that.
#pragma once

#include "playerdata/award.h"

struct CardPoolDT;
struct EquipPoolDT;
struct SC_EquipCostHistory;
struct TreasurePoolDT;

// What the records of heroes and pieces do not tell, the server keeps count of: the stones that a
// hero's sky destiny has taken, and what strengthening and stars have cost.
namespace Returns {

AwardList CardRecycle(const CardPoolDT& card, int skyStones);
AwardList EquipRecyle(const EquipPoolDT& equip, const SC_EquipCostHistory& spent);

AwardList CardRebirth(const CardPoolDT& card, int skyStones);
AwardList EquipRebirth(const EquipPoolDT& equip, const SC_EquipCostHistory& spent);
AwardList TreasureRebirth(const TreasurePoolDT& treasure);

}  // namespace Returns
