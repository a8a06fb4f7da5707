/*
 * Keeps the player's own legion, the list of legions he could join and his applications, and sends
 * the requests that change them. Requests leave through ask, while the data comes back in separate
 * messages whose handlers fill the records and tell the pages. His membership, own_, steers the
 * rest: a change of its legion id replaces the own record, broadcasts that he left an earlier
 * legion, and asks for the new one. Work that needs this state goes through
 * f_ExecuteAfterLegionInit, which waits for the membership first and then for the legion.
 */
#include "legion/legion_infor.h"

#include <limits>
#include <tuple>

#include "framework/events/time_event.h"
#include "framework/game/events.h"
#include "legion/battle/legion_battle_pool.h"
#include "legion/dungeon/legion_dungeon_pool.h"
#include "legion/legion_player_pool.h"
#include "legion/legion_tool.h"
#include "legion/packets/legion_red_packet_pool.h"
#include "net/conn/ask.h"
#include "net/conn/chat_socket.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/digits.h"
#include "playerdata/lists/empty_for_answer.h"
#include "playerdata/lists/list_pool.h"
#include "playerdata/user_data_unit.h"
#include "services/moments.h"
#include "ui/ui_tool.h"

namespace {

constexpr int kOwnLegion = 0;  // in place of a page of the list; those count from 1
constexpr int32_t kAll = 1;    // that requests for information carry

void tellPages() {
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_SELF_LEGION_INFO_UPDATE);
}

FixedField nameField(std::string_view name) {
  return {name, LegionConst::LEGION_NAME_BYTE_NUM};
}

// The text counts as written once the server has taken it.
SocketCallbackDT thenWrite(std::string& place, const std::string& text,
                           const LegionInfor::Ref& legion, SocketCallbackDT callbacks) {
  const auto write = [&place, text, legion, done = callbacks.m_ccCallbackSuc](const Arg& result) {
    place = text;
    done(result);
  };
  return {write, callbacks.m_ccCallbackFail};
}

}  // namespace

LegionInfor::LegionInfor()
    : legions_({.isFresh = PageRule::forSeconds(LegionConst::LEGION_LIST_TIME_DIS),
                .rows = LegionConst::LEGION_LIST_NUM_PRE_PAGE,
                .pages = std::numeric_limits<int>::max(),
                .lastsWhileRead = true},
               [this](int page, SocketCallbackDT answer) { onListPage(page, std::move(answer)); }) {
}

void LegionInfor::f_Init() {
  // This class raises the event itself, in f_GTC_UserLegionInitHandle, and clears its lists by way
  // of it.
  gameEvents().f_AddListener(MessageDef::LEGION_DISSOLVE_OR_QUIT,
                             {this, &LegionInfor::f_ProcessLegionDissolveOrQuit});
  gameEvents().f_AddListener(MessageDef::TheNextDay, {this, &LegionInfor::onNextDay});
  gameEvents().f_AddListener(MessageDef::TheLineIsBack, {this, &LegionInfor::askForOfferings});
}

void LegionInfor::RegSocketMessage() {
  // Membership, offerings and applications come over the game socket; descriptions of legions and
  // search results come over the chat socket.
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(LegionSocketCmd::SC_UserLegionInit, this,
                    &LegionInfor::f_GTC_UserLegionInitHandle);
  game.f_RegMessage(LegionSocketCmd::SC_LegionInit, this, &LegionInfor::SaveLegionSacrifice);
  game.f_RegMessage(LegionSocketCmd::SC_LegionApplyList, this,
                    &LegionInfor::f_GTC_LegionApplyListHandle);
  ChatSocket& chat = ChatSocket::GetInstance();
  chat.f_RegMessage(LegionSocketCmd::RC_LegionInfo, this, &LegionInfor::f_RTC_LegionInfoHandle);
  chat.f_RegMessage(LegionSocketCmd::RC_LegionSearchByName, this,
                    &LegionInfor::f_RTC_SearchLegionHandle);
}

// --- His own ---

void LegionInfor::f_ExecuteAfterLegionInit(SocketCallbackDT callbacks) {
  ownLoaded_.f_Load(std::move(callbacks), [this](const SocketCallbackDT& answer) {
    const auto next = [this, answer](const Arg& result) {
      // Decided when the answer is in, not when the question is sent. A member's callbacks wait
      // for the record of his legion too; for anybody else they run at once.
      f_IsMember() ? askForLegion(answer) : answer.m_ccCallbackSuc(result);
    };
    ask(LegionSocketCmd::CS_UserLegionInit, {{this, next}, answer.m_ccCallbackFail});
  });
}

void LegionInfor::f_CheckReddot() {
  const auto count = [] {
    pools().m_LegionPlayerPool->f_CheckReddot();
    pools().m_LegionRedPacketPool->f_CheckReddot();
    pools().m_LegionDungeonPool->f_CheckReddot();
    pools().m_LegionBattlePool->f_CheckState();
  };
  // Without a failure handler: when loading fails, the counts stay as they are.
  f_ExecuteAfterLegionInit({{this, count}, {}});
}

void LegionInfor::askForLegion(SocketCallbackDT callbacks) {
  legionLoaded_.f_Load(std::move(callbacks), [](SocketCallbackDT answer) {
    ask(LegionSocketCmd::CR_LegionInfo, std::move(answer), kOwnLegion);
  });
}

void LegionInfor::f_GTC_UserLegionInitHandle(const CMsg_GTC_UserLegionInit& own) {
  // Stores the new state and yields the old id in one step, so whatever is called from here on
  // already reads the new membership.
  const int64_t before = std::exchange(own_, own).legionId;
  pools().m_LegionPlayerPool->f_UpdateSelfPost(own.pos);
  // From 0 to 7 it only asks for the legion, from 7 to 0 it only broadcasts the leaving, and from
  // 7 to 9 it does both. The same id again keeps the record and refreshes only the post and what
  // depends on it.
  if (before != own.legionId) {
    // A new record rather than a cleared one, since callbacks under way may still hold the old
    // one.
    legion_ = std::make_shared<LegionInfoPoolDT>();
    legion_->iId(own.legionId);
    sacrifice_ = 0;
    // Has to come before askForLegion, which would otherwise take the former legion's answer as
    // still valid.
    legionLoaded_.f_Forget();
    if (before != 0) gameEvents().f_Broadcast(MessageDef::LEGION_DISSOLVE_OR_QUIT);
    if (own.legionId != 0) askForLegion({});
  }
  pools().m_LegionDungeonPool->f_UpdateChapterAward();
  Moments::call(moments().roleChanges);
  tellPages();
}

// The records in known_ stay, so a legion can still be found by its id.
void LegionInfor::f_ProcessLegionDissolveOrQuit() {
  legions_.f_Forget();
  applyingLoaded_.f_Forget();
  applying_.clear();
}

// Whoever is there at midnight can offer and take red packets again.
void LegionInfor::onNextDay() {
  // Forgotten first, so that f_CheckReddot really asks the server again instead of using
  // yesterday's answer.
  ownLoaded_.f_Forget();
  f_CheckReddot();
  askForOfferings();
}

void LegionInfor::askForOfferings() {
  if (f_IsMember()) f_SendSacrificeInfo({});
}

bool LegionInfor::f_IsJoinAgainTime() const {
  return BaseSocket::f_GetServerTime() - own_.ioTime > LegionConst::LEGION_JOIN_AGAIN_TIME_DIS;
}

// --- Offerings ---

// A digit for each, the first box in front: 1000 = only that one.
bool LegionInfor::f_IsBoxTaken(int box) const {
  // Boxes count from 1 and digits from 0, hence the subtraction: box 1 reads the digit in front.
  constexpr int kBoxes = 4;
  return f_GetDigit(own_.SacrificeAward, kBoxes, box - 1) != 0;
}

void LegionInfor::SaveLegionSacrifice(const SC_LegionInit& sacrifice) {
  sacrifice_ = sacrifice.uSacrifice;
  // Level and experience come along with the offerings, so the own record is brought up to date
  // without asking for the legion.
  legion_->Lv = sacrifice.level;
  legion_->Exp = sacrifice.exp;
  tellPages();
}

void LegionInfor::f_SendSacrificeInfo(SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionInit, std::move(callbacks), kAll);
}

// --- Those that he could join ---

void LegionInfor::onListPage(int page, SocketCallbackDT answer) {
  // Legion messages look alike whatever asked for them. This flag tells f_RTC_LegionInfoHandle to
  // add what arrives to the list.
  isListing_ = true;
  const auto then = [this](ccCallback step) -> ccCallback {
    return {this, [this, step = std::move(step)](const Arg& result) {
              // Lowered before the step, because the step may ask for another page and raise it
              // again. Both callbacks are wrapped, so a failure lowers it too.
              isListing_ = false;
              step(result);
            }};
  };
  ask(LegionSocketCmd::CR_LegionInfo,
      {then(std::move(answer.m_ccCallbackSuc)), then(std::move(answer.m_ccCallbackFail))},
      page + 1);
}

void LegionInfor::f_RTC_LegionInfoHandle(const RecordList<CMsg_RTC_LegionInfo>& legions) {
  const auto update = [&](const CMsg_RTC_LegionInfo& message) {
    // The own legion has its separate record and goes neither into known_ nor into the list.
    if (message.id == own_.legionId) {
      legion_->f_UpdateInfo(message, legions.text);
      return tellPages();
    }
    // Makes an empty entry for an unknown id, filled on the next line. A known record is updated
    // in place, so whoever holds it sees the change.
    Ref& legion = known_[message.id];
    if (!legion) legion = std::make_shared<LegionInfoPoolDT>();
    legion->f_UpdateInfo(message, legions.text);
    const auto& all = legions_.f_GetAll();
    // Compares handles, which is enough as known_ holds one record for an id. A legion that turns
    // up on two pages is listed once.
    if (isListing_ && std::ranges::find(all, legion) == all.end()) legions_.f_Add(legion);
  };
  std::ranges::for_each(legions, update);
}

void LegionInfor::f_RTC_SearchLegionHandle(const RecordList<CMsg_RTC_LegionInfo>& legions) {
  // A search result goes into a record of its own and leaves the list and known_ alone. Of several
  // results the last one stays.
  for (const CMsg_RTC_LegionInfo& message : legions) found_->f_UpdateInfo(message, legions.text);
}

LegionInfor::Ref LegionInfor::f_LegionSerch(int64_t id) const {
  // Without the test for 0, a player in no legion would get the blank own record for id 0. An id
  // not heard of yet gives null.
  if (id != 0 && id == own_.legionId) return legion_;
  const auto legion = known_.find(id);
  return legion == known_.end() ? nullptr : legion->second;
}

void LegionInfor::f_SortLegionList() {
  const int level = pools().m_UserData->f_GetProperty(eUserAttr_Level);
  const auto place = [this, level](const Ref& legion) {
    // False sorts before true: first those he has applied to, then those that would take him, then
    // the higher level, as -5 comes before -3. The earlier founding and lastly the id settle what
    // is still equal, so the order does not waver between sorts.
    return std::tuple(!f_CheckIsApplying(legion->iId()), !legion->f_Takes(level), -legion->Lv,
                      legion->FoundTime, legion->iId());
  };
  legions_.f_Sort([&](const Ref& a, const Ref& b) { return place(a) < place(b); });
}

void LegionInfor::f_ExecuteAfterApplyList(SocketCallbackDT callbacks) {
  applyingLoaded_.f_Load(std::move(callbacks), [this](SocketCallbackDT answer) {
    ask(LegionSocketCmd::CS_LegionApplyList, f_EmptyForAnswer(*this, applying_, std::move(answer)));
  });
}

void LegionInfor::f_GTC_LegionApplyListHandle(const RecordList<CMsg_LongNode>& legions) {
  const auto change = static_cast<EM_Change>(legions.values[2]);
  // Checked before the set is touched, so an unknown kind of change alters nothing.
  if (change != EM_Change::Start && change != EM_Change::Gained && change != EM_Change::Removed)
    return MessageBox::ASSERT("军团申请列表（无军团）信息存在错误的节点类型");
  for (const auto& [id] : legions) {
    if (change != EM_Change::Removed) {
      // Start and Gained are treated alike, and an id that is already there does no harm.
      applying_.insert(id);
    } else if (applying_.erase(id) > 0) {
      // One that takes him removes it as well, and he may hear of that first.
      constexpr double kSettled = 0.5;  // seconds
      // Looked up now, not after the delay, and the name is kept by value. A legion not heard of
      // gets a general word in its place.
      const Ref legion = f_LegionSerch(id);
      const auto tell = [this, name = legion ? legion->LegionName : "军团"] {
        // Asked after the delay: if he has become a member by then, the removal was an acceptance
        // and nothing is said.
        if (!f_IsMember()) UITool::Ui_Trip(formatted("{0}婉拒了你的申请", name));
      };
      ccTimeEvent::GetInstance().f_RegEvent(kSettled, false, {}, {this, tell});
    }
  }
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_LEGION_SELf_LEGION_APPLY_LIST_UPDATE);
}

// --- Requests ---

void LegionInfor::f_LegionFound(uint8_t iconId, uint8_t frameId, std::string_view name,
                                SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionFound, std::move(callbacks), iconId, frameId, nameField(name));
}

void LegionInfor::f_LegionApply(int64_t legionId, SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionApply, std::move(callbacks), legionId);
}

void LegionInfor::f_LegionDisapply(int64_t legionId, SocketCallbackDT callbacks) {
  applying_.erase(legionId);  // so that the server's news of it is no refusal
  // Puts the application back when the server does not withdraw it, before the caller hears of the
  // failure.
  const auto failed = [this, legionId, tell = callbacks.m_ccCallbackFail](const Arg& code) {
    applying_.insert(legionId);
    tell(code);
  };
  ask(LegionSocketCmd::CS_LegionDisapply, {callbacks.m_ccCallbackSuc, {this, failed}}, legionId);
}

void LegionInfor::f_LegionSearch(std::string_view name, SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CR_LegionSearchByName, std::move(callbacks), nameField(name));
}

void LegionInfor::f_LegionNotice(const std::string& notice, SocketCallbackDT callbacks) {
  constexpr int kField = 80;
  // The place to write is fixed when the request leaves, not when the answer comes.
  ask(LegionSocketCmd::CS_Notice, thenWrite(legion_->Notice, notice, legion_, std::move(callbacks)),
      FixedField{notice, kField});
}

void LegionInfor::f_LegionManifesto(const std::string& manifesto, SocketCallbackDT callbacks) {
  constexpr int kField = 40;
  ask(LegionSocketCmd::CS_Manifesto,
      thenWrite(legion_->Manifesto, manifesto, legion_, std::move(callbacks)),
      FixedField{manifesto, kField});
}

void LegionInfor::f_LegionUpLv(SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionUpLevel, std::move(callbacks), kAll);
}

void LegionInfor::f_SendSacrifice(int kind, SocketCallbackDT callbacks) {
  // The message carries a single byte, so the kind must lie between 0 and 255. The same goes for
  // the box below.
  ask(LegionSocketCmd::CS_LegionSacrifice, std::move(callbacks), static_cast<uint8_t>(kind));
}

void LegionInfor::f_SendGetBox(int box, SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionSacrificeAward, std::move(callbacks), static_cast<uint8_t>(box));
}
