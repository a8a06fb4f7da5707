// A player without a plan, as a command for flows.
//
//   wander 7 500              500 steps, chosen by the seed 7, from the home page on
//
// It taps, holds, drags and types wherever a person could, and meanwhile the server refuses, stays
// silent, answers late and drops the line now and then. It fails, with the seed and its last steps,
// when there is an error line, a text that nobody has finished, an empty page, or no way home; and
// when the player's things are not those that the server keeps.
#pragma once

#include "engine/app/flow.h"
#include "server/local_server.h"

namespace server {

void addWanderCommand(engine::Flow& flow, LocalServer& server);

}  // namespace server
