/*
 * Lets the player pick a spare hero to give and a camp, then one of that camp's heroes to get. The
 * camp buttons work once a hero has been chosen to be spent; OnCamp then fetches what he can
 * become and opens the window of ExchangePage with it, which takes care of the choice and the
 * exchange.
 */
#include "cards/exchange/card_change_page.h"

#include "engine/ui/label.h"
#include "framework/ui/ui_manage.h"
#include "ui/ui_tool.h"

namespace {

constexpr int kChoose = 1192, kHelp = 1193, kFirstASource = 1195, kChooseACamp = 1196,
              kNothingToGain = 1202;

// In the order of their numbers, from 1.
constexpr const char* kCamps[] = {"BtnWei", "BtnShu", "BtnWu", "BtnQun"};

}  // namespace

void CardChangePage::f_CustomAwake() {
  ExchangePage::f_CustomAwake();
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_GeneralSoul});
  f_SetText("LabelCardXHName", CommonTools::f_GetTransLanguage(kChoose));
  f_RegClickEvent("Back", this, &CardChangePage::f_GoBack);
  f_RegClickEvent("Btn_Help", this, [] {
    ccUIManage::f_Open("CommonHelpPage", CommonTools::f_GetTransLanguage(kHelp));
  });
  f_RegClickEvent("AddCardMagic", this, [this] {
    if (!isChosen(Side::Gained)) UITool::Ui_Trip(kChooseACamp);
  });
  for (int camp = 1; const char* button : kCamps)
    f_RegClickEvent(button, this, &CardChangePage::OnCamp, camp++);
}

void CardChangePage::OnCamp(Node&, const Arg& camp) {
  if (!isChosen(Side::Spent)) return UITool::Ui_Trip(kFirstASource);
  camp_ = camp.toInt();
  // Redrawn before the list is fetched, so the camp's button is marked even if it has nothing to
  // offer.
  UpdateGUI();
  AwardList heroes = Exchange::f_GetTransmigrationCampArr(chosen(Side::Spent).mResourceId, camp_);
  if (heroes.empty()) return UITool::Ui_Trip(kNothingToGain);
  f_OpenWindow(std::move(heroes));
}

void CardChangePage::UpdateGUI() {
  ExchangePage::UpdateGUI();
  // Camps count from 1, so 0 marks no button.
  if (!isChosen(Side::Spent)) camp_ = 0;
  for (int camp = 1; const char* button : kCamps)
    f_GetObject(button)->child("Press")->active(camp++ == camp_);
}
