// The pages of the game, and a player who taps on them.
#pragma once

#include <string_view>

#include "assembly/game_types.h"
#include "assembly/ui_profab_pool.h"
#include "framework/ui/ui_manage.h"
#include "support/app_test.h"
#include "support/client.h"

namespace test {

//   struct ShopTest : test::WithPages<test::PoolsTest> { ... };
//   ccUIManage::f_Open("ShopPage");
//   tap("ShopPage", "BtnBuy");
template <class Base>
struct WithPages : Base {
  WithPages() {
    registerGameTypes(this->app.types());
    UIProfabPool::f_Init();
    for (const char* root : {"LoginMain", "GameMain", "BattleMain", "CommonUI"})
      this->app.world().root().addChild(root);
    addClient(this->app);
  }

  static Handle<ccUIBase> page(std::string_view name) {
    return ccUIManage::GetInstance().f_GetUIHandler(name);
  }
  static bool isOpen(std::string_view name) {
    return ccUIManage::GetInstance().f_CheckUIIsOpen(name);
  }
  static std::string text(std::string_view pageName, std::string_view label) {
    return page(pageName)->template f_GetObject<Label>(label)->text();
  }
  void tap(Vec2 place) {
    this->app.turn(0.1);
    this->app.touches().tap(place);
  }
  // An object of a page, by the id in its template.
  void tap(std::string_view pageName, std::string_view id) {
    tap(page(pageName)->f_GetObject(id)->worldPosition().xy());
  }
};

}  // namespace test
