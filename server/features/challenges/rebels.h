// Rebels that players find while they fight in the dungeons.
#pragma once

namespace server {

class Player;

// After a won fight there, or after sweeps: now and then he comes upon an army.
void lookForRebels(Player& player);

int bestBlowOf(Player& player);  // in tens of thousands, of all his fights

}  // namespace server
