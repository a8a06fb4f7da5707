#include "playerdata/level_up.h"

#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "services/moments.h"
#include "services/static_value.h"

namespace {

constexpr const char* kPage = "LevelUpPage";

struct LevelUps {
  LevelUpPageParam shown;  // the last one
  bool isHeld = false;
};

LevelUps& levelUps() {
  return staticValue().m_Param<LevelUps>();
}

PendingLevelUp& pending() {
  return staticValue().m_Param<PendingLevelUp>();
}

void show() {
  const bool isAtHome = staticValue().m_curScene == EM_Scene::GameMain && !moments().isFighting();
  if (!pending() || !isAtHome || levelUps().isHeld) return;
  levelUps().shown = *std::exchange(pending(), {});
  Moments::call(moments().levelsReached);
  ccUIManage::f_Open(kPage, std::make_shared<LevelUpPageParam>(levelUps().shown));
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_TASKMAINUPDATE);
}

}  // namespace

void f_TellLevelUp(LevelUpPageParam levelUp) {
  const bool isShown = ccUIManage::GetInstance().f_CheckUIIsOpen(kPage);
  if (pending() || isShown) {
    const LevelUpPageParam& before = pending() ? *pending() : levelUps().shown;
    levelUp.mOldLevel = before.mOldLevel;
    levelUp.mOldEnergy = before.mOldEnergy;
    levelUp.mOldVigor = before.mOldVigor;
  }
  pending() = levelUp;
  show();
}

void f_HoldLevelUp() {
  levelUps().isHeld = true;
  if (!ccUIManage::GetInstance().f_CheckUIIsOpen(kPage)) return;
  pending() = levelUps().shown;
  ccUIManage::f_Close(kPage);
}

void f_ShowLevelUp() {
  levelUps().isHeld = false;
  show();
}
