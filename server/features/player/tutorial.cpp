// How far players are in the tutorial.
#include "server/realm.h"

namespace server {

namespace {

// Players who have everything know their way.
void start(Player& player) {
  constexpr uint8_t kKinds = 9;
  constexpr int16_t kFinished = -99;
  if (player.realm.isGuided && !player.realm.isRich) return;
  for (uint8_t kind = 1; kind <= kKinds; ++kind)
    player.put(CMsc_SC_NewbieStep{kind, {kFinished, 1}});
}

int32_t keepStep(Player& player, ReadBuf& request) {
  const auto step = request.f_ReadObj<CMsc_SC_NewbieStep>();
  if (!step) return eOR_ParamErr;
  player.put(*step);
  return OR_Succeed;
}

}  // namespace

void addTutorial(Realm& realm) {
  realm.onNewPlayer(start);
  realm.on(SocketCommand::CS_SetNewbieStep, keepStep);
}

}  // namespace server
