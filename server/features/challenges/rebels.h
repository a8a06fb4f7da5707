// Rebels that players find while they fight in the dungeons.
#pragma once

namespace server {

class Player;

// After a won fight there, or after sweeps: now and then he comes upon an army.
void lookForRebels(Player& player);

}  // namespace server
