// The line-up: who fights, and on which place.
#include "net/messages/goods.h"
#include "server/realm.h"

namespace server {

namespace {

constexpr uint8_t kLeaderPlace = 0;
constexpr uint8_t kNobody = 8;

// The leader alone, whose card is the one of the role.
void startWithLeader(Player& player) {
  const SC_CardInit leader{.id = player.newId(),
                           .tempId = static_cast<int16_t>(player.attribute(eUserAttr_MainCard)),
                           .lv = 1};
  player.put(leader);
  player.put(SC_FormationInfo{.eFormationPos = kLeaderPlace, .cardId = leader.id});
  player.put(SC_ClothArrayInfo{{kLeaderPlace, kNobody, kNobody, kNobody, kNobody, kNobody}});
}

int32_t changeCard(Player& player, ReadBuf& request) {
  const uint8_t place = request.f_ReadByte();
  const int64_t card = request.f_ReadLong();
  if (!player.find<SC_CardInit>(card)) return eOR_CardError;
  SC_FormationInfo entry = player.find<SC_FormationInfo>(place).value_or(SC_FormationInfo{place});
  entry.cardId = card;
  player.put(entry);
  return OR_Succeed;
}

int32_t arrange(Player& player, ReadBuf& request) {
  const auto places = request.f_ReadObj<SC_ClothArrayInfo>();
  if (!places) return eOR_ParamErr;
  player.put(*places);
  return OR_Succeed;
}

}  // namespace

void addTeam(Realm& realm) {
  realm.onNewPlayer(startWithLeader);
  realm.on(SocketCommand::CS_FormationChangeCard, changeCard);
  realm.on(SocketCommand::CS_FightPos, arrange);
}

}  // namespace server
