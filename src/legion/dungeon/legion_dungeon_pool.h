// The dungeon that the members of a legion fight their way through together.
#pragma once

#include <array>
#include <optional>

#include "legion/dungeon/legion_dungeon_rules.h"
#include "net/messages/legion.h"
#include "playerdata/lists/list_pool.h"

struct LegionChapterDT;

// One of the four camps of a chapter. Every blow lasts until midnight.
struct LegionTollgatePoolDT {
  const LegionTollgateDT* mTollgateTemplate = nullptr;  // never null in a pool
  int mChapterId = 0;
  int mCamp = 0;  // from 1
  int64_t mHp = 0, mHpMax = 0;
  int64_t mKillerId = 0;  // 0 = nobody

  bool f_IsBeaten() const { return mHp <= 0; }
};

struct LegionDungeonPoolDT : BasePoolDT<int64_t> {
  const LegionChapterDT* mChapterTemplate = nullptr;  // never null in a pool
  std::array<LegionTollgatePoolDT, LegionDungeonRules::kCamps> mTollgates;

  int mChapterId() const { return static_cast<int>(iId()); }
  int64_t mTotalHp() const;
  int64_t mTotalHpMax() const;
};

// The chests behind a camp: each member may open one, and nobody else that one.
struct LegionTollgateBox {
  int m_iIdx = 0;                                                  // from 1
  int64_t m_iGetPlayer = 0;                                        // 0 = it is closed
  std::optional<LegionDungeonRules::BoxAward> m_cAwardTemplate{};  // what it held
};
struct LegionTollgateBoxes {
  std::vector<LegionDungeonRules::BoxAward> awards{};
  std::vector<LegionTollgateBox> boxes{};
  bool canOpen = true;  // the player has not had his

  int f_GetOpened(int award) const;  // how many held this one, by its number
};

// Pages hear of all news by UIMessageDef::UI_SELF_LEGION_INFO_UPDATE.
class LegionDungeonPool : public BasePool<LegionDungeonPoolDT> {
 public:
  void f_Init() override;
  void RegSocketMessage() override;

  // --- How far the legion is ---
  int m_iCurDungeonChapId() const { return current_; }
  int m_iDungeonPassChap() const { return passed_; }  // the furthest; 0 = none
  bool m_ResetFlag() const { return isBack_; }        // the same one comes again at midnight
  int m_iResetChapterId() const { return f_GetResetChapter(isBack_); }
  int f_GetResetChapter(bool isBack) const;
  bool f_IsFinisChapterToday(int chapter) const;
  // Its chests can be opened as soon as camps have fallen.
  bool f_IsOpenForChests(int chapter) const;
  int m_iAwardChapter() const;        // up to there the player has taken the awards for passing
  void f_UpdateChapterAward() const;  // counts those that wait for him
  void f_CheckReddot();               // the same, once the server has told how far the legion is

  // --- The player's tries of today ---
  int f_GetLeftTimes() const;
  int m_iDungeonBuyTimes() const { return times_.uBuyTimes; }
  static int m_iDungeonBuyTimesLimit();

  // --- Chests, by camp from 1 ---
  LegionTollgateBoxes& f_GetBoxes(int chapter, int camp);

  // --- The last fight ---
  bool m_bChallengeFinish = false;  // its result is there
  CMsg_GTC_LegionDungeonChallengeRet m_sChallengeRet;

  // --- Requests ---
  void f_InitFiniChapter(SocketCallbackDT callbacks);  // how far the legion is
  void f_InitChapter(int chapter, SocketCallbackDT callbacks);
  void f_InitFiniChapterAndInitCurChapter(SocketCallbackDT callbacks);
  void f_InitTollgates(int chapter, SocketCallbackDT callbacks);  // the chests of all its camps
  void f_InitTollgate(const LegionTollgatePoolDT& camp, SocketCallbackDT callbacks);
  void f_Challenge(int camp, SocketCallbackDT callbacks);  // of the current chapter
  void f_TollgateAward(int chapter, int camp, int box, SocketCallbackDT callbacks);
  void f_ChapterAward(int chapter, SocketCallbackDT callbacks);
  void f_ResetForServer(bool isBack, SocketCallbackDT callbacks);
  void f_BuyDungeonTimes(int times, SocketCallbackDT callbacks);

 private:
  void f_GTC_InitChapterHandle(const CMsg_GTC_LegionDungeonInitChapter& chapter);
  void f_GTC_InitFiniChapterHandle(const RecordList<CMsg_ByteNode>& finished);
  void f_GTC_InitTollgateHandle(const RecordList<CMsg_AwardInfoNode>& opened);
  void f_GTC_ChallengeRetHandle(const CMsg_GTC_LegionDungeonChallengeRet& result);
  void f_GTC_DungeonTimesHandle(const CMsg_GTC_LegionDungeonTimes& times);
  void f_UpdateDataByNextDay();
  void onLineBack();
  void forget();
  void meet(int64_t player);

  int current_ = 0, passed_ = 0;
  bool isBack_ = false;
  std::vector<int> finished_;  // today
  CMsg_GTC_LegionDungeonTimes times_;
  std::map<int, LegionTollgateBoxes> boxes_;  // by LegionDungeonRules::f_GetKey
};
