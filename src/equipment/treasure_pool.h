// The treasures that the player owns.
#pragma once

#include "equipment/treasure_pool_dt.h"
#include "net/messages/goods.h"

// Treasures that are fed to another one; places may be empty.
struct TreasureFood {
  std::array<int64_t, 5> ids{};
  FIELDS(ids)
};

class TreasurePool : public OwnedPool<TreasurePoolDT, SC_TreasureInfo> {
 public:
  TreasurePool();

  // What is worn comes first, then what has been refined and strengthened most.
  void f_SortList();

  // Whether it can be used up: new, and worn by nobody.
  static bool f_IsSpare(const TreasurePoolDT& treasure);
  // How many like this one can be used up for it.
  int f_GetTreasureNum(const TreasurePoolDT& treasure) const;

  void f_Intensify(int64_t id, const TreasureFood& food, SocketCallbackDT callbacks);
  void f_Refine(int64_t id, SocketCallbackDT callbacks);

 private:
  void f_Read(TreasurePoolDT& treasure, const SC_TreasureInfo& message) override {
    treasure.f_UpdateInfo(message);
  }
  void f_ListChanged() override;
};
