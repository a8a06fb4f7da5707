#include "shop/types.h"

#include "engine/scene/component_type.h"
#include "shop/recruit_page.h"
#include "shop/shop_page.h"

void registerShopTypes(ComponentTypes& types) {
  types.add<RecruitPage>("RecruitPage");
  types.add<ShopPage>("ShopPage");
}
