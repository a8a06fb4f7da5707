// The legion that the player belongs to, his own place in it, and the legions that he could join.
#pragma once

#include <set>
#include <string_view>

#include "legion/legion_info_pool_dt.h"
#include "net/messages/common.h"
#include "net/messages/legion.h"
#include "playerdata/lists/load_gate.h"
#include "playerdata/lists/paged_list.h"

// Pages hear of every change by UIMessageDef::UI_SELF_LEGION_INFO_UPDATE. Pools whose data belong
// to the legion start anew on MessageDef::LEGION_DISSOLVE_OR_QUIT, after which the player is in
// none; pages close by themselves, see members_only.h.
class LegionInfor : public Tracked {
 public:
  using Ref = std::shared_ptr<LegionInfoPoolDT>;

  LegionInfor();
  void f_Init();
  void RegSocketMessage();

  // --- His own ---
  // What the server has to tell of it is asked for once a day; everybody who comes meanwhile hears
  // the same answer.
  void f_ExecuteAfterLegionInit(SocketCallbackDT callbacks);
  // Then has all red dots of the legion counted anew.
  void f_CheckReddot();
  int64_t m_iLegionId() const { return own_.legionId; }  // 0 = none
  bool f_IsMember() const { return own_.legionId != 0; }
  int m_iIOTime() const { return own_.ioTime; }  // when he last joined or left one; 0 = never
  bool f_IsJoinAgainTime() const;                // it is long enough ago to join another one
  int m_iAwardChapter() const { return own_.uDungeonAwardChaper; }  // see LegionDungeonPool
  const Ref& f_getUserLegion() const { return legion_; }  // never null; empty while he is in none

  // --- Offerings ---
  int m_iSacrificeType() const { return own_.SacrificeType; }  // his own of today; 0 = none yet
  bool f_IsBoxTaken(int box) const;                            // from 1
  int m_iSacrifice() const { return sacrifice_; }  // how far those of all members have come today
  void f_SendSacrificeInfo(SocketCallbackDT callbacks);  // asks for it

  // --- Those that he could join ---
  // The ones that he has asked stand first, then those that would take him, then the strongest. The
  // server goes by the same order.
  PagedList<LegionInfoPoolDT>& f_GetLegionList() { return legions_; }
  void f_SortLegionList();
  Ref f_LegionSerch(int64_t id) const;  // null = this client has not heard of it
  const Ref& m_SearchLegionInfo() const { return found_; }
  void f_ExecuteAfterApplyList(SocketCallbackDT callbacks);  // asks once which ones he has asked
  bool f_CheckIsApplying(int64_t legionId) const { return applying_.contains(legionId); }
  int m_iSelfApplyLegionNum() const { return static_cast<int>(applying_.size()); }

  // --- Requests ---
  void f_LegionFound(uint8_t iconId, uint8_t frameId, std::string_view name,
                     SocketCallbackDT callbacks);
  void f_LegionApply(int64_t legionId, SocketCallbackDT callbacks);
  void f_LegionDisapply(int64_t legionId, SocketCallbackDT callbacks);
  void f_LegionSearch(std::string_view name, SocketCallbackDT callbacks);
  void f_LegionNotice(const std::string& notice, SocketCallbackDT callbacks);
  void f_LegionManifesto(const std::string& manifesto, SocketCallbackDT callbacks);
  void f_LegionUpLv(SocketCallbackDT callbacks);
  void f_SendSacrifice(int kind, SocketCallbackDT callbacks);
  void f_SendGetBox(int box, SocketCallbackDT callbacks);  // from 1

 private:
  void f_GTC_UserLegionInitHandle(const CMsg_GTC_UserLegionInit& own);
  void f_RTC_LegionInfoHandle(const RecordList<CMsg_RTC_LegionInfo>& legions);
  void f_RTC_SearchLegionHandle(const RecordList<CMsg_RTC_LegionInfo>& legions);
  void f_GTC_LegionApplyListHandle(const RecordList<CMsg_LongNode>& legions);
  void SaveLegionSacrifice(const SC_LegionInit& sacrifice);
  void f_ProcessLegionDissolveOrQuit();
  void askForLegion(SocketCallbackDT callbacks);
  void onNextDay();
  void askForOfferings();
  void onListPage(int page, SocketCallbackDT answer);

  CMsg_GTC_UserLegionInit own_;
  int sacrifice_ = 0;
  Ref legion_ = std::make_shared<LegionInfoPoolDT>();
  LoadGate ownLoaded_{LoadGate::Again::NextDay}, legionLoaded_;

  PagedList<LegionInfoPoolDT> legions_;
  bool isListing_ = false;        // what comes now belongs to the list
  std::map<int64_t, Ref> known_;  // those of rankings as well
  Ref found_ = std::make_shared<LegionInfoPoolDT>();
  std::set<int64_t> applying_;
  LoadGate applyingLoaded_;
};
