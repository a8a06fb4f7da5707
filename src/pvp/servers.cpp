/*
 * Turns a server's id into its name from the server table.
 */
#include "pvp/servers.h"

#include "tables/base/sc_pool.h"
#include "tables/game/server_infor.h"

std::string f_GetServerName(int serverId) {
  const ServerInforDT* server = tables().m_ServerInforSC.f_GetSC(serverId);
  return server ? std::string(server->szName) : "";
}
