/*
 * Shows the level of a hero's artifact and raises it by one with each successful request. Two
 * limits hold it: the last row of the artifact table, and the most that the player's level allows.
 * UpdateGUI draws the present row and hands the next one to showCost. A click tests the limits
 * afresh, and its callback tells the difference between the old row and the new one before the
 * page updates the card.
 */
#include "cards/property/artifact_tab.h"

#include "cards/card_pool.h"
#include "engine/ui/label.h"
#include "playerdata/user_data_unit.h"
#include "tables/cards/artifact.h"
#include "ui/needs.h"
#include "ui/ui_tool.h"

namespace {

using enum EM_ResourceType;

// Levels run on through the stages: 23 is stage 2, step 3.
constexpr int kStepsOfAStage = 10;
// From which levels on the artifact is surrounded by more and more.
constexpr int kGlows = 10, kShines = 30, kTurns = 50;

// Texts of the translation table.
constexpr int kNextStage = 165, kNextStep = 166, kFull = 167, kTop = 168, kLaterHint = 169,
              kOpensAt = 170, kIsTop = 171, kLater = 172, kTooFew = 173, kNewStage = 174,
              kLevel = 175, kRaised = 176;

int playerLevel() {
  return pools().m_UserData->f_GetProperty(eUserAttr_Level);
}

// The player's level that lets it grow on; 0 = none does.
int nextPlayerLevel() {
  return CardPool::f_GetArtifactUpgradeNeedRoleLv(playerLevel());
}

// A level without a row gives a row of default values, so callers need no null check. It is static
// because a reference to it is returned.
const ArtifactDT& rowOf(int level) {
  static const ArtifactDT none;
  const ArtifactDT* row = tables().m_ArtifactSC.f_GetSC(level);
  return row ? *row : none;
}

}  // namespace

void ArtifactTab::f_CustomAwake() {
  f_RegClickEvent("ArtifactUpgradeBtn", this, &ArtifactTab::f_OnArtifactUpgradeClick);
}

void ArtifactTab::UpdateGUI() {
  const int level = card().m_ArtifactLv;
  UITool::f_LoadTexture(f_GetObject("Artifact"), "UI/TextureRemove/MainMenu/Tex_Artifact");
  f_GetObject("ArtifactGlow")->active(level >= kGlows);
  f_GetObject("ArtifactEffect")->active(level >= kShines);
  f_GetObject("ArtifactRing")->active(level >= kTurns);

  const ArtifactDT& now = rowOf(level);
  f_SetText("ArtifactLv", CommonTools::f_GetTransLanguage(kLevel, level / kStepsOfAStage,
                                                          level % kStepsOfAStage));
  f_SetText("ArtifactHp", std::to_string(now.iHp));
  f_SetText("ArtifactAtk", std::to_string(now.iAtk));
  f_SetText("ArtifactDef", std::to_string(now.iDef));
  f_SetText("ArtifactMDef", std::to_string(now.iMagDef));
  showCost(tables().m_ArtifactSC.f_GetSC(level + 1));
}

void ArtifactTab::showCost(const ArtifactDT* next) {
  const int level = card().m_ArtifactLv;
  const bool canRise = next && level < CardPool::f_GetArtifactLvMax(playerLevel());
  // The top is reached without a next row, or when no player level would allow more. At level 20
  // with a limit of 20 and 35 as the next player level it is not the top: the hint names 35
  // instead.
  const bool isTop = !next || (!canRise && nextPlayerLevel() == 0);
  // isTop has to be tested first, since next may be null only then. From level 19 the next id is
  // 20, and 20 % 10 is 0, so the caption speaks of a stage; from 20 to 21 it is a step.
  const int caption = isTop ? kFull : next->iId % kStepsOfAStage == 0 ? kNextStage : kNextStep;
  setText(f_GetObject("ArtifactUpgradeBtn"), "Label", CommonTools::f_GetTransLanguage(caption));
  f_GetObject("NextHeading")->active(!isTop);
  f_GetObject("Good")->active(canRise);
  f_SetText("LvMaxTip", isTop     ? CommonTools::f_GetTransLanguage(kTop)
                        : canRise ? ""
                                  : CommonTools::f_GetTransLanguage(kLaterHint, nextPlayerLevel()));
  if (!canRise) return;
  UITool::f_SetItem(f_GetObject("GoodIcon"), {Good, next->iItemId, 0});
  UITool::f_SetHaveNum(f_GetObject("GoodNum"), {Good, next->iItemId, next->iItemNum});
}

void ArtifactTab::f_OnArtifactUpgradeClick() {
  const int level = card().m_ArtifactLv, most = CardPool::f_GetArtifactLvMax(playerLevel());
  const ArtifactDT* next = tables().m_ArtifactSC.f_GetSC(level + 1);
  const int later = nextPlayerLevel();
  // At the limit, a later of 0 fails the second need, while any higher value passes it and leaves
  // the third to name the level to wait for. The cost goes through rowOf because the whole list is
  // built even when next is null.
  if (!UITool::f_HasAll(
          page(),
          {{.isMet = most > 0, .tip = kOpensAt, .tipValue = later},
           {.isMet = next && (level < most || later > 0), .tip = kIsTop},
           {.isMet = level < most, .tip = kLater, .tipValue = later},
           UITool::f_Cost({Good, rowOf(level + 1).iItemId, rowOf(level + 1).iItemNum}, kTooFew)}))
    return;
  // The level is captured by value: the callback compares it with the level that the card has by
  // then.
  pools().m_CardPool->f_CardArtifactUpgrade(
      card().iId(), f_Wait({this, [this, level] { f_Callback_ArtifactUpgrade(level); }}));
}

void ArtifactTab::f_Callback_ArtifactUpgrade(int levelBefore) {
  using Role = EM_RoleProperty;
  const ArtifactDT &now = rowOf(card().m_ArtifactLv), &before = rowOf(levelBefore);
  UITool::f_CreateEffect(f_GetObject("Artifact"), "ArtifactUpEffetc", {.life = 2, .scale = 2});
  const bool isNewStage = card().m_ArtifactLv % kStepsOfAStage == 0;
  f_TellGains({CommonTools::f_GetTransLanguage(isNewStage ? kNewStage : kRaised)},
              {{Role::Hp, now.iHp - before.iHp},
               {Role::Atk, now.iAtk - before.iAtk},
               {Role::Def, now.iDef - before.iDef},
               {Role::MDef, now.iMagDef - before.iMagDef}});
  page().UpdateCard();
}
