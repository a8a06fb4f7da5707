#include "cards/property/card_tab.h"

#include "playerdata/user_data_unit.h"
#include "ui/texts/common_tools.h"

std::string CardTab::f_GetSilverCost(int cost) {
  constexpr int kCosts = 125, kCostsAll = 126;  // texts of the translation table
  return cost < pools().m_UserData->f_GetProperty(eUserAttr_Money)
             ? CommonTools::f_GetTransLanguage(kCosts) + std::to_string(cost)
             : CommonTools::f_GetTransLanguage(kCostsAll, cost);
}
