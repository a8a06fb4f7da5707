/*
 * Draws the VIP points as a share of what the current level needs: 30 of 120 fills a quarter. At
 * the top level the bar is full.
 */
#include "shop/vip/vip_bar.h"

#include "engine/ui/label.h"
#include "playerdata/data_pool.h"
#include "playerdata/privileges.h"
#include "playerdata/user_data_unit.h"
#include "tables/shop/vip_privilege.h"

void f_ShowVipExp(Slider& bar) {
  const UserDataUnit& user = *pools().m_UserData;
  // At least 1, as it is divided by below.
  const int own = user.m_iVipLv(), needed = std::max(f_GetVipNeedExp(own), 1);
  const bool isTop = own >= VipPrivilegeDT::kTopLevel;
  const int points = user.f_GetProperty(eUserAttr_Vip);
  bar.value(isTop ? 1 : static_cast<float>(points) / static_cast<float>(needed));
  setText(bar.node(), "Text", isTop ? "已满级" : formatted("{0}/{1}", points, needed));
}
