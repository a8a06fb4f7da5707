// What players have done, as their tasks count it.
#pragma once

#include "net/messages/values.h"

namespace server {

class Player;

// For what a request alone does not tell, such as a fight that was won. Requests that always count
// stand in the table of tasks.cpp.
void countTask(Player& player, EM_DailyTaskCondition what, int times = 1);

}  // namespace server
