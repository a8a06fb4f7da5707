// A hero card with all that it has learned.
#pragma once

#include "playerdata/lists/owned_pool.h"
#include "playerdata/properties/role_property.h"
#include "tables/base/sc_pool.h"
#include "tables/cards/card.h"

struct ArtifactDT;
struct AwakenCardDT;
struct CardEvolveDT;
struct CardTalentDT;
struct CardFateDataDT;
struct FashionableDressDT;
struct SC_CardInit;
struct TacticalDT;

// A fate of the hero's, and whether those that it asks for are with him.
struct CardFate {
  const CardFateDataDT* row = nullptr;
  bool isOk = false;
};

// The player's own stand in the card pool; pages make others to show what a hero would be like.
struct CardPoolDT : OwnedDT<CardDT> {
  CardPoolDT() : OwnedDT(tables().m_CardSC) {}
  const CardDT* m_CardDT() const { return m_Row(); }
  bool isLeader() const { return m_CardDT()->iCardType == CardDT::kLeader; }
  // Nobody has raised him in any way yet: he can be spent on others.
  bool isUntouched() const;
  void f_UpdateInfo(const SC_CardInit& message);

  int m_iLv = 1, m_iExp = 0;
  int m_iLvAwaken = 0;
  int m_iFlagAwaken = 0;  // filled places of the next awakening level, as four decimal digits
  int uSkyDestinyLv = 0, uSkyDestinyExp = 0;
  int m_ArtifactLv = 0;
  const TacticalDT* m_TacticalDT = nullptr;                  // his tactic, at the level it has
  const FashionableDressDT* m_FashionableDressDT = nullptr;  // the dress that he wears
  std::vector<CardFate> m_aFateList;

  // The experience that leads from a level to the one after it; 0 when there is none.
  int CountNeedExp(int lv) const;

  // --- Awakening ---
  const AwakenCardDT* m_NextAwakenCardDT() const;  // null at the top
  // Whether the item for the next level is in its place; places count from 0.
  bool isAwakenPlaced(int place) const;

  // --- Breakthroughs ---
  // The id of the last step, 0 before the first one. Comes after the template.
  void m_iEvolveId(int id);
  int m_iEvolveId() const { return evolveId_; }
  // All steps so far.
  const std::vector<const CardEvolveDT*>& m_aCardEvolveDT() const { return steps_; }
  int m_iEvolveLv() const;
  const CardEvolveDT* m_NextEvolveDT() const;  // null at the top
  // What he learns by them, also by those to come.
  std::vector<const CardTalentDT*> f_GetCardTalent() const;

  // What his talents gave to others when his attributes were summed for the last time.
  OtherProperty m_OtherProperty;

 private:
  int evolveId_ = 0;
  std::vector<const CardEvolveDT*> steps_;
};
