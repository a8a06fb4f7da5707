// A new level of the player, and when "LevelUpPage" tells of it.
#pragma once

#include <optional>

#include "framework/engine.h"

struct LevelUpPageParam : Shared {
  int mOldLevel = 0, mNewLevel = 0;
  int mOldEnergy = 0, mNewEnergy = 0;
  int mOldVigor = 0, mNewVigor = 0;
};

// What has not been told yet: staticValue().m_Param<PendingLevelUp>()
struct PendingLevelUp : std::optional<LevelUpPageParam> {
  using optional::optional;
};

// On the main scene the player is told at once, else when he is back there from his fight. Levels
// that come close together are told as one.
void f_TellLevelUp(LevelUpPageParam levelUp);

// A page that shows results one after another is seen to its end first.
void f_HoldLevelUp();
void f_ShowLevelUp();  // now nothing keeps it back
