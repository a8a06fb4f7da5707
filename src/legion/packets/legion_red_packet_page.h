// The red packets of the legion: what others give, and what the player gives himself.
#pragma once

#include "legion/packets/legion_red_packet_pool.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/ui_framwork.h"

class LegionRedPacketPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void InitRaddot() override;
  void UpdateReddotUI() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 private:
  using Ref = LegionRedPacketPool::Ref;

  void ShowContent(bool isGiving);
  void OnItemUpdate(Node& row, const Ref& packet);
  void f_Take(const LegionRedPacketPoolDT& packet);
  void f_OnTakingFailed(int64_t packetId, int code);
  void f_Give();

  UIWrapComponent packets_;
  EM_RedPacket emRedPacket = EM_RedPacket::Packet200;  // what he would give
};
