// The battle scene, in which a record written by hand is played.
#pragma once

#include "assembly/game_types.h"
#include "battle/record/battle_data_pool.h"
#include "battle/replay/battle_manager.h"
#include "support/client.h"
#include "support/fight_record.h"
#include "support/pools_test.h"

namespace test {

struct FightTest : PoolsTest {
  FightTest() {
    registerGameTypes(app.types());
    addClient(app);
    staticValue().m_curScene = EM_Scene::BattleMain;
    uiEvents().f_AddListener(UIMessageDef::UI_DIALOG_BATTLESTART,
                             [this] { uiEvents().f_Broadcast(UIMessageDef::DIALOGSTARBATTLE); });
    uiEvents().f_AddListener(UIMessageDef::UI_BATTLE_TURNINFOR,
                             [this](const Arg& turn) { turns += turn.text(); });
    uiEvents().f_AddListener(UIMessageDef::UI_DIALOG_BATTLEFINISH, [this] { ++ends; });
  }

  void enter() {
    app.world().loadScene("BattleScene");
    pass(0.1);
  }
  void receive(const FightRecord& fight) {
    push(SocketCommand::SC_FightRet, FightRecord::message(fight.bytes()));
  }
  void pass(double seconds) {
    constexpr double kFrame = 1.0 / 30;
    for (double passed = 0; passed < seconds; passed += kFrame) {
      tick();
      app.turn(kFrame);
    }
  }
  // The seconds that the fight takes from now on; it has to end.
  double playToItsEnd() {
    double seconds = 0;
    for (; ends == 0 && seconds < 300; seconds += 0.1) pass(0.1);
    EXPECT_EQ(ends, 1);
    return seconds;
  }
  static Handle<RoleControl> unit(int64_t id) {
    return BattleManager::GetInstance().f_GetRoleControl(id);
  }

  std::string turns;  // those that have begun
  int ends = 0;
};

}  // namespace test
