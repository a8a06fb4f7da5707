// The tower, for what else asks how far somebody has come in it.
#pragma once

namespace server {

class Player;

int mostStarsInTower(Player& player);  // of one run

}  // namespace server
