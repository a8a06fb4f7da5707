#include "shop/types.h"

#include "engine/scene/component_type.h"
#include "shop/buy_good_onekey_page.h"
#include "shop/buy_page.h"
#include "shop/multi/shop_muti_common_page.h"
#include "shop/pay/pay_mask_page.h"
#include "shop/recruit_page.h"
#include "shop/shop_page.h"

void registerShopTypes(ComponentTypes& types) {
  types.add<BuyGoodOnekeyPage>("BuyGoodOnekeyPage");
  types.add<BuyPage>("BuyPage");
  types.add<PccaccyMaskPage>("PccaccyMaskPage");
  types.add<RecruitPage>("RecruitPage");
  types.add<ShopMutiCommonPage>("ShopMutiCommonPage");
  types.add<ShopPage>("ShopPage");
}
