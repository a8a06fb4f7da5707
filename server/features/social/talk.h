// What those who are always there say by themselves, in the channels of all and of a legion.
#pragma once

#include <string>

#include "server/people/legions.h"

namespace server {

// Now and then it is about what really happens. Nothing is said again before much else was.
std::string worldTalk(Realm& realm, const Player& speaker);
std::string legionTalk(Realm& realm, Legion& legion, const Player& speaker);
std::string answerTalk(Realm& realm);  // to whoever writes to one of them

}  // namespace server
