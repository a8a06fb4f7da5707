/*
 * Keeps what the server tells of the player's relations: the ids of friends, askers and
 * blacklisted players, the state of the gifts by friend, and the proposed players. Ids are looked
 * up in the general player pool when a list is wanted, so players still unknown there are left
 * out. Messages about lists, gifts and proposals end in changed, which sets the red dots and tells
 * the pages; most requests just send. After a broken line the old data stays in use until a new
 * list starts.
 */
#include "social/friends/friend_pool.h"

#include "framework/game/events.h"
#include "net/conn/ask.h"
#include "net/conn/chat_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/time_window.h"

namespace {

// What the server says of the vigour that two friends give each other.
enum EM_VigorFlag { Donate = 0, CanGet = 1, AlreadyGet = 3 };

// Whether a list replaces what was there before the line broke.
template <class Record>
bool startsAnew(const RecordList<Record>& records, bool& isOld) {
  // The order of the two tests matters: only a Start uses up the mark. Of two Start messages after
  // a break the first replaces and the second adds, so a list may come in several parts.
  return static_cast<EM_Change>(records.values[0]) == EM_Change::Start &&
         std::exchange(isOld, false);
}

}  // namespace

// --- Setting up ---

void FriendPool::f_Init() {
  gameEvents().f_AddListener(MessageDef::TheNextDay, {this, &FriendPool::onNextDay});
  gameEvents().f_AddListener(MessageDef::TheLineIsBack, {this, &FriendPool::onLineBack});
}

void FriendPool::onLineBack() {
  friends_.isOld = asking_.isOld = black_.isOld = isVigorOld_ = true;
  // proposedAt_ is set to 0 only while no proposals are there. Without that, the pause in
  // f_RefreshRecommendData, which holds even with force, could swallow the new request.
  const bool isMissing = proposed_.empty() && std::exchange(proposedAt_, 0) != 0;
  if (isMissing) f_RefreshRecommendData({}, true);
}

void FriendPool::RegSocketMessage() {
  ChatSocket& chat = ChatSocket::GetInstance();
  chat.f_RegMessage(ChatSocketCommand::RC_InitFriend, this, &FriendPool::onFriends);
  chat.f_RegMessage(ChatSocketCommand::RC_RemoveFriend, this, &FriendPool::onRemoved);
  chat.f_RegMessage(ChatSocketCommand::RC_InitFriendApply, this, &FriendPool::onAsking);
  chat.f_RegMessage(ChatSocketCommand::RC_InitBlack, this, &FriendPool::onBlack);
  chat.f_RegMessage(ChatSocketCommand::RC_VigorHistory, this, &FriendPool::onVigor);
  chat.f_RegMessage(ChatSocketCommand::RC_RelationUser, this, &FriendPool::onReceived);
  chat.f_RegMessage(ChatSocketCommand::RC_RecomFriend, this, &FriendPool::onProposed);
}

void FriendPool::f_ExecuteAfterInit(EM_FriendListType type, SocketCallbackDT callbacks) {
  const auto load = [&](LoadGate& gate, ChatSocketCommand request) {
    gate.f_Load(std::move(callbacks),
                [request](SocketCallbackDT answer) { ask(request, std::move(answer)); });
  };
  switch (type) {
    using enum EM_FriendListType;
    case Friend:
      return load(friends_.loaded, ChatSocketCommand::CR_InitFriend);
    case Vigor:
      return load(vigorLoaded_, ChatSocketCommand::CR_VigorHistory);
    case Blacklist:
      return load(black_.loaded, ChatSocketCommand::CR_InitBlack);
    case Apply:
      return load(asking_.loaded, ChatSocketCommand::CR_InitFriendApply);
    case Recommend:
      return f_RefreshRecommendData(std::move(callbacks), false);
  }
}

void FriendPool::f_Load() {
  // Comes before the requests, so that dots and pages match what the pool holds now and need not
  // wait for the answers.
  changed();
  using enum EM_FriendListType;
  for (const EM_FriendListType type : {Friend, Apply, Blacklist, Vigor})
    f_ExecuteAfterInit(type, {});
}

// --- Lists ---

GeneralPlayerPool::List FriendPool::f_GetDataListByType(EM_FriendListType type) const {
  using enum EM_FriendListType;
  using Player = GeneralPlayerPool::Ref;
  GeneralPlayerPool::List list;
  const auto add = [&list](const auto& ids) {
    for (const int64_t id : ids)
      if (const Player player = pools().m_GeneralPlayerPool->f_GetForId(id)) list.push_back(player);
  };
  if (type == Recommend) {
    add(proposed_);
    return list;
  }
  add(type == Blacklist ? black_.players : type == Apply ? asking_.players : friends_.players);
  if (type == Vigor)
    std::erase_if(list,
                  [this](const Player& one) { return !f_GetVigor(one->iId()).mCanRecvVigor; });
  // False sorts before true, and the power is negated so that the strongest come first; the id
  // settles ties. On the friends' tab, one online with power 500 who can get a gift gives (0, 0,
  // -500), one offline with 900 gives (0, 1, -900), one already given to with 2000 gives (1, 0,
  // -2000), and they stand in this order. On the other tabs the first two are 0, so it goes 2000,
  // 900, 500.
  std::ranges::sort(list, {}, [&](const Player& one) {
    const bool isLater = type == Friend && !f_GetVigor(one->iId()).mCanDonateVigor;
    const bool isAway = type == Friend && one->m_iOfflineTime != 0;
    return std::tuple(isLater, isAway, -one->m_iBattlePower, one->iId());
  });
  return list;
}

bool FriendPool::f_CheckIsIn(EM_FriendListType type, std::string_view name) const {
  return std::ranges::any_of(f_GetDataListByType(type),
                             [name](const auto& player) { return player->m_szName == name; });
}

// Who they are may come later.
template <class Record>
void FriendPool::update(Circle& circle, const RecordList<Record>& records) {
  if (startsAnew(records, circle.isOld)) circle.players.clear();
  const bool isRemoval = static_cast<EM_Change>(records.values[0]) == EM_Change::Removed;
  for (const Record& record : records) {
    const int64_t id = firstNumber(record);
    if (isRemoval) {
      circle.players.erase(id);
      continue;
    }
    circle.players.insert(id);
    // An id alone cannot be shown. A player of whom too little is known is read, and changed runs
    // again when that is done.
    const GeneralPlayerPool::Ref known = pools().m_GeneralPlayerPool->f_GetForId(id);
    if (!known || known->m_eReadPlayerStep() < EM_ReadPlayerStep::Extend1)
      pools().m_GeneralPlayerPool->f_ReadInfor(id, EM_ReadPlayerStep::Extend1,
                                               {this, [this] { changed(); }});
  }
  changed();
}

void FriendPool::onFriends(const RecordList<RC_InitFriend>& friends) {
  // The players go first, so that update finds them in the general player pool when it looks up
  // their ids.
  for (const auto& [id, view, extra] : friends)
    pools().m_GeneralPlayerPool->f_AddPlayer(id, view)->f_SaveExtrend(extra);
  update(friends_, friends);
}

void FriendPool::onRemoved(const stPoolDelData& player) {
  friends_.players.erase(player.iId);
  // vigor_ outlives the friendship. A gift left marked here would show again if he became a friend
  // once more.
  vigor_[player.iId].mCanRecvVigor = false;
  changed();
}

void FriendPool::changed() const {
  const auto waits = [this](int64_t id) { return f_GetVigor(id).mCanRecvVigor; };
  ReddotMessagePool& dots = *pools().m_ReddotMessagePool;
  dots.f_MsgSet(EM_ReddotMsgType::FriendVigor,
                static_cast<int>(std::ranges::count_if(friends_.players, waits)));
  dots.f_MsgSet(EM_ReddotMsgType::FriendApply, static_cast<int>(asking_.players.size()));
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_FRIENDDATA_UPDATE);
}

// --- Vigour ---

FriendVigorInfo FriendPool::f_GetVigor(int64_t friendId) const {
  const auto known = vigor_.find(friendId);
  return known == vigor_.end() ? FriendVigorInfo() : known->second;
}

void FriendPool::onVigor(const RecordList<CMsg_RTC_VigorHistory>& gifts) {
  if (startsAnew(gifts, isVigorOld_)) vigor_.clear();
  for (const auto& [flag, friendId, time] : gifts) {
    FriendVigorInfo& vigor = vigor_[friendId];
    // Donate is about the player's own gift, the other two about the friend's, so both sides are
    // kept apart: after 0 and 1 he cannot be given to, and his gift waits; a later 3 ends only the
    // waiting.
    if (flag == Donate) vigor.mCanDonateVigor = false;
    if (flag == CanGet || flag == AlreadyGet) vigor.mCanRecvVigor = flag == CanGet;
    if (flag == CanGet) vigor.mDonateTime = time;
  }
  changed();
}

void FriendPool::onReceived(const CMsg_RTC_RelationUser& today) {
  // When the number goes from 3 to 5, before_ becomes 3 and received_ 5, so the latest gain can be
  // told from the two.
  before_ = std::exchange(received_, today.vigorTimes);
}

void FriendPool::onNextDay() {
  vigor_.clear();
  received_ = before_ = 0;
  changed();
}

// --- Proposals ---

int FriendPool::f_GetRefreshWait() const {
  return f_GetPauseLeft(proposedAt_, kRefreshPause);
}

// Also a refusal counts: nobody should ask all the time.
void FriendPool::f_RefreshRecommendData(SocketCallbackDT callbacks, bool force) {
  // Answers with success and sends nothing: within the pause even when forced, and after it if
  // proposals are there and nobody forces new ones.
  if (f_GetRefreshWait() > 0 || (!force && !proposed_.empty()))
    return callbacks.m_ccCallbackSuc(OR_Succeed);
  proposedAt_ = BaseSocket::f_GetServerTime();
  ask(ChatSocketCommand::CR_RecomFriend, std::move(callbacks));
}

void FriendPool::onProposed(const CMsg_RTC_RecomFriend& players) {
  proposed_.clear();
  for (const int64_t id : players.recomUserId)
    if (id != 0 && !f_CheckIsFriend(id) && !f_CheckIsInBlackList(id) && !f_CheckIsInApplyList(id))
      proposed_.push_back(id);
  changed();
}

// --- Requests ---

// Who has been asked is not proposed any more.
void FriendPool::f_ApplyFriend(int64_t playerId, SocketCallbackDT callbacks) {
  // Runs on success only; a failure leaves the proposal in place. The list is changed before the
  // caller's own step, which thus sees the shorter one.
  const auto asked = [this, playerId, step = callbacks.m_ccCallbackSuc](const Arg& result) {
    std::erase(proposed_, playerId);
    changed();
    step(result);
  };
  ask(ChatSocketCommand::CR_ApplyFriend, {{this, asked}, callbacks.m_ccCallbackFail}, playerId);
}

void FriendPool::f_ApplyFriendByName(std::string_view name, SocketCallbackDT callbacks) {
  ask(ChatSocketCommand::CR_ApplyFriendByName, std::move(callbacks), FixedField{name, kNameBytes});
}

void FriendPool::f_ReplyFriend(int64_t playerId, bool accept, SocketCallbackDT callbacks) {
  ask(ChatSocketCommand::CR_ReplyFriend, std::move(callbacks), playerId,
      static_cast<uint8_t>(accept));
}

void FriendPool::f_RemoveFriend(int64_t playerId, SocketCallbackDT callbacks) {
  // Success alone does not change friends_; the server's message does.
  ask(ChatSocketCommand::CR_RemoveFriend, std::move(callbacks), playerId);
}

void FriendPool::f_SendVigor(int64_t friendId, SocketCallbackDT callbacks) {
  ask(ChatSocketCommand::CR_SendVigor, std::move(callbacks), friendId);
}

void FriendPool::f_RecvVigor(int64_t friendId, SocketCallbackDT callbacks) {
  // The friends' page passes 0 here to take all gifts at once.
  ask(ChatSocketCommand::CR_RecvVigor, std::move(callbacks), friendId);
}

void FriendPool::f_Blacklist(int64_t playerId, SocketCallbackDT callbacks) {
  ask(ChatSocketCommand::CR_Black, std::move(callbacks), playerId);
}

void FriendPool::f_Disblacklist(int64_t playerId, SocketCallbackDT callbacks) {
  ask(ChatSocketCommand::CR_Disblack, std::move(callbacks), playerId);
}
