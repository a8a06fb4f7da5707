/*
 * Drives the SDK component with a fake store, or with none, and checks which game events come out
 * of it. The fixture listens to four events, notes each name and keeps the latest payload. A test
 * calls the component, then lets happens() run the app and the event queue and hand over the
 * names. That call also empties the record, so each expectation covers only what was broadcast
 * since the one before, while the last payload stays readable.
 */
#include "framework/game/events.h"
#include "framework/game/session.h"
#include "playerdata/data_pool.h"
#include "services/sdk/fake_channel_sdk.h"
#include "services/sdk/sdk_component.h"
#include "support/app_test.h"

namespace {

struct SdkTest : test::AppTest {
  SdkTest() {
    for (const char* event : {MessageDef::SDK_LOGIN_RESULT, MessageDef::SDK_CHANGE_ACCOUNT,
                              MessageDef::SDK_PAY_RESULT, MessageDef::SDK_EXIT_BY_GAMEUI})
      gameEvents().f_AddListener(event, [this, event](const Arg& data) {
        events.emplace_back(event);
        last = data;
      });
  }

  // With a store that does as it is told.
  FakeChannelSDK& openStore() {
    // The store has to be in place before f_Init runs. The reference handed back is valid only
    // while channelSDK() keeps this object.
    channelSDK() = std::make_unique<FakeChannelSDK>();
    sdk.f_Init();
    return static_cast<FakeChannelSDK&>(*channelSDK());
  }

  // What has been broadcast since the last time.
  std::vector<std::string> happens() {
    // Thirty turns of 0.1 make 3 in all, room enough for the two failed logins of a later test to
    // be repeated and to end in one event.
    for (int i = 0; i < 30; ++i) {
      app.turn(0.1);
      gameEvents().f_Update();
    }
    return std::exchange(events, {});
  }

  using Events = std::vector<std::string>;
  // Member initialisers run before the constructor's body, so the component, the record and the
  // payload all exist when the listeners capture this.
  SDKComponent& sdk = app.world().addPersistent("main")->add<SDKComponent>();
  Events events;
  Arg last;
};

TEST_F(SdkTest, WithoutAStoreEverythingWorksAtOnce) {
  sdk.f_Init();
  EXPECT_FALSE(sdk.IsChannel());
  sdk.f_Login();
  EXPECT_EQ(happens(), Events{"SDK_LOGIN_RESULT"});
  sdk.f_Pccaccy({.iGoodsId = 6});
  EXPECT_EQ(happens(), Events{"SDK_PAY_RESULT"});
  const auto result = last.object<SDKPccaccyResult>();
  EXPECT_EQ(result->m_Result(), EM_PccaccyResult::Whitelist);
  EXPECT_EQ(result->m_PayTemplateId(), 6);
  EXPECT_EQ(result->m_OrderId(), "");
  sdk.f_Exit();
  EXPECT_EQ(happens(), Events{"SDK_EXIT_BY_GAMEUI"});
  EXPECT_FALSE(app.quitting());
  (*last.object<ccCallback>())({});
  EXPECT_TRUE(app.quitting());
}

TEST_F(SdkTest, AStoreAsksUntilSomebodyHasLoggedIn) {
  FakeChannelSDK& store = openStore();
  EXPECT_TRUE(sdk.IsChannel());
  store.failingLogins = 2;
  // An id of 70 characters goes in and 64 are kept: the session's copy is cut, not refused.
  store.player.userId = std::string(70, '1');
  sdk.f_Login();
  EXPECT_EQ(happens(), Events{"SDK_LOGIN_RESULT"});
  EXPECT_EQ(store.asked, (Events{"login", "login", "login"}));
  EXPECT_EQ(session().channel->userId, std::string(64, '1'));
  EXPECT_EQ(session().channel->flag, "7");
}

TEST_F(SdkTest, AccountsChangeInTheGameAndInTheStore) {
  FakeChannelSDK& store = openStore();
  sdk.f_Login();
  happens();
  sdk.f_SwitchAccount(false);  // from the login page: just another login
  EXPECT_EQ(happens(), Events{"SDK_LOGIN_RESULT"});
  sdk.f_SwitchAccount(true);
  EXPECT_EQ(happens(), Events{"SDK_CHANGE_ACCOUNT"});
  EXPECT_EQ(last.toEnum<EM_SDKAccountState>(), EM_SDKAccountState::LoginOut);
  EXPECT_EQ(session().channel->userId, "");
  store.switchAccount({"2", "阿龙", "t"});
  EXPECT_EQ(happens(), Events{"SDK_CHANGE_ACCOUNT"});
  EXPECT_EQ(last.toEnum<EM_SDKAccountState>(), EM_SDKAccountState::SwitchSuc);
  EXPECT_EQ(session().channel->userId, "2");
}

TEST_F(SdkTest, PaymentsBringTheirTierBack) {
  FakeChannelSDK& store = openStore();
  const SDKOrder order{.iGoodsId = 12, .fAmount = 600, .strExtras = "12"};
  // An order needs a known role: before the session's ids and the role info are set, paying throws
  // instead of reaching the store.
  EXPECT_THROW(sdk.f_Pccaccy(order), std::logic_error);
  session().m_iServerId = 3;
  session().m_iUserId = 42;
  sdk.f_SetRoleInfo(EM_SetRoleInfoType::EnterGame, {.iServerId = 3, .iRoleId = 42});
  for (const auto result :
       {EM_PccaccyResult::Success, EM_PccaccyResult::Cancel, EM_PccaccyResult::Failed}) {
    store.payResult = result;
    sdk.f_Pccaccy(order);
    EXPECT_EQ(happens(), Events{"SDK_PAY_RESULT"});
    EXPECT_EQ(last.object<SDKPccaccyResult>()->m_Result(), result);
    EXPECT_EQ(last.object<SDKPccaccyResult>()->m_PayTemplateId(), 12);
  }
  // The store gets a hundredth of the amount, 600 becoming 6, and extras that join server 3, the
  // order's own 12 and user 42.
  EXPECT_EQ(store.lastOrder.fAmount, 6);
  EXPECT_EQ(store.lastOrder.strExtras, "3#12#42");
}

TEST_F(SdkTest, AnOrderIdTellsPlayerTimeAndServer) {
  session().m_iUserId = 42;
  session().m_iServerId = 5;
  session().m_iNewServerTime(1005);  // the game's time runs five seconds late
  const std::string id = SDKComponent::f_CreateCPOrderId();
  // User 42 comes first, then the time: 1005 less the five seconds makes 1000.
  EXPECT_TRUE(id.starts_with("421000")) << id;
  EXPECT_TRUE(id.ends_with("5000")) << id;
}

TEST_F(SdkTest, AStoreMayAskItselfBeforeTheGameEnds) {
  openStore().asksBeforeExit = true;
  sdk.f_Exit();
  EXPECT_EQ(happens(), Events());
  EXPECT_TRUE(app.quitting());
}

}  // namespace
