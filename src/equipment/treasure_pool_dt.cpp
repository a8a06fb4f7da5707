/*
 * Holds one treasure's levels as the server last told them, and derives from them and the table
 * row what it gives and what its next refining takes.
 */
#include "equipment/treasure_pool_dt.h"

#include "net/messages/goods.h"
#include "playerdata/properties/role_property_tools.h"
#include "tables/equipment/treasure_refine_consume.h"

namespace {

constexpr int kLevelsOfATreasure = 100;  // ids that belong to one treasure

}  // namespace

void TreasurePoolDT::f_UpdateInfo(const SC_TreasureInfo& message) {
  m_iTempleteId(message.tempId);
  m_iNum = message.Num;
  m_lvIntensify = message.lvIntensify;
  m_ExpIntensify = message.expIntensify;
  m_lvRefine = message.lvRefine;
}

std::array<int, 2> TreasurePoolDT::f_GetTreasurePro() const {
  using RolePropertyTools::CalculatePropertyStartLv1;
  const TreasureDT& row = *m_TreasureDT();
  return {CalculatePropertyStartLv1(row.iStartPro1, row.iAddPro1, m_lvIntensify),
          CalculatePropertyStartLv1(row.iStartPro2, row.iAddPro2, m_lvIntensify)};
}

// Grows evenly from nothing: with iRefinPro1 at 15, refine level 4 gives 60, and level 0 gives 0.
std::array<int, 2> TreasurePoolDT::f_GetTreasureRefinePro() const {
  return {m_TreasureDT()->iRefinPro1 * m_lvRefine, m_TreasureDT()->iRefinPro2 * m_lvRefine};
}

// The row is that of the level to be reached: treasure 12 at refine level 3 looks up 12 * 100 + 3
// + 1 = 1204.
const TreasureRefineConsumeDT* TreasurePoolDT::f_GetTreasureRefinePillNum() const {
  return tables().m_TreasureRefineConsumeSC.f_GetSC(m_iTempleteId() * kLevelsOfATreasure +
                                                    m_lvRefine + 1);
}
