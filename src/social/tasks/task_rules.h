// What tasks pay by the player's level, and which achievement follows which. The local server goes
// by the same rules.
#pragma once

struct TaskAchievementDT;
struct TaskBoxDT;
struct TaskDailyDT;

namespace TaskRules {

inline constexpr int kDaily = 1, kMainLine = 2;  // types of tasks
inline constexpr int kBoxes = 5;                 // for the points of a day

struct Pay {
  int award = 0;  // of the award table; 0 = there is none
  int score = 0;  // points that a task brings, or that a box takes
};

bool f_IsDailyTask(const TaskDailyDT& task, int level);
Pay f_GetPay(const TaskDailyDT& task, int level);
// The boxes of a level; above the last range those of the highest. Null when the table is empty.
const TaskBoxDT* f_GetBoxes(int level);
Pay f_GetBox(const TaskBoxDT& boxes, int index);

// Behind the one whose award was taken last, or the first with 0. Null when all are done.
const TaskAchievementDT* f_GetNextAchievement(int kind, int lastId);

}  // namespace TaskRules
