// Who has given most away in red packets.
#pragma once

#include "legion/packets/legion_red_packet_pool.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/window_page.h"

// Lists the givers of red packets by the Sycee they gave, asking for the ranking on opening and
// updating, and drawing it through OnItemUpdate.
class LegionRedRankPage : public WindowPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_UPDATE(const Arg& data) override;
  void UpdateGUI() override;

 private:
  void OnItemUpdate(Node& row, const std::shared_ptr<LegionRedPacketRankPoolDT>& rank);

  UIWrapComponent ranks_;
};
