// The chain of main tasks, and the days of the new server.
#include "server/features/social/tasks.h"

#include "net/messages/friends.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "tables/social/task_daily.h"

namespace server {

namespace {

using enum EM_DailyTaskCondition;

const std::pair<CommandId, EM_DailyTaskCondition> kCounted[] = {
    {SocketCommand::CS_CardLvUp, CardLevelUp},
    {SocketCommand::CS_CardEvolve, CardEnvolveUp},
    {SocketCommand::CS_CardSkyDestiny, CardSky},
    {SocketCommand::CS_CardAwaken, CardAwake},
    {SocketCommand::CS_EquipIntensifyOneKey, EquipIntensify},
    {SocketCommand::CS_EquipRefine, EquipRefine},
    {SocketCommand::CS_EquipRefineOnekey, EquipRefine},
    {SocketCommand::CS_EquipStarsup, CardUpStar},
    {SocketCommand::CS_TreasureIntensify, TreasureIntensify},
    {SocketCommand::CS_TreasureRefine, TreasureRefine},
    {SocketCommand::CS_TreasureSynthesisOnKey, TreasureSynthesis},
    {SocketCommand::CS_BattleFormation, BattleForm},
    {SocketCommand::CS_ReinforceFight, Reinforce},
    {ChatSocketCommand::CR_CrusadeRebel, CrusadeRebel},
    {SocketCommand::CS_CrusadeRebelShare, ShareCrusadeRebel},
    {SocketCommand::CS_PatrolBegin, Patrol},
    {SocketCommand::CS_PatrolPacify, HelpAgainstRiot},
};

bool asksForLevel(const TaskDailyDT& task) {
  return task.iCondition == static_cast<int>(MainCardLvUp);
}

int32_t startTask(Player& player, ReadBuf& request) {
  const TaskDailyDT* task = gameData().m_TaskDailySC.f_GetSC(request.f_ReadInt());
  if (!task) return eOR_ParamErr;
  const int done = asksForLevel(*task) ? player.level() : 0;
  player.put(SC_TaskMainInit{.uTaskId = task->iId, .uValue = done});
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

// For each player the server has opened when he came.
int32_t tellOpening(Player& player, ReadBuf& /*request*/) {
  player.push(OpenSeverTime{player.role.createTime});
  return OR_Succeed;
}

}  // namespace

// Whatever brings levels is counted too, so that tasks which ask for one hear of it.
void countTask(Player& player, EM_DailyTaskCondition what, int times) {
  auto task = player.find<SC_TaskMainInit>();
  const TaskDailyDT* row = task ? gameData().m_TaskDailySC.f_GetSC(task->uTaskId) : nullptr;
  if (!row || task->uAwardTimes > 0) return;
  int done = static_cast<int>(task->uValue);
  if (asksForLevel(*row))
    done = player.level();
  else if (row->iCondition == static_cast<int>(what))
    done = std::min(done + times, std::max(row->iConditionParam, done));
  if (std::exchange(task->uValue, done) != done) player.put(*task);
}

void addTasks(Realm& realm) {
  for (const auto& [request, what] : kCounted)
    realm.after(request, [what = what](Player& player) { countTask(player, what); });
  realm.on(SocketCommand::CS_TaskMainInit, startTask);
  realm.on(SocketCommand::CS_TaskMainAward, payForTask);
  realm.on(SocketCommand::CS_OpenServTime, tellOpening);
}

}  // namespace server
