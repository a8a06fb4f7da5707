// The chain of main tasks.
#include "tables/social/task_daily.h"

#include "net/messages/friends.h"
#include "server/game_data.h"
#include "server/realm.h"

namespace server {

namespace {

using enum EM_DailyTaskCondition;

// What each kind of task counts.
const std::map<EM_DailyTaskCondition, Deed> kDeeds = {
    {MainTollgate, Deed::MainStage},
    {LegendTollgate, Deed::LegendStage},
    {RunningMan, Deed::TowerStage},
    {Arena, Deed::ArenaFight},
    {TreasureSynthesis, Deed::TreasureMade},
    {EquipIntensify, Deed::EquipStrengthen},
    {TreasureIntensify, Deed::TreasureStrengthen},
    {Train, Deed::Training},
    {EquipRefine, Deed::EquipRefine},
    {SendVigor2Friend, Deed::VigorGiven},
    {ShopBattleGeneral, Deed::NormalRecruit},
    {ShopGodGeneral, Deed::SuperiorRecruit},
    {CrusadeRebel, Deed::RebelAttack},
    {ShareCrusadeRebel, Deed::RebelShared},
    {ShopVigorPill, Deed::VigorPillBought},
    {ShopEnergyPill, Deed::EnergyPillBought},
    {HelpAgainstRiot, Deed::RiotCalmed},
    {Patrol, Deed::Patrol},
    {EliteTollgate, Deed::EliteStage},
    {DailyTollgate, Deed::DailyStage},
    {CardLevelUp, Deed::CardLevel},
    {CardEnvolveUp, Deed::CardEvolve},
    {EquipRefine2, Deed::EquipRefine},
    {TreasureRefine, Deed::TreasureRefine},
    {CardSky, Deed::CardSky},
    {CardAwake, Deed::CardAwaken},
    {CardUpStar, Deed::EquipStar},
    {BattleForm, Deed::Formation},
    {Reinforce, Deed::Reinforcement},
};

// Whatever was done before the task came counts as well, but not more than it asks for.
int32_t doneFor(Player& player, const TaskDailyDT& task) {
  const auto condition = static_cast<EM_DailyTaskCondition>(task.iCondition);
  if (condition == MainCardLvUp) return player.level();
  const auto deed = kDeeds.find(condition);
  return deed == kDeeds.end()
             ? 0
             : std::min(timesOf(player, deed->second), std::max(task.iConditionParam, 0));
}

void countTask(Player& player) {
  auto task = player.find<SC_TaskMainInit>();
  const TaskDailyDT* row = task ? gameData().m_TaskDailySC.f_GetSC(task->uTaskId) : nullptr;
  if (!row || task->uAwardTimes > 0) return;
  const int32_t done = doneFor(player, *row);
  if (std::exchange(task->uValue, done) != done) player.put(*task);
}

int32_t startTask(Player& player, ReadBuf& request) {
  const TaskDailyDT* task = gameData().m_TaskDailySC.f_GetSC(request.f_ReadInt());
  if (!task) return eOR_ParamErr;
  player.put(SC_TaskMainInit{.uTaskId = task->iId, .uValue = doneFor(player, *task)});
  return OR_Succeed;
}

int32_t payForTask(Player& player, ReadBuf& /*request*/) {
  auto task = player.find<SC_TaskMainInit>();
  const TaskDailyDT* row = task ? gameData().m_TaskDailySC.f_GetSC(task->uTaskId) : nullptr;
  if (!row || task->uValue < row->iConditionParam || task->uAwardTimes > 0) return eOR_ParamErr;
  task->uAwardTimes = 1;
  player.put(*task);
  player.give(EM_ResourceType::Money, eUserAttr_Money, row->iAwardMoney);
  return OR_Succeed;
}

}  // namespace

void addTasks(Realm& realm) {
  realm.onDeed([](Player& player, Deed, int) { countTask(player); });
  realm.on(SocketCommand::CS_TaskMainInit, startTask);
  realm.on(SocketCommand::CS_TaskMainAward, payForTask);
}

}  // namespace server
