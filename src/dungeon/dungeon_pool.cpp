/*
 * Builds a record for every chapter and stage from the tables, lays the server's progress over
 * them, and answers what is open, passed, sweepable or waiting to be taken. Chapters are grouped
 * by kind, and a chapter's index in its group is compared with passIdx_, which rises as chapters
 * are passed; the locks and the next stage follow from that. Stages are loaded chapter by chapter
 * on demand, and mInitByServer says whether that has happened. Requests that change state here
 * wrap the caller's success callback, so the state is right before the caller hears of it.
 */
#include "dungeon/dungeon_pool.h"

#include <numeric>

#include "framework/game/events.h"
#include "framework/util/math.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/achievement.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/digits.h"
#include "playerdata/player_level_info.h"
#include "playerdata/privileges.h"
#include "playerdata/properties/game_formula.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/user_data_unit.h"
#include "services/static_value.h"
#include "tables/base/sc_pool.h"
#include "tables/game/game_param_const.h"
#include "ui/dialog/dialog_pool.h"
#include "ui/ui_tool.h"

namespace {

// A legend chapter counts as passed after so many stages. Those behind them can be fought once.
constexpr int kLegendStages = GameParamConst::LegendDungeonRestIdx;

constexpr const char* kOpensAfter = "请通关第{0}章：{1}";
constexpr const char* kOpensAfterMain = "请通关主线第{0}章：{1}";

}  // namespace

// These are totals and not steps, so taking the same message twice does no harm.
void DungeonTollgatePoolDT::f_UpdateInfo(const SC_DungeonTollgateInfo& message) {
  mStarNum = message.uStars;
  mBoxTimes = message.boxTimes;
  mTimes = message.times;
  mResetTimes = message.resetTimes;
}

// The order of the tests matters: a box that has been taken still belongs to a stage with stars,
// so AlreadyGet has to be asked before CanGet.
EM_BoxGetState DungeonTollgatePoolDT::f_GetBoxState() const {
  using enum EM_BoxGetState;
  if (mTollgateTemplate->iBoxId < 1) return Invalid;
  return mBoxTimes > 0 ? AlreadyGet : mStarNum > 0 ? CanGet : Lock;
}

bool DungeonTollgatePoolDT::isLegendFight() const {
  return isLegend() && mIndex < kLegendStages;
}

BattleCommonConfig DungeonTollgatePoolDT::f_GetFight() const {
  return {static_cast<EM_Fight_Enum>(mChapterType), mChapterId, mTollgateTemplate->iId};
}

// The kind goes into iData1, from where m_eType() reads it back.
DungeonPoolDT::DungeonPoolDT(const DungeonChapterDT& row, int index)
    : m_ChapterTemplate(&row), mIndex(index) {
  iId(row.iId);
  iData1(row.iChapterType);
  // mTollgateMaxNum() is read before the stage is added, so it is that stage's index. An id that
  // the tables lack is reported and leaves no gap: of three ids with the second missing, the
  // others get the indexes 0 and 1.
  for (const int id : ccMath::f_String2ArrayInt(row.szTollgateId, ";")) {
    if (const DungeonTollgateDT* stage = tables().m_DungeonTollgateSC.f_GetSC(id))
      mTollgateList.push_back({stage, row.iChapterType, row.iId, mTollgateMaxNum()});
    else
      MessageBox::ASSERT("DungeonTollgateSC 不存在此数据,ChapterId:{0}, TollgateId:{1}", row.iId,
                         id);
  }
}

void DungeonPoolDT::f_UpdateInfo(const SC_DungeonChapterInfo& message) {
  mTollgatePassNum = message.uTollgates;
  mToBoxGetNum = message.uToBoxGetNum;
  mStarNum = message.uStars;
  // The flag holds one digit for each star box; any digit but 0 means that the box has been taken.
  for (int box = 0; box < kStarBoxes; ++box)
    mBoxGet.at(box) = f_GetDigit(message.uBoxFlag, kStarBoxes, box) != 0;
}

int DungeonPoolDT::f_GetMaxStarNum() const {
  return GameParamConst::StarNumPreTollgate * mTollgateMaxNum();
}

bool DungeonPoolDT::isPassed() const {
  // The smaller number is used for legend chapters, so that one with fewer stages than
  // kLegendStages can be passed at all.
  const int all = mTollgateMaxNum();
  return mTollgatePassNum >=
         (m_eType() == EM_DungeonType::Legend ? std::min(all, kLegendStages) : all);
}

// The pointer leads into mTollgateList itself, so changes through it change the chapter, and it
// must not outlive that list.
DungeonTollgatePoolDT* DungeonPoolDT::f_GetTollgateData(int tollgateId) {
  const auto stage = std::ranges::find(
      mTollgateList, tollgateId,
      [](const DungeonTollgatePoolDT& one) { return one.mTollgateTemplate->iId; });
  return stage == mTollgateList.end() ? nullptr : &*stage;
}

ScoreBox DungeonPoolDT::f_GetStarBox(int index) const {
  using enum EM_BoxGetState;
  const DungeonChapterDT& row = *m_ChapterTemplate;
  const ScoreBox boxes[kStarBoxes] = {
      {row.iBox1, row.iNeedStar1}, {row.iBox2, row.iNeedStar2}, {row.iBox3, row.iNeedStar3}};
  // The index counts from 0 and has to be below kStarBoxes; it is not checked here.
  ScoreBox box = boxes[index];
  // A box that needs no stars does not exist. With a need of 10, nine stars give Lock and ten give
  // CanGet, unless the box has been taken.
  box.state = box.need < 1           ? Invalid
              : mBoxGet.at(index)    ? AlreadyGet
              : mStarNum >= box.need ? CanGet
                                     : Lock;
  return box;
}

bool DungeonPoolDT::f_CheckHasBoxCanGet() const {
  // The server's number is capped by the size of the list, or the count below would run past its
  // end.
  const int passed = std::min(mTollgatePassNum, mTollgateMaxNum());
  const auto boxes = std::count_if(
      mTollgateList.begin(), mTollgateList.begin() + passed,
      [](const DungeonTollgatePoolDT& stage) { return stage.mTollgateTemplate->iBoxId > 0; });
  // This needs only the chapter's own numbers and the tables, so it works before the stages have
  // been loaded. With five stages passed, two of them with a box and one box taken, 1 < 2 tells
  // that one is waiting.
  if (mToBoxGetNum < boxes) return true;
  for (int i = 0; i < kStarBoxes; ++i)
    if (f_GetStarBox(i).state == EM_BoxGetState::CanGet) return true;
  return false;
}

void DungeonPool::f_Init() {
  for (const DungeonChapterDT* row : tables().m_DungeonChapterSC.f_GetAll()) {
    List& sameKind = byType_[static_cast<EM_DungeonType>(row->iChapterType)];
    // The size before adding is the chapter's index among its kind, so the order of the table
    // decides which chapter follows which. The pool and byType_ share the same record.
    const auto chapter = std::make_shared<DungeonPoolDT>(*row, static_cast<int>(sameKind.size()));
    f_Save(chapter);
    sameKind.push_back(chapter);
  }
  gameEvents().f_AddListener(MessageDef::TheNextDay, {this, &DungeonPool::onNextDay});
  gameEvents().f_AddListener(MessageDef::TheLineIsBack, {this, &DungeonPool::onLineBack});
}

void DungeonPool::RegSocketMessage() {
  // The base class has the message of the chapters, whose command it got in the constructor; the
  // others are added here.
  ListPool::RegSocketMessage();
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(SocketCommand::SC_DungeonTollgate, this, &DungeonPool::onTollgates);
  game.f_RegMessage(SocketCommand::SC_DungeonFinish, this, &DungeonPool::onFinish);
  game.f_RegMessage(SocketCommand::SC_DungeonLegend, this, &DungeonPool::onLegend);
}

// --- Progress ---

const DungeonPool::List& DungeonPool::f_GetChapters(EM_DungeonType type) const {
  // A kind without chapters gets this lasting empty list, so the reference stays valid and the
  // lookup adds nothing to the map.
  static const List none;
  const auto chapters = byType_.find(type);
  return chapters == byType_.end() ? none : chapters->second;
}

std::string DungeonPool::f_GetChapterName(EM_DungeonType type, int index) const {
  const List& chapters = f_GetChapters(type);
  const bool isThere = index >= 0 && index < static_cast<int>(chapters.size());
  return isThere ? std::string(chapters[index]->m_ChapterTemplate->szChapterName) : "";
}

// 0 means the first chapter, also when nothing has been passed yet. Once all chapters of a kind
// are passed, it is one past the last index.
int DungeonPool::f_GetPassIdx(EM_DungeonType type) const {
  const auto index = passIdx_.find(type);
  return index == passIdx_.end() ? 0 : index->second;
}

int DungeonPool::f_GetFightChapterIdx(EM_DungeonType type, int chapterIdx) const {
  int index = chapterIdx != 0 ? chapterIdx : f_GetPassIdx(type);
  // An elite or legend chapter opens only when the main chapter with its index is passed, so the
  // last open one is one below the main index. With 4 for elite and 3 for main, the result is 2.
  if (type != EM_DungeonType::Main) index = std::min(index, f_GetPassIdx(EM_DungeonType::Main) - 1);
  // With ten chapters all passed, 10 becomes 9; the -1 that the line above can give becomes 0. The
  // inner max keeps the upper bound from falling below 0 for an empty list.
  return std::clamp(index, 0, std::max(static_cast<int>(f_GetChapters(type).size()) - 1, 0));
}

// Elite and legend chapters follow the main chapter of the same number.
bool DungeonPool::f_CheckChapterLockState(const DungeonPoolDT& chapter, bool showTip) const {
  using enum EM_DungeonType;
  // Indexes start at 0 while the tip counts from 1, hence before + 1.
  const auto isLocked = [&](const char* tip, EM_DungeonType type, int before) {
    if (showTip) UITool::Ui_Trip(formatted(tip, before + 1, f_GetChapterName(type, before)));
    return true;
  };
  const EM_DungeonType type = chapter.m_eType();
  // With two main chapters passed the index is 2, so elite chapters 0 and 1 get past this test and
  // chapter 2 is told to wait for main chapter 3.
  if (type != Main && chapter.mIndex >= f_GetPassIdx(Main))
    return isLocked(kOpensAfterMain, Main, chapter.mIndex);
  // Within its own kind the chapter being fought in is open as well, so only those behind it are
  // locked, and the tip names the one directly before.
  return chapter.mIndex > f_GetPassIdx(type) && isLocked(kOpensAfter, type, chapter.mIndex - 1);
}

bool DungeonPool::f_CheckIsFightChapter(const DungeonPoolDT& chapter) const {
  // When all of a kind are passed, no index matches and there is no such chapter.
  return chapter.mIndex == f_GetPassIdx(chapter.m_eType()) && !f_CheckChapterLockState(chapter);
}

int DungeonPool::f_GetStarNumByType(EM_DungeonType type) const {
  const List& chapters = f_GetChapters(type);
  return std::accumulate(chapters.begin(), chapters.end(), 0,
                         [](int sum, const Ref& chapter) { return sum + chapter->mStarNum; });
}

bool DungeonPool::f_CheckIsFightTollgate(int chapterId, int tollgateId) const {
  const Ref chapter = f_GetForId(chapterId);
  const DungeonTollgatePoolDT* stage = chapter ? chapter->f_GetTollgateData(tollgateId) : nullptr;
  // Stages are passed in order, so the number passed is also the index of the next one: after
  // three, it is the stage with index 3.
  return stage && chapter->mIndex == f_GetPassIdx(chapter->m_eType()) &&
         stage->mIndex == chapter->mTollgatePassNum;
}

bool DungeonPool::f_IsYetDungenon(int chapterId, int tollgateId) const {
  const Ref chapter = f_GetForId(chapterId);
  const DungeonTollgatePoolDT* stage = chapter ? chapter->f_GetTollgateData(tollgateId) : nullptr;
  return stage && stage->mStarNum > 0;
}

int DungeonPool::f_GetSweepCount(const DungeonTollgatePoolDT& stage) const {
  const int cost = stage.mTollgateTemplate->iEnergyCost;
  const int most = std::min(stage.f_GetLeftTimes(), GameParamConst::TollgateSweepMaxNum);
  // The smallest of three limits wins: with 50 energy, a cost of 6 and five fights left, energy
  // allows 8 and the result is at most 5. A stage that costs nothing skips the division.
  return cost > 0 ? std::min(pools().m_UserData->f_GetProperty(eUserAttr_Energy) / cost, most)
                  : most;
}

const DungeonTollgatePoolDT* DungeonPool::f_GetTollgatePoolDTByType(EM_Fight_Enum type) const {
  // f_Init groups chapters by the number in the table, so kinds beyond the three named ones can be
  // found by this cast too.
  const List& chapters = f_GetChapters(static_cast<EM_DungeonType>(type));
  if (!chapters.empty() && !chapters.front()->mTollgateList.empty())
    return &chapters.front()->mTollgateList.front();
  MessageBox::ASSERT("获取不存在类型的副本数据 type:{0}", static_cast<int>(type));
  return nullptr;
}

int DungeonPool::mDungeonLegendLimit() const {
  return GetTimesByVip(EM_VipPrivilege::LegendFights, pools().m_UserData->m_iVipLv());
}

int DungeonPool::mDungeonLegendLeftTimes() const {
  // The limit depends on the VIP level and the count comes from the server, so the difference is
  // kept from going below 0.
  return std::max(mDungeonLegendLimit() - legendTimes_, 0);
}

// --- What waits for the player ---

bool DungeonPool::waits(EM_DungeonType type) const {
  for (const Ref& chapter : f_GetChapters(type)) {
    // Both lock tests compare the index with a bound, so every chapter after the first locked one
    // is locked too and the search can end.
    if (f_CheckChapterLockState(*chapter)) return false;
    if (chapter->f_CheckHasBoxCanGet()) return true;
  }
  return false;
}

void DungeonPool::f_CheckLegionRedDot() const {
  const bool canFight = mDungeonLegendLeftTimes() > 0;
  const auto waitsIn = [&](const Ref& chapter) {
    // Fights left are shared by all legend chapters, so one open chapter is enough to raise the
    // dot while there are any; after that only a box can.
    return !f_CheckChapterLockState(*chapter) && (canFight || chapter->f_CheckHasBoxCanGet());
  };
  const bool waits = f_GetIsOpensystem(EM_NeedLevel::LegendLevel) &&
                     std::ranges::any_of(f_GetChapters(EM_DungeonType::Legend), waitsIn);
  pools().m_ReddotMessagePool->f_MsgSet(EM_ReddotMsgType::LegendHavaTimes, waits ? 1 : 0);
}

// --- What the server says ---

void DungeonPool::f_Read(DungeonPoolDT& chapter, const SC_DungeonChapterInfo& message) {
  chapter.f_UpdateInfo(message);
}

void DungeonPool::f_Take(const Ref& chapter, const SC_DungeonChapterInfo& message,
                         EM_Change change) {
  // A record without its table row was not made by f_Init and is in no group of byType_, so its
  // news is reported and dropped.
  if (chapter->m_ChapterTemplate)
    ListPool::f_Take(chapter, message, change);
  else
    MessageBox::ASSERT("DungeonPool 章节更新失败，ChapterId:{0}", message.uChapterId);
}

void DungeonPool::f_ListChanged() {
  // A chapter that has been started gives its own index, a passed one the next: index 4 gives 4,
  // then 5. The max keeps the result from falling, whatever the order of the chapters. Untouched
  // chapters are skipped and so cannot move the index.
  for (const auto& [type, chapters] : byType_)
    for (const Ref& chapter : chapters)
      if (chapter->mTollgatePassNum > 0)
        passIdx_[type] = std::max(passIdx_[type], chapter->mIndex + (chapter->isPassed() ? 1 : 0));
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_DUNGEON_CHAPTER_UPDATE);
  using enum EM_AchievementTaskCondition;
  f_TaskAchvUpdateProgress(eAchv_MainTollgateStars, f_GetStarNumByType(EM_DungeonType::Main));
  f_TaskAchvUpdateProgress(eAchv_EliteTollgateStars, f_GetStarNumByType(EM_DungeonType::Elite));
  f_TaskAchvUpdateProgress(eAchv_EliteChapters, f_GetPassIdx(EM_DungeonType::Elite));
}

void DungeonPool::onTollgates(const RecordList<SC_DungeonTollgateInfo>& stages) {
  // The chapter is named once for the whole message, and all its stages are looked up in that
  // chapter. One unknown stage is reported without stopping the rest.
  const int chapterId = stages.values[1];
  const Ref chapter = f_GetForId(chapterId);
  if (!chapter) return MessageBox::ASSERT("DungeonPool 关卡更新初始化，ChapterId:{0}", chapterId);
  for (const SC_DungeonTollgateInfo& news : stages) {
    if (DungeonTollgatePoolDT* stage = chapter->f_GetTollgateData(news.uTollgateId))
      stage->f_UpdateInfo(news);
    else
      MessageBox::ASSERT(
          "DungeonTollgatePoolDT 更新失败 不存在此数据,ChapterId:{0}, TollgateId:{1}", chapterId,
          news.uTollgateId);
  }
  // f_DungeonTollgate looks for this mark when its answer comes, to tell whether stages have
  // really been sent.
  toldOf_.insert(chapterId);
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_DUNGEON_CHAPTER_UPDATE);
}

void DungeonPool::onFinish(const SC_DungeonFinishInfo& result) {
  // The result does not name its stage. It is taken from the parameters of the fight, which
  // therefore have to stay unchanged until this message has come.
  const auto& fight = staticValue().m_Param<BattleCommonConfig>();
  const DungeonTollgateDT* stage = tables().m_DungeonTollgateSC.f_GetSC(fight.m_iTollgateId);
  DungeonFinishInfo& finish = mDungeonFinishInfo;
  finish.StarNum = result.starNum;
  finish.IsFirstWin = result.isFirstWin != 0;
  finish.EnergyCost = stage ? stage->iEnergyCost : 0;
  finish.AwardSyceeNum = finish.IsFirstWin && stage ? stage->iFirstWinSycee : 0;
  finish.NeedShowFirstWin = finish.AwardSyceeNum > 0;
  // This is set before the early return, so that lost and repeated fights count as finished too.
  isFinished_ = true;
  if (!finish.IsFirstWin) return;
  pools().m_DialogPool->f_UpdateDialogDataByFirstWin(static_cast<int>(fight.m_eBattleType),
                                                     fight.m_iTollgateId);
  if (finish.StarNum > 0) goOnFrom(fight);
}

// The player comes home to the next stage.
void DungeonPool::goOnFrom(const BattleCommonConfig& fight) const {
  Ref chapter = f_GetForId(fight.m_iChapterId);
  const DungeonTollgatePoolDT* stage =
      chapter ? chapter->f_GetTollgateData(fight.m_iTollgateId) : nullptr;
  if (!stage) return;
  // The next stage lies directly behind this one in the same list, so the pointer can move on by
  // one, except from the last.
  if (stage != &chapter->mTollgateList.back()) {
    ++stage;
  } else {
    // The next chapter is found by its id and not by its index. Its lock depends on passIdx_, so
    // it counts as open only when the news of the chapter just won has been taken in. Otherwise
    // the way back stays as it was.
    chapter = f_GetForId(fight.m_iChapterId + 1);
    if (!chapter || f_CheckChapterLockState(*chapter) || chapter->mTollgateList.empty()) return;
    stage = &chapter->mTollgateList.front();
  }
  staticValue().m_Param<Battle2MenuProcessParam>() = {
      EM_Battle2MenuProcess::Dungeon,
      {fight.m_eBattleType, chapter->iId(), stage->mTollgateTemplate->iId}};
}

void DungeonPool::onLegend(const basicNode1& times) {
  legendTimes_ = std::max(times.value1, 0);
  f_CheckLegionRedDot();
}

void DungeonPool::onNextDay() {
  for (const Ref& chapter : f_GetAll())
    for (DungeonTollgatePoolDT& stage : chapter->mTollgateList)
      if (stage.m_bResetByNextDay()) stage.mTimes = 0;
  legendTimes_ = 0;
  f_CheckLegionRedDot();
}

// A fight may have been won whose result was lost with the line.
void DungeonPool::onLineBack() {
  bool isLate = false;
  for (const Ref& chapter : f_GetAll()) {
    // Only chapters loaded before are asked for again. The flag has to be cleared first, or
    // f_DungeonTollgate would take the old stages as good and send nothing.
    if (!std::exchange(chapter->mInitByServer, false)) continue;
    f_DungeonTollgate(chapter, {});
    isLate = true;
  }
  // The stages alone do not move a chapter's numbers, so these are asked for as well, once for all
  // chapters.
  if (isLate) f_DungeonChapter({});
}

// --- Requests ---

void DungeonPool::f_DungeonChapter(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_DungeonChapter, std::move(callbacks));
}

void DungeonPool::f_DungeonTollgate(const Ref& chapter, SocketCallbackDT callbacks) {
  // A loaded chapter calls back at once, before this method returns, so callers have to be ready
  // for that.
  if (chapter->mInitByServer) return callbacks.m_ccCallbackSuc(OR_Succeed);
  // Earlier news must not count for this request. If the server agrees but sends no stages, the
  // mark is still missing when the answer comes, mInitByServer stays false and the next call asks
  // again.
  toldOf_.erase(chapter->iId());
  const auto onSuccess = [this, chapter, done = callbacks.m_ccCallbackSuc](const Arg& result) {
    chapter->mInitByServer = toldOf_.contains(chapter->iId());
    done(result);
  };
  ask(SocketCommand::CS_DungeonTollgate, {{this, onSuccess}, callbacks.m_ccCallbackFail},
      static_cast<int32_t>(chapter->iId()));
}

void DungeonPool::f_DungeonChallenge(int tollgateId, SocketCallbackDT callbacks) {
  // The old result has to be cleared before the request goes out, or a page waiting for this fight
  // could take the last one for it.
  isFinished_ = false;
  ask(SocketCommand::CS_DungeonChallenge, std::move(callbacks), tollgateId);
}

void DungeonPool::f_DungeonSweep(const DungeonTollgatePoolDT& stage, int times,
                                 SocketCallbackDT callbacks) {
  // The level is noted before the sweeps, because countSweeps reckons onward from it. Awards left
  // over from earlier are dropped, so that what is there on success belongs to this request.
  staticValue().m_Param<PlayerLevelInfo>().f_UpdateInfo();
  pools().m_AwardPool->m_SweepAwards.clear();
  // The cost is copied now, as the stage is only a reference and the answer comes after this call
  // has ended.
  const auto onSuccess = [this, times, cost = stage.mTollgateTemplate->iEnergyCost,
                          done = callbacks.m_ccCallbackSuc](const Arg& result) {
    countSweeps(times, cost);
    done(result);
  };
  ask(SocketCommand::CS_DungeonSweep, {{this, onSuccess}, callbacks.m_ccCallbackFail},
      stage.mTollgateTemplate->iId, static_cast<uint8_t>(times));
}

// Each of them pays by the level that the one before has led to.
void DungeonPool::countSweeps(int times, int energyCost) {
  sweepResultList_.clear();
  PlayerLevelInfo& level = staticValue().m_Param<PlayerLevelInfo>();
  // The exchange empties the pool's list while taking it, so no sweep can be counted twice.
  for (AwardList& awards : std::exchange(pools().m_AwardPool->m_SweepAwards, {})) {
    // More awards than sweeps are reported, and those beyond the number are left out: with three
    // sweeps and four awards, three results remain.
    if (std::ssize(sweepResultList_) == times)
      return MessageBox::ASSERT("扫荡次数和奖励数据次数不一致");
    const int exp = GameFormula::f_EnergyCost2Exp(level.m_iAddLv(), energyCost);
    const int more = GameFormula::f_Exp2AddExp(exp);
    const int money = GameFormula::f_EnergyCost2Money(level.m_iAddLv(), energyCost);
    // The legion's share counts towards the level too, and it has to be added before the next
    // round asks for m_iAddLv().
    level.f_AddExp(exp + more);
    sweepResultList_.push_back({exp, more, money, std::move(awards)});
  }
}

void DungeonPool::f_DungeonReset(int tollgateId, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_DungeonReset, std::move(callbacks), tollgateId);
}

void DungeonPool::f_DungeonTollgateBox(const DungeonTollgatePoolDT& stage,
                                       SocketCallbackDT callbacks) {
  const auto onSuccess = [this, chapter = f_GetForId(stage.mChapterId),
                          done = callbacks.m_ccCallbackSuc](const Arg& result) {
    // The boxes are counted anew instead of adding one, so a repeated answer cannot push the
    // number too high. The count reads mBoxTimes, which onTollgates writes.
    chapter->mToBoxGetNum = static_cast<int>(std::ranges::count(
        chapter->mTollgateList, EM_BoxGetState::AlreadyGet, &DungeonTollgatePoolDT::f_GetBoxState));
    done(result);
  };
  ask(SocketCommand::CS_DungeonTollgateBox, {{this, onSuccess}, callbacks.m_ccCallbackFail},
      stage.mTollgateTemplate->iId);
}

void DungeonPool::f_DungeonChapterBox(int chapterId, int boxIdx, SocketCallbackDT callbacks) {
  // The box counts from 1 here but from 0 in f_GetStarBox, so the box with index 0 there is sent
  // as 1.
  ask(SocketCommand::CS_DungeonChapterBox, std::move(callbacks), chapterId,
      static_cast<uint8_t>(boxIdx));
}

void DungeonPool::f_DungeonLegend() {
  // The number of fights arrives as a message of its own and goes to onLegend, which also sets the
  // red dot.
  legendLoaded_.f_Load(
      {}, [](SocketCallbackDT answer) { ask(SocketCommand::CS_DungeonLegend, std::move(answer)); });
}
