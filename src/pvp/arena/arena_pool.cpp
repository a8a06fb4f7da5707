/*
 * Holds the player's standing, his opponents, the top list and the results of his fights. Requests
 * go out through ask(), while the data comes in messages of its own to the handlers set in
 * RegSocketMessage: both lists over the chat socket, the rest over the game socket. Once the
 * opponents have been asked for, the pool renews them by itself on a new day, after a lost line
 * and, if it has some, when the rank changes. Entries are joined with the general player pool, and
 * those whose player is unknown there are reported and left out.
 */
#include "pvp/arena/arena_pool.h"

#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/message_box.h"
#include "net/conn/ask.h"
#include "net/conn/chat_socket.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/player_level_info.h"
#include "services/static_value.h"
#include "tables/base/sc_pool.h"
#include "tables/pvp/arena_match.h"
#include "tables/pvp/arena_rank_award.h"

namespace {

constexpr int kRankListFresh = 100;  // seconds
constexpr int kRanks = 30;

template <class Band>
bool holds(const Band* band, int rank) {
  // Both ends belong to the band.
  return band->iMin <= rank && rank <= band->iMax;
}

GameSocket& game() {
  return GameSocket::GetInstance();
}

}  // namespace

ArenaPool::ArenaPool()
    : ranks_({.isFresh = PageRule::forSeconds(kRankListFresh),
              .rows = kRanks,
              .pages = 1,
              .lastsWhileRead = true},
             [](int /*page*/, SocketCallbackDT answer) {
               // The whole top list is one page of 30 rows, so the request carries no page number.
               ask(SocketCommand::CS_ArenaRankList, std::move(answer));
             }) {}

void ArenaPool::f_Init() {
  gameEvents().f_AddListener(MessageDef::TheNextDay, {this, &ArenaPool::startDay});
  gameEvents().f_AddListener(MessageDef::TheLineIsBack, {this, &ArenaPool::onLineBack});
}

void ArenaPool::RegSocketMessage() {
  game().f_RegMessage(SocketCommand::SC_Arena, this, &ArenaPool::onStanding);
  game().f_RegMessage(SocketCommand::SC_ArenaRet, this, &ArenaPool::onResult);
  game().f_RegMessage(SocketCommand::SC_ArenaSweepRet, this, &ArenaPool::onSweep);
  game().f_RegMessage(SocketCommand::SC_ArenaChooseAward, this, &ArenaPool::onCard);
  ChatSocket& chat = ChatSocket::GetInstance();
  chat.f_RegMessage(ChatSocketCommand::RC_ArenaList, this, &ArenaPool::onOpponents);
  chat.f_RegMessage(ChatSocketCommand::RC_ArenaRankList, this, &ArenaPool::onRanks);
}

void ArenaPool::startDay() {
  // Today's count goes to zero here without waiting for the server. The list is only asked for if
  // it has been before.
  standing_.uTimes = 0;
  onLineBack();
}

// A fight may have been fought whose result was lost with the line.
void ArenaPool::onLineBack() {
  if (hasAsked_) f_ArenaList({});
}

// On another place he meets others. He can lose his own one while he looks at it.
void ArenaPool::onStanding(const CMsg_SC_Arena& standing) {
  // The exchange stores the new standing and hands back the old one, so one line both compares and
  // updates. With no opponents loaded there is nothing to renew.
  const bool hasMoved = standing.uRank != std::exchange(standing_, standing).uRank;
  if (hasMoved && !opponents_.empty())
    f_ArenaList({{this, [] { ccUIManage::GetInstance().f_Redraw(); }}, {}});
}

// --- The ladder ---

int ArenaPool::m_iTargetRank() const {
  const auto& bands = tables().m_ArenaRankAwardSC.f_GetAll();
  if (bands.empty()) return 0;
  // Aims at the band before his own and returns its last place. With bands 1-10, 11-20 and 21-50,
  // rank 30 gives 20, rank 5 stays in the first and gives 10, and a rank outside them gives 50.
  // This needs the rows sorted from the best band down.
  std::size_t target = bands.size() - 1;  // for who is in none
  for (std::size_t i = 0; i < bands.size(); ++i)
    if (holds(bands[i], m_iRank())) target = i == 0 ? 0 : i - 1;
  return bands[target]->iMax;
}

bool ArenaPool::f_CheckChallengeRankLimit(int rank) const {
  constexpr int kTop = 10, kClose = 20;
  // Whoever stands at 20 may still challenge the first ten; at 21 he may not.
  return rank <= kTop && (!m_IsOnRank() || m_iRank() > kClose);
}

int ArenaPool::f_GetRankBreakSycee(int curRank, int breakRank) {
  const auto& bands = tables().m_ArenaMatchSC.f_GetAll();
  // A place outside the bands earns nothing, even if some of the places climbed lie within one.
  if (std::ranges::none_of(bands, [=](const auto* band) { return holds(band, curRank); })) return 0;
  int sycee = 0;
  for (const ArenaMatchDT* band : bands) {
    // The climbed places run from curRank over breakRank places, and each band pays for its share.
    // Say 1-10 pays 5 a place and 11-20 pays 2: reaching 8 by climbing 5 covers 8 to 12, so 3 * 5
    // + 2 * 2 = 19. A band that is not touched gives a negative length, which becomes 0.
    const int first = std::max(band->iMin, curRank);
    const int last = std::min(band->iMax, curRank + breakRank - 1);
    sycee += std::max(last - first + 1, 0) * band->iBreakSycee;
  }
  return sycee;
}

std::shared_ptr<ArenaPoolDT> ArenaPool::entryOf(int64_t userId, int rank) {
  GeneralPlayerPool& players = *pools().m_GeneralPlayerPool;
  auto entry = std::make_shared<ArenaPoolDT>();
  entry->iId(userId);
  entry->m_iRank = rank;
  entry->m_PlayerInfo =
      userId == session().m_iUserId ? players.f_GetSelf() : players.f_GetForId(userId);
  // Null tells the caller to leave this one out, so an entry in either list has its m_PlayerInfo.
  return entry->m_PlayerInfo ? entry : nullptr;
}

void ArenaPool::onOpponents(const RecordList<CMsg_RTC_ArenaListNode>& nodes) {
  opponents_.clear();
  for (const auto& [userId, rank] : nodes) {
    if (auto entry = entryOf(userId, rank))
      opponents_.push_back(std::move(entry));
    else
      MessageBox::ASSERT("竞技场列表找不到对应Id的玩家基础信息,Id:{0}", userId);
  }
  // The largest rank number comes first, so the list climbs towards the best place.
  std::ranges::stable_sort(opponents_, std::greater(),
                           [](const auto& one) { return one->m_iRank; });
}

// Nobody stands on some places of a young server.
void ArenaPool::onRanks(const CMsg_RTC_ArenaRankList& ranks) {
  for (int rank = 0; const int64_t userId : ranks.rankUserId) {
    // Counted before empty places are skipped, because the rank is the position in the message:
    // after a gap at 2, the third id still has rank 3.
    ++rank;
    if (userId == 0) continue;
    if (auto entry = entryOf(userId, rank))
      ranks_.f_Add(std::move(entry));
    else
      MessageBox::ASSERT("竞技场排行榜不存在玩家数据的,Rank:{0},userId:{1}", rank, userId);
  }
}

// --- Fights ---

void ArenaPool::onResult(const CMsg_SC_ArenaRet& result) {
  result_ = result;
  const int sycee = f_GetRankBreakSycee(result.curRank, result.rankBreakNum);
  // A fight that earns nothing leaves an earlier record as it is.
  if (sycee > 0) record_ = {result.curRank, result.rankBreakNum, sycee};
}

void ArenaPool::f_ArenaList(SocketCallbackDT callbacks) {
  // From now on startDay and onLineBack renew the list.
  hasAsked_ = true;
  ask(SocketCommand::CS_ArenaList, std::move(callbacks));
}

void ArenaPool::f_ArenaChallenge(int rank, SocketCallbackDT callbacks) {
  constexpr int32_t kNothing = 0;
  // Cleared before the request, so that the last fight's result cannot be taken for this one's.
  result_.reset();
  ask(SocketCommand::CS_ArenaChallenge, std::move(callbacks), rank, kNothing);
}

void ArenaPool::f_ArenaSweep(int rank, SocketCallbackDT callbacks) {
  constexpr uint8_t kFights = SWEEP_MAX_NUM;
  constexpr int32_t kUnseen = 1;
  staticValue().m_Param<PlayerLevelInfo>().f_UpdateInfo();
  ask(SocketCommand::CS_ArenaSweep, std::move(callbacks), rank, kFights, kUnseen);
}

void ArenaPool::f_ArenaChooseAward(SocketCallbackDT callbacks) {
  constexpr uint8_t kFirst = 1;
  // Likewise, the card drawn earlier must not pass for the new one.
  card_.reset();
  ask(SocketCommand::CS_ArenaChooseAward, std::move(callbacks), kFirst);
}
