/*
 * Joins buttons to the pages and tabs of other shops through one table, kShops. A click goes to
 * the place in the row, and each opening or update sets the lock signs anew from the same rows.
 */
#include "shop/shop_store_page.h"

#include "ui/navigation.h"

namespace {

struct Shop {
  const char* button;
  PageTab place;
};

// When they open stands in the table of the navigation.
constexpr Shop kShops[] = {
    {"BtnCardShop", Places::kHeroShop},
    {"BtnAwakening", Places::kAwakenShop},
    {"BtnReputation", Places::kReputationShop},
    {"BtnLegion", Places::kLegionShop},
    {"BtnEquip", Places::kTowerShop},
    {"BtnBattleFeat", Places::kBattleFeatShop},
    {"BtnCrossServerBattle", Places::kCrossServerShop},
    {"BtnGMShop", Places::kVipShop},
};

}  // namespace

void ShopStorePage::f_CustomAwake() {
  f_CloseBy({"BtnClose", "BlackBG"});
  // Capturing the row by reference holds because kShops is static and outlives the page.
  for (const Shop& shop : kShops)
    f_RegClickEvent(shop.button, this, [this, &shop] { UITool::f_GotoPage(*this, shop.place); });
}

void ShopStorePage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  UpdateGUI();
}

void ShopStorePage::UpdateGUI() {
  for (const Shop& shop : kShops)
    UITool::f_SetLock(*f_GetObject(shop.button)->child("Locked"), shop.place.page, shop.place.tab);
}
