// What comes back to players by itself, also while they are away.
#include "playerdata/recovery.h"

#include "server/game_data.h"
#include "server/realm.h"
#include "tables/game/game_param.h"

namespace server {

namespace {

// Gives back points of each kind in kSources as time passes. Every second recover looks at the
// players who have a role, and works out from the stored time how many points are due, so time
// spent away counts too.
struct Source {
  Recovery recovery;
  SocketCommand time;  // tells when the last point was due
};
constexpr Source kSources[] = {
    {kEnergyRecovery, SocketCommand::SC_EnergyTime},
    {kVigorRecovery, SocketCommand::SC_VigorTime},
    {kCrusadeTokenRecovery, SocketCommand::SC_CrusadeTokenTime},
};

// When the last point of each kind was due.
struct Recoveries {
  std::map<int32_t, int32_t> last;
  FIELDS(last)
};

int32_t periodOf(const Recovery& recovery) {
  constexpr int32_t kMinute = 60;
  return gameData().m_GameParamSC.f_GetSC(recovery.minutes)->iParam1 * kMinute;
}

void recover(Player& player) {
  const int32_t now = player.realm.clock.seconds();
  for (const auto& [recovery, time] : kSources) {
    // The first time it starts from now, and is sent even though no point is due.
    auto [kept, isNew] = player.state<Recoveries>().last.try_emplace(recovery.kind, now);
    int32_t& last = kept->second;
    const bool isSetBack = player.realm.clock.putRight(last);
    const int32_t points = (now - last) / periodOf(recovery);
    if (points == 0 && !isNew && !isSetBack) continue;
    const int32_t has = player.attribute(recovery.kind);
    // Whoever has more than the full amount keeps it, but gets nothing.
    if (has < recovery.full) player.attribute(recovery.kind, std::min(has + points, recovery.full));
    // Only whole periods are used up. With a period of 300 seconds, 720 give 2 points, and the
    // other 120 count towards the next. This also runs when he is full, so no points pile up
    // meanwhile.
    last += points * periodOf(recovery);
    player.put(SC_RestoreTime{last}, time);
  }
}

void begin(Player& player) {
  for (const Source& source : kSources)
    player.attribute(source.recovery.kind, source.recovery.full);
  recover(player);
}

}  // namespace

void addRecovery(Realm& realm) {
  realm.onNewPlayer(begin);
  realm.every(1, [&realm] {
    for (const auto& player : realm.players())
      if (player->hasRole()) recover(*player);
  });
}

}  // namespace server
