// The game servers that a player can choose, and the one that was chosen.
#pragma once

#include <vector>

#include "tables/game/server_infor.h"

struct ServerChoice {
  const ServerInforDT* selectServerDT = nullptr;  // for the next login; null = none yet
  // Where the player was last, and before that.
  const ServerInforDT* mNearSelectServer1 = nullptr;
  const ServerInforDT* mNearSelectServer2 = nullptr;
};

// That of the running application.
ServerChoice& serverChoice();

// The state that players see: a server is new for two days, then hot.
EM_ServerState f_GetServerState(const ServerInforDT& row);
// Those that are open, or soon will be, for players of this store; in the order of the list.
std::vector<const ServerInforDT*> shownServers();
// From now on the next login goes there.
void selectServer(const ServerInforDT& row);
// Selects the server where the player was last, or else the newest one; finds the recent ones.
void selectServerOfLastTime();
// Somebody logs in to the selected server: it is the most recent one.
void rememberServer();
