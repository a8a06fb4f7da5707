#include "equipment/equip_pool_dt.h"

#include "tables/equip_intensify_consume.h"

int EquipPoolDT::f_GetEquipIntenCon(int levels) const {
  int money = 0;
  for (int level = m_lvIntensify + 1; level <= m_lvIntensify + levels; ++level) {
    const EquipIntensifyConsumeDT* row = tables().m_EquipIntensifyConsumeSC.f_GetSC(level);
    if (!row) return 0;
    money += row->iMoney(m_EquipDT()->iColour);
  }
  return money;
}
