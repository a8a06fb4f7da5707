#include "shop/types.h"

#include "engine/scene/component_type.h"
#include "shop/multi/shop_muti_common_page.h"
#include "shop/recruit_page.h"
#include "shop/shop_page.h"

void registerShopTypes(ComponentTypes& types) {
  types.add<RecruitPage>("RecruitPage");
  types.add<ShopMutiCommonPage>("ShopMutiCommonPage");
  types.add<ShopPage>("ShopPage");
}
