// The line-ups of other players.
#pragma once

#include "net/conn/base_socket.h"
#include "net/messages/goods.h"
#include "team/team_pool_dt.h"

class ViewPlayerLineUpPool : public Tracked {
 public:
  // By EM_FormationPos; null where nobody stands.
  using Team = std::array<std::shared_ptr<TeamPoolDT>, 6>;

  void RegSocketMessage();
  void f_QueryPlayerTeam(int64_t playerId, SocketCallbackDT callbacks);
  // Of the player who was asked about last, once that has succeeded.
  const Team& mDicTeamPoolDT() const { return team_; }

 private:
  void onTeam(const RecordList<OtherCardInfo>& heroes);

  Team team_;
};
