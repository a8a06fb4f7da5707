// The main dungeon: its chapters and stages, and how far the player has come in them.
#pragma once

#include <map>
#include <set>

#include "battle/battle_config.h"
#include "net/messages/battle.h"
#include "playerdata/award.h"
#include "playerdata/lists/list_pool.h"
#include "playerdata/lists/load_gate.h"
#include "playerdata/score_box.h"
#include "tables/dungeon/dungeon_chapter.h"
#include "tables/dungeon/dungeon_tollgate.h"

// The three kinds of chapters, which are kinds of fights as well.
enum class EM_DungeonType { Main = 1, Elite, Legend };

struct DungeonTollgatePoolDT {
  const DungeonTollgateDT* mTollgateTemplate = nullptr;
  int mChapterType = 0, mChapterId = 0;
  int mIndex = 0;  // in its chapter

  int mStarNum = 0;   // 0 = never passed
  int mBoxTimes = 0;  // its box has been taken so often
  int mTimes = 0;     // fights today
  int mResetTimes = 0;

  void f_UpdateInfo(const SC_DungeonTollgateInfo& message);
  int f_GetLeftTimes() const { return std::max(mTollgateTemplate->iCountLimit - mTimes, 0); }
  EM_BoxGetState f_GetBoxState() const;
  // Legend stages share a number of fights a day. Those behind the first few don't count for it,
  // and can be fought once for all.
  bool isLegend() const { return mChapterType == static_cast<int>(EM_DungeonType::Legend); }
  bool isLegendFight() const;
  bool m_bResetByNextDay() const { return !isLegend() || isLegendFight(); }
  // What a fight for it is started with.
  BattleCommonConfig f_GetFight() const;
};

struct DungeonPoolDT : BasePoolDT<int64_t> {
  static constexpr int kStarBoxes = 3;

  DungeonPoolDT() = default;
  explicit DungeonPoolDT(const DungeonChapterDT& row, int index = 0);
  void f_UpdateInfo(const SC_DungeonChapterInfo& message);

  const DungeonChapterDT* m_ChapterTemplate = nullptr;
  int mIndex = 0;            // among the chapters of its kind
  int mTollgatePassNum = 0;  // stages passed
  int mToBoxGetNum = 0;      // stage boxes taken
  int mStarNum = 0;
  std::array<bool, kStarBoxes> mBoxGet{};  // star boxes taken

  std::vector<DungeonTollgatePoolDT> mTollgateList;
  bool mInitByServer = false;  // the server has told of its stages, and not only of one fight

  EM_DungeonType m_eType() const { return static_cast<EM_DungeonType>(iData1()); }
  int mTollgateMaxNum() const { return static_cast<int>(mTollgateList.size()); }
  int f_GetMaxStarNum() const;
  bool isPassed() const;
  DungeonTollgatePoolDT* f_GetTollgateData(int tollgateId);  // null when it is not one of them
  ScoreBox f_GetStarBox(int index) const;
  bool f_CheckHasBoxCanGet() const;  // of its stages, or for its stars
};

// How the last fight for a stage ended.
struct DungeonFinishInfo {
  int StarNum = 0;  // 0 = lost
  bool IsFirstWin = false;
  bool NeedShowFirstWin = false;  // until the player has seen what the first win brings
  int AwardSyceeNum = 0;          // for that
  int EnergyCost = 0;
};

// What one of several sweeps has brought.
struct DungeonSweepResult {
  int m_iExp = 0;
  int m_AddExp = 0;  // what the legion's skill adds to it
  int m_iMoney = 0;
  AwardList m_AwardList;
};

// Every chapter has its record from the start. Pages hear of all news by
// UIMessageDef::UI_DUNGEON_CHAPTER_UPDATE.
class DungeonPool : public ListPool<DungeonPoolDT, SC_DungeonChapterInfo> {
 public:
  DungeonPool() : ListPool(SocketCommand::SC_DungeonChapter) {}
  void f_Init() override;
  void RegSocketMessage() override;

  // --- Chapters ---
  const List& f_GetChapters(EM_DungeonType type) const;
  std::string f_GetChapterName(EM_DungeonType type, int index) const;
  // The chapter that the player fights in, as the index among its kind.
  int f_GetPassIdx(EM_DungeonType type) const;
  // The one that a list begins with; 0 = that in which the player fights.
  int f_GetFightChapterIdx(EM_DungeonType type, int chapterIdx) const;
  // True when it is locked; a tip tells which one has to be passed first.
  bool f_CheckChapterLockState(const DungeonPoolDT& chapter, bool showTip = false) const;
  bool f_CheckIsFightChapter(const DungeonPoolDT& chapter) const;
  int f_GetStarNumByType(EM_DungeonType type) const;

  // --- Stages ---
  // The stage is the next one that the player has to pass.
  bool f_CheckIsFightTollgate(int chapterId, int tollgateId) const;
  bool f_IsYetDungenon(int chapterId, int tollgateId) const;      // it has been passed
  int f_GetSweepCount(const DungeonTollgatePoolDT& stage) const;  // so many sweeps at once
  // Whose fights have no stages of their own take their place from this one; null, and a line in
  // the log, when the tables have none for them.
  const DungeonTollgatePoolDT* f_GetTollgatePoolDTByType(EM_Fight_Enum type) const;

  // --- Fights of the legend chapters, which have a limit for all of them together ---
  int mDungeonLegendLimit() const;
  int mDungeonLegendLeftTimes() const;

  // --- What waits for the player ---
  bool f_CheckMainDungeonBoxGetRedPoint() const { return waits(EM_DungeonType::Main); }
  bool f_CheckEliteDungeonBoxGetRedPoint() const { return waits(EM_DungeonType::Elite); }
  void f_CheckLegionRedDot() const;  // counts EM_ReddotMsgType::LegendHavaTimes anew

  // The result of the last fight that was asked for is there.
  bool f_DungeonIsFinish() const { return isFinished_; }
  DungeonFinishInfo mDungeonFinishInfo;
  // Of the last request for sweeps.
  const std::vector<DungeonSweepResult>& f_GetSweepResult() const { return sweepResultList_; }

  // --- Requests ---
  void f_DungeonChapter(SocketCallbackDT callbacks);  // how far the player is in every chapter
  // The stages of a chapter, unless they are there. A server may agree and yet send nothing.
  void f_DungeonTollgate(const Ref& chapter, SocketCallbackDT callbacks);
  void f_DungeonChallenge(int tollgateId, SocketCallbackDT callbacks);
  void f_DungeonSweep(const DungeonTollgatePoolDT& stage, int times, SocketCallbackDT callbacks);
  void f_DungeonReset(int tollgateId, SocketCallbackDT callbacks);  // fights that are used up
  void f_DungeonTollgateBox(const DungeonTollgatePoolDT& stage, SocketCallbackDT callbacks);
  void f_DungeonChapterBox(int chapterId, int boxIdx, SocketCallbackDT callbacks);  // from 1
  void f_DungeonLegend();  // how many of the legend fights are used up

 private:
  void f_Read(DungeonPoolDT& chapter, const SC_DungeonChapterInfo& message) override;
  void f_Take(const Ref& chapter, const SC_DungeonChapterInfo& message, EM_Change change) override;
  void f_ListChanged() override;
  void onTollgates(const RecordList<SC_DungeonTollgateInfo>& stages);
  void onFinish(const SC_DungeonFinishInfo& result);
  void onLegend(const basicNode1& times);
  void goOnFrom(const BattleCommonConfig& fight) const;
  void countSweeps(int times, int energyCost);
  void onNextDay();
  void onLineBack();
  bool waits(EM_DungeonType type) const;

  std::map<EM_DungeonType, List> byType_;
  std::map<EM_DungeonType, int> passIdx_;
  // Chapters of whose stages something has come since they were asked for.
  std::set<int64_t> toldOf_;
  bool isFinished_ = false;
  std::vector<DungeonSweepResult> sweepResultList_;
  int legendTimes_ = 0;  // today
  LoadGate legendLoaded_;
};

// What the page of a chapter shows.
struct DungeonTollgatePageParam {
  static constexpr const char* kPage = "DungeonTollgatePage";
  DungeonPool::Ref mDungeonPoolDT = {};
  int SelectIndex = -1;  // the stage that is chosen already; -1 = none
};
