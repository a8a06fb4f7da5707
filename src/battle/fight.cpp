#include "battle/fight.h"

#include "boot/static_value.h"
#include "framework/ui/ui_manage.h"

namespace {

ccCallback enter(UIFramwork& page, const BattleCommonConfig& fight) {
  staticValue().m_Param<BattleCommonConfig>().f_UpdateInfo(fight.m_eBattleType, fight.m_iChapterId,
                                                           fight.m_iTollgateId, fight.m_iSceneId);
  return {&page, [] { ccUIManage::f_Open("LoadingPage", EM_Scene::BattleMain); }};
}

}  // namespace

SocketCallbackDT f_Fight(UIFramwork& page, const BattleCommonConfig& fight, int failText) {
  return page.f_Wait(enter(page, fight), failText);
}

SocketCallbackDT f_Fight(UIFramwork& page, const BattleCommonConfig& fight, ccCallback onFail) {
  return page.f_Wait(enter(page, fight), std::move(onFail));
}

void f_LeaveBattle() {
  ccUIManage::f_Open("LoadingPage", EM_Scene::GameMain);
}

void f_ProcessBattleLose(EM_BattleLoseProcess chosen) {
  staticValue().m_Param<Battle2MenuProcessParam>() = {EM_Battle2MenuProcess::BattleLose, {chosen}};
  f_LeaveBattle();
}
