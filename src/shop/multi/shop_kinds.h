// The shops with fixed prices, which share a page.
#pragma once

#include "net/conn/base_socket.h"
#include "shop/goods_shelf.h"

enum class EM_ShopMutiType {
  Reputation = 3,
  Legion,
  RunningMan,
  BattleFeatShop,
  CrossServerBattle,
  GMShop,
};

struct ShopMutiTab {
  const char* button;
  int number;
  int hint = 0;                  // instead of the shop's
  bool (*hasGoods)() = nullptr;  // while it is there; null = always

  bool isThere() const { return !hasGoods || hasGoods(); }
};

// A shop that is built has its row in shop_kinds.cpp.
struct ShopMutiKind {
  EM_ShopMutiType type{};
  const char* title = "";
  int keeper = 0;            // who sells: a role model
  int hint = 0;              // text of the translation table: how to come by what it takes
  std::vector<int> money{};  // at the top of the page
  std::vector<ShopMutiTab> tabs{};
  std::vector<ShopMutiGoods> (*goods)(int tab) = nullptr;
  void (*buy)(int id, int count, SocketCallbackDT callbacks) = nullptr;
  void (*load)(SocketCallbackDT callbacks) = nullptr;  // asks what has been bought
  bool sellsMany = false;                              // the player is asked how many he wants
};

const ShopMutiKind* f_GetShopKind(int type);  // null while it is not built
