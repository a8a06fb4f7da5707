// A piece of equipment.
#pragma once

#include "playerdata/lists/owned_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/equipment/equip.h"

struct EquipUpStarDT;
struct SC_EquipInfo;

struct EquipPoolDT : OwnedDT<EquipDT> {
  EquipPoolDT() : OwnedDT(tables().m_EquipSC) {}
  const EquipDT* m_EquipDT() const { return m_Row(); }
  void f_UpdateInfo(const SC_EquipInfo& message);

  int m_lvIntensify = 0;
  int m_lvRefine = 0, m_iexpRefine = 0;
  int m_sstars = 0, m_sexpStars = 0;  // full stars, and experience towards the next one
  int m_slucky = 0;                   // luck of the next try for a star

  // The money for so many levels more; 0 when there are not so many.
  int f_GetEquipIntenCon(int levels) const;
  // What its refining adds, of the row's two attributes.
  std::array<int, 2> f_GetEquipRefinePro() const;
  // The largest attribute that it gives by itself.
  int f_GetEquipPro() const;

  // --- Stars; only orange and red pieces have them ---
  int m_iMaxStars() const;
  const EquipUpStarDT* f_GetStar(int star) const;  // null when there is none
  // The star that the player works on, or the last one when all are full.
  const EquipUpStarDT* f_GetEquipUpStar() const;
  int f_GetEquipStarPro() const;  // what the full ones add
  int f_GetStarSucRate() const;   // of the next try, in ten-thousandths, with its luck
};
