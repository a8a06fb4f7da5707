// The chat: what the world says, the legion, and one person. Opened with a ChatParam it begins with
// a private talk, else with the world.
#pragma once

#include "net/conn/chat_socket.h"
#include "ui/ui_framwork.h"

class ChatManage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void InitRaddot() override;
  void UpdateReddotUI() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 private:
  void showChannel(EM_ChatChan channel);
  void ShowAllChat();
  void Chat_Send();

  EM_ChatChan ChatType_ = EM_ChatChan::eChan_World;
  int64_t shown_ = 0;  // the last line that the view has
};
