#include "cards/property/card_tab.h"

#include "framework/ui/ui_manage.h"
#include "playerdata/user_data_unit.h"
#include "ui/common_tools.h"
#include "ui/tips/add_pro_trip_page.h"

void CardTab::f_Stop() {
  isBusy_ = false;
  cancelWaits();
}

std::string CardTab::f_GetSilverCost(int cost) {
  constexpr int kCosts = 125, kCostsAll = 126;  // texts of the translation table
  return cost < pools().m_UserData->f_GetProperty(eUserAttr_Money)
             ? CommonTools::f_GetTransLanguage(kCosts) + std::to_string(cost)
             : CommonTools::f_GetTransLanguage(kCostsAll, cost);
}

void CardTab::f_TellGains(std::string what, std::vector<PropertyGain> gains) {
  constexpr Vec2 kOverTheTab{418, 0};
  ccUIManage::f_Open(AddProTripPageParam{std::move(gains), kOverTheTab, {std::move(what)}});
}
