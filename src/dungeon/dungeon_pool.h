// The main dungeon: its chapters and stages, and how far the player has come in them.
#pragma once

#include <set>

#include "battle/battle_config.h"
#include "net/messages/battle.h"
#include "playerdata/list_pool.h"
#include "tables/dungeon_chapter.h"
#include "tables/dungeon_tollgate.h"

// The three kinds of chapters, which are kinds of fights as well.
enum class EM_DungeonType { Main = 1, Elite, Legend };

struct DungeonTollgatePoolDT {
  const DungeonTollgateDT* mTollgateTemplate = nullptr;
  int mStarNum = 0;   // 0 = never passed
  int mBoxTimes = 0;  // its box has been taken so often
  int mTimes = 0;     // fights today
  int mResetTimes = 0;

  int f_GetLeftTimes() const { return mTollgateTemplate->iCountLimit - mTimes; }
};

struct DungeonPoolDT : BasePoolDT<int64_t> {
  const DungeonChapterDT* m_ChapterTemplate = nullptr;
  int mIndex = 0;            // among the chapters of its kind
  int mTollgatePassNum = 0;  // stages passed
  int mToBoxGetNum = 0;      // stage boxes taken
  int mStarNum = 0;
  std::array<bool, 3> mBoxGet{};  // star boxes taken

  std::vector<DungeonTollgatePoolDT> mTollgateList;
  bool mInitByServer = false;  // the server has told of its stages, and not only of one fight

  EM_DungeonType m_eType() const { return static_cast<EM_DungeonType>(iData1()); }
  bool isPassed() const;
  DungeonTollgatePoolDT* f_GetTollgateData(int tollgateId);  // null when it is not one of them
};

// How the last fight for a stage ended.
struct DungeonFinishInfo {
  int StarNum = 0;  // 0 = lost
  bool IsFirstWin = false;
  bool NeedShowFirstWin = false;  // until the player has seen what the first win brings
  int AwardSyceeNum = 0;          // for that
  int EnergyCost = 0;
};

// Every chapter has its record from the start. Pages hear of news of their stages by
// UIMessageDef::UI_DUNGEON_CHAPTER_UPDATE.
class DungeonPool : public ListPool<DungeonPoolDT, SC_DungeonChapterInfo> {
 public:
  DungeonPool() : ListPool(SocketCommand::SC_DungeonChapter) {}
  void f_Init() override;
  void RegSocketMessage() override;

  List f_GetChapters(EM_DungeonType type) const { return f_GetAllForData1(static_cast<int>(type)); }
  // The chapter that the player fights in, as the index among its kind.
  int f_GetPassIdx(EM_DungeonType type) const;
  bool f_CheckChapterLockState(const DungeonPoolDT& chapter) const;  // true = locked
  int f_GetStarNumByType(EM_DungeonType type) const;
  // The stage is the next one that the player has to pass.
  bool f_CheckIsFightTollgate(int chapterId, int tollgateId) const;
  bool f_IsYetDungenon(int chapterId, int tollgateId) const;  // it has been passed
  // The result of the last fight that was asked for is there.
  bool f_DungeonIsFinish() const { return isFinished_; }
  DungeonFinishInfo mDungeonFinishInfo;

  // --- Requests ---
  void f_DungeonChapter(SocketCallbackDT callbacks);  // how far the player is in every chapter
  // The stages of a chapter, unless they are there. A server may agree and yet send nothing.
  void f_DungeonTollgate(const Ref& chapter, SocketCallbackDT callbacks);
  void f_DungeonChallenge(int tollgateId, SocketCallbackDT callbacks);

 private:
  void f_Read(DungeonPoolDT& chapter, const SC_DungeonChapterInfo& message) override;
  void f_Take(const Ref& chapter, const SC_DungeonChapterInfo& message, EM_Change change) override;
  void f_ListChanged() override;
  void onTollgates(const RecordList<SC_DungeonTollgateInfo>& stages);
  void onFinish(const SC_DungeonFinishInfo& result);
  void goOnFrom(const BattleCommonConfig& fight) const;
  void onNextDay();

  bool isFinished_ = false;
  std::set<int64_t>
      toldOf_;  // chapters of whose stages something has come since they were asked for
};

// What the page of a chapter shows.
struct DungeonTollgatePageParam {
  static constexpr const char* kPage = "DungeonTollgatePage";
  DungeonPool::Ref mDungeonPoolDT = {};
  int SelectIndex = -1;  // the stage that is chosen already; -1 = none
};
