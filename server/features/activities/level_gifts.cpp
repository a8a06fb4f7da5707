// Gifts for reaching levels. They can be bought for a day, from when the client first asks for them
// on that level.
#include "activities/gifts/rank_gift_pool.h"
#include "net/messages/activity.h"
#include "server/awards.h"
#include "server/game_data.h"
#include "server/realm.h"

namespace server {

namespace {

// Only levels that some gift opens at get an entry, and gifts with the same opening level share
// it, and with it their time.
struct LevelGifts {
  std::map<int32_t, int32_t> reached;  // levels, and when
  std::map<int32_t, int32_t> bought;   // gifts, and how often
  FIELDS(reached, bought)
};

int32_t tellGifts(Player& player, ReadBuf& /*request*/) {
  LevelGifts& gifts = player.state<LevelGifts>();
  for (const RankGiftDT* gift : gameData().m_RankGiftSC.f_GetAll())
    if (player.level() >= gift->iOpenLevel)
      gifts.reached.try_emplace(gift->iOpenLevel, player.realm.clock.seconds());
  std::vector<SC_RankInfo> levels;
  for (const auto& [level, time] : gifts.reached) levels.push_back({level, time});
  std::vector<SC_GiftInfo> bought;
  for (const auto& [gift, times] : gifts.bought)
    bought.push_back({gift, static_cast<uint8_t>(times)});
  player.push(levels);
  player.push(bought);
  return OR_Succeed;
}

// Relies on tellGifts having noted the level. A player who is high enough but whose client has not
// asked since gets eOR_LevelLimit, as nothing is noted here.
int32_t buyGift(Player& player, ReadBuf& request) {
  const RankGiftDT* gift = gameData().m_RankGiftSC.f_GetSC(request.f_ReadInt());
  if (!gift) return eOR_ParamErr;
  LevelGifts& gifts = player.state<LevelGifts>();
  const auto reached = gifts.reached.find(gift->iOpenLevel);
  if (reached == gifts.reached.end()) return eOR_LevelLimit;
  // The end itself is outside: at exactly kWindow after the noted time the gift can no longer be
  // bought.
  if (player.realm.clock.seconds() >= reached->second + RankGiftPool::kWindow)
    return eOR_OutOfTimeRange;
  int32_t& times = gifts.bought[gift->iId];
  if (times >= gift->iBuyTime) return eOR_TimesLimit;
  // The costs come before the count and the gift, so a refusal leaves the number of purchases as
  // it was and hands out nothing.
  if (const int32_t refusal =
          takeCosts(player, {{EM_ResourceType::Money, eUserAttr_Sycee, gift->iBuyPrice}}))
    return refusal;
  ++times;
  giveAwards(player, {RankGiftPool::f_GetThing(*gift)});
  player.push(std::vector{SC_GiftInfo{gift->iId, static_cast<uint8_t>(times)}});
  return OR_Succeed;
}

}  // namespace

void addLevelGifts(Realm& realm) {
  realm.on(SocketCommand::CS_QueryRankGfit, tellGifts);
  realm.on(SocketCommand::CS_RankGift, buyGift);
}

}  // namespace server
