/*
 * Copies a hero's state out of a server message and answers questions about his growth from the
 * tables. The breakthrough id is expanded into table rows once, when it is set; his breakthrough
 * level and the step after it are then read from the last of these rows. The template id has to be
 * set before the breakthrough id, because the ids of the steps are computed from it.
 */
#include "cards/card_pool_dt.h"

#include "net/messages/goods.h"
#include "playerdata/digits.h"
#include "tables/cards/awaken_card.h"
#include "tables/cards/car_lv_up.h"
#include "tables/cards/card_evolve.h"
#include "tables/cards/card_talent.h"

namespace {

constexpr int kStepsOfACard = 100;  // ids that belong to one card

}  // namespace

void CardPoolDT::f_UpdateInfo(const SC_CardInit& message) {
  m_iTempleteId(message.tempId);
  m_iLv = message.lv;
  m_iExp = message.uExp;
  m_iEvolveId(message.evolveId);
  m_iLvAwaken = message.lvAwaken;
  m_iFlagAwaken = message.flagAwaken;
  uSkyDestinyLv = message.uSkyDestinyLv;
  uSkyDestinyExp = message.uSkyDestinyExp;
  m_ArtifactLv = message.lvArtifact;
}

bool CardPoolDT::isUntouched() const {
  return m_iLv == 1 && m_iExp == 0 && m_iEvolveLv() == 0 && m_iLvAwaken == 0 &&
         m_iFlagAwaken == 0 && uSkyDestinyLv == 0 && uSkyDestinyExp == 0 && m_ArtifactLv == 0;
}

int CardPoolDT::CountNeedExp(int lv) const {
  const CarLvUpDT* next = tables().m_CarLvUpSC.f_GetSC(lv + 1);
  return next ? next->iCard(m_CardDT()->iImportant) : 0;
}

const AwakenCardDT* CardPoolDT::m_NextAwakenCardDT() const {
  return tables().m_AwakenCardSC.f_GetSC(m_iLvAwaken + 1);
}

bool CardPoolDT::isAwakenPlaced(int place) const {
  constexpr int kPlaces = 4;
  return f_GetDigit(m_iFlagAwaken, kPlaces, place) == 1;
}

void CardPoolDT::m_iEvolveId(int id) {
  evolveId_ = id;
  steps_.clear();
  const int first = m_iTempleteId() * kStepsOfACard;
  // Template 1105 has its steps from 110501 on: id 110503 gives three rows at most, and id 0 none.
  // The upper bound keeps a larger id from reaching into the steps of the next card.
  for (int step = first + 1; step <= std::min(id, first + kStepsOfACard - 1); ++step) {
    if (const CardEvolveDT* row = tables().m_CardEvolveSC.f_GetSC(step)) steps_.push_back(row);
  }
}

int CardPoolDT::m_iEvolveLv() const {
  return steps_.empty() ? 0 : steps_.back()->iEvoLv;
}

const CardEvolveDT* CardPoolDT::m_NextEvolveDT() const {
  // Before the first step the card itself names it; later the last row names its successor.
  return tables().m_CardEvolveSC.f_GetSC(steps_.empty() ? m_CardDT()->iEvolveId
                                                        : steps_.back()->iNextLvId);
}

std::vector<const CardTalentDT*> CardPoolDT::f_GetCardTalent() const {
  constexpr int kMostSteps = 20;
  std::vector<const CardTalentDT*> talents;
  for (int step = 0; step < kMostSteps; ++step) {
    // A gap in the ids or a step without a talent is skipped, so later steps are still found.
    const CardEvolveDT* row = tables().m_CardEvolveSC.f_GetSC(m_CardDT()->iEvolveId + step);
    const CardTalentDT* talent = row ? tables().m_CardTalentSC.f_GetSC(row->iTalentId) : nullptr;
    if (talent) talents.push_back(talent);
  }
  return talents;
}
