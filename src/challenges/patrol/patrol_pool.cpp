/*
 * Keeps the lands of the player and of those he visits, and speaks with the server about them.
 * Requests change no land themselves: the server's messages arrive in the handlers registered in
 * RegSocketMessage, which update the stored patrols in place and then tell the pages. The lands of
 * a player have to arrive through onLands before events for them can be taken in. Pauses keep
 * events and the list of friends from being asked for too often, and after a lost line or a new
 * day the stored patrols are asked for again.
 */
#include "challenges/patrol/patrol_pool.h"

#include <tuple>

#include "framework/game/events.h"
#include "net/conn/ask.h"
#include "net/conn/chat_socket.h"
#include "net/conn/game_socket.h"
#include "net/messages/halves.h"
#include "playerdata/data_pool.h"
#include "playerdata/lists/empty_for_answer.h"
#include "playerdata/privileges.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/time_window.h"
#include "tables/base/sc_pool.h"

namespace {

constexpr int kEventPause = 2, kFriendInfoPause = 8;  // seconds
constexpr int64_t kSelf = 0;                          // the player, in requests

int64_t userKey(int64_t userId) {
  // Only requests use this key. Patrols are stored under the real id, so it must not be used for
  // lookups.
  return userId == session().m_iUserId ? kSelf : userId;
}

// As the server counts them.
uint8_t eventsOf(const PatrolLandNode& land) {
  // The count travels in one byte, which holds up to 255 events.
  return static_cast<uint8_t>(land.m_EventList.size());
}

void tellPages() {
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_PATROLEVENT_UPDATE);
}

// Of a friend who has helped.
void readName(int64_t friendId) {
  // An id of 0 means that no friend is involved, and the player's own data need not be read. The
  // pages are told again once the name is there.
  if (friendId != 0 && friendId != session().m_iUserId)
    pools().m_GeneralPlayerPool->f_ReadInfor(friendId, EM_ReadPlayerStep::Base,
                                             [] { tellPages(); });
}

}  // namespace

void PatrolPool::f_Init() {
  gameEvents().f_AddListener(MessageDef::TheNextDay, {this, &PatrolPool::onNextDay});
  gameEvents().f_AddListener(MessageDef::TheLineIsBack, {this, &PatrolPool::askAnew});
}

void PatrolPool::RegSocketMessage() {
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(SocketCommand::SC_PatrolInit, this, &PatrolPool::onLands);
  game.f_RegMessage(SocketCommand::SC_PatrolChallengeRet, this, &PatrolPool::onFought);
  game.f_RegMessage(SocketCommand::SC_PatrolEvent, this, &PatrolPool::onEvents);
  game.f_RegMessage(SocketCommand::SC_PatrolPacify, this, &PatrolPool::onPacified);
  // The same message is registered on both connections, so it is handled whichever of them brings
  // it.
  game.f_RegMessage(ChatSocketCommand::RC_FriendsPatrol, this, &PatrolPool::onFriends);
  ChatSocket::GetInstance().f_RegMessage(ChatSocketCommand::RC_FriendsPatrol, this,
                                         &PatrolPool::onFriends);
}

PatrolPool::Ref PatrolPool::m_SelfPatrolDt() const {
  return f_GetForId(session().m_iUserId);
}

// --- What the server says ---

void PatrolPool::onLands(const RecordList<CMsg_SC_PatrolInitNode>& lands) {
  // The first two values of the list are the halves of the id of the player whose lands follow.
  const int64_t userId = f_TwoInt2Long(lands.values[0], lands.values[1]);
  Ref patrol = f_GetForId(userId);
  // A known patrol is updated in place and not replaced, because pages hold references to it and
  // would go on showing the old one.
  if (!patrol) f_Save(patrol = std::make_shared<PatrolPoolDT>(userId));
  for (const CMsg_SC_PatrolInitNode& land : lands) patrol->f_UpdateLandInfo(land);
  countReddot();
  tellPages();
}

void PatrolPool::onFought(const CMsg_SC_PatrolChallengeRet& result) {
  // The result is set before the flag, so whoever sees m_bIsFinish finds the result of this fight.
  m_iIsWin = result.isWin;
  m_bIsFinish = true;
}

void PatrolPool::onEvents(const RecordList<CMsg_SC_PatrolEventInfoNode>& events) {
  const Ref patrol = f_GetForId(f_TwoInt2Long(events.values[0], events.values[1]));
  // Events name a player and a land that must be known already; otherwise the whole message is
  // dropped with an assertion.
  if (!patrol) return MessageBox::ASSERT("巡逻事件消息顺序存在问题");
  const int landId = events.values[2];
  PatrolLandNode* land = patrol->f_GetPatrolLandNode(landId);
  if (!land) return MessageBox::ASSERT("巡逻事件消息找不到对应Land数据, Id:{0}", landId);
  for (const CMsg_SC_PatrolEventInfoNode& event : events) land->f_AddEvent(event);
  for (const PatrolEventNode& event : land->m_EventList) readName(event.friendId);
  tellPages();
}

void PatrolPool::onPacified(const CMsg_SC_PatrolPacify& pacified) {
  pacifyTimes_ = pacified.todayTimes;
  tellPages();
}

// Who they are may come later, on the other connection.
void PatrolPool::onFriends(const RecordList<CMsg_RC_FriendPatrolNode>& friends) {
  // The pause for friends runs from the answer and not from the request, so a request that brought
  // nothing does not block the next one.
  friendsToldAt_ = BaseSocket::f_GetServerTime();
  for (const CMsg_RC_FriendPatrolNode& one : friends) {
    // The old entry goes first, so a friend who is told of twice stands in the list once. The new
    // one is added before his data is asked for, because onFriendKnown looks for it there.
    std::erase_if(friends_, [&](const auto& known) { return known.iId == one.userId; });
    friends_.push_back({one.userId, nullptr, one.landNum, one.patrolNum, one.riotNum});
    pools().m_GeneralPlayerPool->f_ReadInfor(
        one.userId, EM_ReadPlayerStep::Extend1,
        {this, [this](const GeneralPlayerPool::Ref& player) { onFriendKnown(player); }});
  }
  sortFriends();
}

void PatrolPool::onFriendKnown(const GeneralPlayerPool::Ref& player) {
  const auto found = std::ranges::find(friends_, player->iId(), &PatrolFriendInfoPoolDT::iId);
  // The list may have been emptied or filled anew while his data was on its way.
  if (found == friends_.end()) return;
  found->m_PlayerInfo = player;
  sortFriends();
}

void PatrolPool::sortFriends() {
  const auto place = [](const PatrolFriendInfoPoolDT& one) {
    const int offline = one.m_PlayerInfo ? one.m_PlayerInfo->m_iOfflineTime : 0;
    // Smaller tuples come first: known friends, then more riots, then those with offline time 0,
    // then the larger offline time. With riots and offline time of 3 and 50 for A, 2 and 0 for B,
    // 2 and 90 for C, 2 and 50 for D, the order is A, B, C, D.
    return std::tuple(!one.m_PlayerInfo, -one.m_iRiotingNum, offline != 0, -offline);
  };
  std::ranges::stable_sort(friends_, {}, place);
  tellPages();
}

void PatrolPool::onNextDay() {
  // The count is reset here at once, without waiting for the server to send a new one.
  pacifyTimes_ = 0;
  tellPages();
  askAnew();
}

// Something may have been done whose result was lost with the line.
void PatrolPool::askAnew() {
  // Patrols of visited friends are asked for too. No callbacks are needed, as onLands takes in the
  // answers.
  for (const Ref& patrol : f_GetAll()) f_PatrolInit(patrol->iId(), {});
}

// --- Kinds of patrols ---

PatrolPool::Types PatrolPool::f_GetPatrolTypeByType(EM_PatrolType type) {
  Types types;
  // The order of the table is kept. Callers rely on it when they take the last row of a type as
  // the default.
  std::ranges::copy_if(
      tables().m_PatrolTypeSC.f_GetAll(), std::back_inserter(types),
      [type](const PatrolTypeDT* row) { return row->iType == static_cast<int>(type); });
  return types;
}

const PatrolTypeDT* PatrolPool::f_GetPatrolTypeByTypeAndTime(EM_PatrolType type, int hours) {
  const Types types = f_GetPatrolTypeByType(type);
  const auto found = std::ranges::find(types, hours, &PatrolTypeDT::iTime);
  return found == types.end() ? nullptr : *found;
}

const PatrolTypeDT* PatrolPool::f_GetUsualPatrolType(const PatrolLandNode& land) {
  // The kind of the land's last known patrol goes first; a land without one gets the last row of
  // the low type, or null if there is none.
  if (land.m_PatrolTypeTemplate) return land.m_PatrolTypeTemplate;
  const Types types = f_GetPatrolTypeByType(EM_PatrolType::Low);
  return types.empty() ? nullptr : types.back();
}

// --- What befalls the heroes ---

void PatrolPool::f_RequestEventByServer(const PatrolPoolDT& patrol, const PatrolLandNode& land,
                                        SocketCallbackDT callbacks) {
  // The pause is counted for each land of each player separately; the reference lets the new time
  // be stored below.
  int64_t& askedAt = eventSendTime_[{patrol.iId(), land.m_iTemplateId()}];
  if (f_GetPauseLeft(askedAt, kEventPause) > 0) {
    MessageBox::ASSERT("同一个玩家同一个领地事件消息不能频繁请求");
    // Nothing is sent, but success is reported, so the caller goes on with the events known so
    // far.
    return callbacks.m_ccCallbackSuc(OR_Succeed);
  }
  // Noted before sending, so a request that fails also starts the pause.
  askedAt = BaseSocket::f_GetServerTime();
  ask(SocketCommand::CS_PatrolEvent, std::move(callbacks), userKey(patrol.iId()),
      land.m_iTemplateId(), eventsOf(land));
}

void PatrolPool::f_CheckEvents(PatrolPoolDT& patrol) {
  const auto fail = [] { MessageBox::DEBUG("领地巡逻事件查询失败"); };
  // f_IsEventDue remembers when it was asked, so a call from elsewhere would take the answer away
  // from this loop.
  for (PatrolLandNode& land : patrol.m_PatrolLands)
    if (land.f_IsEventDue(BaseSocket::f_GetServerTime()))
      f_RequestEventByServer(patrol, land, {{}, fail});
}

void PatrolPool::f_PatrolEventEx(const PatrolPoolDT& patrol, SocketCallbackDT callbacks) {
  Bytes events;
  // One byte for each land and no ids, so the order of m_PatrolLands carries the meaning: lands
  // with 3, 0 and 5 events give 3, 0, 5.
  std::ranges::transform(patrol.m_PatrolLands, std::back_inserter(events), eventsOf);
  ask(SocketCommand::CS_PatrolEventEx, std::move(callbacks), userKey(patrol.iId()),
      std::span<const uint8_t>(events));
}

// --- Friends ---

void PatrolPool::f_RequestPatrolFriendInfo(SocketCallbackDT callbacks) {
  // Soon after an answer the list is fresh enough, and the caller is told of success at once.
  if (f_GetPauseLeft(friendsToldAt_, kFriendInfoPause) > 0)
    return callbacks.m_ccCallbackSuc(OR_Succeed);
  // onFriends adds and replaces entries but drops nobody who is missing from an answer, so
  // friends_ has to be emptied for the new list.
  ask(ChatSocketCommand::CR_FriendsPatrol, f_EmptyForAnswer(*this, friends_, std::move(callbacks)));
}

// --- What waits ---

void PatrolPool::countReddot() const {
  const int64_t now = BaseSocket::f_GetServerTime();
  const Ref own = m_SelfPatrolDt();
  // Goes by the time and not by the state alone, so the dot can appear before the server reports
  // the hero back. Without own lands, or with patrols not open yet, it is cleared.
  const bool waits = own && f_GetIsOpensystem(EM_NeedLevel::PatrolLevel) &&
                     std::ranges::any_of(own->m_PatrolLands, [now](const PatrolLandNode& land) {
                       return land.f_IsBack(now);
                     });
  pools().m_ReddotMessagePool->f_MsgSet(EM_ReddotMsgType::PatrolGetAward, waits ? 1 : 0);
}

void PatrolPool::f_CheckPatrolReddot() {
  // Counts what is known now; when the lands arrive, onLands counts again.
  countReddot();
  if (!f_GetIsOpensystem(EM_NeedLevel::PatrolLevel)) return;
  loaded_.f_Load({}, [this](SocketCallbackDT answer) {
    f_PatrolInit(session().m_iUserId, std::move(answer));
  });
}

// --- Requests ---

void PatrolPool::f_PatrolInit(int64_t userId, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_PatrolInit, std::move(callbacks), userKey(userId));
}

void PatrolPool::f_PatrolChallenge(int landId, SocketCallbackDT callbacks) {
  // Has to be reset before asking, or the end of the previous fight would be taken for the end of
  // this one.
  m_bIsFinish = false;
  ask(SocketCommand::CS_PatrolChallenge, std::move(callbacks), landId);
}

void PatrolPool::f_PatrolBegin(int landId, int cardId, const PatrolTypeDT& type,
                               SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_PatrolBegin, std::move(callbacks), landId, cardId, type.iId);
}

void PatrolPool::f_PatrolAward(int landId, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_PatrolAward, std::move(callbacks), landId);
}

void PatrolPool::f_PatrolUpgrade(int landId, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_PatrolUpgrade, std::move(callbacks), landId);
}

void PatrolPool::f_PatrolPacify(int64_t friendId, int landId, SocketCallbackDT callbacks) {
  // The friend's id goes out as it is, without userKey. The new number of times comes back through
  // onPacified.
  ask(SocketCommand::CS_PatrolPacify, std::move(callbacks), friendId, landId);
}

void PatrolPool::f_PatrolPacifyOneKey(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_PatrolPacifyOnekey, std::move(callbacks));
}
