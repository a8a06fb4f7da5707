// Ingots for coming back: an award for each of a player's first days.
#include "activities/funds/ten_sycee_pool.h"
#include "net/messages/activity.h"
#include "server/awards.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "server/today.h"

namespace server {

namespace {

struct SyceeAwards {
  int32_t taken = 0;  // a bit for each
  FIELDS(taken)
};

int32_t tellAwards(Player& player, ReadBuf& /*request*/) {
  player.push(
      SC_SyceeAwardInfo_New{.awardFlag = static_cast<int16_t>(player.state<SyceeAwards>().taken)});
  return OR_Succeed;
}

// Checks that the award exists, that its day has come and that its bit is still clear, in this
// order, and answers with the new bits by way of tellAwards().
int32_t takeAward(Player& player, ReadBuf& request) {
  const SyceeAwardDT* award = gameData().m_SyceeAwardSC.f_GetSC(request.f_ReadShort());
  // The upper bound also keeps the shift below within the bits that are meant for awards.
  if (!award || award->iId > TenSyceePool::kMost) return eOR_ParamErr;
  int32_t& taken = player.state<SyceeAwards>().taken;
  if (dayOfPlayer(player) < award->iCondition) return eOR_NotyetFreeTime;
  if (TenSyceePool::f_IsTaken(taken, award->iId)) return eOR_TimesLimit;
  // Ids count from 1 and bits from 0: award 3 sets 1 << 2, which is 4, and with award 1 taken as
  // well the field holds 5.
  taken |= 1 << (award->iId - 1);
  giveAwards(player, readAwardList(award->szAward));
  return tellAwards(player, request);
}

}  // namespace

void addTenSycee(Realm& realm) {
  realm.on(SocketCommand::CS_SyceeAwardInfo, tellAwards);
  realm.on(SocketCommand::CS_SyceeAward, takeAward);
}

}  // namespace server
