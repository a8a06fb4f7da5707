/*
 * Decides which level gifts can be bought by joining the gift table with what the server reports:
 * when a level's offers began and how often a gift was bought. The two message handlers overwrite
 * one map entry at a time, then go through tell(), which sets the red dot before the pages are
 * told to redraw. Expiry is not stored, so f_GetState works it out afresh on each call.
 */
#include "activities/gifts/rank_gift_pool.h"

#include "framework/game/events.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "net/messages/activity.h"
#include "playerdata/data_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/base/sc_pool.h"

void RankGiftPool::f_Init() {
  // A new level opens its gifts as soon as the server hears of it.
  gameEvents().f_AddListener(MessageDef::PlayerLvUpdate,
                             {this, [this] { f_RequestRankGiftInfo({}); }});
}

void RankGiftPool::RegSocketMessage() {
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(SocketCommand::SC_RankAllow, this, &RankGiftPool::OnRankGiftCallback);
  game.f_RegMessage(SocketCommand::SC_GiftBuy, this, &RankGiftPool::f_Socket_UpdateGiftBuy);
}

std::vector<int> RankGiftPool::f_GetLevels() {
  std::vector<int> levels;
  for (const RankGiftDT* gift : tables().m_RankGiftSC.f_GetAll())
    levels.push_back(gift->iOpenLevel);
  std::ranges::sort(levels);
  // unique drops equal neighbours only, so the sort must come first: 20, 10, 20 becomes 10, 20, 20
  // and then 10, 20.
  const auto [first, last] = std::ranges::unique(levels);
  levels.erase(first, last);
  return levels;
}

RankGiftPool::Gifts RankGiftPool::f_GetGifts(int level) {
  Gifts gifts;
  std::ranges::copy_if(tables().m_RankGiftSC.f_GetAll(), std::back_inserter(gifts),
                       [level](const RankGiftDT* gift) { return gift->iOpenLevel == level; });
  return gifts;
}

ResourceCommonDT RankGiftPool::f_GetThing(const RankGiftDT& gift) {
  return {static_cast<EM_ResourceType>(gift.iRewardType), gift.iRewardId, gift.iRewardCount};
}

bool RankGiftPool::f_IsReached(int level) const {
  return pools().m_UserData->f_GetProperty(eUserAttr_Level) >= level;
}

// The start is widened to 64 bits before the day is added, so a time close to the 32-bit limit
// can't overflow. A start of 1000000 ends at 1086400.
int64_t RankGiftPool::f_GetEnd(int level) const {
  const auto begun = levelTimes_.find(level);
  return begun == levelTimes_.end() ? 0 : int64_t{begun->second} + kWindow;
}

int RankGiftPool::f_GetBuyTimes(const RankGiftDT& gift) const {
  const auto bought = buyTimes_.find(gift.iId);
  return bought == buyTimes_.end() ? 0 : bought->second;
}

// Level and time are checked before the count, so a gift that is bought out turns from HasGet to
// WaitGet once its day is over. With iBuyTime 2, one purchase still gives CanGet and the second
// gives HasGet.
RankGiftPool::GiftState RankGiftPool::f_GetState(const RankGiftDT& gift) const {
  if (!f_IsReached(gift.iOpenLevel) || session().f_IsPast(f_GetEnd(gift.iOpenLevel)))
    return GiftState::WaitGet;
  return f_GetBuyTimes(gift) < gift.iBuyTime ? GiftState::CanGet : GiftState::HasGet;
}

bool RankGiftPool::f_HasOffer(int level) const {
  return std::ranges::any_of(f_GetGifts(level), [this](const RankGiftDT* gift) {
    return f_GetState(*gift) == GiftState::CanGet;
  });
}

// Before the lowest level is reached this is true though nothing can be bought: with levels 10 and
// 20, a player at 5 gets true. That is why f_CheckRedPoint asks f_HasOffer level by level instead.
bool RankGiftPool::f_HasOffers() const {
  const std::vector<int> levels = f_GetLevels();
  return (!levels.empty() && !f_IsReached(levels.front())) ||
         std::ranges::any_of(levels, [this](int level) { return f_HasOffer(level); });
}

// --- What the server says ---

void RankGiftPool::OnRankGiftCallback(const SC_RankInfo& level) {
  levelTimes_[level.Rank] = level.TimeStamp;
  tell();
}

void RankGiftPool::f_Socket_UpdateGiftBuy(const SC_GiftInfo& gift) {
  buyTimes_[gift.GiftId] = gift.Num;
  tell();
}

void RankGiftPool::tell() {
  f_CheckRedPoint();
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_USERINFOR);
}

void RankGiftPool::f_CheckRedPoint() const {
  const auto hasOffer = [this](int level) { return f_HasOffer(level); };
  pools().m_ReddotMessagePool->f_MsgSet(EM_ReddotMsgType::RankGiftBuy,
                                        std::ranges::any_of(f_GetLevels(), hasOffer) ? 1 : 0);
}

// --- Requests ---

void RankGiftPool::f_RequestRankGiftInfo(SocketCallbackDT callbacks) {
  // The dot is worked out from what is already known, without waiting for the answer, as a day may
  // have run out since.
  f_CheckRedPoint();
  ask(SocketCommand::CS_QueryRankGfit, std::move(callbacks));
}

void RankGiftPool::f_BuyRankGift(int id, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_RankGift, std::move(callbacks), static_cast<int32_t>(id));
}
