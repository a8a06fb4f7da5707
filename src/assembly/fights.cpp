// All kinds of fights, a row each: how they look and sound, and what follows them.
#include "battle/fight_kinds.h"

#include "battle/battle_finish_param.h"
#include "challenges/patrol/patrol_pool.h"
#include "challenges/rebels/rebel_army_pool.h"
#include "challenges/tower/running_man_pool.h"
#include "dungeon/daily/daily_pve_info_pool.h"
#include "dungeon/dungeon_pool.h"
#include "equipment/grab_treasure_pool.h"
#include "framework/ui/ui_manage.h"
#include "legion/battle/legion_battle_pool.h"
#include "legion/dungeon/legion_dungeon_pool.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "pvp/arena/arena_pool.h"
#include "pvp/cardbattle/card_battle_pool.h"
#include "pvp/crossserver/cross_server_battle_pool.h"
#include "services/static_value.h"

namespace {

using enum EM_Fight_Enum;
using enum AudioMusicType;
using Home = EM_Battle2MenuProcess;
using Fight = BattleCommonConfig;

// The landscapes.
constexpr int kCamp = 1, kRiver = 2, kPalace = 3, kPass = 4, kNight = 5;

// What the page at home is told.
std::vector<Arg> nothing(const Fight&) {
  return {};
}
std::vector<Arg> chapter(const Fight& fight) {
  return {fight.m_iChapterId};
}
std::vector<Arg> stage(const Fight& fight) {
  // The values are told apart by their position alone, so the order of kind, chapter and stage
  // matters.
  return {fight.m_eBattleType, fight.m_iChapterId, fight.m_iTollgateId};
}

// Makes the opener for a row of kKinds; the page opens when the returned function is called, not
// while the table is built. Just the pointer is captured, so the name must outlive the table, as
// string literals do.
std::function<void()> page(const char* name) {
  return [name] { ccUIManage::f_Open(name); };
}

bool isDungeonFinished() {
  return pools().m_DungeonPool->f_DungeonIsFinish();
}

// The chapter has just been finished.
bool isLastStage(const Fight& fight) {
  // Only the main dungeon counts, so elite and legend fights, which share showDungeonResult, give
  // false here. The null and empty checks come before back(), which needs an element. In a chapter
  // with stages 11, 12 and 13, only stage 13 passes.
  const auto chapter = pools().m_DungeonPool->f_GetForId(fight.m_iChapterId);
  return fight.m_eBattleType == eFight_DungeonMain && chapter && !chapter->mTollgateList.empty() &&
         chapter->mTollgateList.back().mTollgateTemplate->iId == fight.m_iTollgateId;
}

// Turns the pool's finish info into the result page. A first win at the last stage of a main
// chapter opens the fragment page instead, which is handed both the opener and its argument so
// that the result can follow.
void showDungeonResult() {
  const DungeonFinishInfo& finish = pools().m_DungeonPool->mDungeonFinishInfo;
  // Shared ownership lets the result outlive this function, which the fragment page needs if it
  // calls the opener later.
  const auto result = std::make_shared<BattleFinishParam>(BattleFinishParam{
      .StarNum = finish.StarNum,
      .listAward = pools().m_AwardPool->f_GetAwardPoolDTByType(EM_AwardSource::eAward_Dungeon),
      .NeedShowFirstWin = finish.NeedShowFirstWin,
      .EnergyCost = finish.EnergyCost});
  const auto show = [](const Arg& param) { ccUIManage::f_Open(BattleFinishParam::kPage, param); };
  // The finish info tells of the first win but not of the stage, so the chapter test takes the
  // fight's setup from staticValue(), which must still hold it at this point.
  if (finish.IsFirstWin && isLastStage(staticValue().m_Param<Fight>()))
    ccUIManage::f_Open(BattleFormFragmentParam{show, result});
  else
    show(result);
}

bool isDailyStageFinished() {
  return pools().m_DailyPveInfoPool->isFinish;
}

// Reads the daily stage's own pool, not mDungeonFinishInfo; first win and energy cost are left at
// their defaults.
void showDailyStageResult() {
  const DailyPveInfoPool& stages = *pools().m_DailyPveInfoPool;
  ccUIManage::f_Open(BattleFinishParam{.StarNum = stages.Star, .listAward = stages.listAwardData});
}

// Fields go by position, so a new row must keep the order: kind, landscape, music, mode at home,
// arguments for its page, a number, the function that shows the result and the test for a finished
// fight. Tests and openers look up pools() when called, so the table can be built before the pools
// exist. The elite and legend rows repeat the main dungeon's functions, as they share its finish
// info.
const std::vector<FightKind> kKinds = {
    {eFight_DungeonMain, kCamp, BattleMusic, Home::Dungeon, stage, 2142, showDungeonResult,
     isDungeonFinished},
    {eFight_DungeonElite, kCamp, BattleMusic, Home::Dungeon, stage, 2142, showDungeonResult,
     isDungeonFinished},
    {eFight_Legend, kCamp, BattleMusic, Home::Dungeon, stage, 2142, showDungeonResult,
     isDungeonFinished},
    {eFight_DailyPve, kRiver, BattleMusic, Home::Dungeon, stage, 2132, showDailyStageResult,
     isDailyStageFinished},
    {eFight_Arena, kPalace, challenge, Home::Arena, nothing, 2131, page("ArenaFinishPage"),
     [] { return pools().m_ArenaPool->mIsFinish(); }},
    {eFight_CrusadeRebel, kNight, challenge, Home::CrusadeRebel, nothing, 2133,
     page("RebelArmyFinish"), [] { return pools().m_RebelArmyPool->isFinish; }},
    {eFight_LegionDungeon, kNight, BattleMusic, Home::LegionDungeon, chapter, 2134,
     page("LegionDungeonFinishPage"),
     [] { return pools().m_LegionDungeonPool->m_bChallengeFinish; }},
    {eFight_GrabTreasure, kPalace, challenge, Home::GrabTreasure, nothing, 2135,
     page("GrabTreasureFinishPage"),
     [] { return pools().m_GrabTreasurePool->m_GrabTreasure().has_value(); }},
    {eFight_RunningMan, kNight, challenge, Home::RunningMan, nothing, 2136,
     page("RunningManBattleFinishPage"),
     [] { return pools().m_RunningManPool->m_bChallengeFinish(); }},
    {eFight_RunningManElite, kNight, challenge, Home::RunningManElite, nothing, 2137,
     page("RunningManEliteFinishPage"),
     [] { return pools().m_RunningManPool->m_bEliteChallengeFinish(); }},
    {eFight_Patrol, kNight, BattleMusic, Home::Patrol, nothing, 2138,
     page("PatrolBattleFinishPage"), [] { return pools().m_PatrolPool->m_bIsFinish; }},
    {eFight_LegionBattle, kNight, BattleMusic, Home::LegionBattle, chapter, 2139,
     page("LegionBattleFinishPage"), [] { return pools().m_LegionBattlePool->m_bIsFinished; }},
    {eFight_CrossServerBattle, kNight, BattleMusic, Home::CrossServerBattle, nothing, 2140,
     page("CrossServerBattleFinishPage"),
     [] { return pools().m_CrossServerBattlePool->IsFinish(); }},
    {eFight_CardBattle, kNight, BattleMusic, Home::CardBattle, nothing, 2141,
     page("CardBattleFinishPage"), [] { return pools().m_CardBattlePool->IsFinish(); }},
    // These have no mode of their own: their results are told as those of a dungeon.
    {eFight_Rebel, kNight, challenge, Home::None, nothing, 2142, showDungeonResult,
     isDungeonFinished},
    {eFight_Guild, kPass, BattleMusic, Home::None, nothing, 2142, showDungeonResult,
     isDungeonFinished},
    {eFight_Invalid, kNight, BattleMusic, Home::None, nothing, 2142, showDungeonResult,
     isDungeonFinished},
};

}  // namespace

// The table has static storage, so the span stays valid and the caller frees nothing. It is filled
// during start-up, so static initialisers in other files must not rely on it.
std::span<const FightKind> fightKinds() {
  return kKinds;
}
