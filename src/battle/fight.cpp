#include "battle/fight.h"

#include "boot/static_value.h"
#include "framework/ui/ui_manage.h"

namespace {

BattleCommonConfig& config() {
  return staticValue().m_Param<BattleCommonConfig>();
}

ccCallback enter(UIFramwork& page, const BattleCommonConfig& fight) {
  config().f_UpdateInfo(fight.m_eBattleType, fight.m_iChapterId, fight.m_iTollgateId,
                        fight.m_iSceneId);
  config().isAskedFor = true;
  return {&page, [] { ccUIManage::f_Open("LoadingPage", EM_Scene::BattleMain); }};
}

// A fight that was refused has no way home.
SocketCallbackDT untilAnswered(const SocketCallbackDT& answer) {
  const auto answered = [](ccCallback step, bool isRefused) {
    return ccCallback([step = std::move(step), isRefused](const Arg& code) {
      if (isRefused) staticValue().m_Param<Battle2MenuProcessParam>() = {};
      step(code);
      config().isAskedFor = false;
    });
  };
  return {answered(answer.m_ccCallbackSuc, false), answered(answer.m_ccCallbackFail, true)};
}

}  // namespace

SocketCallbackDT f_Fight(UIFramwork& page, const BattleCommonConfig& fight, int failText) {
  return untilAnswered(page.f_Wait(enter(page, fight), failText));
}

SocketCallbackDT f_Fight(UIFramwork& page, const BattleCommonConfig& fight, ccCallback onFail) {
  return untilAnswered(page.f_Wait(enter(page, fight), std::move(onFail)));
}

void f_LeaveBattle() {
  ccUIManage::f_Open("LoadingPage", EM_Scene::GameMain);
}

void f_ProcessBattleLose(EM_BattleLoseProcess chosen) {
  staticValue().m_Param<Battle2MenuProcessParam>() = {EM_Battle2MenuProcess::BattleLose, {chosen}};
  f_LeaveBattle();
}
