#include "boot/glo_main.h"

#include "boot/moments.h"
#include "framework/ui/ui_manage.h"
#include "support/app_test.h"

namespace {

struct MainComponentTest : test::AppTest {
  glo_Main& client = app.world().addPersistent("glo_Main")->add<glo_Main>();
};

TEST_F(MainComponentTest, ThereIsOnlyOne) {
  make("<node/>")->add<glo_Main>();
  app.turn(0.1);
  EXPECT_EQ(app.world().findAll<glo_Main>().size(), 1U);
  EXPECT_EQ(&glo_Main::GetInstance(), &client);
}

TEST_F(MainComponentTest, SceneChangesLeaveGameEventsAndTellFeatures) {
  int game = 0, ui = 0, ended = 0;
  client.m_GameMessagePool.f_AddListener(MessageDef::TheNextDay, [&] { ++game; });
  client.m_UIMessagePool.f_AddListener(UIMessageDef::UI_STARTGAME, [&] { ++ui; });
  moments().sceneEnds.push_back([&] { ++ended; });
  client.f_ChangeScene();
  gameEvents().f_Broadcast(MessageDef::TheNextDay);
  uiEvents().f_Broadcast(UIMessageDef::UI_STARTGAME);
  app.turn(0.1);
  EXPECT_EQ((std::array{game, ui, ended}), (std::array{1, 0, 1}));
}

}  // namespace
