/*
 * Lets the player choose a treasure fragment to gain and one spare treasure to pay with, on the
 * frame of ExchangePage. The gained side must be known first, because the terms come from its id
 * and the spare treasures come from the terms. UI_UPDATE therefore chooses the first fragment of
 * the list as soon as there is one.
 */
#include "cards/exchange/transmigration_treasure_page.h"

#include "ui/ui_tool.h"

namespace {

constexpr int kTakesSoMany = 797, kTitle = 798, kNothingToPutIn = 800, kNothingToChoose = 803;

}  // namespace

void TransmigrationTreasurePage::f_CustomAwake() {
  ExchangePage::f_CustomAwake();
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money});
  f_RegClickEvent("BlackBG", this, &TransmigrationTreasurePage::f_GoBack);
  f_RegClickEvent("BtnAuto", this, &TransmigrationTreasurePage::OnAuto);
  f_RegClickEvent("BtnTreasSprite", this, &TransmigrationTreasurePage::OnChooseTreasure);
}

void TransmigrationTreasurePage::UI_UPDATE(const Arg& data) {
  ExchangePage::UI_UPDATE(data);
  // With an empty list nothing is chosen here, and a gained side that is still none leaves the
  // title empty.
  if (const AwardList fragments = f_GetList(); !fragments.empty())
    f_Choose(Side::Gained, fragments.front());
}

void TransmigrationTreasurePage::UpdateGUI() {
  ExchangePage::UpdateGUI();
  f_SetText("LabelTitle", isChosen(Side::Gained) ? CommonTools::f_GetTransLanguage(
                                                       kTitle, chosen(Side::Gained).mName())
                                                 : "");
  f_SetText("LabelTiShi", CommonTools::f_GetTransLanguage(kTakesSoMany, f_GetTerms().iCost));
}

void TransmigrationTreasurePage::OnAuto() {
  // A treasure that has been put in already is kept; the button fills only an empty side.
  if (isChosen(Side::Spent)) return;
  const AwardList treasures = Exchange::f_GetSpareTreasures(f_GetTerms());
  if (treasures.empty()) return UITool::Ui_Trip(kNothingToPutIn);
  f_Choose(Side::Spent, treasures.front());
}

void TransmigrationTreasurePage::OnChooseTreasure() {
  AwardList treasures = Exchange::f_GetSpareTreasures(f_GetTerms());
  if (treasures.empty()) return UITool::Ui_Trip(kNothingToChoose);
  f_OpenWindow(std::move(treasures));
}
