// The members of the player's legion, and those who want to join it.
#pragma once

#include <optional>

#include "legion/legion_tool.h"
#include "net/messages/common.h"
#include "net/messages/legion.h"
#include "playerdata/general_player_pool.h"
#include "playerdata/lists/load_gate.h"

struct LegionPlayerPoolDT : BasePoolDT<int64_t> {
  GeneralPlayerPool::Ref m_PlayerInfo;  // null until the server has told who he is

  // Somebody without a name while that is so.
  const BasePlayerPoolDT& PlayerInfo() const;
};

enum class EM_LegionOutType {
  Dissolve,  // it is gone, or does not want him any more
  Quit,      // he has left it himself
};

// Something that happened while this client was there.
struct LegionNews {
  enum Kind { Joined, Left, Contributed, Promoted };
  Kind kind{};
  std::string who{};
  int value = 0;  // how much he has contributed, or his new post
};

// Pages hear of changes by UIMessageDef::UI_LEGION_MEMBER_DATA_UPDATE and
// UI_LEGION_APPLICANT_DATA_UPDATE.
class LegionPlayerPool : public BasePool<LegionPlayerPoolDT> {
 public:
  void f_Init() override;
  void RegSocketMessage() override;

  // --- Members: the player first, then by their posts, then the strongest ---
  void f_ExecuteAfterLegionMemInit(SocketCallbackDT callbacks);  // asks for them once a day
  int m_iMemberNum() const { return f_Count(); }
  int m_iDeputyNum() const;
  int m_iTodayContriMemberNum() const;  // who have done something for the legion today
  int m_iSelfPos() const { return selfPos_; }
  void f_UpdateSelfPost(int selfPos);  // as the server has just told it
  const std::vector<LegionNews>& f_GetNews() const { return news_; }  // the last one first

  // --- Who want to join; they come to those only who may decide ---
  void f_ExecuteAfterApplicantList(SocketCallbackDT callbacks);  // asks for them once
  const List& f_GetApplicantList() const { return applicants_; }
  // Has EM_ReddotMsgType::LegionApplicantList counted anew, and asks for what that needs.
  void f_CheckReddot();

  // How the player has lost his legion, once, for who tells him.
  std::optional<EM_LegionOutType> f_TakeOutType() { return std::exchange(outType_, {}); }

  // --- Requests ---
  void f_LegionRespond(int64_t userId, bool isAccept, SocketCallbackDT callbacks);
  void f_LegionDissolve(SocketCallbackDT callbacks);
  void f_LegionKickout(int64_t userId, SocketCallbackDT callbacks);
  void f_LegionQuit(SocketCallbackDT callbacks);
  void f_LegionAppoint(int64_t userId, SocketCallbackDT callbacks);   // as a deputy
  void f_LegionDimiss(int64_t userId, SocketCallbackDT callbacks);    // who is one
  void f_LegionHandover(int64_t userId, SocketCallbackDT callbacks);  // leads it from now on
  void f_LegionImpeach(SocketCallbackDT callbacks);

 private:
  void f_RTC_LegionMemInitHandle(const RecordList<CMsg_LongNode>& members);
  void f_RTC_UserLegionHandle(const CMsg_RTC_UserLegion& member);
  void f_RTC_ApplicantListHandle(const RecordList<CMsg_LongNode>& applicants);
  void f_ProcessLegionDissolveOrQuit();
  void onNextDay();
  Ref recordOf(int64_t userId);
  void onPlayerKnown(const GeneralPlayerPool::Ref& player);
  void f_SortMemberList();
  void tell(LegionNews::Kind kind, const std::string& who, int value = 0);
  bool decides() const;  // who may join
  void countReddot() const;

  LoadGate membersLoaded_{LoadGate::Again::NextDay}, applicantsLoaded_;
  bool isOld_ = false;  // the members stay in sight until the first part of the new list is there
  List applicants_;
  std::vector<LegionNews> news_;
  int selfPos_ = eLegion_NONE;
  bool isQuitOperate_ = false;  // he has asked to leave, and still is a member
  std::optional<EM_LegionOutType> outType_;
};
