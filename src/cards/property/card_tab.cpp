/*
 * Words the silver price for the tabs and puts a question before the spending of copies.
 */
#include "cards/property/card_tab.h"

#include "cards/card_pool.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/user_data_unit.h"
#include "tables/util/common_tools.h"
#include "ui/popups/params.h"

std::string CardTab::f_GetSilverCost(int cost) {
  constexpr int kCosts = 125, kCostsAll = 126;  // texts of the translation table
  return cost < pools().m_UserData->f_GetProperty(eUserAttr_Money)
             ? CommonTools::f_GetTransLanguage(kCosts) + std::to_string(cost)
             : CommonTools::f_GetTransLanguage(kCostsAll, cost);
}

// When the count taken with false is below num, spend runs only from the confirm button, so
// declining changes nothing. A num of 0 passes without a question.
void CardTab::f_SpendCopies(int num, Callback<> spend) const {
  if (pools().m_CardPool->f_GetSpareNum(card().m_iTempleteId(), false) >= num) return spend();
  ccUIManage::f_Open(PopupMenuParams{
      .mTitle = "系统提示",
      .mContent = formatted("将消耗一名正在上阵的{0}，确定吗？", card().m_CardDT()->szName),
      .mBtn1Label = "确定",
      .mBtn1ClickHandle = [spend = std::move(spend)] { spend(); },
      .mBtn2Label = "取消"});
}
