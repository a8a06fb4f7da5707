// The pages between the logo and the game. The way through them is played by the flows.
#include "assembly/game_types.h"
#include "boot/glo_main.h"
#include "boot/login/servers.h"
#include "engine/core/utf8.h"
#include "engine/ui/slider.h"
#include "framework/game/events.h"
#include "framework/game/glo_data.h"
#include "framework/game/session.h"
#include "framework/ui/ui_manage.h"
#include "net/conn/socket_states.h"
#include "playerdata/data_pool.h"
#include "services/sdk/fake_channel_sdk.h"
#include "services/sdk/sdk_component.h"
#include "services/static_value.h"
#include "support/app_test.h"
#include "tables/base/sc_pool.h"
#include "tables/prefs/local_data_manager.h"
#include "ui/tips/label_tip_page.h"

namespace {

// Without a network the client waits in its first scene.
struct Offline : Device {
  // Points to the fixture's openedAddress, so a test can read which address the client wanted to
  // open.
  std::string* opened;
  explicit Offline(std::string* opened) : opened(opened) {}
  Network network() const override { return Network::None; }
  void openAddress(const std::string& address) override { *opened = address; }
};

void listServers(const std::string& rows) {
  // The rows are parted by 1#QW, and the last one needs none.
  tables().m_ServerInforSC.clear();  // others have filled it
  tables().m_ServerInforSC.f_LoadSCForData(rows);
}

struct LoginPagesTest : test::AppTest {
  // Types, tables and pools have to be there before the scene is loaded, and the offline device
  // before the client's first turn. The client then stays where it is, and the tests open the
  // other pages themselves.
  void start() {
    registerGameTypes(app.types());
    test::loadTables();
    Data_Pool::f_InitPool();
    app.device(std::make_unique<Offline>(&openedAddress));
    app.world().loadScene("LoginScene");
    app.turns(0.2);
  }
  static Handle<ccUIBase> page(const char* name) {
    return ccUIManage::GetInstance().f_GetUIHandler(name);
  }
  void tap(const char* pageName, const char* button) {
    // Calls the handler directly, so it does not matter where the button lies or what covers it.
    page(pageName)->f_GetObject(button)->get<ccUIEventListener>()->onClick();
  }
  // The short texts that were shown since the last time.
  std::vector<std::string> tips() {
    // The items are used again and again, so only those in use count. Texts are collected before
    // the five seconds in which they fade; afterwards the next call starts with none.
    std::vector<std::string> texts;
    for (const Handle<LabelTipItem>& item : app.world().findAll<LabelTipItem>())
      if (item->isInUse()) texts.push_back(item->content());
    for (int second = 0; second < 5; ++second) app.turn(1);  // they fade
    return texts;
  }
  using Texts = std::vector<std::string>;
  std::string openedAddress;
};

// --- Servers ---

struct ServersTest : test::AppTest {
  ServersTest() {
    app.clock().setUtcSeconds(1'767'225'600);  // 2026-01-01 08:00 in the game's time zone
    app.world().addPersistent("glo_Main")->add<glo_Main>();
    storeSDK().f_Init();
  }
  // Returns the iServerId that would be proposed now, or 0 if there is no choice.
  static int selected() {
    selectServerOfLastTime();
    return serverChoice().selectServerDT ? serverChoice().selectServerDT->iServerId : 0;
  }
};

TEST_F(ServersTest, TheNewestOpenOneIsProposed) {
  // The sixth field is iServerId and the seventh the state. The newer rows are passed over: the
  // third is tied to NoChannelSDK, the fourth opens at 08:01, a minute after the clock of this
  // test, and the last two have the states 3 and 6. That leaves the second row, with id 12.
  listServers(
      "1,一区,,10.0.0.1,1,11,2,,1#QW"
      "2,二区,,10.0.0.2,2,12,4,,1#QW"
      "3,已锁,,10.0.0.3,3,13,1,7;NoChannelSDK,1#QW"
      "4,未到,,10.0.0.4,4,14,1,,202601010801 1#QW"
      "5,未开,,10.0.0.5,5,15,3,,1#QW"
      "6,预热,,10.0.0.6,6,16,6,,");
  EXPECT_EQ(selected(), 12);
  EXPECT_EQ(gloData().glo_strSvrIP, "10.0.0.2");
  EXPECT_EQ(session().m_strServerName, "二区");
  EXPECT_EQ(shownServers().size(), 3U);
}

TEST_F(ServersTest, PlayersComeBackToWhereTheyWere) {
  listServers("1,一区,,a,1,11,2,,1#QW2,二区,,a,2,12,2,,1#QW3,三区,,a,3,13,2,,");
  // rememberServer takes no argument and stores the current choice, so the server has to be
  // selected first.
  const auto loginTo = [](int index) {
    selectServer(*tables().m_ServerInforSC.f_GetAll()[index]);
    rememberServer();
  };
  // The second login to the same server must not push the first one out: the last two are 12 and
  // 11, not 12 and 12. The newest server, 13, is not proposed to somebody who has played before.
  loginTo(0);
  loginTo(1);
  loginTo(1);
  EXPECT_EQ(selected(), 12);
  EXPECT_EQ(serverChoice().mNearSelectServer1->iServerId, 12);
  EXPECT_EQ(serverChoice().mNearSelectServer2->iServerId, 11);
}

TEST_F(ServersTest, AreNewForTwoDays) {
  ServerInforDT server;
  // The clock stands at 08:00 on 1 January 2026. An opening at 09:00 on 30 December is 47 hours
  // ago and counts as new, whatever of the two states is listed.
  server.szAutoOpenTime = "202512300900";
  for (const auto state : {EM_ServerState::New, EM_ServerState::Hot}) {
    server.iServState = static_cast<int>(state);
    EXPECT_EQ(f_GetServerState(server), EM_ServerState::New);
  }
  // Now it is 49 hours ago, so the listed state shows through.
  server.szAutoOpenTime = "202512300700";
  EXPECT_EQ(f_GetServerState(server), EM_ServerState::Hot);
  server.iServState = static_cast<int>(EM_ServerState::Maintain);
  EXPECT_EQ(f_GetServerState(server), EM_ServerState::Maintain);
}

// --- Pages ---

TEST_F(LoginPagesTest, TheLogosCornersSwitchTheLog) {
  start();
  // Each character of the code names a corner button, so a 4 taps LogPWBtn4. The order of the taps
  // is the order of the code.
  const auto tapCode = [&] {
    for (const char corner : gloData().glo_strShowLogPW)
      tap("ShowLogoPage", (std::string("LogPWBtn") + corner).c_str());
  };
  // Being offline has already caused this tip. Reading it here keeps it out of the next check.
  EXPECT_EQ(tips(), Texts{"网络异常，请检查网络连接！"});
  tapCode();
  EXPECT_EQ(tips(), Texts{"打开log"});
  tapCode();
  EXPECT_EQ(tips(), Texts{"关闭Log"});
  // One tap too many before the code is enough: the whole code after it switches nothing and shows
  // no tip.
  tap("ShowLogoPage", "LogPWBtn4");  // spoils the next try
  tapCode();
  EXPECT_EQ(tips(), Texts());
}

TEST_F(LoginPagesTest, LoginsNeedAnOpenServerAndConsent) {
  start();
  listServers("1,一区,,a,1,11,4,,");
  LocalDataManager::f_SetLocalData(LocalDataType::String_UserName, "ahu");
  ccUIManage::f_Open("LoginPage");
  // Discards what opening the page may have shown.
  tips();
  tap("LoginPage", "BtnLogin");
  EXPECT_EQ(tips(), Texts{"服务器正在维护，请稍后再来"});
  // The row from the table is left alone; a copy with another state takes its place as the choice.
  ServerInforDT open = *serverChoice().selectServerDT;
  open.iServState = static_cast<int>(EM_ServerState::Hot);
  serverChoice().selectServerDT = &open;
  app.settings().set("UserXieYi", 0);
  tap("LoginPage", "BtnLogin");
  EXPECT_EQ(tips(), Texts{"请仔细阅读用户协议！！！"});
  // Agreeing is kept in the settings as 1, where the page found 0 before.
  tap("LoginPage", "BtnYes_XieYi");
  EXPECT_EQ(app.settings().getInt("UserXieYi"), 1);
}

TEST_F(LoginPagesTest, NewAccountsNeedNameAndTwiceTheSamePassword) {
  start();
  ccUIManage::f_Open("RegisterPage");
  // Fills in all three fields, presses the button and returns the hint, which this page shows in a
  // label of its own and not as a tip.
  const auto hint = [&](const char* name, const char* password, const char* confirmed) {
    const Handle<ccUIBase> register_ = page("RegisterPage");
    register_->f_GetObject<Input>("InputUserName")->text(name);
    register_->f_GetObject<Input>("InputPsw")->text(password);
    register_->f_GetObject<Input>("InputPswConfirm")->text(confirmed);
    tap("RegisterPage", "BtnRegister");
    return register_->f_GetObject<Label>("LabelHint")->text();
  };
  EXPECT_EQ(hint("", "1", "1"), "用户名不能为空！");
  EXPECT_EQ(hint("ahu", "", ""), "密码不能为空！");
  // An empty confirmation gets the text for an empty password, not the one for two that differ.
  EXPECT_EQ(hint("ahu", "1", ""), "密码不能为空！");
  EXPECT_EQ(hint("ahu", "1", "2"), "两次密码不一致！");
  // The hint goes away by itself within a second.
  app.turns(1);
  EXPECT_EQ(page("RegisterPage")->f_GetObject<Label>("LabelHint")->text(), "");
}

// The server would take two long names that begin alike for one account.
TEST_F(LoginPagesTest, NamesAreAsLongAsTheServerReadsThem) {
  start();
  for (const auto& [name, field] :
       {std::pair{"SwichAccountPage", "InUserName"}, {"RegisterPage", "InputUserName"}}) {
    ccUIManage::f_Open(name);
    const Handle<Input> input = page(name)->f_GetObject<Input>(field);
    // Typed text goes to the selected field, and typing is what puts the length limit to the test.
    input->selected(true);
    // Eleven characters of three bytes each make 33 bytes in UTF-8. What is left must equal the
    // same text cut to kNameBytes.
    constexpr std::string_view kLong = "桃园结义刘备关羽张飞甲";
    app.touches().type(kLong);
    EXPECT_EQ(input->text(), cutToBytes(kLong, kNameBytes));
    ccUIManage::f_Close(name);
  }
}

TEST_F(LoginPagesTest, RolesNeedAProperName) {
  start();
  const auto connection = std::make_shared<LoginPage2SelCharacer>();
  Texts wanted;
  // Takes the place of the request to the server and notes the name that would be sent.
  connection->Sel_RequestSubmit = Callback<int, const std::string&>(
      [&](int, const std::string& name) { wanted.push_back(name); });
  ccUIManage::f_Open("CreateRolePage", connection);
  // In UTF-8 the names that are too short have 2 and 3 bytes, and two Chinese characters with 6
  // are enough. Fourteen letters still fit, while five Chinese characters with 15 bytes are too
  // long.
  const struct {
    const char *name, *tip;  // no tip = it is sent
  } kNames[] = {{"", "请输入名字"},
                {"ab", "名字过短"},
                {"虎", "名字过短"},
                {"阿虎", nullptr},
                {"阿虎阿虎阿", "名字过长"},
                {"abcdefghijklmn", nullptr},
                {"a b c", "名字只能使用汉字、字母和数字"},
                {"阿虎！", nullptr}};
  tips();
  for (const auto& [name, tip] : kNames) {
    // Names the row in the message when one of the checks fails.
    SCOPED_TRACE(name);
    wanted.clear();
    page("CreateRolePage")->f_GetObject<Input>("InputRoleName")->text(name);
    tap("CreateRolePage", "BtnBeginGame");
    EXPECT_EQ(tips(), tip ? Texts{tip} : Texts());
    EXPECT_EQ(wanted, tip ? Texts() : Texts{name});
  }
}

TEST_F(LoginPagesTest, ScenesWaitForTheServerAndForUnpacking) {
  start();
  ccUIManage::f_Open("LoadingPage", EM_Scene::GameMain);
  const auto progress = [&] { return page("LoadingPage")->f_GetObject<Slider>("Slider")->value(); };
  // After 20 seconds the bar is nearly full but must not reach 1, as isStartGame is not set yet
  // and the scene has to wait.
  app.turns(20);
  EXPECT_GT(progress(), 0.97F);
  EXPECT_LT(progress(), 1);
  EXPECT_EQ(app.world().sceneName(), "LoginScene");

  ccUIManage::f_Open("ForceResLoadPage");
  // The server is ready now, but the open unpacking page still holds the scene back. Closing it
  // lets the change happen.
  staticValue().isStartGame = true;
  app.turns(2);
  EXPECT_EQ(app.world().sceneName(), "LoginScene");
  ccUIManage::f_Close("ForceResLoadPage");
  app.turns(0.2);
  EXPECT_EQ(app.world().sceneName(), "GameMain");
}

TEST_F(LoginPagesTest, UnpackingShowsHowFarItIs) {
  start();
  ccUIManage::f_Open("ForceResLoadPage");
  // The forced broadcast arrives at once, so no turn is needed before the page is read. "3;12"
  // means 3 of 12 are left: 9 are done, and 9/12 is 0.75.
  uiEvents().f_ForceBroadcast(UIMessageDef::UI_RESOURCELOADPROGRESS, "3;12");
  const Handle<ccUIBase> unpacking = page("ForceResLoadPage");
  EXPECT_EQ(unpacking->f_GetObject<Label>("TxtLoading")->text(), "正在解压资源...（9/12）");
  EXPECT_EQ(unpacking->f_GetObject<Slider>("Slider")->value(), 0.75F);
}

TEST_F(LoginPagesTest, EveryStoreHasItsOwnInstaller) {
  start();
  gloData().glo_strHttpServer = "server";
  const std::string folder = "http://server/drelmosk_bt/200015/APKKK/";
  // Opens the page, presses its button and returns the address that reached the device.
  const auto address = [&] {
    ccUIManage::f_Open("DownLoadNewApk");
    tap("DownLoadNewApk", "BtnOpenUrl");
    return openedAddress;
  };
  EXPECT_EQ(address(), folder + "zarv_run.apk");
  gloData().glo_iPackType = 1;
  // The store has to be in place before storeSDK is set up again; the same page then leads to
  // another file in the same folder.
  channelSDK() = std::make_unique<FakeChannelSDK>();
  storeSDK().f_Init();
  EXPECT_EQ(address(), folder + "zarv_7full.apk");
}

}  // namespace
