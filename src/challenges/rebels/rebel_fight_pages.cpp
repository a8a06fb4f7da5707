/*
 * Announces a newly found army and shows the outcome of a fight against one. Both windows take
 * their data from the pool rather than from the argument they are opened with, so the pool must be
 * filled beforehand. From the announcement the player can go on to the rebels' page, with a
 * dungeon page left to return to.
 */
#include "challenges/rebels/rebel_fight_pages.h"

#include "challenges/rebels/rebel_army_pool.h"
#include "challenges/rebels/rebel_rules.h"
#include "framework/ui/ui_manage.h"
#include "home/guidance/guidance_pool.h"
#include "playerdata/data_pool.h"
#include "tables/util/common_tools.h"
#include "ui/navigation.h"
#include "ui/painters.h"

namespace {

constexpr int kFound = 1082;  // text of the translation table

constexpr const char* kPopup = "RebelAymyTriggen";

RebelArmyPool& pool() {
  return *pools().m_RebelArmyPool;
}

}  // namespace

// --- Found ---

void RebelAymyTriggen::f_TellOfRebel() {
  if (pool().tRebelInfo.discovererId == 0) return;
  ccUIManage::f_Open(kPopup);
  // Zero marks the find as told, so the next call opens nothing. The other fields stay, because
  // UI_OPEN() still reads the army's deployment, colour and level from them.
  pool().tRebelInfo.discovererId = 0;
}

void RebelAymyTriggen::f_CustomAwake() {
  f_CloseBy({"Close"});
  f_RegClickEvent("Suc", this, &RebelAymyTriggen::GotoRebelArmy);
}

void RebelAymyTriggen::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  const RebelInfo& rebel = pool().tRebelInfo;
  const CardDT* hero = RebelRules::f_GetHero(rebel.uDeployId);
  UITool::f_CreateRole(f_GetObject("RebelArmyPos"), hero ? HeroLook::ofCard(*hero) : HeroLook());
  f_SetText("introduce",
            CommonTools::f_GetTransLanguage(
                kFound, RebelRules::f_GetName(rebel.uDeployId, rebel.color), rebel.uRebelLv));
  pools().m_GuidancePool->f_ChangeGuidanceType(EM_GuidanceType::RebelArmy);
}

// The page of the dungeon that lies below waits until the player is back.
void RebelAymyTriggen::GotoRebelArmy() {
  // The sweep window and this one are closed before moving on. The stage page is tried before the
  // chapter page, and only the first open one is left; if neither is open, nothing further
  // happens.
  ccUIManage::f_Close("DungeonSweepPage");
  UI_CLOSE();
  for (const char* name : {"DungeonTollgatePage", "DungeonChapterPage"}) {
    const Handle<ccUIBase> page = ccUIManage::GetInstance().f_GetUIHandler(name);
    // A handler may be missing, or exist for a page that is closed.
    if (!page || !page->f_IsOpen()) continue;
    UITool::f_GotoPage(*page, "RebelArmy");
    return;
  }
}

// --- Fought ---

void RebelArmyFinish::UI_OPEN(const Arg& data) {
  FightResultPage::UI_OPEN(data);
  const SC_RebelArmyFinish& result = pool().mRebelArmyFinish;
  // The damage already counts in tens of thousands: 35 is written as 35万.
  f_SetText("DPSNum", formatted("{0}万", result.uDmg));
  f_SetText("ExploitNum", std::to_string(result.uExploit));
  f_SetText("BattleFeatNum", std::to_string(result.uBattleFeat));
  f_ShowResult(result.isWin != 0);
}
