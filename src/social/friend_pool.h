// In whom the player trusts: his friends, those who ask to be, and those whom he does not want to
// hear. Who they are tells the general player pool.
#pragma once

#include <set>

#include "net/messages/friends.h"
#include "playerdata/lists/load_gate.h"
#include "tables/game/game_param_const.h"

class FriendPool : public Tracked {
 public:
  void RegSocketMessage();
  void f_Load();  // asks the server for all of them, once

  bool f_CheckIsFriend(int64_t playerId) const { return friends_.players.contains(playerId); }
  bool f_CheckIsInApplyList(int64_t playerId) const { return asking_.players.contains(playerId); }
  bool f_CheckIsInBlackList(int64_t playerId) const { return black_.players.contains(playerId); }
  bool f_CheckIsFull() const {
    return std::ssize(friends_.players) >= GameParamConst::FriendMaxNum;
  }

  // The lists change when the server says so; whoever is asked may take his time.
  void f_ApplyFriend(int64_t playerId, SocketCallbackDT callbacks);
  void f_RemoveFriend(int64_t playerId, SocketCallbackDT callbacks);
  void f_Blacklist(int64_t playerId, SocketCallbackDT callbacks);

 private:
  // A list of the server's, by the ids of its players.
  struct Circle {
    std::set<int64_t> players;
    bool isOld = true;  // the line was broken since it came
    LoadGate loaded;
  };

  template <class Record>
  static void update(Circle& circle, const RecordList<Record>& records);
  void onFriends(const RecordList<RC_InitFriend>& friends);
  void onRemoved(const stPoolDelData& player) { friends_.players.erase(player.iId); }
  void onAsking(const RecordList<stPoolDelData>& players) { update(asking_, players); }
  void onBlack(const RecordList<stPoolDelData>& players) { update(black_, players); }

  Circle friends_, asking_, black_;
};
