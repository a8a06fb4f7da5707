// A piece of equipment.
#pragma once

#include "playerdata/owned_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/equip.h"

struct EquipPoolDT : OwnedDT<EquipDT> {
  EquipPoolDT() : OwnedDT(tables().m_EquipSC) {}
  const EquipDT* m_EquipDT() const { return m_Row(); }

  int m_lvIntensify = 0;
  int m_lvRefine = 0, m_iexpRefine = 0;
  int m_sstars = 0, m_sexpStars = 0;  // full stars, and experience towards the next one
  int m_slucky = 0;                   // luck of the next try for a star

  // The money for so many levels more; 0 when there are not so many.
  int f_GetEquipIntenCon(int levels) const;
};
