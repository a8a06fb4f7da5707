// A new level of the player, and when "LevelUpPage" tells of it.
#pragma once

#include <optional>

#include "framework/engine.h"

class ccUIBase;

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

// A page that shows what has been won is seen to its end first: it says so when it opens, and when
// it has closed.
void f_HoldLevelUp(ccUIBase& page);
void f_ShowLevelUp();
