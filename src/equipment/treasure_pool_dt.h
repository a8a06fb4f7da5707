// A treasure.
#pragma once

#include "playerdata/owned_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/treasure.h"

struct TreasurePoolDT : OwnedDT<TreasureDT> {
  TreasurePoolDT() : OwnedDT(tables().m_TreasureSC) {}
  const TreasureDT* m_TreasureDT() const { return m_Row(); }

  int m_lvIntensify = 1, m_ExpIntensify = 0;
  int m_lvRefine = 0;
};
