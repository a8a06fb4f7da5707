// The components of all folders, by the names that templates use.
#pragma once

namespace engine {
class ComponentTypes;
}

void registerGameTypes(engine::ComponentTypes& types);

// Has the player's pools made whenever another player comes: pools.cpp.
void registerPlayerData();
