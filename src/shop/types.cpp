/*
 * Enters the shop's components, whole pages as well as parts of them, into the ComponentTypes it
 * is given, each under a string equal to its class name. It keeps no state of its own.
 */
#include "shop/types.h"

#include "engine/scene/component_type.h"
#include "shop/buy_good_onekey_page.h"
#include "shop/buy_page.h"
#include "shop/goods_shelf.h"
#include "shop/multi/shop_muti_common_page.h"
#include "shop/pay/first_recharge_ctl.h"
#include "shop/pay/first_recharge_page.h"
#include "shop/pay/pay_mask_page.h"
#include "shop/random/shop_common_page.h"
#include "shop/recruit_page.h"
#include "shop/shop_page.h"
#include "shop/shop_store_page.h"
#include "shop/vip/show_vip.h"
#include "shop/vip/vip_gift_ctl.h"

void registerShopTypes(ComponentTypes& types) {
  // The name is a literal, so renaming a class doesn't change it. A new component needs its own
  // line here and its header above.
  types.add<BuyGoodOnekeyPage>("BuyGoodOnekeyPage");
  types.add<BuyPage>("BuyPage");
  types.add<FirstRechargeCtl>("FirstRechargeCtl");
  types.add<FirstRechargePage>("FirstRechargePage");
  types.add<GoodsShelf>("GoodsShelf");
  types.add<PccaccyMaskPage>("PccaccyMaskPage");
  types.add<RecruitPage>("RecruitPage");
  types.add<ShopCommonPage>("ShopCommonPage");
  types.add<ShopMutiCommonPage>("ShopMutiCommonPage");
  types.add<ShopPage>("ShopPage");
  types.add<ShopStorePage>("ShopStorePage");
  types.add<ShowVip>("ShowVip");
  types.add<VipGiftCtl>("VipGiftCtl");
}
