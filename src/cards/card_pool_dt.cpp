#include "cards/card_pool_dt.h"

#include "tables/card_evolve.h"

namespace {

constexpr int kStepsOfACard = 100;  // ids that belong to one card

}  // namespace

void CardPoolDT::m_iEvolveId(int id) {
  evolveId_ = id;
  steps_.clear();
  const int first = m_iTempleteId() * kStepsOfACard;
  for (int step = first + 1; step <= std::min(id, first + kStepsOfACard - 1); ++step) {
    if (const CardEvolveDT* row = tables().m_CardEvolveSC.f_GetSC(step)) steps_.push_back(row);
  }
}

int CardPoolDT::m_iEvolveLv() const {
  return steps_.empty() ? 0 : steps_.back()->iEvoLv;
}

const CardEvolveDT* CardPoolDT::m_NextEvolveDT() const {
  return tables().m_CardEvolveSC.f_GetSC(steps_.empty() ? m_CardDT()->iEvolveId
                                                        : steps_.back()->iNextLvId);
}
