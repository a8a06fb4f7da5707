// All servers that are open or soon will be, and the two where the player was last.
#pragma once

#include "engine/ui/label.h"
#include "tables/game/server_infor.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/ui_framwork.h"

// A server with the mark of its state.
class SelectServerItem : public Component {
 public:
  void f_SetData(EM_ServerState state, const std::string& name);

  Handle<Label> labelSerName;
  Handle<Node> objNew, objHot, objMaintain, objUnhindered, objPreheat;
  FIELDS(labelSerName, objNew, objHot, objMaintain, objUnhindered, objPreheat)
};

class SelectServerPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void InitNearServInfoData();
  void InitListServerInfoData();
  void showServer(Node& item, const ServerInforDT& server);
  void OnServerItemClick(Node& item, const Arg& server);

  UIWrapComponent list_;
};
