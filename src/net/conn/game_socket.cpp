// What the game server tells the connection itself.
#include "net/conn/game_socket.h"

#include "framework/game/events.h"
#include "framework/game/popup.h"
#include "framework/ui/ui_manage.h"
#include "net/conn/chat_socket.h"
#include "net/conn/socket_states.h"

namespace {

// Joins the game server's connection to the rest of the client. Account data and callbacks go to
// the states that use them, and a change of state then sets the work going. Of the server's own
// messages, the start of the game sets off the day check and the UI, the relation server's data
// goes on to ChatSocket, and a kickout marks the session and offers the player only to quit.
const char* kickoutText(int reason) {
  switch (reason) {
    case OR_Error_SeverMaintain:
      return "服务器维护，请重新登录";
    case OR_Error_ElseWhereLogin:
      return "账号在其他地方登陆";
    case eOR_Account_Forbidden:
      return "您的账号因故已被封，如有异议，请联系客服";
    default:
      return "被服务器踢下线";
  }
}

}  // namespace

template class SingleSocket<GameSocket>;

GameSocket::GameSocket()
    : SingleSocket("GameSocket", Connection::Game),
      register_(std::make_shared<Socket_Regedit>(*this)),
      login_(std::make_shared<Socket_Login>(*this)) {
  f_RegMessage(SocketCommand::SC_RoleEnterGame, this, &GameSocket::On_StartGame);
  f_RegMessage(SocketCommand::SC_RelationServer, this, &GameSocket::On_ChatLogin);
  f_RegMessage(SocketCommand::SC_Kickout, this, &GameSocket::f_KickoutByServer);
  start({register_, login_, std::make_shared<Socket_SelCharacter>(*this)});
}

void GameSocket::f_CreateAccount(std::string strName, std::string strPwd, ccCallback handler) {
  register_->f_CreateAccount(std::move(strName), std::move(strPwd), std::move(handler));
  // Has to be cleared before the state changes: while it is set, Socket_Connect goes to Wait
  // instead of connecting.
  session().isKickedOut = false;
  changeState(EM_Socket::Regedit);
}

void GameSocket::f_Login(ccCallback func) {
  login_->f_Login(std::move(func));
  session().isKickedOut = false;
  changeState(EM_Socket::Login);
}

void GameSocket::On_StartGame(const basicNode1& /*message*/) {
  // From here on a login request carries 1 in iReLogin_, and a failure is judged as that of a
  // player in play.
  login_->f_GameStarted();
  day_.f_Start();
  uiEvents().f_Broadcast(UIMessageDef::UI_STARTGAME);
}

// Nothing that the player has chosen is lost: what is seen is drawn anew.
void GameSocket::onHour() {
  gameEvents().f_ForceBroadcast(MessageDef::TheHourHasCome);
  uiEvents().f_Broadcast(UIMessageDef::UI_UPDATE_USERINFOR);
  ccUIManage::GetInstance().f_Redraw();
}

void GameSocket::On_ChatLogin(const SC_RelationServer& server) {
  ChatSocket::GetInstance().f_Login(server);
}

void GameSocket::f_StopConnecting() {
  // Leaving Connect also takes back its retry timer and an attempt that is still under way.
  if (currentState() == EM_Socket::Connect) changeState(EM_Socket::Wait);
}

// Two devices that both came back would kick each other out for ever.
void GameSocket::f_KickoutByServer(const basicNode1& reason) {
  // When the line then breaks, Socket_Loop goes to Login, Login to Connect, and Connect sees this
  // mark and ends in Wait.
  session().isKickedOut = true;
  ccUIManage::f_Open(
      TopPopupMenuParams{.mTitle = "警告",
                         .mContent = kickoutText(reason.value1),
                         .mBtn1Label = "退出游戏",
                         .mBtn1ClickHandle = {this, &GameSocket::f_QuitGameSureHandle}});
}

void GameSocket::f_QuitGameSureHandle() {
  App::get().quit();
}
