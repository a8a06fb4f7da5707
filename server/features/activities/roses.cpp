// Roses for four ladies: each brings love points and something small, and points open boxes. Every
// month it begins anew.
#include "activities/roses/valentines_day_pool.h"
#include "server/awards.h"
#include "server/game_data.h"
#include "server/past_months.h"
#include "server/realm.h"
#include "server/today.h"
#include "tables/game/game_param.h"

namespace server {

namespace {

using Pool = ValentinesDayPool;  // the player's client and the server go by the same rules

struct Roses {
  int32_t points = 0;
  int32_t boxes = 0;  // opened, from the first one on
  std::array<int32_t, 4> given{};
  FIELDS(points, boxes, given)
};

int32_t tellRoses(Player& player, ReadBuf& /*request*/) {
  const Roses& roses = thisMonth<Roses>(player);
  int32_t flags = 0;  // a decimal digit for each
  for (int32_t box = 0; box < roses.boxes; ++box) flags = flags * 10 + 1;
  player.push(SC_ValentineSendRoseInit{roses.points, flags, roses.given});
  return OR_Succeed;
}

int32_t giveRoses(Player& player, ReadBuf& request) {
  constexpr int kPointsARose = 10, kMost = 10;
  const std::size_t lady = request.f_ReadByte();
  const int32_t count = request.f_ReadInt();
  const GameParamDT* gifts = gameData().m_GameParamSC.f_GetSC(Pool::Gifts);
  Roses& roses = thisMonth<Roses>(player);
  if (lady >= roses.given.size() || count < 1 || count > kMost || !gifts) return eOR_ParamErr;
  if (const int32_t refusal = takeCosts(player, {{EM_ResourceType::Good, Pool::kRose, count}}))
    return refusal;
  roses.given.at(lady) += count;
  roses.points += count * kPointsARose;
  player.push(giveDrawn(player, gifts->iParam1, count), {}, SocketCommand::SC_ValentineSendRoseRet);
  return tellRoses(player, request);
}

// With all before it that are still closed.
int32_t openBox(Player& player, ReadBuf& request) {
  const int box = request.f_ReadByte();
  if (box >= Pool::kBoxes) return eOR_ParamErr;
  const auto& rows = gameData().m_GameParamSC;
  Roses& roses = thisMonth<Roses>(player);
  if (roses.points < Pool::f_GetParam(rows.f_GetSC(Pool::Scores), box)) return eOR_NotAllowBuyCond;
  if (box < roses.boxes) return eOR_TimesLimit;
  for (; roses.boxes <= box; ++roses.boxes)
    giveAwards(player, drawAward(player, Pool::f_GetParam(rows.f_GetSC(Pool::Boxes), roses.boxes)));
  return tellRoses(player, request);
}

// Boxes that were earned and not opened wait when the month is over, with the name of her who has
// most of his roses.
void leaveBoxes(Player& player) {
  constexpr uint8_t kRow = 32;  // the text of the award centre
  const auto& rows = gameData().m_GameParamSC;
  forPastMonth<Roses>(player, [&](int32_t /*month*/, Roses& roses) {
    const auto lady = std::ranges::max_element(roses.given) - roses.given.begin();
    for (; roses.boxes < Pool::kBoxes; ++roses.boxes) {
      const int need = Pool::f_GetParam(rows.f_GetSC(Pool::Scores), roses.boxes);
      if (roses.points < need) break;
      const int award = Pool::f_GetParam(rows.f_GetSC(Pool::Boxes), roses.boxes);
      leaveInAwardCentre(player, kRow, {static_cast<int32_t>(lady), need},
                         drawnThings(player, award));
    }
  });
}

}  // namespace

void addRoses(Realm& realm) {
  realm.payWhenDue(leaveBoxes);
  realm.on(SocketCommand::CS_ValentineSendRoseInit, tellRoses);
  realm.on(SocketCommand::CS_ValentineSendRose, giveRoses);
  realm.on(SocketCommand::CS_ValentineSendRoseBoxAward, openBox);
}

}  // namespace server
