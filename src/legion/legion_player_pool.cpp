/*
 * Turns what the chat server tells into two lists of records, members and applicants, together
 * with short news, a red dot count and events for the pages. A record points to a player of the
 * general pool, so what is saved to that player shows in the lists without a copy. Each list is
 * asked for through its own load gate, and the handlers then add to it or take from it as the kind
 * of change in the message says. The player's own post decides whether applicants are asked for
 * and counted. Losing the legion empties all of it and leaves behind only how it was lost.
 */
#include "legion/legion_player_pool.h"

#include <tuple>

#include "framework/game/events.h"
#include "framework/util/math.h"
#include "legion/legion_infor.h"
#include "net/conn/ask.h"
#include "net/conn/chat_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/lists/empty_for_answer.h"
#include "playerdata/reddot_message_pool.h"

namespace {

void tellOfMembers() {
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_LEGION_MEMBER_DATA_UPDATE);
}

void tellOfApplicants() {
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_LEGION_APPLICANT_DATA_UPDATE);
}

// What the list is about stands behind two numbers of no use.
EM_Change changeOf(const RecordList<CMsg_LongNode>& players) {
  // The cast checks nothing. The handlers take whatever is not Removed as players to add, so a
  // number without a name in the enum merely adds rows.
  return static_cast<EM_Change>(players.values[2]);
}

}  // namespace

// The nameless player is one constant object shared by all records, so sorting, counting and news
// need no test for null. Whoever changes a player must test m_PlayerInfo itself, as onNextDay
// does.
const BasePlayerPoolDT& LegionPlayerPoolDT::PlayerInfo() const {
  static const BasePlayerPoolDT nobody;
  return m_PlayerInfo ? *m_PlayerInfo : nobody;
}

void LegionPlayerPool::f_Init() {
  gameEvents().f_AddListener(MessageDef::LEGION_DISSOLVE_OR_QUIT,
                             {this, &LegionPlayerPool::f_ProcessLegionDissolveOrQuit});
  gameEvents().f_AddListener(MessageDef::TheNextDay, {this, &LegionPlayerPool::onNextDay});
}

void LegionPlayerPool::RegSocketMessage() {
  ChatSocket& chat = ChatSocket::GetInstance();
  chat.f_RegMessage(LegionSocketCmd::RC_LegionMemInit, this,
                    &LegionPlayerPool::f_RTC_LegionMemInitHandle);
  chat.f_RegMessage(LegionSocketCmd::RC_UserLegion, this,
                    &LegionPlayerPool::f_RTC_UserLegionHandle);
  chat.f_RegMessage(LegionSocketCmd::RC_LegionApplicantList, this,
                    &LegionPlayerPool::f_RTC_ApplicantListHandle);
}

// --- Who they are ---

// Players are told before the lists that name them. One who was not is asked for.
LegionPlayerPool::Ref LegionPlayerPool::recordOf(int64_t userId) {
  auto record = std::make_shared<LegionPlayerPoolDT>();
  record->iId(userId);
  GeneralPlayerPool& players = *pools().m_GeneralPlayerPool;
  record->m_PlayerInfo =
      userId == session().m_iUserId ? players.f_GetSelf() : players.f_GetForId(userId);
  // The answer looks for its records by user id and does not hold on to this one, so it does not
  // matter if the record has been dropped or made anew meanwhile.
  if (!record->m_PlayerInfo)
    players.f_ReadInfor(
        userId, EM_ReadPlayerStep::Extend1,
        {this, [this](const GeneralPlayerPool::Ref& player) { onPlayerKnown(player); }});
  return record;
}

void LegionPlayerPool::onPlayerKnown(const GeneralPlayerPool::Ref& player) {
  // The braces copy both lists, but the copies hold the same shared records, so the assignment
  // reaches the real ones. Somebody may stand in both lists; both records are filled in.
  for (const List& list : {f_GetAll(), applicants_})
    for (const Ref& one : list)
      if (one->iId() == player->iId()) one->m_PlayerInfo = player;
  // Post and power were those of the nameless player until now, so his place has to be found
  // again.
  f_SortMemberList();
  tellOfMembers();
  tellOfApplicants();
}

// --- Members ---

void LegionPlayerPool::f_ExecuteAfterLegionMemInit(SocketCallbackDT callbacks) {
  membersLoaded_.f_Load(std::move(callbacks), [this](SocketCallbackDT answer) {
    isOld_ = true;
    ask(LegionSocketCmd::CR_LegionMemInit, std::move(answer));
  });
}

void LegionPlayerPool::f_RTC_LegionMemInitHandle(const RecordList<CMsg_LongNode>& members) {
  const EM_Change change = changeOf(members);
  // The flag is taken down only by a Start, because && does not reach the exchange otherwise. The
  // first Start after a request empties the old list; one that comes without a request only adds
  // those who are not there yet.
  if (change == EM_Change::Start && std::exchange(isOld_, false)) f_Clear();
  for (const auto& [userId] : members) {
    const Ref known = f_GetForId(userId);
    if (change == EM_Change::Removed) {
      if (known) tell(LegionNews::Left, asWritten(known->PlayerInfo().m_szName));
      f_Delete(userId);
    } else if (!known) {
      f_Save(recordOf(userId));
      // The new row is read from the back of the list, so sorting has to wait until the loop is
      // over. Somebody already listed gets neither a second row nor a second piece of news.
      if (change == EM_Change::Gained)
        tell(LegionNews::Joined, asWritten(f_GetAll().back()->PlayerInfo().m_szName));
    }
  }
  f_SortMemberList();
  tellOfMembers();
}

void LegionPlayerPool::f_RTC_UserLegionHandle(const CMsg_RTC_UserLegion& member) {
  GeneralPlayerPool& players = *pools().m_GeneralPlayerPool;
  const auto player = member.userId == session().m_iUserId ? players.f_GetSelf()
                                                           : players.f_GetForId(member.userId);
  if (!player) return MessageBox::ASSERT("军团玩家信息处理不存在玩家数据,Id:{0}", member.userId);
  // News come from the difference to what is stored, so this has to run before f_SaveLegion
  // overwrites it. With 30 stored and 80 told, the news says 50. The subtraction is done in 64
  // bits, so it cannot wrap.
  const int more = ccMath::f_ToInt(int64_t{member.todayContri} - player->m_iTodayContri);
  if (more > 0) tell(LegionNews::Contributed, asWritten(player->m_szName), more);
  // A smaller number is a higher post: from 3 to 2 is a promotion, from 2 to 3 is not. While 0 is
  // stored, no post is smaller, so the first one told makes no news.
  if (member.uPos < player->m_iLegionPostion && f_GetForId(member.userId))
    tell(LegionNews::Promoted, asWritten(player->m_szName), member.uPos);
  player->f_SaveLegion(member.uPos, member.todayContri, member.totalContri);
  f_SortMemberList();
  tellOfMembers();
}

void LegionPlayerPool::f_SortMemberList() {
  const auto place = [](const Ref& member) {
    const BasePlayerPoolDT& player = member->PlayerInfo();
    // False sorts before true, which puts the player himself first. The negated power puts the
    // stronger first within a post: -900 comes before -700. Equals keep their order, so rows do
    // not jump about at each update.
    return std::tuple(member->iId() != session().m_iUserId, player.m_iLegionPostion,
                      -int64_t{player.m_iBattlePower});
  };
  std::ranges::stable_sort(f_GetAll(), {}, place);
}

void LegionPlayerPool::tell(LegionNews::Kind kind, const std::string& who, int value) {
  constexpr std::size_t kKept = 50;
  news_.insert(news_.begin(), {kind, who, value});
  // The newest stands in front, so the cut takes the oldest: with 51 there, the last one goes. The
  // minimum keeps a shorter list from being filled up with empty news.
  news_.resize(std::min(news_.size(), kKept));
}

int LegionPlayerPool::m_iDeputyNum() const {
  return static_cast<int>(std::ranges::count(f_GetAll(), int{eLegion_Deputy}, [](const Ref& one) {
    return one->PlayerInfo().m_iLegionPostion;
  }));
}

int LegionPlayerPool::m_iTodayContriMemberNum() const {
  return static_cast<int>(std::ranges::count_if(
      f_GetAll(), [](const Ref& one) { return one->PlayerInfo().m_iTodayContri > 0; }));
}

void LegionPlayerPool::f_UpdateSelfPost(int selfPos) {
  if (selfPos != eLegion_NONE) isQuitOperate_ = false;  // he has not left it after all
  // The quit flag is cleared above this return, so a post told a second time clears it as well.
  // From here on selfPos_ is the new post, which decides() and f_CheckReddot rely on: a rise from
  // 3 to 2 asks for the applicants at once.
  if (std::exchange(selfPos_, selfPos) == selfPos) return;
  if (!decides()) applicantsLoaded_.f_Forget();  // nobody tells him of them meanwhile
  f_CheckReddot();
  tellOfMembers();
}

void LegionPlayerPool::onNextDay() {
  // Contributions are news of today only; who joined, left or rose stays.
  std::erase_if(news_, [](const LegionNews& one) { return one.kind == LegionNews::Contributed; });
  for (const Ref& member : f_GetAll())
    if (member->m_PlayerInfo) member->m_PlayerInfo->m_iTodayContri = 0;
  tellOfMembers();
}

// --- Applicants ---

bool LegionPlayerPool::decides() const {
  // The test for no post is needed: f_IsEnoughPermission takes 0 for "the player himself", would
  // read the same 0 from selfPos_, and 0 counts as higher than any post.
  return selfPos_ != eLegion_NONE &&
         LegionTool::f_IsEnoughPermission(EM_LegionOperateType::ApplicantList, false, selfPos_);
}

void LegionPlayerPool::f_ExecuteAfterApplicantList(SocketCallbackDT callbacks) {
  applicantsLoaded_.f_Load(std::move(callbacks), [this](SocketCallbackDT answer) {
    ask(LegionSocketCmd::CS_LegionApplicantList,
        f_EmptyForAnswer(*this, applicants_, std::move(answer)));
  });
}

void LegionPlayerPool::f_RTC_ApplicantListHandle(const RecordList<CMsg_LongNode>& applicants) {
  const EM_Change change = changeOf(applicants);
  for (const auto& [userId] : applicants) {
    const auto found = std::ranges::find(applicants_, userId, &LegionPlayerPoolDT::iData0);
    // Taking away somebody who is not listed and adding somebody who is both do nothing, so a list
    // told twice leaves no double rows.
    if (change == EM_Change::Removed && found != applicants_.end())
      applicants_.erase(found);
    else if (change != EM_Change::Removed && found == applicants_.end())
      applicants_.push_back(recordOf(userId));
  }
  countReddot();
  tellOfApplicants();
}

void LegionPlayerPool::countReddot() const {
  // After a fall from deputy the old applicants may still be in the list, yet the dot has to go
  // out.
  const std::size_t waiting = decides() ? applicants_.size() : 0;
  pools().m_ReddotMessagePool->f_MsgSet(EM_ReddotMsgType::LegionApplicantList,
                                        static_cast<int>(waiting));
}

void LegionPlayerPool::f_CheckReddot() {
  countReddot();
  if (decides()) f_ExecuteAfterApplicantList({});
}

// --- The end of it ---

void LegionPlayerPool::f_ProcessLegionDissolveOrQuit() {
  // Reading the flag also clears it, so a later loss is not taken for his own doing. Being kicked
  // out leaves it false and counts as Dissolve. The result must be stored before the broadcast
  // below, whose listeners may take it.
  outType_ =
      std::exchange(isQuitOperate_, false) ? EM_LegionOutType::Quit : EM_LegionOutType::Dissolve;
  membersLoaded_.f_Forget();
  applicantsLoaded_.f_Forget();
  f_Clear();
  applicants_.clear();
  news_.clear();
  // Counted after the clearing, which gives 0 even while selfPos_ still holds the old post.
  countReddot();
  uiEvents().f_Broadcast(UIMessageDef::UI_LEGION_WARN_SHOW);
}

// --- Requests ---

void LegionPlayerPool::f_LegionRespond(int64_t userId, bool isAccept, SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionRespond, std::move(callbacks), userId,
      static_cast<uint8_t>(isAccept));
}

void LegionPlayerPool::f_LegionDissolve(SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionDissolve, std::move(callbacks));
}

void LegionPlayerPool::f_LegionKickout(int64_t userId, SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionKickout, std::move(callbacks), userId);
}

// Without an answer nobody knows yet whether he has left.
void LegionPlayerPool::f_LegionQuit(SocketCallbackDT callbacks) {
  isQuitOperate_ = true;
  const ccCallback failed(this, [this, told = callbacks.m_ccCallbackFail](const Arg& code) {
    // After any other failure he is still a member, and a later loss is not his doing. After a
    // lost connection the flag stays until f_UpdateSelfPost tells of a post or the loss itself
    // arrives.
    isQuitOperate_ = code.toInt() == OR_Error_Disconnect;
    told(code);
  });
  ask(LegionSocketCmd::CS_LegionQuit, {std::move(callbacks.m_ccCallbackSuc), failed});
}

void LegionPlayerPool::f_LegionAppoint(int64_t userId, SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionAppoint, std::move(callbacks), userId);
}

void LegionPlayerPool::f_LegionDimiss(int64_t userId, SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionDismiss, std::move(callbacks), userId);
}

void LegionPlayerPool::f_LegionHandover(int64_t userId, SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionHandover, std::move(callbacks), userId);
}

void LegionPlayerPool::f_LegionImpeach(SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionImpeach, std::move(callbacks));
}
