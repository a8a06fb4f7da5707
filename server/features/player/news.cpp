// What runs across everybody's screen: heroes that others have won, and a word of the makers.
#include "net/messages/common.h"
#include "net/messages/friends.h"
#include "server/people/looks.h"
#include "server/people/others.h"
#include "server/realm.h"

namespace server {

namespace {

constexpr int kEvery = 60;  // seconds
constexpr int kNoticeLasts = 3600, kNoticeRepeats = 600;

constexpr int kHeroes[] = {1203, 1409, 1101, 1304, 1402, 1307};
constexpr SocketCommand kWays[] = {SocketCommand::CS_ShopLotteryBuy,
                                   SocketCommand::CS_CardSynthesis, SocketCommand::CS_UseItem};

template <class Record>
void pushToAll(const Realm& realm, const Record& record) {
  for (const auto& player : realm.players()) player->push(record);
}

// Of somebody whom everybody knows, and who plays now. It has luck of its own: what players draw
// does not hang on how often this was told.
void tellOfHero(Realm& realm) {
  std::mt19937 luck(static_cast<uint32_t>(realm.clock.seconds()));
  const auto draw = [&luck](int64_t first, int64_t last) {
    return std::uniform_int_distribution(first, last)(luck);
  };
  Player& player = whoIsThere(realm, draw(kFirstOther, kLastKnown));
  pushToAll(realm, RC_UserView{player.id, viewOf(player)});
  pushToAll(realm, RC_OrangeCard{player.id, kHeroes[draw(0, std::ssize(kHeroes) - 1)],
                                 static_cast<int32_t>(kWays[draw(0, std::ssize(kWays) - 1)])});
}

void tellToRest(const Realm& realm) {
  const int now = realm.clock.seconds();
  pushToAll(realm, RC_ServerNotice{.uMsgId = 1,
                                   .uStartTime = now - kEvery,  // clients are a little late
                                   .uOverTime = now + kNoticeLasts,
                                   .uShowDeleTime = kNoticeRepeats,
                                   .szContext = "征战虽好，也要记得休息。祝将军旗开得胜！"});
}

}  // namespace

void addNews(Realm& realm) {
  realm.every(kEvery, [&realm] {
    tellOfHero(realm);
    tellToRest(realm);
  });
}

}  // namespace server
