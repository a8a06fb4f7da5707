/*
 * Runs glo_Main against a local server and checks what it keeps, drops and opens when the scene,
 * the player or the account changes, what the back key does, and when log lines are uploaded.
 * OpenedPage stands in under several page names and notes openings in one static list, which
 * opened() empties as it reads. Tests cause something, give the client a turn or more, and then
 * look. Those that need tables and assets call load() first.
 */
#include "boot/glo_main.h"
#include "framework/game/events.h"

#include "assembly/ui_profab_pool.h"
#include "framework/game/glo_data.h"
#include "framework/game/session.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/message_box.h"
#include "playerdata/data_pool.h"
#include "server/local_server.h"
#include "services/moments.h"
#include "services/sdk/fake_channel_sdk.h"
#include "support/app_test.h"
#include "tables/prefs/local_data_manager.h"
#include "ui/popups/params.h"

namespace {

// Stands for all pages, and notes which were opened with what.
struct OpenedPage : ccUIBase {
  // Static, because the pages are made from templates and the tests hold no pointer to them. It
  // outlasts a test, so the fixture empties it at its start.
  static inline std::vector<std::pair<std::string, Arg>> opened;
  void UI_OPEN(const Arg& data) override {
    ccUIBase::UI_OPEN(data);
    opened.emplace_back(m_strMonoName(), data);
  }
};

// It has to outlive the application, whose connections it would wait for.
struct Server {
  server::LocalServer server;
};

// Bases are destroyed in reverse order: AppTest goes first with its application, then Server.
struct MainComponentTest : Server, test::AppTest {
  using Pages = std::vector<std::pair<std::string, Arg>>;
  glo_Main& client = app.world().addPersistent("glo_Main")->add<glo_Main>();

  MainComponentTest() {
    server.connect(app);
    for (const char* page : {"OpenedPage", "ResLoadPage"}) app.types().add<OpenedPage>(page);
    for (const char* page : {"Login/ShowLogoPage", "Login/LoginPage", "CommonUI/LoadingPage",
                             "CommonUI/Tip/PopupMenuPage"})
      app.templates().add(std::string("UI/UIPrefab/") + page,
                          "<page class='OpenedPage'><node name='Panel'/></page>");
    for (const char* root : {"LoginMain", "CommonUI"}) app.world().addPersistent(root);
    moments().starts.push_back(&UIProfabPool::f_Init);
    Data_Pool::f_InitPool();
    opened();
  }
  // Taking the list also empties it, so a result holds just the pages opened since the last call.
  static Pages opened() { return std::exchange(OpenedPage::opened, {}); }
  // Until the tables and assets are there.
  void load() {
    // Turns of 0 let open requests finish without game time passing; the step of 0.1 then moves
    // the client on. There is no limit, so a start that cannot succeed would hang here.
    while (!staticValue().m_isLoadResources) {
      while (app.busy()) app.turn(0);
      app.turn(0.1);
    }
  }
  std::vector<server::LogUpload> uploads() {
    while (app.busy()) app.turn(0);
    // Taken out under the server's own access, so a second call returns only newer uploads.
    return server.with([](server::Inside inside) { return std::exchange(inside.web.uploads, {}); });
  }
};

TEST_F(MainComponentTest, ThereIsOnlyOne) {
  make("<node/>")->add<glo_Main>();
  app.turn(0.1);
  EXPECT_EQ(app.world().findAll<glo_Main>().size(), 1U);
  EXPECT_EQ(&glo_Main::GetInstance(), &client);
}

TEST_F(MainComponentTest, SceneChangesLeaveGameEventsAndTellFeatures) {
  int game = 0, ui = 0, ended = 0;
  gameEvents().f_AddListener(MessageDef::TheNextDay, [&] { ++game; });
  uiEvents().f_AddListener(UIMessageDef::UI_SHOWLASTTURN, [&] { ++ui; });
  moments().sceneEnds.push_back([&] { ++ended; });
  client.f_ChangeScene();
  // Both events are sent after the scene change: the game listener still counts to 1, the UI
  // listener has been dropped and stays at 0.
  gameEvents().f_Broadcast(MessageDef::TheNextDay);
  uiEvents().f_Broadcast(UIMessageDef::UI_SHOWLASTTURN);
  app.turn(0.1);
  EXPECT_EQ((std::array{game, ui, ended}), (std::array{1, 0, 1}));
}

TEST_F(MainComponentTest, AnotherPlayerStartsWithSettingsOfTheirOwn) {
  using enum LocalDataType;
  app.turn(0.1);
  // Logs a player in and returns the music volume that is then in force.
  const auto play = [&](int64_t player) {
    session().m_iUserId = player;
    uiEvents().f_Broadcast(UIMessageDef::UI_STARTGAME);
    app.turn(0.1);
    return LocalDataManager::f_GetLocalData<float>(Float_MusicVolumn);
  };
  // Player 7 is the first one here and takes over the 0 that was set before. Player 8 differs from
  // the last login and gets the default of 1.
  LocalDataManager::f_SetLocalData(Float_MusicVolumn, 0.0F);
  EXPECT_EQ(play(7), 0) << "nobody has played here before";
  EXPECT_EQ(play(7), 0);
  EXPECT_EQ(play(8), 1);
  EXPECT_EQ(LocalDataManager::f_GetLocalData<int64_t>(Long_LastLoginUserID), 8);
}

TEST_F(MainComponentTest, AnotherAccountStartsAtTheLoginPage) {
  load();
  int fresh = 0, heard = 0;
  moments().playerChanges.push_back([&] { ++fresh; });
  gameEvents().f_AddListener(MessageDef::TheNextDay, [&] { ++heard; });
  // Throws away the pages that loading has opened.
  opened();
  // Something left over from the old player, which has to be back at 0 once the login scene is
  // there.
  staticValue().m_Param<int>() = 5;
  gameEvents().f_Broadcast(MessageDef::SDK_CHANGE_ACCOUNT, EM_SDKAccountState::LoginOut);
  app.turn(0.1);
  EXPECT_EQ(opened(), (Pages{{"LoadingPage", EM_Scene::Login}}));
  EXPECT_TRUE(staticValue().isStartGame);

  app.templates().add("Scenes/Login", "<scene/>");
  client.asyncOperation = app.world().loadScene("Login");
  app.turns(0.5);
  EXPECT_EQ(opened(), (Pages{{"LoginPage", true}}));
  EXPECT_EQ(fresh, 1);
  EXPECT_EQ(staticValue().m_Param<int>(), 0);
  gameEvents().f_Broadcast(MessageDef::TheNextDay);
  // A finished switch of account takes the same way as a logout. The listener from before the
  // first change stays silent at 0.
  gameEvents().f_Broadcast(MessageDef::SDK_CHANGE_ACCOUNT, EM_SDKAccountState::SwitchSuc);
  app.turn(0.1);
  EXPECT_EQ(heard, 0);
  EXPECT_EQ(opened(), (Pages{{"LoadingPage", EM_Scene::Login}}));
}

TEST_F(MainComponentTest, TheBackKeyLeavesTheGameButNotTheLogin) {
  channelSDK() = std::make_unique<FakeChannelSDK>();
  auto& store = static_cast<FakeChannelSDK&>(*channelSDK());
  store.asksBeforeExit = true;
  app.turn(0.1);
  // The list is cleared first, so a count of 1 means that this one press asked exactly once.
  const auto asksWhenPressed = [&](const char* key) {
    store.asked.clear();
    app.touches().key(key);
    app.turn(0.1);
    return std::ranges::count(store.asked, "exit") == 1;
  };
  EXPECT_FALSE(asksWhenPressed("Escape"));
  staticValue().m_curScene = EM_Scene::GameMain;
  EXPECT_TRUE(asksWhenPressed("Escape"));
  EXPECT_TRUE(asksWhenPressed("Space"));
  make("<input size='200 60'><label name='Label'/></input>");
  EXPECT_FALSE(asksWhenPressed("Space")) << "somebody writes, but has not touched the field yet";
}

TEST_F(MainComponentTest, WithoutAStoreTheGameAsksBeforeItEnds) {
  app.turn(0.1);
  staticValue().m_curScene = EM_Scene::GameMain;
  opened();
  app.touches().key("Escape");
  app.turn(0.1);
  app.turn(0.1);
  const Pages question = opened();
  ASSERT_EQ(question.size(), 1U);
  EXPECT_FALSE(app.quitting());
  // The question alone must not end the game; its first button does.
  question[0].second.object<PopupMenuParams>()->mBtn1ClickHandle({});
  EXPECT_TRUE(app.quitting());
}

TEST_F(MainComponentTest, SendsLogLinesWhenAskedTo) {
  load();  // which writes many lines
  // Written before f_StartLog, so it must not be in the upload, which begins with "one".
  MessageBox::DEBUG("before");
  gloData().glo_iAutoUpdateLog = 1;
  client.f_StartLog();
  MessageBox::DEBUG("one");
  // The upload falls between 59 and 61 seconds after the start of the log.
  app.turns(59);
  EXPECT_TRUE(uploads().empty());
  app.turns(2);
  const auto old = uploads();
  ASSERT_EQ(old.size(), 1U);
  EXPECT_EQ(old[0].user, app.device().id());
  EXPECT_TRUE(old[0].lines.starts_with("one\n"));

  // Counting from 0 up to and including the limit writes one line more than glo_iMaxLogSize. That
  // many are held back even when the minute is over, until there is a user id; then one turn is
  // enough.
  for (int i = 0; i <= gloData().glo_iMaxLogSize; ++i) MessageBox::ASSERT("many");
  app.turns(61);
  EXPECT_TRUE(uploads().empty()) << "so many wait for somebody who has logged in";
  session().m_iUserId = 12;
  app.turn(0.1);
  const auto many = uploads();
  ASSERT_EQ(many.size(), 1U);
  EXPECT_EQ(many[0].user, "12");
}

}  // namespace
