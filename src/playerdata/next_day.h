// Whose pages a new day concerns.
#pragma once

// Pools start their counts of the day anew on MessageDef::TheNextDay. Then they tell their pages by
// UIMessageDef::UI_THENEXTDAY_UIPROCESS, with one of these.
enum class EM_NextDaySource {
  DungeonPool,
  ArenaPool,
  FriendPool,
  TaskDailyPool,
  LegionDungeonPool,
  RunningManPool,
};
