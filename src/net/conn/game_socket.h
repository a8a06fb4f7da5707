// The connection to the game server.
#pragma once

#include "framework/game/events.h"
#include "net/conn/base_socket.h"
#include "net/conn/day_change.h"
#include "net/messages/common.h"

class Socket_Login;
class Socket_Regedit;

// Features listen for the player's data themselves. SC_RoleEnterGame ends those that a login
// brings, and UIMessageDef::UI_STARTGAME follows.
class GameSocket : public SingleSocket<GameSocket> {
 public:
  GameSocket();

  // The callback gets the eMsgOperateResult.
  void f_CreateAccount(std::string strName, std::string strPwd, ccCallback handler);
  // With the account of the session. The callback gets the eMsgOperateResult of the first try.
  void f_Login(ccCallback func);
  // The player does not wait for a server any more. A login that is out may still be answered.
  void f_StopConnecting();
  // When the server's day changes next.
  static DateTime mNextDayTime() { return Day2Day::mNextDayTime(); }

 private:
  void On_StartGame(const basicNode1& message);
  void onHour();
  void On_ChatLogin(const SC_RelationServer& server);
  void f_KickoutByServer(const basicNode1& reason);
  void f_QuitGameSureHandle();

  std::shared_ptr<Socket_Regedit> register_;
  std::shared_ptr<Socket_Login> login_;
  Day2Day day_{{this, [this] { renew(MessageDef::TheNextDay); }}, {this, &GameSocket::onHour}};
};

extern template class SingleSocket<GameSocket>;
