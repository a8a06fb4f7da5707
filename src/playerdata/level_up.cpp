/*
 * Holds back the level-up page until the player is on the main scene, out of a fight, and no
 * holding page is open. f_TellLevelUp merges news into the one that waits, and f_ShowLevelUp opens
 * it or leaves it waiting, so it has to be called again once the hindrance is gone.
 */
#include "playerdata/level_up.h"

#include <algorithm>
#include <vector>

#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "services/moments.h"
#include "services/static_value.h"

namespace {

constexpr const char* kPage = "LevelUpPage";

struct LevelUps {
  LevelUpPageParam shown;  // the last one
  std::vector<Handle<ccUIBase>> holders;
  bool isKnown = false;  // what waits has been on the screen before

  // A page that waits behind another one, or has gone with its scene, holds up nothing.
  bool isHeld() const {
    return std::ranges::any_of(holders, [](const auto& page) { return page && page->isOpened(); });
  }
};

LevelUps& levelUps() {
  return staticValue().m_Param<LevelUps>();
}

PendingLevelUp& pending() {
  return staticValue().m_Param<PendingLevelUp>();
}

}  // namespace

void f_TellLevelUp(LevelUpPageParam levelUp) {
  const bool isShown = ccUIManage::GetInstance().f_CheckUIIsOpen(kPage);
  // Joins the steps: if 10 to 11 waits or is on the screen and 11 to 12 comes, the page shows 10
  // to 12.
  if (pending() || isShown) {
    const LevelUpPageParam& before = pending() ? *pending() : levelUps().shown;
    levelUp.mOldLevel = before.mOldLevel;
    levelUp.mOldEnergy = before.mOldEnergy;
    levelUp.mOldVigor = before.mOldVigor;
  }
  pending() = levelUp;
  levelUps().isKnown = false;
  f_ShowLevelUp();
}

void f_HoldLevelUp(ccUIBase& page) {
  std::vector<Handle<ccUIBase>>& holders = levelUps().holders;
  std::erase_if(holders, [&](const auto& other) { return !other || other.get() == &page; });
  holders.emplace_back(&page);
  if (!ccUIManage::GetInstance().f_CheckUIIsOpen(kPage)) return;
  // Takes the open page back to waiting; isKnown keeps levelsReached from being called twice for
  // the same levels.
  pending() = levelUps().shown;
  levelUps().isKnown = true;
  ccUIManage::f_Close(kPage);
}

void f_ShowLevelUp() {
  const bool isAtHome = staticValue().m_curScene == EM_Scene::GameMain && !moments().isFighting();
  if (!pending() || !isAtHome || levelUps().isHeld()) return;
  // Emptied here so that a second call opens nothing, while the copy in shown serves later merging
  // and holding.
  levelUps().shown = *std::exchange(pending(), {});
  if (!std::exchange(levelUps().isKnown, false)) Moments::call(moments().levelsReached);
  ccUIManage::f_Open(kPage, std::make_shared<LevelUpPageParam>(levelUps().shown));
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_TASKMAINUPDATE);
}
