/*
 * Collects the rankings that arrive over the chat socket and keeps them as shared records. The
 * paged lists ask for a page through askWith, and the handlers registered in RegSocketMessage fill
 * them when the messages come. The player's own record is the same object in the list and in his
 * own row, so a change shows in both. Legion ranks carry only ids, so a legion's details have to
 * arrive before its rank.
 */
#include "home/ranks/rank_list_pool.h"

#include "framework/game/session.h"
#include "net/conn/ask.h"
#include "net/conn/chat_socket.h"
#include "playerdata/data_pool.h"

namespace {

// What a list of players is about.
enum PowerList { kRows = 1, kPraises = 2 };

PagedListBase::Ask askWith(SocketCommand request) {
  return [request](int page, SocketCallbackDT answer) {
    // The page goes out as one byte, so numbers up to 255 arrive unchanged.
    ask(request, std::move(answer), static_cast<uint8_t>(page));
  };
}

}  // namespace

RankListPool::RankListPool()
    : players_({.isFresh = PageRule::forThisHour()}, askWith(SocketCommand::CS_RankerUserPower)),
      legions_({.isFresh = PageRule::forThisHour()}, askWith(SocketCommand::CS_RankerLegionPower)) {
}

void RankListPool::RegSocketMessage() {
  ChatSocket& chat = ChatSocket::GetInstance();
  chat.f_RegMessage(SocketCommand::RC_RankerUserPower, this, &RankListPool::onPlayers);
  chat.f_RegMessage(SocketCommand::RC_RankerUserPowerSelf, this, &RankListPool::onSelf);
  chat.f_RegMessage(SocketCommand::RC_LegionPowerInfo, this, &RankListPool::onLegion);
  chat.f_RegMessage(SocketCommand::RC_RankerLegionPower, this, &RankListPool::onLegions);
  chat.f_RegMessage(SocketCommand::RC_RankerLegionPowerSelf, this, &RankListPool::onSelfLegion);
}

void RankListPool::f_PowerPraise(int64_t userId, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_UserPowerPraise, std::move(callbacks), userId);
}

// --- Players ---

const RankListPool::Player& RankListPool::f_GetSelfPower() {
  // Fills in the player's details on first use, so the record can be drawn even before the server
  // has sent his place. Its rank is 0 until then.
  if (!self_->m_PlayerInfo) self_->m_PlayerInfo = pools().m_GeneralPlayerPool->f_GetSelf();
  self_->iId(self_->m_PlayerInfo->iId());
  return self_;
}

void RankListPool::onPlayers(const RecordList<RC_RankerUserPowerNode>& nodes) {
  for (const RC_RankerUserPowerNode& node : nodes) {
    // The first value of the message tells how to read its nodes: 1 adds rows, 2 only brings new
    // praise counts for rows already there. Other values are passed over.
    if (nodes.values[0] == kRows) addPlayer(node);
    if (nodes.values[0] == kPraises) updatePraises(node);
  }
}

void RankListPool::addPlayer(const RC_RankerUserPowerNode& node) {
  Player player = std::make_shared<RankListPowerPoolDT>();
  // The player's own node goes into self_ instead of a new record, so what onSelf writes later
  // also reaches his row in the list.
  if (node.userId == session().m_iUserId) player = f_GetSelfPower();
  player->iId(node.userId);
  player->m_Rank = node.rank;
  player->m_PraiseTimes = node.iPraiseNum;
  if (!player->m_PlayerInfo)
    player->m_PlayerInfo = pools().m_GeneralPlayerPool->f_GetForId(node.userId);
  // An entry without details must not get into the list, because drawing its row reads them.
  if (!player->m_PlayerInfo)
    return MessageBox::ASSERT("服务器发送不存在玩家战力排行数据 {0}", node.userId);
  players_.f_Add(std::move(player));
}

void RankListPool::updatePraises(const RC_RankerUserPowerNode& node) {
  const auto& all = players_.f_GetAll();
  // The record is changed in place and keeps its position in the list.
  const auto found =
      std::ranges::find_if(all, [&](const Player& player) { return player->iId() == node.userId; });
  if (found == all.end())
    return MessageBox::ASSERT("服务器发送更新不存在的玩家战力排行点赞数据 {0}", node.userId);
  (*found)->m_PraiseTimes = node.iPraiseNum;
}

void RankListPool::onSelf(const RC_RankerUserPowerSelfNode& self) {
  self_->m_PlayerInfo = pools().m_GeneralPlayerPool->f_GetSelf();
  self_->m_PlayerInfo->m_szLegion = self.szLegionName.view();
  self_->m_PlayerInfo->m_iBattlePower = static_cast<int32_t>(self.iPower);
  self_->m_Rank = self.iRank;
  self_->m_PraiseTimes = self.iPraiseNum1;
  // iPraiseNum0 counts the praises he has given, iPraiseNum1 those he has received. Once the first
  // reaches the limit of 1, AlreadyPraise is true.
  praisesGiven_ = self.iPraiseNum0;
}

// --- Legions ---

void RankListPool::onLegion(const RC_LegionPowerInfo& info) {
  // A new id creates an empty pointer, which the next line fills. A known legion is updated in
  // place, so the list and ownLegion_ see the new values too.
  Legion& legion = knownLegions_[info.legionId];
  if (!legion) legion = std::make_shared<RankListLegionPoolDT>();
  legion->iId(info.legionId);
  legion->m_LegionPower = info.legionPower;
  legion->m_LegionInfo.iId(info.legionId);
  legion->m_LegionInfo.Lv = info.lv;
  legion->m_LegionInfo.Icon = info.iconId;
  legion->m_LegionInfo.LegionName = info.szLegionName.view();
}

void RankListPool::onLegions(const RecordList<RC_RankerLegionPowerNode>& nodes) {
  for (const auto& [id, rank] : nodes) {
    const auto legion = knownLegions_.find(id);
    if (legion == knownLegions_.end()) {
      MessageBox::ASSERT("服务器发送不存在军团排行数据 {0}", id);
      // An unknown legion costs only its own row; the rest of the message is still taken in.
      continue;
    }
    legion->second->m_Rank = rank;
    legions_.f_Add(legion->second);
  }
}

void RankListPool::onSelfLegion(const RC_RankerLegionPowerNode& self) {
  // find adds no empty entry for an unknown id, as the index operator would. The result is then
  // null, which the page shows as having no legion.
  const auto legion = knownLegions_.find(self.legionId);
  ownLegion_ = legion == knownLegions_.end() ? nullptr : legion->second;
  if (ownLegion_) ownLegion_->m_Rank = self.rank;
}
