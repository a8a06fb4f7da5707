// A player who never closes the game, as commands for flows.
//
//   midnight                every page that the home page or a way leads to stays open then
//   midnight ActivityPage   that page only
//   midnight MainMenu/Btn_Legion LegionMenuPage/ShopBtn   the one that these taps lead to
//   midnight 1 3            the first third of them, so that several can play side by side
//   interrupt               the same, but the line breaks before the page has heard an answer
//
// Then the game is started anew: the page has to show the same. Pages are taken from the game's own
// lists, so new ones are among them; each has a day of its own, and months end on the way.
#pragma once

#include "engine/app/flow.h"
#include "server/local_server.h"

namespace server {

void addMidnightCommand(engine::Flow& flow, LocalServer& server);

}  // namespace server
