/*
 * Packs a condition and its value into a shared AchievementProgress and broadcasts it on
 * gameEvents.
 */
#include "playerdata/achievement.h"

#include "framework/game/events.h"

void f_TaskAchvUpdateProgress(EM_AchievementTaskCondition condition, int value) {
  gameEvents().f_Broadcast(MessageDef::TaskAchvUpdateProgress,
                           std::make_shared<AchievementProgress>(condition, value));
}
