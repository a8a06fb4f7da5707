// What flows can tell the store of the phone.
//
//   store open                  there is one; before anything else
//   store player 10010 阿龙      this one logs in from now on
//   store refuse 2              so many logins fail
//   store switch 10010 阿龙      the player changes account in the store's own pages
//   store asked createRole      the game has asked it for this
//   store pay cancelled         what comes of payments: succeeds, cancelled, failed, unheard
//   store again                 it tells of the last payment once more
#pragma once

#include "engine/app/flow.h"

void addStoreCommands(engine::Flow& flow);
