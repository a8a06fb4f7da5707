// The daily stages: fights on some weekdays, each of them won once a day.
#include "dungeon/daily/daily_pve_info_pool.h"
#include "server/awards.h"
#include "server/fight/fight.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "server/today.h"

namespace server {

namespace {

// Holds ids of stages, not of their difficulties, so a win at one difficulty closes the others for
// the day as well.
struct DailyStages {
  std::vector<int32_t> won;
  FIELDS(won)
};

int32_t tellWon(Player& player, ReadBuf& /*request*/) {
  std::vector<SC_DailyPveFightInfo> won;
  for (const int32_t stage : today<DailyStages>(player).won) won.push_back({stage});
  player.push(won);
  return OR_Succeed;
}

// Only a win costs energy. Beside the award of the difficulty there is only what every fight pays.
int32_t challenge(Player& player, ReadBuf& request) {
  // The request names a difficulty, whose iType leads to the stage. Level, enemies and award come
  // from the first, weekday and energy from the second.
  const DailyPveGateDT* gate = gameData().m_DailyPveGateSC.f_GetSC(request.f_ReadInt());
  const DailyPveInfoDT* stage = gate ? gameData().m_DailyPveInfoSC.f_GetSC(gate->iType) : nullptr;
  if (!stage) return eOR_ParamErr;
  std::vector<int32_t>& won = today<DailyStages>(player).won;
  if (player.level() < gate->iLevelLimit1) return eOR_LevelLimit;
  if (!DailyPveInfoPool::f_CheckTime(*stage, player.realm.clock.seconds()))
    return eOR_OutOfTimeRange;
  // Tested before the fight, so an id enters the list at most once a day. A lost stage is not in
  // it and may be tried again.
  if (std::ranges::find(won, stage->iId) != won.end()) return eOR_TimesLimit;
  if (player.attribute(eUserAttr_Energy) < stage->iTiLi) return eOR_Energy;

  const FightResult result = fight(player, lineUp(player),
                                   monsters({gate->iMoster11, gate->iMoster12, gate->iMoster13,
                                             gate->iMoster14, gate->iMoster15, gate->iMoster16}));
  if (result.isWon) {
    won.push_back(stage->iId);
    // The energy is taken here, and payForFight() gets a cost of 0 so that it is not charged
    // twice.
    player.take(EM_ResourceType::Money, eUserAttr_Energy, stage->iTiLi);
    payForFight(player, eUserAttr_Energy, 0);
    giveAwards(player, readAwardList(gate->szAward));
    note(player, Deed::DailyStage);
  }
  // Sent after a defeat too. The list of won stages is not sent along; the client asks for it with
  // its own request.
  player.push(SC_DailyPveFight{static_cast<uint8_t>(result.stars())});
  return OR_Succeed;
}

}  // namespace

void addDailyStages(Realm& realm) {
  realm.on(SocketCommand::CS_DailyPveFightInfo, tellWon);
  realm.on(SocketCommand::CS_DailyPveFight, challenge);
}

}  // namespace server
