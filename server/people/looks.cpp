#include "server/people/looks.h"

#include "net/messages/goods.h"
#include "server/fight/side.h"
#include "server/game_data.h"
#include "server/people/legions.h"
#include "server/realm.h"
#include "tables/cards/card.h"

namespace server {

namespace {

constexpr int32_t kHour = 3600;

// The hero who leads, or the dress that he wears.
int32_t faceOf(Player& player) {
  if (const int32_t face = player.state<Looks>().face) return face;
  const int32_t dress = dressOf(player);
  return dress != 0 ? dress : player.attribute(eUserAttr_MainCard) % 2;
}

}  // namespace

int32_t dressOf(const Player& player) {
  const int64_t leader = player.find<SC_FormationInfo>().value_or(SC_FormationInfo{}).cardId;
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
  const int32_t away = player.state<Looks>().hoursAway * kHour;
  const Legion* legion = legionOf(player);
  return {.iLv = static_cast<int16_t>(player.level()),
          .iBattlePower = battlePower(player),
          .offlineTime = away == 0 ? 0 : player.realm.clock.seconds() - away,
          .szLegionName = legion ? legion->name : ""};
}

void introduce(Player& reader, Player& player) {
  reader.push(RC_UserView{player.id, viewOf(player)});
  reader.push(RC_UserExtra{player.id, extraOf(player)});
}

}  // namespace server
