#include "dungeon/dungeon_pool.h"

#include <map>
#include <numeric>

#include "boot/static_value.h"
#include "framework/game/events.h"
#include "framework/util/math.h"
#include "net/conn/game_socket.h"
#include "playerdata/achievement.h"
#include "playerdata/data_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/game_param_const.h"
#include "ui/dialog/dialog_pool.h"

namespace {

// A legend chapter counts as passed after so many stages. Those behind them can be fought once.
constexpr int kLegendStages = GameParamConst::LegendDungeonRestIdx;

std::vector<DungeonTollgatePoolDT> stagesOf(const DungeonChapterDT& chapter) {
  std::vector<DungeonTollgatePoolDT> stages;
  for (const int id : ccMath::f_String2ArrayInt(chapter.szTollgateId, ";")) {
    if (const DungeonTollgateDT* row = tables().m_DungeonTollgateSC.f_GetSC(id))
      stages.push_back({.mTollgateTemplate = row});
    else
      MessageBox::ASSERT("DungeonTollgateSC 不存在此数据,ChapterId:{0}, TollgateId:{1}",
                         chapter.iId, id);
  }
  return stages;
}

}  // namespace

bool DungeonPoolDT::isPassed() const {
  const int all = static_cast<int>(mTollgateList.size());
  return mTollgatePassNum >=
         (m_eType() == EM_DungeonType::Legend ? std::min(all, kLegendStages) : all);
}

DungeonTollgatePoolDT* DungeonPoolDT::f_GetTollgateData(int tollgateId) {
  const auto stage = std::ranges::find(
      mTollgateList, tollgateId,
      [](const DungeonTollgatePoolDT& one) { return one.mTollgateTemplate->iId; });
  return stage == mTollgateList.end() ? nullptr : &*stage;
}

void DungeonPool::f_Init() {
  std::map<int, int> count;  // by kind
  for (const DungeonChapterDT* row : tables().m_DungeonChapterSC.f_GetAll()) {
    const auto chapter = std::make_shared<DungeonPoolDT>();
    chapter->iId(row->iId);
    chapter->iData1(row->iChapterType);
    chapter->m_ChapterTemplate = row;
    chapter->mIndex = count[row->iChapterType]++;
    chapter->mTollgateList = stagesOf(*row);
    f_Save(chapter);
  }
  gameEvents().f_AddListener(MessageDef::TheNextDay, {this, &DungeonPool::onNextDay});
}

void DungeonPool::RegSocketMessage() {
  ListPool::RegSocketMessage();
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(SocketCommand::SC_DungeonTollgate, this, &DungeonPool::onTollgates);
  game.f_RegMessage(SocketCommand::SC_DungeonFinish, this, &DungeonPool::onFinish);
}

// --- Progress ---

int DungeonPool::f_GetPassIdx(EM_DungeonType type) const {
  int index = 0;
  for (const Ref& chapter : f_GetChapters(type)) {
    if (chapter->isPassed())
      index = chapter->mIndex + 1;
    else if (chapter->mTollgatePassNum > 0)
      index = chapter->mIndex;
  }
  return index;
}

// Elite and legend chapters follow the main chapter of the same number.
bool DungeonPool::f_CheckChapterLockState(const DungeonPoolDT& chapter) const {
  const bool isMain = chapter.m_eType() == EM_DungeonType::Main;
  return chapter.mIndex > f_GetPassIdx(chapter.m_eType()) ||
         (!isMain && chapter.mIndex >= f_GetPassIdx(EM_DungeonType::Main));
}

int DungeonPool::f_GetStarNumByType(EM_DungeonType type) const {
  const List chapters = f_GetChapters(type);
  return std::accumulate(chapters.begin(), chapters.end(), 0,
                         [](int sum, const Ref& chapter) { return sum + chapter->mStarNum; });
}

bool DungeonPool::f_CheckIsFightTollgate(int chapterId, int tollgateId) const {
  const Ref chapter = f_GetForId(chapterId);
  const DungeonTollgatePoolDT* stage = chapter ? chapter->f_GetTollgateData(tollgateId) : nullptr;
  return stage && chapter->mIndex == f_GetPassIdx(chapter->m_eType()) &&
         stage - chapter->mTollgateList.data() == chapter->mTollgatePassNum;
}

bool DungeonPool::f_IsYetDungenon(int chapterId, int tollgateId) const {
  const Ref chapter = f_GetForId(chapterId);
  const DungeonTollgatePoolDT* stage = chapter ? chapter->f_GetTollgateData(tollgateId) : nullptr;
  return stage && stage->mStarNum > 0;
}

// --- What the server says ---

void DungeonPool::f_Read(DungeonPoolDT& chapter, const SC_DungeonChapterInfo& message) {
  chapter.mTollgatePassNum = message.uTollgates;
  chapter.mToBoxGetNum = message.uToBoxGetNum;
  chapter.mStarNum = message.uStars;
  chapter.mBoxGet = {message.uBoxFlag / 100 % 10 != 0, message.uBoxFlag / 10 % 10 != 0,
                     message.uBoxFlag % 10 != 0};
}

void DungeonPool::f_Take(const Ref& chapter, const SC_DungeonChapterInfo& message,
                         EM_Change change) {
  if (chapter->m_ChapterTemplate)
    ListPool::f_Take(chapter, message, change);
  else
    MessageBox::ASSERT("DungeonPool 章节更新失败，ChapterId:{0}", message.uChapterId);
}

void DungeonPool::f_ListChanged() {
  using enum EM_AchievementTaskCondition;
  f_TaskAchvUpdateProgress(eAchv_MainTollgateStars, f_GetStarNumByType(EM_DungeonType::Main));
  f_TaskAchvUpdateProgress(eAchv_EliteTollgateStars, f_GetStarNumByType(EM_DungeonType::Elite));
  f_TaskAchvUpdateProgress(eAchv_EliteChapters, f_GetPassIdx(EM_DungeonType::Elite));
}

void DungeonPool::onTollgates(const RecordList<SC_DungeonTollgateInfo>& stages) {
  const int chapterId = stages.values[1];
  const Ref chapter = f_GetForId(chapterId);
  if (!chapter) return MessageBox::ASSERT("DungeonPool 关卡更新初始化，ChapterId:{0}", chapterId);
  for (const SC_DungeonTollgateInfo& news : stages) {
    if (DungeonTollgatePoolDT* stage = chapter->f_GetTollgateData(news.uTollgateId))
      *stage = {stage->mTollgateTemplate, news.uStars, news.boxTimes, news.times, news.resetTimes};
    else
      MessageBox::ASSERT(
          "DungeonTollgatePoolDT 更新失败 不存在此数据,ChapterId:{0}, TollgateId:{1}", chapterId,
          news.uTollgateId);
  }
  toldOf_.insert(chapterId);
  uiEvents().f_Broadcast(UIMessageDef::UI_DUNGEON_CHAPTER_UPDATE);
}

void DungeonPool::onFinish(const SC_DungeonFinishInfo& result) {
  const auto& fight = staticValue().m_Param<BattleCommonConfig>();
  const DungeonTollgateDT* stage = tables().m_DungeonTollgateSC.f_GetSC(fight.m_iTollgateId);
  DungeonFinishInfo& finish = mDungeonFinishInfo;
  finish.StarNum = result.starNum;
  finish.IsFirstWin = result.isFirstWin != 0;
  finish.EnergyCost = stage ? stage->iEnergyCost : 0;
  if (finish.IsFirstWin && stage && stage->iFirstWinSycee > 0) {
    finish.NeedShowFirstWin = true;
    finish.AwardSyceeNum = stage->iFirstWinSycee;
  }
  isFinished_ = true;
  if (!finish.IsFirstWin) return;
  pools().m_DialogPool->f_UpdateDialogDataByFirstWin(static_cast<int>(fight.m_eBattleType),
                                                     fight.m_iTollgateId);
  if (finish.StarNum > 0) goOnFrom(fight);
}

// The player comes home to the next stage.
void DungeonPool::goOnFrom(const BattleCommonConfig& fight) const {
  Ref chapter = f_GetForId(fight.m_iChapterId);
  DungeonTollgatePoolDT* stage =
      chapter ? chapter->f_GetTollgateData(fight.m_iTollgateId) : nullptr;
  if (!stage) return;
  if (stage != &chapter->mTollgateList.back()) {
    ++stage;
  } else {
    chapter = f_GetForId(fight.m_iChapterId + 1);
    if (!chapter || f_CheckChapterLockState(*chapter) || chapter->mTollgateList.empty()) return;
    stage = &chapter->mTollgateList.front();
  }
  staticValue().m_Param<Battle2MenuProcessParam>() = {
      EM_Battle2MenuProcess::Dungeon,
      {fight.m_eBattleType, chapter->iId(), stage->mTollgateTemplate->iId}};
}

void DungeonPool::onNextDay() {
  for (const Ref& chapter : f_GetAll()) {
    const bool isLegend = chapter->m_eType() == EM_DungeonType::Legend;
    for (int i = 0; i < static_cast<int>(chapter->mTollgateList.size()); ++i)
      if (!isLegend || i < kLegendStages) chapter->mTollgateList[i].mTimes = 0;
  }
}

// --- Requests ---

void DungeonPool::f_DungeonChapter(SocketCallbackDT callbacks) {
  GameSocket::GetInstance().f_Ask(SocketCommand::CS_DungeonChapter, std::move(callbacks));
}

void DungeonPool::f_DungeonTollgate(const Ref& chapter, SocketCallbackDT callbacks) {
  if (chapter->mInitByServer) return callbacks.m_ccCallbackSuc(OR_Succeed);
  toldOf_.erase(chapter->iId());
  const auto onSuccess = [this, chapter, done = callbacks.m_ccCallbackSuc](const Arg& result) {
    chapter->mInitByServer = toldOf_.contains(chapter->iId());
    done(result);
  };
  GameSocket::GetInstance().f_Ask(SocketCommand::CS_DungeonTollgate,
                                  {{this, onSuccess}, callbacks.m_ccCallbackFail},
                                  static_cast<int32_t>(chapter->iId()));
}

void DungeonPool::f_DungeonChallenge(int tollgateId, SocketCallbackDT callbacks) {
  isFinished_ = false;
  GameSocket::GetInstance().f_Ask(SocketCommand::CS_DungeonChallenge, std::move(callbacks),
                                  tollgateId);
}
