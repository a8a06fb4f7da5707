// What flows can tell the local server.
//
//   server fresh                        forgets all players, and behaves again
//   server fresh rich                   the same, and new players have plenty of everything
//   server tutorial off                 whoever makes a role from now on knows the game already
//   server clock 2026-01-01 23:59:50    it is this late there, in the game's own time zone
//   server give 1 7 500                 everyone gets this: type, id and number, as in award texts
//   server played 28                    everyone is as far as a daily player of this level
//   server deed 10 3                    everyone has done this so often more, as deeds.h numbers it
//   server pay 4                        everyone has paid for this tier, wherever that was
//   server paid store-1 4               the store says so of an order; the client has to ask for it
//   server hurry                        what others do after a while they do now
//   server expel                        everyone is put out of his legion
//   server kick 50004                   everyone is sent away for this reason, a result code
//   server silent on                    hears nothing more, until "off"
//   server late 2                       everything comes so many seconds late, until "late 0"
//   server refuse 10033 5               this request fails with this code, until "refuse 10033 0"
//   server refuse 0 5                   so does each request of players who have logged in
//   server cut                          the next answer ends half way, and the connection with it
//   server cut 30021                    so does the next one of this command
//   server garbage                      noise takes the place of the next packet
//   server notice "今晚维护" 20          everyone reads this for so many seconds
//   server notice "今晚维护" 20 leave    the same, and has to leave the game
//   server drop                         all connections are gone
//   server http 404 ccData_A            addresses that hold this get this status instead
//   server http cut Resource.csv        their downloads end half way
//   server http well                    neither of both any more
//   server newest 200016                a newer client is out
#pragma once

#include "engine/app/flow.h"
#include "server/local_server.h"

namespace server {

// Time stands still for the client while something is on its way, and the server's clock runs with
// the client's. The server has to outlive the application.
void addServerCommands(engine::Flow& flow, LocalServer& server);

}  // namespace server
