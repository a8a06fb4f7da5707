/*
 * Asks for two rankings, by level and by progress in the dungeon, and builds each list anew from
 * its answer. Rows point to the legion records that LegionInfor knows, so a legion has to be known
 * there before the ranking that names it is read.
 */
#include "legion/legion_rank_pool.h"

#include "net/conn/ask.h"
#include "net/conn/chat_socket.h"
#include "playerdata/data_pool.h"

namespace {

// One that the server has not told of has nothing but its place.
template <class Message>
LegionRankPoolDT readRank(const Message& message) {
  LegionInfor::Ref legion = pools().m_LegionInfor->f_LegionSerch(message.legionId);
  // The empty record keeps the promise that a row's legion is never null.
  if (!legion) legion = std::make_shared<LegionInfoPoolDT>();
  return {std::move(legion), message.rank, std::string(message.m_szLeaderName)};
}

}  // namespace

void LegionRankPool::RegSocketMessage() {
  ChatSocket& chat = ChatSocket::GetInstance();
  chat.f_RegMessage(LegionSocketCmd::RC_LegionLvRankList, this,
                    &LegionRankPool::OnRCLegionLvRankListCallback);
  chat.f_RegMessage(LegionSocketCmd::RC_LegionPveRankList, this,
                    &LegionRankPool::OnRCLegionPveRankListCallback);
}

void LegionRankPool::OnRCLegionLvRankListCallback(const RecordList<RC_LegionLvRankList>& ranks) {
  // A message is taken as the whole ranking, so an empty one leaves no rows.
  byLevel_.clear();
  for (const RC_LegionLvRankList& message : ranks) byLevel_.push_back(readRank(message));
}

void LegionRankPool::OnRCLegionPveRankListCallback(const RecordList<RC_LegionPveRankList>& ranks) {
  byDungeon_.clear();
  for (const RC_LegionPveRankList& message : ranks) {
    byDungeon_.push_back(readRank(message));
    // readRank fills only what both messages have in common; rows of the level ranking keep 0
    // here.
    byDungeon_.back().progress = message.LegionTollgate;
  }
}

void LegionRankPool::f_GetLvRank(SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionLvRankList, std::move(callbacks));
}

void LegionRankPool::f_GetPveRank(SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionPveRankList, std::move(callbacks));
}
