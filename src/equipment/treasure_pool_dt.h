// A treasure.
#pragma once

#include "playerdata/lists/owned_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/equipment/treasure.h"

struct SC_TreasureInfo;
struct TreasureRefineConsumeDT;

struct TreasurePoolDT : OwnedDT<TreasureDT> {
  TreasurePoolDT() : OwnedDT(tables().m_TreasureSC) {}
  const TreasureDT* m_TreasureDT() const { return m_Row(); }
  void f_UpdateInfo(const SC_TreasureInfo& message);

  int m_lvIntensify = 1, m_ExpIntensify = 0;
  int m_lvRefine = 0;

  // --- What it gives, of the row's two attributes ---
  std::array<int, 2> f_GetTreasurePro() const;        // by strengthening
  std::array<int, 2> f_GetTreasureRefinePro() const;  // by refining

  // What refining it once more takes; null when that is not possible.
  const TreasureRefineConsumeDT* f_GetTreasureRefinePillNum() const;
};
