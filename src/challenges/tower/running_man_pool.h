// The tower: the run that climbs its chapters, and the elite stages beside them.
#pragma once

#include "net/messages/battle.h"
#include "playerdata/award.h"
#include "playerdata/general_player_pool.h"
#include "playerdata/lists/load_gate.h"
#include "playerdata/lists/paged_list.h"
#include "tables/challenges/running_man_chapter.h"
#include "tables/challenges/running_man_elite.h"
#include "tables/challenges/running_man_tollgate.h"

struct RunningManTollgatePoolDT : Shared {
  RunningManTollgatePoolDT(int chapterId, int tollgateId, int monsterId,
                           const RunningManTollgateDT* row);

  int m_iChapterId = 0, m_iTollgateId = 0;
  int m_iMonsterId = 0;  // of the role-model table: who waits there
  const RunningManTollgateDT* m_TollgateTemplate = nullptr;
  int m_iResult = 0;  // the stars of this run; below 0 = lost
};

// What the buffs of a run add to one attribute.
struct RunningManBuffProperty {
  int m_iPropertyType = 0, m_iPropertyValue = 0;  // in ten-thousandths
};

struct RunningManPoolDT : BasePoolDT<int64_t> {
  const RunningManChapterDT* m_ChapterTemplate = nullptr;
  std::vector<std::shared_ptr<RunningManTollgatePoolDT>> m_TollgatePoolDTs;  // three

  // --- In this run ---
  int m_iBoxTimes = 0;              // its chest has been opened
  int m_iBuffIdx = 0;               // the buff that was chosen, from 1; 0 = none yet
  std::array<uint8_t, 3> m_Buff{};  // on offer: rows of the buff table
  int f_GetPassNum() const;         // stages up to the last one that is won
  int f_GetStarNum() const;
  int f_GetBoxAward() const;                 // for these stars, of the award table
  RunningManBuffProperty f_GetBuff() const;  // the one that was chosen
};

struct RunningManElitePoolDT : BasePoolDT<int64_t> {
  const RunningManEliteDT* m_Template = nullptr;
  std::string m_szPreTollgateName;  // the stage before it
};

struct RunningManRankPoolDT : BasePoolDT<int64_t> {
  int m_iRank = 0;
  GeneralPlayerPool::Ref m_PlayerInfo;
  int m_iStarNum = 0;
};

// A line of what a sweep has brought.
enum class EM_RunningManSweepResultType { Tollgate, Buff, ChapBox, Total };
struct RunningManSweepResult {
  EM_RunningManSweepResultType m_eResultType{};
  int m_iTollgateId = 0;
  int m_iMoney = 0, m_iPrestige = 0;
  std::string m_szMoneyDesc = {}, m_szPrestigeDesc = {};  // for more than usual
  int m_iBuffIdx = 0;
  RunningManBuffProperty m_BuffProperty = {};
  AwardList m_ChapBoxAward = {};
};

// The chapters are its records.
class RunningManPool : public BasePool<RunningManPoolDT> {
 public:
  using Elite = std::shared_ptr<RunningManElitePoolDT>;
  using BuffList = std::vector<RunningManBuffProperty>;

  RunningManPool();
  void f_Init() override;
  void RegSocketMessage() override;

  // --- The run ---
  int m_iCurPassChapter() const;  // the highest that is passed; 0 = none
  int m_iChapterMaxId() const;
  Ref f_GetCurPoolDt() const;  // where the player fights; the last one when all are passed
  int f_GetPassNum() const;    // stages won
  bool m_bIsLose() const;      // it is over
  int m_iCurStarNum() const { return state_.uStars; }
  int m_iLeftStarNum() const { return state_.uStars - state_.uesdStars; }
  BuffList m_BuffPropertyList() const;  // an entry for each attribute
  int m_iResetTimes() const { return state_.resetTimes; }
  int m_iResetTimesLimit() const;

  // --- The best of all runs ---
  int m_iHistoryStarNum() const { return state_.hisStars; }
  int m_iHistoryChapter() const { return state_.hisChap; }
  int m_iHistory3StarsChapter() const { return state_.his3StarsChap; }  // sweeps go so far

  // --- Elite stages ---
  const std::vector<Elite>& m_EliteList() const { return elites_; }
  Elite f_GetEliteData(int id) const;  // null when there is none
  Elite f_GetCurElitePoolDt() const;   // the one to be won next, as far as it is open
  bool m_bIsPassed(const RunningManElitePoolDT& stage) const;
  // What has to be won before it: "15关", or the name of an elite stage; empty = it is open.
  std::string f_GetEliteLock(const RunningManElitePoolDT& stage) const;
  int m_iEliteLeftTimes() const;  // fights today
  int m_iEliteBuyTimes() const { return state_.eliteBuyTimes; }
  int m_iEliteBuyTimesLimit() const;
  void f_CheckEliTimesLeft() const;  // counts EM_ReddotMsgType::RunningManEliteLeftTimes anew

  // --- How the last fights ended; they count when their result is there ---
  bool m_bChallengeFinish() const { return isFinished_; }
  const CMsg_SC_RunningManRet& m_ChallengeFinishRet() const { return result_; }
  bool m_bEliteChallengeFinish() const { return isEliteFinished_; }
  const CMsg_SC_RunningManEliteRet& m_EliteChallengeFinishRet() const { return eliteResult_; }

  PagedList<RunningManRankPoolDT>& f_GetRankList() { return ranks_; }
  // Of the last sweep, as it went on; the total comes last.
  const std::vector<RunningManSweepResult>& f_GetSweepResult() const { return sweepResult_; }
  bool m_bIsSweeping() const { return isSweeping_; }

  // --- Requests ---
  void f_ExecuteAfterRunningManInit(SocketCallbackDT callbacks);  // asks once a day
  void f_RunningManChallenge(const RunningManTollgatePoolDT& stage, int star,
                             SocketCallbackDT callbacks);
  void f_RunningManChapBox(const RunningManPoolDT& chapter, SocketCallbackDT callbacks);
  void f_RunningManBuff(const RunningManPoolDT& chapter, int idx, SocketCallbackDT callbacks);
  void f_RunningManReset(SocketCallbackDT callbacks);
  void f_RunningManSweep(SocketCallbackDT callbacks);
  void f_RunningManElite(int stage, SocketCallbackDT callbacks);
  void f_RunningManEliteTimes(SocketCallbackDT callbacks);  // buys a fight

 private:
  void onState(const CMsg_SC_RunningMan& state);
  void onChapters(const RecordList<CMsg_SC_ChapInfoNode>& chapters);
  void onResult(const CMsg_SC_RunningManRet& result);
  void onEliteResult(const CMsg_SC_RunningManEliteRet& result);
  void onSweep(const RecordList<CMsg_SC_RunningManSweepRetNode>& stages);
  void onRanks(const CMsg_SC_RunningManRank& page);
  void onNextDay();
  void f_Reset();  // forgets the run
  void askAnew(SocketCallbackDT callbacks);

  CMsg_SC_RunningMan state_;
  std::vector<Elite> elites_;
  bool isFinished_ = false, isEliteFinished_ = false;
  CMsg_SC_RunningManRet result_;
  CMsg_SC_RunningManEliteRet eliteResult_;
  bool isSweeping_ = false;
  std::vector<RunningManSweepResult> sweepResult_;
  PagedList<RunningManRankPoolDT> ranks_;
  LoadGate loaded_{LoadGate::Again::NextDay};
};
