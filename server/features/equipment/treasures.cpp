// Raising treasures: others are fed to them, and copies refine them.
#include "equipment/gear_levels.h"
#include "equipment/treasure_pool.h"
#include "framework/util/math.h"
#include "server/awards.h"
#include "server/raising.h"
#include "server/spare.h"
#include "tables/equipment/treasure_refine_consume.h"

namespace server {

namespace {

using enum EM_ResourceType;
using Fed = Raised<TreasurePoolDT, SC_TreasureInfo>;

// Takes one from a stack. The record is a copy, so the lower count must be put back: a Num of 3 is
// stored as 2, while a Num of 1 falls to 0 and the record is removed.
void useUp(Player& player, SC_TreasureInfo treasure) {
  if (--treasure.Num > 0) return player.put(treasure);
  player.remove<SC_TreasureInfo>(treasure.id);
}

// A point of experience costs a coin.
int32_t strengthen(const Fed& treasure, ReadBuf& request) {
  auto& [player, before, after] = treasure;
  const LevelNeed need = f_GetTreasureIntenNeed(before.m_TreasureDT()->iImportant);
  // A need of 0 marks the highest level. It is tested before the loop, so a treasure that cannot
  // grow uses up no food.
  if (need(before.m_lvIntensify) == 0) return eOR_LevelLimit;
  int64_t learnt = 0;
  for (const int64_t id : request.f_ReadObj<TreasureFood>().value_or(TreasureFood{}).ids) {
    if (id == 0) continue;
    // Looked up afresh for each id, so an id listed twice sees the stack as the first use left it.
    const auto food = player.find<SC_TreasureInfo>(id);
    const TreasureDT* row = food ? tables().m_TreasureSC.f_GetSC(food->tempId) : nullptr;
    if (!row || id == after.id || !isSpare(player, *food)) return eOR_TreasureError;
    learnt += row->iExp;
    useUp(player, *food);
  }
  if (learnt == 0) return eOR_TreasureError;
  const LevelReached reached = f_WalkUp({after.lvIntensify, after.expIntensify}, learnt, need);
  after.lvIntensify = static_cast<int16_t>(reached.level);
  after.expIntensify = ccMath::f_ToInt(reached.points);
  // The price is the experience of all the food: two treasures with 100 and 250 cost 350 coins.
  return takeCosts(player, {{Money, eUserAttr_Money, ccMath::f_ToInt(learnt)}});
}

int32_t refine(const Fed& treasure, ReadBuf& /*request*/) {
  auto& [player, before, after] = treasure;
  const TreasureRefineConsumeDT* step = before.f_GetTreasureRefinePillNum();
  if (!step || !before.m_TreasureDT()->canBeRefined()) return eOR_LevelLimit;
  int copies = step->iTreasureNum;
  for (const SC_TreasureInfo& copy : player.all<SC_TreasureInfo>()) {
    if (copies == 0) break;
    // The treasure itself has the same tempId, so its id is what keeps it from being used up as
    // its own copy.
    if (copy.tempId != after.tempId || copy.id == after.id || !isSpare(player, copy)) continue;
    useUp(player, copy);
    --copies;
  }
  if (copies > 0) return eOR_TreasureError;
  ++after.lvRefine;
  return takeCosts(player, {{Money, eUserAttr_Money, step->iGoldNum},
                            {Good, step->iRefinePillId, step->iRefineNum}});
}

}  // namespace

void addTreasures(Realm& realm) {
  realm.on(SocketCommand::CS_TreasureIntensify, raising(strengthen, eOR_TreasureError));
  realm.on(SocketCommand::CS_TreasureRefine, raising(refine, eOR_TreasureError));
}

}  // namespace server
