/*
 * Shows the next breakthrough of the hero with its costs, sends it, and plays the result. The
 * drawing starts from the row that m_NextEvolveDT gives, where null means that he is at the top. A
 * click passes through Card_Evolve, the possible question of f_SpendCopies and f_Evolve; the
 * answer arrives in EvolveSuc, which refreshes the page and later opens the panel of gains. The
 * old attributes are kept before the request, because the panel compares them with the refreshed
 * ones.
 */
#include "cards/property/evolve_tab.h"

#include "cards/card_pool.h"
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "tables/cards/card_evolve.h"
#include "tables/cards/card_talent.h"
#include "ui/needs.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

using enum EM_ResourceType;
using Role = EM_RoleProperty;

constexpr int kPill = 100;
constexpr float kEffectLife = 3;

// Texts of the translation table.
constexpr int kNeedsLevel = 124, kOpensTalent = 127, kTop = 128, kLevelTooLow = 129;

// Of the objects that show attributes, by the ends of their names.
struct Attribute {
  const char* name;
  int property;
};
constexpr Attribute kAttributes[] = {
    {"Hp", Role::Hp}, {"Atk", Role::Atk}, {"PhyDef", Role::Def}, {"MagDef", Role::MDef}};

// Hit points have a getter of their own, so they can't be read by their id like the rest.
int64_t valueOf(const RoleProperty& property, const Attribute& attribute) {
  return attribute.property == Role::Hp ? property.f_GetHp()
                                        : property.f_GetProperty(attribute.property);
}

}  // namespace

void EvolveTab::f_CustomAwake() {
  f_RegClickEvent("MF", this, &EvolveTab::Card_Evolve);
  f_RegClickEvent("Succeed_Card", this, &EvolveTab::UI_HideSucceed);
}

// --- The next step, and what it takes ---

void EvolveTab::UpdateGUI() {
  const CardEvolveDT* next = card().m_NextEvolveDT();
  f_GetObject("Raising")->active(next != nullptr);
  f_GetObject("MFUpMax")->active(!next);
  f_SetText("Pro_RLv", formatted("+{0}", card().m_iEvolveLv()));
  f_PlaceStep(*f_GetObject("Pro_RLv"), *f_GetObject("Up_Arrow"), *f_GetObject("Up_RLv"),
              next != nullptr);
  showAttributes(next);
  if (next) showStep(*next);
}

void EvolveTab::showAttributes(const CardEvolveDT* next) {
  // At the top the trial hero stays unchanged; the third text of each step is then empty, so no
  // next value appears.
  const RoleProperty after = page().f_ProIf([next](CardPoolDT& hero) {
    if (next) hero.m_iEvolveId(next->iId);
  });
  std::vector<Step> steps;
  for (const Attribute& attribute : kAttributes)
    steps.push_back({UITool::f_GetProName(attribute.property),
                     std::to_string(valueOf(page().Pro(), attribute)),
                     next ? std::to_string(valueOf(after, attribute)) : ""});
  f_ShowSteps("Mf_Lines", steps);
}

void EvolveTab::showStep(const CardEvolveDT& next) {
  f_SetText("Up_RLv", formatted("+{0}", next.iEvoLv));
  const CardTalentDT* talent = tables().m_CardTalentSC.f_GetSC(next.iTalentId);
  // A step without a talent writes an empty text, which also clears what the step before had left
  // there.
  f_SetText(
      "Tianfu_Desc",
      talent ? CommonTools::f_GetTransLanguage(kOpensTalent, talent->szName, next.iEvoLv) : "");

  UITool::f_SetItem(f_GetObject("Prop"), {Good, kPill, 0});
  UITool::f_SetHaveNum(f_GetObject("Prop_Num"), {Good, kPill, next.iEvolvePill});
  showCopies(next.iNeedCardNum);
  f_SetText("MF_NeedGold", f_GetSilverCost(next.iMoney));
  // Written only while he is too low: with 40 needed, level 38 shows the 40 and level 40 shows
  // nothing.
  f_SetText("NeedLv", card().m_iLv < next.iNeedLv ? CommonTools::f_GetTransLanguage(kNeedsLevel) +
                                                        std::to_string(next.iNeedLv)
                                                  : "");
}

void EvolveTab::showCopies(int needed) {
  // Switched before layOut, so that the costs are arranged by what is really visible.
  f_GetObject("Copies")->active(needed > 0);
  f_GetObject<Layout>("Costs")->layOut();
  UITool::f_SetItem(f_GetObject("Prop_Card"), {Card, card().m_iTempleteId(), 0});
  UITool::f_SetHaveNum(f_GetObject("Prop_CardNum"),
                       pools().m_CardPool->f_GetSpareNum(card().m_iTempleteId(), true), needed);
}

void EvolveTab::Card_Evolve() {
  if (isBusy_) return;
  const CardEvolveDT* next = card().m_NextEvolveDT();
  if (!next) return UITool::Ui_Trip(kTop);
  const int kind = card().m_iTempleteId();
  const int copies = pools().m_CardPool->f_GetSpareNum(kind, true);
  // Copies are counted with true here but with false in f_SpendCopies. If 2 are needed and the
  // counts are 2 and 1, this check passes and the player is then asked.
  if (!UITool::f_HasAll(page(), {UITool::f_Cost({Money, eUserAttr_Money, next->iMoney}),
                                 UITool::f_Cost({Good, kPill, next->iEvolvePill}),
                                 {.isMet = copies >= next->iNeedCardNum, .wanted = {Card, kind, 1}},
                                 {.isMet = card().m_iLv >= next->iNeedLv, .tip = kLevelTooLow}}))
    return;
  f_SpendCopies(next->iNeedCardNum, {this, &EvolveTab::f_Evolve});
}

// Reached only when the spending is settled, so isBusy_ isn't set for a player who declines.
void EvolveTab::f_Evolve() {
  before_ = page().Pro();
  isBusy_ = true;
  pools().m_CardPool->f_Evolve(
      card().iId(),
      f_Wait({this, &EvolveTab::EvolveSuc}, {this, [this](const Arg& code) {
                                               // A refused request must free the button again, or
                                               // Card_Evolve would ignore the next click.
                                               isBusy_ = false;
                                               UITool::Ui_Trip(UITool::f_GetError(code.toInt()));
                                             }}));
}

// --- The result: first light, then what has grown ---

void EvolveTab::EvolveSuc() {
  constexpr double kAttributesShine = 0.5, kResultComes = 1.59;  // seconds
  page().f_Celebrate("kapai_kpjj_01", AudioEffectType::CardRefine);
  // Has to come before the panel opens, which takes the new values from Pro().
  page().UpdateCard();
  after(kAttributesShine, {this, [this] {
                             UITool::f_CreateEffect(f_GetObject("ProEffect"), "kapai_kpjj_02",
                                                    {.life = kEffectLife});
                           }});
  // Both waits count from the answer, so the panel follows the light by about 1.1 seconds.
  after(kResultComes, {this, &EvolveTab::CreareEvolveSucTrip});
}

// Its template lets the old values, the new ones and the difference come one by one.
void EvolveTab::CreareEvolveSucTrip() {
  const RoleProperty& now = page().Pro();
  for (const Attribute& attribute : kAttributes) {
    // The rows are found by name, as Grown_Hp for the first, so the table and the template must
    // agree. With 1200 before and 1500 now a row reads 1200, 1500 and +300.
    const Handle<Node> row = f_GetObject(std::string("Grown_") + attribute.name);
    const int64_t was = valueOf(before_, attribute), is = valueOf(now, attribute);
    setText(row, "Before", std::to_string(was));
    setText(row, "After", std::to_string(is));
    setText(row, "Gain", formatted("+{0}", is - was));
  }
  f_SetText("Succeed_Name", UITool::f_GetCardName(card()));
  page().f_ShowHero(false);
  UITool::f_CreateRole(f_GetObject("Succeed_Icon"), card());
  f_GetObject("Succeed")->active(true);
}

void EvolveTab::UI_HideSucceed() {
  f_Stop();
  page().f_ShowHero(true);
}

// Closing the panel goes through here too, so leaving the tab and dismissing the result both hide
// it.
void EvolveTab::f_Stop() {
  CardTab::f_Stop();
  f_GetObject("Succeed")->active(false);
}
