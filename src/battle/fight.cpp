/*
 * Takes a page into a fight and back to the main scene. Each f_Fight stores the fight first, then
 * wraps the page's own waiting callbacks, so that isAskedFor holds from the request until the
 * answer has been dealt with.
 */
#include "battle/fight.h"

#include "framework/ui/ui_manage.h"
#include "services/static_value.h"

namespace {

BattleCommonConfig& config() {
  return staticValue().m_Param<BattleCommonConfig>();
}

void prepare(const BattleCommonConfig& fight) {
  config().f_UpdateInfo(fight.m_eBattleType, fight.m_iChapterId, fight.m_iTollgateId);
  // Has to follow f_UpdateInfo, which overwrites the whole record and so clears this flag.
  config().isAskedFor = true;
}

// A fight that was refused has no way home.
SocketCallbackDT untilAnswered(const SocketCallbackDT& answer) {
  const auto answered = [](ccCallback step, bool isRefused) {
    return ccCallback([step = std::move(step), isRefused](const Arg& code) {
      // Cleared before the step runs, so a way home that the step itself sets survives.
      if (isRefused) staticValue().m_Param<Battle2MenuProcessParam>() = {};
      step(code);
      // Lowered after the step, which therefore still sees the fight as asked for.
      config().isAskedFor = false;
    });
  };
  return {answered(answer.m_ccCallbackSuc, false), answered(answer.m_ccCallbackFail, true)};
}

}  // namespace

SocketCallbackDT f_Fight(UIFramwork& page, const BattleCommonConfig& fight, int failText) {
  prepare(fight);
  return untilAnswered(page.f_Wait({&page, [] { f_EnterBattle(); }}, failText));
}

SocketCallbackDT f_Fight(UIFramwork& page, const BattleCommonConfig& fight, ccCallback onFail) {
  return f_Fight(page, fight, {&page, [] { f_EnterBattle(); }}, std::move(onFail));
}

SocketCallbackDT f_Fight(UIFramwork& page, const BattleCommonConfig& fight, ccCallback onReady,
                         ccCallback onFail) {
  prepare(fight);
  return untilAnswered(page.f_Wait(std::move(onReady), std::move(onFail)));
}

void f_EnterBattle() {
  ccUIManage::f_Open("LoadingPage", EM_Scene::BattleMain);
}

void f_LeaveBattle() {
  ccUIManage::f_Open("LoadingPage", EM_Scene::GameMain);
}

void f_ProcessBattleLose(EM_BattleLoseProcess chosen) {
  // Replaces the way home stored when the fight was prepared, so it must be set before the main
  // scene loads and reads it.
  staticValue().m_Param<Battle2MenuProcessParam>() = {EM_Battle2MenuProcess::BattleLose, {chosen}};
  f_LeaveBattle();
}
