// Progress that counts for achievements.
#pragma once

#include "framework/engine.h"

enum class EM_AchievementTaskCondition {
  eAchv_Level = 1,
  eAchv_MainTollgateStars,
  eAchv_Power,
  eAchv_Formation6CardLv,
  eAchv_Formation6CardEvolve,
  eAchv_RunningManStars,
  eAchv_VipLv,
  eAchv_HelpAgainstRiot,
  eAchv_Patrol,
  eAchv_CrusadeRebel,
  eAchv_EliteTollgateStars,
  eAchv_Formation6CardAwaken,
  eAchv_EliteChapters,
  eAchv_4EquipFormationCards,
  eAchv_2TreasureFormationCards,
};

// What comes with MessageDef::TaskAchvUpdateProgress.
struct AchievementProgress {
  EM_AchievementTaskCondition condition{};
  int value = 0;
};

// The value is the one that has been reached, not the step to it.
void f_TaskAchvUpdateProgress(EM_AchievementTaskCondition condition, int value);
