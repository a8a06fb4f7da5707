// In whom the player trusts: his friends and the vigour that they give each other, those who ask to
// be friends, those whom he does not want to hear, and those who might be asked. Who they are tells
// the general player pool.
#pragma once

#include <map>
#include <set>

#include "playerdata/general_player_pool.h"
#include "playerdata/lists/load_gate.h"
#include "tables/game/game_param_const.h"

enum class EM_FriendListType { Friend, Vigor, Blacklist, Apply, Recommend };

// What a friend and the player have given each other today.
struct FriendVigorInfo {
  bool mCanDonateVigor = true;
  bool mCanRecvVigor = false;
  int mDonateTime = 0;  // of the friend's gift
};

// Whatever changes, pages hear UIMessageDef::UI_FRIENDDATA_UPDATE, once for all that came together.
class FriendPool : public Tracked {
 public:
  void f_Init();
  void RegSocketMessage();

  // --- Lists ---
  // Friends who can be given vigour come first, then those who are online; the strong before the
  // weak. Vigor has the friends whose gift waits.
  GeneralPlayerPool::List f_GetDataListByType(EM_FriendListType type) const;
  void f_ExecuteAfterInit(EM_FriendListType type, SocketCallbackDT callbacks);  // asks once
  void f_Load();  // for the red dots: counts, and asks once for all

  int mHaveFriendNum() const { return static_cast<int>(friends_.players.size()); }
  bool f_CheckIsFull() const { return mHaveFriendNum() >= GameParamConst::FriendMaxNum; }
  bool f_CheckIsFriend(int64_t playerId) const { return friends_.players.contains(playerId); }
  bool f_CheckIsInApplyList(int64_t playerId) const { return asking_.players.contains(playerId); }
  bool f_CheckIsInBlackList(int64_t playerId) const { return black_.players.contains(playerId); }
  // Whether somebody of this name is on it.
  bool f_CheckIsIn(EM_FriendListType type, std::string_view name) const;

  // --- Vigour ---
  FriendVigorInfo f_GetVigor(int64_t friendId) const;
  int mRecvVigorNum() const { return received_; }            // gifts that were taken today
  int f_GetLastGain() const { return received_ - before_; }  // by the last request
  bool f_CheckRecvVigorIsFull() const { return received_ >= GameParamConst::RecvVigorMaxNum; }

  // --- Proposals ---
  static constexpr int kRefreshPause = 10;  // seconds
  int f_GetRefreshWait() const;             // until there may be others
  void f_RefreshRecommendData(SocketCallbackDT callbacks,
                              bool force);  // else only when none are left

  // --- Requests; the lists change when the server says so, and who is asked may take his time ---
  void f_ApplyFriend(int64_t playerId, SocketCallbackDT callbacks);
  void f_ApplyFriendByName(std::string_view name, SocketCallbackDT callbacks);
  void f_ReplyFriend(int64_t playerId, bool accept, SocketCallbackDT callbacks);
  void f_RemoveFriend(int64_t playerId, SocketCallbackDT callbacks);
  void f_SendVigor(int64_t friendId, SocketCallbackDT callbacks);
  void f_RecvVigor(int64_t friendId, SocketCallbackDT callbacks);  // 0 = all that wait
  void f_Blacklist(int64_t playerId, SocketCallbackDT callbacks);
  void f_Disblacklist(int64_t playerId, SocketCallbackDT callbacks);

 private:
  // A list of the server's, by the ids of its players.
  struct Circle {
    std::set<int64_t> players;
    bool isOld = true;                          // the line was broken since it came
    LoadGate loaded{LoadGate::Again::NextDay};  // when they were there last
  };

  template <class Record>
  void update(Circle& circle, const RecordList<Record>& records);
  void onFriends(const RecordList<RC_InitFriend>& friends);
  void onRemoved(const stPoolDelData& player);
  void onAsking(const RecordList<stPoolDelData>& players) { update(asking_, players); }
  void onBlack(const RecordList<stPoolDelData>& players) { update(black_, players); }
  void onVigor(const RecordList<CMsg_RTC_VigorHistory>& gifts);
  void onReceived(const CMsg_RTC_RelationUser& today);
  void onProposed(const CMsg_RTC_RecomFriend& players);
  void onNextDay();
  void onLineBack();
  void changed() const;

  Circle friends_, asking_, black_;
  std::map<int64_t, FriendVigorInfo> vigor_;  // by the friend; may come before the friends do
  LoadGate vigorLoaded_{LoadGate::Again::NextDay};
  bool isVigorOld_ = true;
  int received_ = 0, before_ = 0;
  std::vector<int64_t> proposed_;
  int64_t proposedAt_ = 0;
};
