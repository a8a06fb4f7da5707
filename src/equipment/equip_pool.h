// The equipment that the player owns.
#pragma once

#include "equipment/equip_pool_dt.h"
#include "net/messages/goods.h"

class EquipPool : public OwnedPool<EquipPoolDT, SC_EquipInfo> {
 public:
  static constexpr int m_OneKeyRefineLv = 80;  // the player's level that opens it

  EquipPool();
  void RegSocketMessage() override;

  // What is worn comes first, then the best.
  void f_SortList();
  // How far pieces can be strengthened at the player's level.
  static int f_GetEquipIntenMax();

  // --- Requests ---
  void f_LevelUp(int64_t id, int level, SocketCallbackDT callbacks);  // strengthens up to there
  void f_Refine(int64_t id, int goodsId, int num, SocketCallbackDT callbacks);
  void f_EquipOneKeyRefine(int64_t id, const std::vector<std::pair<int, int>>& goods,
                           SocketCallbackDT callbacks);  // with so many of each
  void f_EquipUpStar(int64_t id, int upType, SocketCallbackDT callbacks);
  void f_GetEquipCostHistory(int64_t id, SocketCallbackDT callbacks);

  // --- What the first and the last of them have brought, once they have succeeded ---
  const SC_EquipIntensify& m_EquipIntensify() const { return intensified_; }
  const SC_EquipCostHistory& m_EquipCostHistory() const { return cost_; }

 private:
  void f_Read(EquipPoolDT& equip, const SC_EquipInfo& message) override {
    equip.f_UpdateInfo(message);
  }
  void f_ListChanged() override;
  void onIntensified(const SC_EquipIntensify& result) { intensified_ = result; }
  void onCost(const SC_EquipCostHistory& cost) { cost_ = cost; }

  SC_EquipIntensify intensified_;
  SC_EquipCostHistory cost_;
};
