// Moments in the client's life at which its features have something to do.
#pragma once

#include <functional>
#include <vector>

// A feature adds its step when its types are registered:
//   moments().playerChanges.push_back(&Data_Pool::f_InitPool);
struct Moments {
  using Steps = std::vector<std::function<void()>>;
  Steps starts;         // the program begins: before the first page
  Steps playerChanges;  // all tables are there, or another account plays: player data start anew
  Steps roleChanges;    // he has joined a legion, left it, or has another post there
  Steps sceneEnds;      // the pages of a scene have gone, the next one is not there yet
  Steps levelsReached;  // he reads that he has reached a level
  Steps awardsTaken;    // the player has seen what he has gained
  Steps dungeonShown;   // he is back among the stages: time to tell whom he has met there
  std::function<bool()> isBeingGuided = [] { return false; };  // by the tutorial
  std::function<bool()> isFighting = [] { return false; };     // or has asked for a fight

  static void call(const Steps& steps) {
    for (const auto& step : steps) step();
  }
};

// Those of the running application.
Moments& moments();
