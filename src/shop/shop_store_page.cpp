#include "shop/shop_store_page.h"

#include "shop/multi/shop_kinds.h"
#include "shop/random/shop_store_pool.h"
#include "ui/navigation.h"

namespace {

struct Shop {
  const char* button;
  const char* page;
  int kind;
};

constexpr int kind(auto type) {
  return static_cast<int>(type);
}

// When they open stands in the table of the navigation.
constexpr Shop kShops[] = {
    {"BtnCardShop", "ShopCommonPage", kind(EM_ShopType::Card)},
    {"BtnAwakening", "ShopCommonPage", kind(EM_ShopType::Awake)},
    {"BtnReputation", "ShopMutiCommonPage", kind(EM_ShopMutiType::Reputation)},
    {"BtnLegion", "ShopMutiCommonPage", kind(EM_ShopMutiType::Legion)},
    {"BtnEquip", "ShopMutiCommonPage", kind(EM_ShopMutiType::RunningMan)},
    {"BtnBattleFeat", "ShopMutiCommonPage", kind(EM_ShopMutiType::BattleFeatShop)},
    {"BtnCrossServerBattle", "ShopMutiCommonPage", kind(EM_ShopMutiType::CrossServerBattle)},
    {"BtnGMShop", "ShopMutiCommonPage", kind(EM_ShopMutiType::GMShop)},
};

}  // namespace

void ShopStorePage::f_CustomAwake() {
  for (const char* button : {"BtnClose", "BlackBG"})
    f_RegClickEvent(button, this, [this] { UI_CLOSE(); });
  for (const Shop& shop : kShops)
    f_RegClickEvent(shop.button, this,
                    [this, &shop] { UITool::f_GotoPage(*this, shop.page, shop.kind); });
}

void ShopStorePage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  showLocks();
}

// The player may have reached a higher level meanwhile.
void ShopStorePage::UI_UNHOLD(const Arg& data) {
  UIFramwork::UI_UNHOLD(data);
  showLocks();
}

void ShopStorePage::showLocks() {
  for (const Shop& shop : kShops)
    f_GetObject(shop.button)->child("Locked")->active(!UITool::f_IsOpenPage(shop.page, shop.kind));
}
