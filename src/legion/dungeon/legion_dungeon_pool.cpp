/*
 * Keeps the player's view of the legion's dungeon: chapters with the strength of their camps,
 * tries, finished chapters and opened chests. f_Init builds the chapters from the tables, and
 * after that the server's messages fill in the changing values. Requests carry callbacks but do
 * not write results themselves; the f_GTC handlers do that, and most then call tellPages so that
 * open windows redraw. A new day, a restored connection and leaving the legion each drop or reload
 * a different part of the state.
 */
#include "legion/dungeon/legion_dungeon_pool.h"

#include <numeric>

#include "framework/game/events.h"
#include "legion/legion_infor.h"
#include "legion/legion_tool.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/general_player_pool.h"
#include "playerdata/privileges.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/base/sc_pool.h"
#include "tables/legion/legion_chapter.h"
#include "ui/ask_in_turn.h"

namespace Rules = LegionDungeonRules;

namespace {

// An int64_t holds about 9.22 * 10^18, so more than 9,000 camps at this limit can be added up.
constexpr int64_t kMostHp = 1'000'000'000'000'000;  // of a camp, so that sums of them hold

// The dungeon's pages draw themselves again on this event, so it has to follow the change of the
// values they read.
void tellPages() {
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_SELF_LEGION_INFO_UPDATE);
}

// The member pointer chooses between mHp and mHpMax. The start has to be int64_t{0}, since
// std::accumulate adds in the type of its start value and a plain 0 would make that int.
int64_t sumOf(const LegionDungeonPoolDT& chapter, int64_t LegionTollgatePoolDT::* hp) {
  return std::accumulate(
      chapter.mTollgates.begin(), chapter.mTollgates.end(), int64_t{0},
      [hp](int64_t sum, const LegionTollgatePoolDT& camp) { return sum + camp.*hp; });
}

LegionTollgateBoxes closedBoxes(int chapter, int camp) {
  LegionTollgateBoxes chests{.awards = Rules::f_GetBoxAwards(Rules::f_GetTollgate(chapter, camp))};
  // Chests are numbered on across all awards: awards with 2 and 3 boxes give chests 1 to 5. Each
  // number is the place in the vector plus one, and f_GTC_InitTollgateHandle relies on that to
  // find a chest.
  for (const Rules::BoxAward& award : chests.awards)
    for (int i = 0; i < award.boxes; ++i)
      chests.boxes.push_back({.m_iIdx = static_cast<int>(chests.boxes.size()) + 1});
  return chests;
}

}  // namespace

int64_t LegionDungeonPoolDT::mTotalHp() const {
  return sumOf(*this, &LegionTollgatePoolDT::mHp);
}

int64_t LegionDungeonPoolDT::mTotalHpMax() const {
  return sumOf(*this, &LegionTollgatePoolDT::mHpMax);
}

// A closed chest has no m_cAwardTemplate, so it counts for no award.
int LegionTollgateBoxes::f_GetOpened(int award) const {
  return static_cast<int>(std::ranges::count_if(boxes, [award](const LegionTollgateBox& box) {
    return box.m_cAwardTemplate && box.m_cAwardTemplate->number == award;
  }));
}

// --- Its life ---

void LegionDungeonPool::f_Init() {
  for (const LegionChapterDT* row : tables().m_LegionChapterSC.f_GetAll()) {
    const auto chapter = std::make_shared<LegionDungeonPoolDT>();
    chapter->iId(row->iId);
    chapter->mChapterTemplate = row;
    // Camps are numbered from 1, as ++camp runs before the first lookup. The tables give only the
    // full strength; what is left comes with f_GTC_InitChapterHandle.
    for (int camp = 0; LegionTollgatePoolDT & one : chapter->mTollgates) {
      const LegionTollgateDT& tollgate = Rules::f_GetTollgate(row->iId, ++camp);
      one = {.mTollgateTemplate = &tollgate,
             .mChapterId = row->iId,
             .mCamp = camp,
             .mHpMax = Rules::f_GetHp(tollgate)};
    }
    f_Save(chapter);
  }
  gameEvents().f_AddListener(MessageDef::TheNextDay,
                             {this, &LegionDungeonPool::f_UpdateDataByNextDay});
  gameEvents().f_AddListener(MessageDef::TheLineIsBack, {this, &LegionDungeonPool::onLineBack});
  gameEvents().f_AddListener(MessageDef::LEGION_DISSOLVE_OR_QUIT,
                             {this, &LegionDungeonPool::forget});
}

void LegionDungeonPool::RegSocketMessage() {
  using Command = LegionSocketCmd;
  using Pool = LegionDungeonPool;
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(Command::SC_LegionDungeonInitChapter, this, &Pool::f_GTC_InitChapterHandle);
  game.f_RegMessage(Command::SC_LegionDungeonInitFiniChapter, this,
                    &Pool::f_GTC_InitFiniChapterHandle);
  game.f_RegMessage(Command::SC_LegionDungeonInitTollgate, this, &Pool::f_GTC_InitTollgateHandle);
  game.f_RegMessage(Command::SC_LegionDungeonChallengeRet, this, &Pool::f_GTC_ChallengeRetHandle);
  game.f_RegMessage(Command::SC_LegionDungeonTimes, this, &Pool::f_GTC_DungeonTimesHandle);
}

// The chests are cleared before onLineBack runs, so it finds none to ask about and reloads just
// the finished chapters and the current one.
void LegionDungeonPool::f_UpdateDataByNextDay() {
  times_ = {};
  finished_.clear();
  boxes_.clear();
  onLineBack();
}

// A blow may have counted whose answer was lost, or a chest have been opened.
void LegionDungeonPool::onLineBack() {
  constexpr int kTen = 10;
  // A current chapter of 0 means that none has been told or the legion was left, so there is
  // nothing to refresh.
  if (current_ != 0) f_InitFiniChapterAndInitCurChapter({});
  // A key holds the chapter in front and the camp as its last digit. Keys 42 and 43 both give
  // chapter 4, and the set makes sure that it is asked for once.
  std::set<int> chapters;
  for (const auto& [camp, chests] : boxes_) chapters.insert(camp / kTen);
  for (const int chapter : chapters) f_InitTollgates(chapter, {});
}

// What he has fought and bought today counts in every legion.
void LegionDungeonPool::forget() {
  current_ = passed_ = 0;
  isBack_ = false;
  finished_.clear();
  boxes_.clear();
  // Has to follow the reset of passed_, so that the red dot for a former legion's awards goes out.
  f_UpdateChapterAward();
}

// --- Chapters ---

void LegionDungeonPool::f_GTC_InitChapterHandle(const CMsg_GTC_LegionDungeonInitChapter& chapter) {
  const Ref kept = f_GetForId(chapter.chapId);
  if (!kept)
    return MessageBox::ASSERT("LegionDungeonInitChapter 处理不存在的副本数据,Id:{0}",
                              chapter.chapId);
  for (std::size_t i = 0; i < kept->mTollgates.size(); ++i) {
    // A negative strength becomes 0, which reads as beaten, and one above kMostHp is cut to it, so
    // that the totals cannot overflow.
    kept->mTollgates[i].mHp = std::clamp(chapter.hpKillerNode[i].hp, int64_t{0}, kMostHp);
    kept->mTollgates[i].mKillerId = chapter.hpKillerNode[i].killer;
    meet(chapter.hpKillerNode[i].killer);
  }
  tellPages();
}

void LegionDungeonPool::f_GTC_InitFiniChapterHandle(const RecordList<CMsg_ByteNode>& finished) {
  // The first three values are the current chapter, the last passed one and the reset flag; the
  // records list what was finished today. The old chapter is kept for the comparison at the end: a
  // change from 4 to 5 asks for the camps of 5, while a start from 0 does not.
  const int before = std::exchange(current_, finished.values[0]);
  passed_ = finished.values[1];
  isBack_ = finished.values[2] != 0;
  finished_.clear();
  for (const CMsg_ByteNode& chapter : finished) finished_.push_back(chapter.value1);
  f_UpdateChapterAward();
  tellPages();
  // How its camps stand has not been told yet. Pages ask for the first one.
  if (before != 0 && before != current_) f_InitChapter(current_, {});
}

// A forecast from the pool's own values and the level of the legion. The flag is a parameter, so
// the reset window can show both choices before one is sent.
int LegionDungeonPool::f_GetResetChapter(bool isBack) const {
  const int level = pools().m_LegionInfor->f_getUserLegion()->Lv;
  return Rules::f_GetNextChapter({.current = current_,
                                  .passed = passed_,
                                  .limit = LegionTool::f_GetChapterLimit(level),
                                  .isBack = isBack});
}

bool LegionDungeonPool::f_IsFinisChapterToday(int chapter) const {
  return std::ranges::find(finished_, chapter) != finished_.end();
}

// Chests belong to the current chapter and to those finished today; other chapters are refused
// even if they were passed long ago.
bool LegionDungeonPool::f_IsOpenForChests(int chapter) const {
  return chapter == current_ || f_IsFinisChapterToday(chapter);
}

int LegionDungeonPool::m_iAwardChapter() const {
  return pools().m_LegionInfor->m_iAwardChapter();
}

// Lights the dot while a passed chapter has an award left: 6 passed and 4 taken lights it, 6 and 6
// does not. It must run again whenever either number changes.
void LegionDungeonPool::f_UpdateChapterAward() const {
  pools().m_ReddotMessagePool->f_MsgSet(EM_ReddotMsgType::LegionChapetAward,
                                        m_iAwardChapter() < passed_);
}

// The server names players by their ids only.
void LegionDungeonPool::meet(int64_t player) {
  // An id of 0 means that there is no player, and one's own data needs no request. The pages are
  // drawn again once the answer is there, as they were drawn without it before.
  if (player != 0 && player != session().m_iUserId)
    pools().m_GeneralPlayerPool->f_ReadInfor(player, EM_ReadPlayerStep::Base,
                                             {this, [] { tellPages(); }});
}

// Sets the dot from what is known already. For a member the answer to the request then sets it
// once more through f_GTC_InitFiniChapterHandle.
void LegionDungeonPool::f_CheckReddot() {
  f_UpdateChapterAward();
  if (pools().m_LegionInfor->f_IsMember()) f_InitFiniChapter({});
}

// --- Tries ---

void LegionDungeonPool::f_GTC_DungeonTimesHandle(const CMsg_GTC_LegionDungeonTimes& times) {
  times_ = times;
  tellPages();
}

// The regained tries come from the clock, so the result can rise without a message. If kTries were
// 3, then 1 bought, 2 regained and 4 used would leave 3 + 1 + 2 - 4 = 2.
int LegionDungeonPool::f_GetLeftTimes() const {
  return Rules::kTries + times_.uBuyTimes + Rules::f_GetRegained(BaseSocket::f_GetServerTime()) -
         times_.uTimes;
}

int LegionDungeonPool::m_iDungeonBuyTimesLimit() {
  return GetTimesByVip(EM_VipPrivilege::LegionFights, pools().m_UserData->m_iVipLv());
}

// Keeps the result for the window after the fight and does not call tellPages. The flag tells that
// the result belongs to the latest f_Challenge.
void LegionDungeonPool::f_GTC_ChallengeRetHandle(const CMsg_GTC_LegionDungeonChallengeRet& result) {
  m_bChallengeFinish = true;
  m_sChallengeRet = result;
}

// --- Chests ---

LegionTollgateBoxes& LegionDungeonPool::f_GetBoxes(int chapter, int camp) {
  // A new camp starts with all its chests closed, and a known one keeps what was opened. The entry
  // also makes onLineBack ask about this chapter. The reference must not be kept over a new day or
  // the loss of the legion, as both clear the map.
  const auto [chests, isNew] = boxes_.try_emplace(Rules::f_GetKey(chapter, camp));
  if (isNew) chests->second = closedBoxes(chapter, camp);
  return chests->second;
}

// A chest that was opened stays so until the next day, whatever becomes of a request.
void LegionDungeonPool::f_GTC_InitTollgateHandle(const RecordList<CMsg_AwardInfoNode>& opened) {
  constexpr int kTen = 10;
  // The first value is the key of the camp: 123 is chapter 12, camp 3.
  LegionTollgateBoxes& chests = f_GetBoxes(opened.values[0] / kTen, opened.values[0] % kTen);
  for (const auto& [idx, userId, awardIdx] : opened) {
    const auto award = std::ranges::find(chests.awards, int{awardIdx}, &Rules::BoxAward::number);
    // Chest numbers run from 1 to the size, hence the - 1u below. A record with a wrong chest or
    // award is reported and passed over, and the rest are still taken in.
    if (idx < 1 || idx > chests.boxes.size()) {
      MessageBox::ASSERT("军团副本关卡奖励Idx超出范围");
    } else if (award == chests.awards.end()) {
      MessageBox::ASSERT("军团副本关卡奖励AwardIdx超出范围");
    } else {
      chests.boxes[idx - 1u] = {.m_iIdx = idx, .m_iGetPlayer = userId, .m_cAwardTemplate = *award};
      // One chest of a camp is all a player gets, so his own record shuts the others to him until
      // the entry is built anew.
      if (userId == session().m_iUserId) chests.canOpen = false;
      meet(userId);
    }
  }
  tellPages();
}

// --- Requests ---

void LegionDungeonPool::f_InitFiniChapter(SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionDungeonInitFiniChapter, std::move(callbacks));
}

// The chapter travels as one byte, so ids up to 255 fit.
void LegionDungeonPool::f_InitChapter(int chapter, SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionDungeonInitChapter, std::move(callbacks),
      static_cast<uint8_t>(chapter));
}

// The second step reads current_ when it runs, after the first answer has set it. Were the number
// taken here, the camps of the old chapter would be loaded on a new day.
void LegionDungeonPool::f_InitFiniChapterAndInitCurChapter(SocketCallbackDT callbacks) {
  f_AskInTurn({[this](SocketCallbackDT answer) { f_InitFiniChapter(std::move(answer)); },
               [this](SocketCallbackDT answer) { f_InitChapter(current_, std::move(answer)); }},
              std::move(callbacks));
}

// Asks about beaten camps only, one after another. Each step keeps its own copy of the camp
// because it runs after this loop has ended. An unknown chapter gives no steps, and the callbacks
// are still handed on.
void LegionDungeonPool::f_InitTollgates(int chapter, SocketCallbackDT callbacks) {
  std::vector<RequestStep> steps;
  if (const Ref kept = f_GetForId(chapter))
    for (const LegionTollgatePoolDT& camp : kept->mTollgates)
      if (camp.f_IsBeaten())
        steps.push_back(
            [this, camp](SocketCallbackDT answer) { f_InitTollgate(camp, std::move(answer)); });
  f_AskInTurn(std::move(steps), std::move(callbacks));
}

void LegionDungeonPool::f_InitTollgate(const LegionTollgatePoolDT& camp,
                                       SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionDungeonInitTollgate, std::move(callbacks),
      Rules::f_GetKey(camp.mChapterId, camp.mCamp));
}

void LegionDungeonPool::f_Challenge(int camp, SocketCallbackDT callbacks) {
  // Cleared before the request goes out, so that the end of an earlier fight is not taken for the
  // end of this one.
  m_bChallengeFinish = false;
  ask(LegionSocketCmd::CS_LegionDungeonChallenge, std::move(callbacks), static_cast<uint8_t>(camp));
}

void LegionDungeonPool::f_TollgateAward(int chapter, int camp, int box,
                                        SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionDungeonTollgateAward, std::move(callbacks),
      Rules::f_GetKey(chapter, camp), static_cast<uint8_t>(box));
}

void LegionDungeonPool::f_ChapterAward(int chapter, SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionDungeonChapterAward, std::move(callbacks),
      static_cast<uint8_t>(chapter));
}

void LegionDungeonPool::f_ResetForServer(bool isBack, SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionDungeonReset, std::move(callbacks), static_cast<uint8_t>(isBack));
}

// Leaves times_ as it is; the new count arrives through f_GTC_DungeonTimesHandle.
void LegionDungeonPool::f_BuyDungeonTimes(int times, SocketCallbackDT callbacks) {
  ask(LegionSocketCmd::CS_LegionDungeonTimes, std::move(callbacks), static_cast<uint8_t>(times));
}
