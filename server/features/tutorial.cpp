// How far players are in the tutorial.
#include "server/realm.h"

namespace server {

namespace {

int32_t keepStep(Player& player, ReadBuf& request) {
  const auto step = request.f_ReadObj<CMsc_SC_NewbieStep>();
  if (!step) return eOR_ParamErr;
  player.put(*step);
  return OR_Succeed;
}

}  // namespace

void addTutorial(Realm& realm) {
  realm.on(SocketCommand::CS_SetNewbieStep, keepStep);
}

}  // namespace server
