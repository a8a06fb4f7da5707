// Gifts for those who log in: for everybody, who begin anew behind the last one, and for a player's
// first days.
#include "activities/daily/activity_common_data.h"
#include "server/awards.h"
#include "server/realm.h"
#include "server/today.h"

namespace server {

namespace {

using Activities = ActivityCommonData;  // the player's client and the server go by the same rules

struct LoginGift {
  uint8_t taken = 0;  // days
  FIELDS(taken)
};
struct LoginGifts {
  LoginGift forAll, newServer;
  FIELDS(forAll, newServer)
};

struct GiftsToday {
  bool forAll = false, newServer = false;  // taken
  FIELDS(forAll, newServer)
};

Activities::Gifts giftsOf(const Player& player, Activities::GiftKind kind) {
  return Activities::f_GetGifts(kind, player.realm.clock.seconds());
}

// What he has taken; after the last gift they begin anew with the next day.
LoginGift& giftForAll(Player& player) {
  LoginGift& gift = player.state<LoginGifts>().forAll;
  if (gift.taken >= giftsOf(player, Activities::kForAll).size() &&
      !today<GiftsToday>(player).forAll)
    gift.taken = 0;
  return gift;
}

int32_t tellForAll(Player& player, ReadBuf& /*request*/) {
  const LoginGift& gift = giftForAll(player);
  player.push(SC_ActLoginGift{gift.taken, today<GiftsToday>(player).forAll});
  return OR_Succeed;
}

int32_t tellNewServer(Player& player, ReadBuf& /*request*/) {
  const LoginGift& gift = player.state<LoginGifts>().newServer;
  player.push(
      SC_ActLoginGiftNewServ{dayOfPlayer(player), gift.taken, today<GiftsToday>(player).newServer});
  return OR_Succeed;
}

int32_t take(Player& player, LoginGift& gift, bool& isTaken, Activities::GiftKind kind) {
  const Activities::Gifts gifts = giftsOf(player, kind);
  if (isTaken || gift.taken >= gifts.size()) return eOR_TimesLimit;
  giveAwards(player, Activities::f_GetAwards(*gifts[gift.taken]));
  ++gift.taken;
  isTaken = true;
  return OR_Succeed;
}

int32_t takeForAll(Player& player, ReadBuf& request) {
  const int32_t refusal =
      take(player, giftForAll(player), today<GiftsToday>(player).forAll, Activities::kForAll);
  return refusal ? refusal : tellForAll(player, request);
}

int32_t takeNewServer(Player& player, ReadBuf& request) {
  if (dayOfPlayer(player) > Activities::kNewServerDays) return eOR_OutOfTimeRange;
  const int32_t refusal = take(player, player.state<LoginGifts>().newServer,
                               today<GiftsToday>(player).newServer, Activities::kNewServer);
  return refusal ? refusal : tellNewServer(player, request);
}

}  // namespace

void addLoginGifts(Realm& realm) {
  realm.on(SocketCommand::CS_QueryActLoginGift, tellForAll);
  realm.on(SocketCommand::CS_ActLoginGift, takeForAll);
  realm.on(SocketCommand::CS_QueryActLoginGiftNewServ, tellNewServer);
  realm.on(SocketCommand::CS_ActLoginGiftNewServ, takeNewServer);
}

}  // namespace server
