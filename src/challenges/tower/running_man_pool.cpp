/*
 * Holds what the player has done in the tower: chapters with their stages, elite stages, daily
 * counters and the ranking. f_Init builds the records from the tables, server messages then
 * overwrite their changing parts, and the pages read them through the questions asked here.
 * Requests only send; the news arrives in the handlers set up by RegSocketMessage, while the
 * callbacks tell how the request went. Progress is not stored but derived from the stage results,
 * where stars are positive, 0 is not won and a negative number is a defeat. The chapters must be
 * built before the questions about the current one are asked.
 */
#include "challenges/tower/running_man_pool.h"

#include <numeric>

#include "challenges/tower/tower_rules.h"
#include "framework/game/events.h"
#include "framework/util/math.h"
#include "net/conn/ask.h"
#include "net/conn/chat_socket.h"
#include "net/conn/game_socket.h"
#include "playerdata/achievement.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/privileges.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/base/sc_pool.h"
#include "tables/challenges/running_man_buff.h"

namespace {

constexpr int kFreshFor = 30, kRankPages = 5;  // seconds and pages of the ranking

// The VIP level is read at each call, so a rise counts at once.
int privilege(int which) {
  return GetTimesByVip(which, pools().m_UserData->m_iVipLv());
}

// Null, with a report, when the tables do not fit together.
RunningManPool::Ref chapterOf(const RunningManChapterDT& row) {
  const std::vector<int> stages = ccMath::f_String2ArrayInt(row.szTollgateIds, ";");
  const std::vector<int> models = ccMath::f_String2ArrayInt(row.szShowMonsters, ";");
  // Stages and models are paired by place, and the pages reach for kStages entries by index, so a
  // chapter with any other number is left out altogether.
  if (stages.size() != TowerRules::kStages || models.size() != stages.size()) {
    MessageBox::ASSERT("过关斩将章节表关卡数量错误,Id:{0}", row.iId);
    return nullptr;
  }
  auto chapter = std::make_shared<RunningManPoolDT>();
  chapter->iId(row.iId);
  chapter->m_ChapterTemplate = &row;
  for (std::size_t i = 0; i < stages.size(); ++i) {
    const RunningManTollgateDT* stage = tables().m_RunningManTollgateSC.f_GetSC(stages[i]);
    if (!stage) {
      MessageBox::ASSERT("过关斩将章节表有不存在的关卡Id：{0}", stages[i]);
      return nullptr;
    }
    chapter->m_TollgatePoolDTs.push_back(
        std::make_shared<RunningManTollgatePoolDT>(row.iId, stage->iId, models[i], stage));
  }
  return chapter;
}

RunningManSweepResult sweptStage(const RunningManTollgateDT& stage,
                                 const CMsg_SC_RunningManSweepRetNode& rates) {
  // A swept stage pays as if won at the highest grade. The server sends one rate for money and one
  // for prestige, and each rate yields both the amount and the text beside it.
  const TowerRules::Grade grade = TowerRules::f_GetGrade(stage, TowerRules::kGrades);
  return {.m_eResultType = EM_RunningManSweepResultType::Tollgate,
          .m_iTollgateId = stage.iId,
          .m_iMoney = TowerRules::f_GetPay(grade.money, rates.uAwardMoneyRate),
          .m_iPrestige = TowerRules::f_GetPay(grade.prestige, rates.uAwardPrestRate),
          .m_szMoneyDesc = TowerRules::f_GetCritDesc(rates.uAwardMoneyRate),
          .m_szPrestigeDesc = TowerRules::f_GetCritDesc(rates.uAwardPrestRate)};
}

}  // namespace

// --- Records ---

RunningManTollgatePoolDT::RunningManTollgatePoolDT(int chapterId, int tollgateId, int monsterId,
                                                   const RunningManTollgateDT* row)
    : m_iChapterId(chapterId),
      m_iTollgateId(tollgateId),
      m_iMonsterId(monsterId),
      m_TollgateTemplate(row) {}

int RunningManPoolDT::f_GetPassNum() const {
  // Counts from the back to the last stage that was won: results 3, 1, -1 give 2, and 3, 0, 0 give
  // 1. Earlier stages are taken as won without looking.
  int passed = static_cast<int>(m_TollgatePoolDTs.size());
  while (passed > 0 && m_TollgatePoolDTs[passed - 1]->m_iResult <= 0) --passed;
  return passed;
}

int RunningManPoolDT::f_GetStarNum() const {
  return std::accumulate(
      m_TollgatePoolDTs.begin(), m_TollgatePoolDTs.end(), 0,
      [](int sum, const auto& stage) { return sum + std::max(stage->m_iResult, 0); });
}

int RunningManPoolDT::f_GetBoxAward() const {
  return TowerRules::f_GetBoxAward(*m_ChapterTemplate, f_GetStarNum());
}

RunningManBuffProperty RunningManPoolDT::f_GetBuff() const {
  // The choice counts from 1, and 0 means none. An empty property, whose type is 0, also stands
  // for a buff that the table does not know; callers test the type for both.
  if (m_iBuffIdx == 0) return {};
  const RunningManBuffDT* buff = tables().m_RunningManBuffSC.f_GetSC(m_Buff.at(m_iBuffIdx - 1));
  if (!buff) return {};
  return {buff->iAttrId, TowerRules::f_GetBuffValue(*buff, m_iBuffIdx)};
}

// --- Setting up ---

RunningManPool::RunningManPool()
    : ranks_(
          {.isFresh = PageRule::forSeconds(kFreshFor), .pages = kRankPages, .lastsWhileRead = true},
          [](int page, SocketCallbackDT answer) {
            // The page itself arrives through onRanks, which adds the entries; the answer passed
            // here only tells how the request went.
            ask(SocketCommand::CS_RunningManRank, std::move(answer), page);
          }) {}

void RunningManPool::f_Init() {
  // Chapters whose rows do not fit are skipped, so one bad row does not stop the rest from
  // loading.
  for (const RunningManChapterDT* row : tables().m_RunningManChapterSC.f_GetAll())
    if (Ref chapter = chapterOf(*row)) f_Save(std::move(chapter));
  const RunningManEliteDT* before = nullptr;
  for (const RunningManEliteDT* row : tables().m_RunningManEliteSC.f_GetAll()) {
    const auto stage = std::make_shared<RunningManElitePoolDT>();
    stage->iId(row->iId);
    stage->m_Template = row;
    // The first stage has none before it and names itself. The names rest on the order in which
    // the table gives its rows.
    stage->m_szPreTollgateName = (before ? before : row)->szName;
    elites_.push_back(stage);
    before = row;
  }
  gameEvents().f_AddListener(MessageDef::TheNextDay, {this, &RunningManPool::onNextDay});
}

void RunningManPool::RegSocketMessage() {
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(SocketCommand::SC_RunningMan, this, &RunningManPool::onState);
  game.f_RegMessage(SocketCommand::SC_RunningManChap, this, &RunningManPool::onChapters);
  game.f_RegMessage(SocketCommand::SC_RunningManRet, this, &RunningManPool::onResult);
  game.f_RegMessage(SocketCommand::CS_RunningManSweepRet, this, &RunningManPool::onSweep);
  game.f_RegMessage(SocketCommand::SC_RunningManEliteRet, this, &RunningManPool::onEliteResult);
  // The ranking comes over the chat connection, unlike the other messages of the tower.
  ChatSocket::GetInstance().f_RegMessage(SocketCommand::SC_RunningManRank, this,
                                         &RunningManPool::onRanks);
}

// --- The run ---

int RunningManPool::m_iCurPassChapter() const {
  // Yields the highest id among the chapters with their last stage won, or 0 when there is none.
  // Callers use that 0 as a chapter before the first.
  int64_t passed = 0;
  for (const Ref& chapter : f_GetAll())
    if (chapter->f_GetPassNum() == TowerRules::kStages) passed = std::max(passed, chapter->iId());
  return static_cast<int>(passed);
}

int RunningManPool::m_iChapterMaxId() const {
  return f_GetAll().empty() ? 0 : static_cast<int>(f_GetAll().back()->iId());
}

RunningManPool::Ref RunningManPool::f_GetCurPoolDt() const {
  // The chapter after the last passed one. With nothing passed the index has to come out as -1, so
  // that the first chapter is taken; with everything passed the last one stays current. At least
  // one chapter must exist, or the access throws.
  const int next = f_FindIndex(m_iCurPassChapter()) + 1;
  return f_GetAll().at(std::min(next, f_Count() - 1));
}

int RunningManPool::f_GetPassNum() const {
  const Ref current = f_GetCurPoolDt();
  const int passed = m_iCurPassChapter();
  // With chapter 2 passed and one win in chapter 3 this gives 2 * 3 + 1 = 7. When the tower is
  // done, the current chapter is the passed one itself and its stages are already counted. Chapter
  // ids have to run from 1 without gaps for this to hold.
  return passed * TowerRules::kStages + (current->iId() == passed ? 0 : current->f_GetPassNum());
}

bool RunningManPool::m_bIsLose() const {
  // One negative result anywhere ends the run, until a reset clears it.
  return std::ranges::any_of(f_GetAll(), [](const Ref& chapter) {
    return std::ranges::any_of(chapter->m_TollgatePoolDTs,
                               [](const auto& stage) { return stage->m_iResult < 0; });
  });
}

RunningManPool::BuffList RunningManPool::m_BuffPropertyList() const {
  BuffList buffs;
  for (const Ref& chapter : f_GetAll()) {
    const auto [type, value] = chapter->f_GetBuff();
    if (type == 0) continue;
    // Buffs of one type are added up into a single entry, which keeps the place of the first: 10
    // and later 5 of the same type become 15.
    const auto same = std::ranges::find(buffs, type, &RunningManBuffProperty::m_iPropertyType);
    if (same == buffs.end())
      buffs.push_back({type, value});
    else
      same->m_iPropertyValue += value;
  }
  return buffs;
}

int RunningManPool::m_iResetTimesLimit() const {
  return privilege(EM_VipPrivilege::TowerResets);
}

// --- Elite stages ---

RunningManPool::Elite RunningManPool::f_GetEliteData(int id) const {
  const auto stage = std::ranges::find(elites_, id, [](const Elite& one) { return one->iId(); });
  return stage == elites_.end() ? nullptr : *stage;
}

RunningManPool::Elite RunningManPool::f_GetCurElitePoolDt() const {
  if (elites_.empty()) return nullptr;
  // The next elite stage is the one after the last one won, but not beyond the best chapter: with
  // chapter 5 reached and 3 elite stages won it is 4, with chapter 3 reached it stays 3. After the
  // last stage that one remains current.
  const int next = std::min(m_iHistoryChapter(), state_.eliteFirstProg + 1);
  return f_GetEliteData(std::min(next, static_cast<int>(elites_.back()->iId())));
}

bool RunningManPool::m_bIsPassed(const RunningManElitePoolDT& stage) const {
  return stage.iId() <= state_.eliteFirstProg;
}

std::string RunningManPool::f_GetEliteLock(const RunningManElitePoolDT& stage) const {
  // The tower is checked first: elite stage 4 needs chapter 4, named by its last stage, 12. Only
  // then does the elite stage before it count. An empty text means the stage is open, and callers
  // rely on that.
  if (stage.iId() > m_iHistoryChapter())
    return formatted("{0}关", stage.iId() * TowerRules::kStages);
  return stage.iId() > state_.eliteFirstProg + 1 ? stage.m_szPreTollgateName : "";
}

int RunningManPool::m_iEliteLeftTimes() const {
  // Free and bought fights less those fought today, and not below 0.
  return std::max(TowerRules::kFreeEliteFights + state_.eliteBuyTimes - state_.eliteTimes, 0);
}

int RunningManPool::m_iEliteBuyTimesLimit() const {
  return privilege(EM_VipPrivilege::TowerEliteFights);
}

void RunningManPool::f_CheckEliTimesLeft() const {
  // Before the elite stages are open to the player the red dot is left as it is, neither set nor
  // cleared.
  if (m_iHistoryChapter() > 0 && f_GetIsOpensystem(EM_NeedLevel::RunningManLvel))
    pools().m_ReddotMessagePool->f_MsgSet(EM_ReddotMsgType::RunningManEliteLeftTimes,
                                          m_iEliteLeftTimes() > 0 ? 1 : 0);
}

// --- What the server says ---

void RunningManPool::onState(const CMsg_SC_RunningMan& state) {
  // The new state must be in place first, because the check of the red dot reads the counters and
  // the best chapter from the pool.
  state_ = state;
  f_TaskAchvUpdateProgress(EM_AchievementTaskCondition::eAchv_RunningManStars, state.hisStars);
  f_CheckEliTimesLeft();
}

void RunningManPool::onChapters(const RecordList<CMsg_SC_ChapInfoNode>& chapters) {
  for (const CMsg_SC_ChapInfoNode& news : chapters) {
    const Ref chapter = f_GetForId(news.uChapId);
    // Buff choices run from 0 to the number of offers. A larger one would make the accesses by
    // choice less one reach past the list, so the news for that chapter is dropped and the others
    // still go through.
    if (!chapter || news.uBuffIdx > news.uBuff.size()) {
      MessageBox::ASSERT("服务器发送不存在的过关斩将章节数据,章节Id:{0}", news.uChapId);
      continue;
    }
    chapter->m_iBoxTimes = news.uBoxTimes;
    chapter->m_iBuffIdx = news.uBuffIdx;
    chapter->m_Buff = news.uBuff;
    for (std::size_t i = 0; i < news.iRet.size(); ++i)
      chapter->m_TollgatePoolDTs[i]->m_iResult = news.iRet[i];
    // This check asks the record itself, so it has to follow the lines that store the choice and
    // the offers.
    if (chapter->m_iBuffIdx > 0 && chapter->f_GetBuff().m_iPropertyType == 0)
      MessageBox::ASSERT("过关斩将添加不存在的Buff数据，BuffId：{0}",
                         news.uBuff[news.uBuffIdx - 1]);
  }
}

void RunningManPool::onResult(const CMsg_SC_RunningManRet& result) {
  result_ = result;
  // The flag tells a result of the fight just asked for from an older one; f_RunningManChallenge
  // takes it down before sending.
  isFinished_ = true;
}

void RunningManPool::onEliteResult(const CMsg_SC_RunningManEliteRet& result) {
  eliteResult_ = result;
  isEliteFinished_ = true;
}

// The chapters have been told already, with their stars and buffs.
void RunningManPool::onSweep(const RecordList<CMsg_SC_RunningManSweepRetNode>& stages) {
  using enum EM_RunningManSweepResultType;
  sweepResult_.clear();
  RunningManSweepResult total{.m_eResultType = Total};
  // The head of the list says where the sweep began: the chapter's id and the index of the stage
  // in it, from 0. The records that follow carry only rates, so the place has to be counted along.
  Ref chapter = f_GetForId(stages.values[0]);
  int index = stages.values[1];
  for (const CMsg_SC_RunningManSweepRetNode& rates : stages) {
    // Checked for each record, since the step to the next chapter may find none. What was gathered
    // before the error is kept, and the total is still added.
    if (!chapter || index < 0 || index >= TowerRules::kStages) {
      MessageBox::ASSERT("过关斩将扫荡数据出错 {0} {1}", stages.values[0], stages.values[1]);
      break;
    }
    const RunningManSweepResult& stage = sweepResult_.emplace_back(
        sweptStage(*chapter->m_TollgatePoolDTs[index]->m_TollgateTemplate, rates));
    // The reference into the result list is used up here, before the entries added below can move
    // the list's memory.
    total.m_iMoney += stage.m_iMoney;
    total.m_iPrestige += stage.m_iPrestige;
    // The buff and the chest follow only the last stage of a chapter. A sweep that begins at index
    // 1 gives two stages, then buff and chest, and goes on with index 0 of the next chapter.
    if (++index < TowerRules::kStages) continue;

    if (const RunningManBuffProperty buff = chapter->f_GetBuff(); buff.m_iPropertyType != 0)
      sweepResult_.push_back(
          {.m_eResultType = Buff, .m_iBuffIdx = chapter->m_iBuffIdx, .m_BuffProperty = buff});
    const AwardList box = pools().m_AwardPool->f_GetAwardPoolDTByAwardId(chapter->f_GetBoxAward());
    sweepResult_.push_back({.m_eResultType = ChapBox, .m_ChapBoxAward = box});
    // The total gathers the chests of all swept chapters besides the money and prestige of the
    // stages.
    addAwards(total.m_ChapBoxAward, box);
    index = 0;
    chapter = f_GetForId(chapter->iId() + 1);
  }
  sweepResult_.push_back(std::move(total));
}

void RunningManPool::onRanks(const CMsg_SC_RunningManRank& page) {
  if (page.page < 0 || page.page >= kRankPages)
    return MessageBox::ASSERT("过关斩将排行榜没有这一页 {0}", page.page);
  // Ranks go on from page to page: with 10 places to a page, page 1 starts at 10 and its first
  // entry is rank 11. This needs pages of equal length.
  for (int rank = page.page * static_cast<int>(page.info.size());
       const auto& [id, stars] : page.info) {
    // Counted before empty places are skipped, so that a gap does not move up the ranks behind it.
    ++rank;
    if (id == 0) continue;
    const auto entry = std::make_shared<RunningManRankPoolDT>();
    entry->iId(id);
    entry->m_iRank = rank;
    entry->m_iStarNum = stars;
    GeneralPlayerPool& players = *pools().m_GeneralPlayerPool;
    // The player's own data is kept apart from that of the others. An entry without player data is
    // reported but still added.
    entry->m_PlayerInfo = id == session().m_iUserId ? players.f_GetSelf() : players.f_GetForId(id);
    if (!entry->m_PlayerInfo)
      MessageBox::ASSERT("过关斩将排行榜发送不存在玩家数据的UserId {0}", id);
    ranks_.f_Add(entry);
  }
}

// The pages that are open should not wait until somebody asks.
void RunningManPool::onNextDay() {
  // The counters are cleared here first, as the call below sets the red dot from them before any
  // answer comes.
  state_.eliteTimes = state_.eliteBuyTimes = 0;
  const auto report = [](const Arg& code) {
    MessageBox::ASSERT("过关斩将初始化失败：code:{0}", code.toInt());
  };
  f_ExecuteAfterRunningManInit({{}, {this, report}});
}

// --- Requests ---

void RunningManPool::f_Reset() {
  for (const Ref& chapter : f_GetAll()) {
    // Only what belongs to the run is cleared; the records and their table rows stay, so pointers
    // held by pages remain good.
    chapter->m_iBoxTimes = chapter->m_iBuffIdx = 0;
    chapter->m_Buff = {};
    for (const auto& stage : chapter->m_TollgatePoolDTs) stage->m_iResult = 0;
  }
}

// The server tells of the chapters that have been fought in, and of no others.
void RunningManPool::askAnew(SocketCallbackDT callbacks) {
  // Clearing has to come before asking, or it could wipe the news that the request brings.
  f_Reset();
  ask(SocketCommand::CS_RunningManInit, std::move(callbacks));
}

void RunningManPool::f_ExecuteAfterRunningManInit(SocketCallbackDT callbacks) {
  f_CheckEliTimesLeft();
  // The loader is only handed over; loaded_ calls it when the data has to be fetched.
  loaded_.f_Load(std::move(callbacks),
                 [this](SocketCallbackDT answer) { askAnew(std::move(answer)); });
}

void RunningManPool::f_RunningManChallenge(const RunningManTollgatePoolDT& stage, int star,
                                           SocketCallbackDT callbacks) {
  isFinished_ = false;
  // The server is told the place within the chapter, from 1: stage 7 becomes 1 and stage 9 becomes
  // 3. This holds as long as stage ids run on through the chapters, three to each.
  const int idx = (stage.m_iTollgateId - 1) % TowerRules::kStages + 1;
  ask(SocketCommand::CS_RunningManChallenge, std::move(callbacks),
      static_cast<uint16_t>(stage.m_iChapterId), static_cast<uint8_t>(idx),
      static_cast<uint8_t>(star));
}

void RunningManPool::f_RunningManChapBox(const RunningManPoolDT& chapter,
                                         SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_RunningManChapBox, std::move(callbacks),
      static_cast<uint16_t>(chapter.iId()));
}

void RunningManPool::f_RunningManBuff(const RunningManPoolDT& chapter, int idx,
                                      SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_RunningManBuff, std::move(callbacks), static_cast<uint16_t>(chapter.iId()),
      static_cast<uint8_t>(idx));
}

// What the server tells of the new run comes before its result.
void RunningManPool::f_RunningManReset(SocketCallbackDT callbacks) {
  f_Reset();
  // On failure the old run is still valid on the server but already cleared here, so it is fetched
  // again. Both outcomes of that second request report the code of the failed reset, and the
  // caller hears of it only once the fetch is over.
  const auto restore = [this, tell = std::move(callbacks.m_ccCallbackFail)](const Arg& code) {
    const ccCallback told{[=] { tell(code); }};
    askAnew({told, told});
  };
  ask(SocketCommand::CS_RunningManReset, {std::move(callbacks.m_ccCallbackSuc), {this, restore}});
}

void RunningManPool::f_RunningManSweep(SocketCallbackDT callbacks) {
  // Wraps a callback so that the flag falls before the caller's step runs. Success and failure are
  // both wrapped, as a flag left up would block later sweeps.
  const auto thenFree = [this](ccCallback step) -> ccCallback {
    return {this, [this, step = std::move(step)](const Arg& code) {
              isSweeping_ = false;
              step(code);
            }};
  };
  isSweeping_ = true;
  ask(SocketCommand::CS_RunningManSweep, {thenFree(std::move(callbacks.m_ccCallbackSuc)),
                                          thenFree(std::move(callbacks.m_ccCallbackFail))});
}

void RunningManPool::f_RunningManElite(int stage, SocketCallbackDT callbacks) {
  // An older result must not pass for that of this fight; onEliteResult raises the flag again.
  isEliteFinished_ = false;
  ask(SocketCommand::CS_RunningManElite, std::move(callbacks), static_cast<uint16_t>(stage));
}

void RunningManPool::f_RunningManEliteTimes(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_RunningManEliteTimes, std::move(callbacks));
}
