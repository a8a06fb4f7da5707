// The client's own connections and the local server, from a new account to a chat.
#include "framework/events/time_event.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "net/conn/chat_socket.h"
#include "net/conn/game_socket.h"
#include "net/conn/socket_states.h"
#include "net/messages/goods.h"
#include "server/local_server.h"
#include "support/app_test.h"
#include "support/peer.h"

namespace {

// Takes the name that it is offered.
struct RolePage : ccUIBase {
  // Kept because the callback for the offered name uses it after UI_OPEN has returned.
  std::shared_ptr<LoginPage2SelCharacer> way;
  void UI_OPEN(const Arg& opened) override {
    ccUIBase::UI_OPEN(opened);
    way = opened.object<LoginPage2SelCharacer>();
    // Both callbacks are set before the name is asked for, so an answer that comes at once still
    // finds them.
    way->Login_RequestNewNameResp = {
        this, [this](const Arg& name) { way->Sel_RequestSubmit(1, name.text()); }};
    way->Login_SubmitResp = {this, [](const Arg&) {}};
    way->Sel_RequestNewName(1);
  }
};

struct LoginTest : test::AppTest, Tracked {
  server::LocalServer server;
  int started = 0;
  std::vector<int> results;
  std::string chatted;

  LoginTest() {
    server.connect(app);
    // While the server has work the app counts as busy, and soon() then lets no game time pass.
    app.addBusy([this] { return server.busy(); });
    // f_Login is given only a callback, so the account has to be in the session beforehand.
    session().m_LoginName = "tiger";
    session().m_LoginPwd = "secret";
    app.types().add<RolePage>("RolePage");
    app.templates().add("RolePage", R"(<page class="RolePage"><node name="Panel"/></page>)");
    app.world().root().addChild("Pages");
    ccUIManage::GetInstance().f_RegProfab("CreateRolePage", "RolePage", "Pages");
    uiEvents().f_AddListener(UIMessageDef::UI_STARTGAME, {this, [this] { ++started; }});
  }
  // Every callback made here adds to the same list, so results also shows how many of them have
  // run.
  ccCallback keepResult() {
    return {this, [this](const Arg& result) { results.push_back(result.toInt()); }};
  }
  void onChat(const RecordList<sMSG_CHAT2C_Notice>& line) { chatted = line.text; }
  // Each round moves the app by 0 seconds while it is busy and by 0.1 otherwise, so that waiting
  // for the server does not use up game time. Sockets and events are then updated by hand before
  // the condition is tried.
  bool soon(const std::function<bool()>& condition) {
    return test::comesTrue([&] {
      app.turn(app.busy() ? 0 : 0.1);
      GameSocket::GetInstance().f_Update();
      ChatSocket::GetInstance().f_Update();
      gameEvents().f_Update();
      uiEvents().f_Update();
      return condition();
    });
  }
};

TEST_F(LoginTest, MakesARoleChatsAndComesBackWithItsRequests) {
  GameSocket& game = GameSocket::GetInstance();
  ChatSocket& chat = ChatSocket::GetInstance();
  game.f_Login(keepResult());
  EXPECT_TRUE(soon([&] { return started == 1; }));
  EXPECT_EQ(results, std::vector<int>{eOR_CreateAndLogin});
  EXPECT_FALSE(session().m_szRoleName.empty());

  chat.f_RegMessage(ChatSocketCommand::CR_Chat, this, &LoginTest::onChat);
  chat.f_SendMessage(0, EM_ChatChan::eChan_World, "你好");
  EXPECT_TRUE(soon([&] { return chatted == "你好"; }));

  // Otherwise the result of the login would end the wait for the next answer at once.
  results.clear();
  server.dropLines();
  // The request below must be made while the client knows that its line is gone.
  EXPECT_TRUE(soon([&] { return game.f_GetSocketStatic() != EM_SocketStatic::OnLine; }));
  game.f_Ask(SocketCommand::CS_FightPos, {keepResult(), keepResult()},
             SC_ClothArrayInfo{{0, 8, 8, 8, 8, 8}});
  EXPECT_TRUE(soon([&] { return !results.empty(); }));
  // One entry: of the two callbacks handed over, just one has run.
  EXPECT_EQ(results, std::vector<int>{OR_Succeed});
  // Coming back online has not started the game a second time.
  EXPECT_EQ(started, 1);
}

}  // namespace
