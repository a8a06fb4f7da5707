/*
 * Gathers what one player is shown of another: face, frame, VIP level, name, level, strength,
 * legion and when he left. introduce sends this as two messages, built by viewOf and extraOf. For
 * the others, presence is worked out from clock and id alone, and strength is computed once and
 * then kept in their state.
 */
#include "server/people/looks.h"

#include "net/messages/goods.h"
#include "server/fight/side.h"
#include "server/game_data.h"
#include "server/people/legions.h"
#include "server/people/others.h"
#include "server/realm.h"
#include "tables/cards/card.h"

namespace server {

namespace {

// The hero who leads, or the dress that he wears.
int32_t faceOf(Player& player) {
  // A chosen face comes first, then the leader's dress, and last 0 or 1 from the number of the
  // main card.
  if (const int32_t face = player.state<Looks>().face) return face;
  const int32_t dress = dressOf(player);
  return dress != 0 ? dress : player.attribute(eUserAttr_MainCard) % 2;
}

// Those who are always there stay as strong as they are for the day.
struct KnownPower {
  int32_t value = 0;
  FIELDS(value)
};
int32_t powerOf(Player& player) {
  if (!isOther(player.id)) return battlePower(player);
  int32_t& known = player.state<KnownPower>().value;
  // 0 means that it has not been worked out yet.
  if (known == 0) known = battlePower(player);
  return known;
}

}  // namespace

// Those who are always there play one hour of three.
int32_t awaySince(const Player& player) {
  if (!isOther(player.id)) return player.leftAt();
  constexpr int kMinute = 60, kHour = 60 * kMinute, kShifts = 3, kHoursGone = 8 * 24;
  // For id 10 this is 70 % 60, so his hours begin at ten past.
  const auto minute = static_cast<int32_t>(player.id * 7 % 60) * kMinute;  // he comes and goes then
  const int32_t hour = (player.realm.clock.seconds() - minute) / kHour;
  if (player.id == kMissing) return (hour - kHoursGone) * kHour;
  // With 0 he is there; with 1 he left when his present hour began, with 2 an hour before that.
  const auto hoursAway = static_cast<int32_t>((hour + player.id - kFirstOther) % kShifts);
  return hoursAway == 0 ? 0 : (hour - hoursAway + 1) * kHour + minute;
}

// After kLastOther the search goes on at 1. Each id on the way has to be in the realm, since the
// result of find is used unchecked.
Player& whoIsThere(Realm& realm, int64_t from) {
  while (awaySince(*realm.find(from)) != 0) from = from % kLastOther + 1;
  return *realm.find(from);
}

int32_t dressOf(const Player& player) {
  const int64_t leader = player.find<SC_FormationInfo>().value_or(SC_FormationInfo{}).cardId;
  // Without a formation the leader is 0, and a dress whose equiperId is 0 must not pass for his.
  for (const SC_FashionInfo& dress : player.all<SC_FashionInfo>())
    if (leader != 0 && dress.equiperId == leader) return dress.tempId;
  return 0;
}

UserView viewOf(Player& player) {
  const CardDT* leader = gameData().m_CardSC.f_GetSC(player.attribute(eUserAttr_MainCard));
  return {.uSex = faceOf(player),
          .uFrameId = static_cast<uint8_t>(leader ? leader->iImportant : 0),
          .uVipLv = static_cast<uint8_t>(player.vipLevel()),
          .m_szName = player.role.szRoleName};
}

UserExtra extraOf(Player& player) {
  const Legion* legion = legionOf(player);
  return {.iLv = static_cast<int16_t>(player.level()),
          .iBattlePower = powerOf(player),
          .offlineTime = awaySince(player),
          .szLegionName = legion ? legion->name : ""};
}

void introduce(Player& reader, Player& player) {
  reader.push(RC_UserView{player.id, viewOf(player)});
  reader.push(RC_UserExtra{player.id, extraOf(player)});
}

void introduce(Player& reader, int64_t id) {
  // Both an id of 0 and one that the realm does not find send nothing.
  if (Player* player = id == 0 ? nullptr : reader.realm.find(id)) introduce(reader, *player);
}

}  // namespace server
