#include "equipment/treasure_pool_dt.h"

#include "net/messages/goods.h"
#include "playerdata/role_property_tools.h"
#include "tables/treasure_refine_consume.h"
#include "tables/treasure_up_consume.h"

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

std::array<int, 2> TreasurePoolDT::f_GetTreasureRefinePro() const {
  return {m_TreasureDT()->iRefinPro1 * m_lvRefine, m_TreasureDT()->iRefinPro2 * m_lvRefine};
}

int TreasurePoolDT::f_GetTreasureIntenManx() const {
  int most = -1;
  for (const TreasureUpConsumeDT* row : tables().m_TreasureUpConsumeSC.f_GetAll())
    if (row->iImportant == m_TreasureDT()->iImportant) most = std::max(most, row->iLV);
  return most;
}

const TreasureUpConsumeDT* TreasurePoolDT::f_GetTreasureUpDT() const {
  const auto& all = tables().m_TreasureUpConsumeSC.f_GetAll();
  const auto next = std::ranges::find_if(all, [this](const TreasureUpConsumeDT* row) {
    return row->iImportant == m_TreasureDT()->iImportant && row->iLV == m_lvIntensify + 1;
  });
  return next == all.end() ? nullptr : *next;
}

const TreasureRefineConsumeDT* TreasurePoolDT::f_GetTreasureRefinePillNum() const {
  return tables().m_TreasureRefineConsumeSC.f_GetSC(m_iTempleteId() * kLevelsOfATreasure +
                                                    m_lvRefine + 1);
}
