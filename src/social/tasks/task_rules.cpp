/*
 * Answers from the tables which tasks, pay, boxes and goals hold for a level or a kind. It keeps
 * no state, so the pools can ask again whenever the level changes. Numbered columns of a row are
 * reached through arrays of member pointers, which turn a band or a box index into the right pair
 * of fields.
 */
#include "social/tasks/task_rules.h"

#include <algorithm>
#include <iterator>

#include "tables/base/sc_pool.h"
#include "tables/social/task_achievement.h"
#include "tables/social/task_box.h"
#include "tables/social/task_daily.h"

namespace {

template <class Row>
struct PayFields {
  // Pointers to members, not values: of reads them from whichever row it is given.
  int Row::* award;
  int Row::* score;

  TaskRules::Pay of(const Row& row) const { return {row.*award, row.*score}; }
};

// By ten levels of the player each; the last one is for all from level 100 on.
using Task = TaskDailyDT;
// The position is the band, so the order must follow the levels: the first entry serves levels 0
// to 9.
constexpr PayFields<Task> kBands[] = {
    {&Task::iAwardId1, &Task::iScore1},   {&Task::iAwardId2, &Task::iScore2},
    {&Task::iAwardId3, &Task::iScore3},   {&Task::iAwardId4, &Task::iScore4},
    {&Task::iAwardId5, &Task::iScore5},   {&Task::iAwardId6, &Task::iScore6},
    {&Task::iAwardId7, &Task::iScore7},   {&Task::iAwardId8, &Task::iScore8},
    {&Task::iAwardId9, &Task::iScore9},   {&Task::iAwardId10, &Task::iScore10},
    {&Task::iAwardId11, &Task::iScore11},
};

using Boxes = TaskBoxDT;
// The position is the box index, so index 0 reads iBox1Id and iScore1.
constexpr PayFields<Boxes> kBoxFields[TaskRules::kBoxes] = {
    {&Boxes::iBox1Id, &Boxes::iScore1}, {&Boxes::iBox2Id, &Boxes::iScore2},
    {&Boxes::iBox3Id, &Boxes::iScore3}, {&Boxes::iBox4Id, &Boxes::iScore4},
    {&Boxes::iBox5Id, &Boxes::iScore5},
};

}  // namespace

bool TaskRules::f_IsDailyTask(const TaskDailyDT& task, int level) {
  // Both ends belong to the range: a task from 10 to 20 is still offered at 20.
  return task.iTaskType == kDaily && task.iOpenLv <= level && level <= task.iCloseLv;
}

TaskRules::Pay TaskRules::f_GetPay(const TaskDailyDT& task, int level) {
  constexpr int kLevelsOfABand = 10, kLast = static_cast<int>(std::size(kBands)) - 1;
  // Level 37 gives band 3 and so iAwardId4 and iScore4. Level 250 would give 25 and is held at 10,
  // the last entry.
  return kBands[std::clamp(level / kLevelsOfABand, 0, kLast)].of(task);
}

const TaskBoxDT* TaskRules::f_GetBoxes(int level) {
  const TaskBoxDT *fitting = nullptr, *below = nullptr;
  for (const TaskBoxDT* row : tables().m_TaskBoxSC.f_GetAll()) {
    if (row->iOpenLv > level) continue;
    below = row;
    // Here the closing level is outside, so with rows 1 to 50 and 50 to 80, level 50 takes the
    // second. If several fit, the last in table order wins.
    if (level < row->iCloseLv) fitting = row;
  }
  // At level 80 neither row fits, and the last opened one goes on serving. Null is left only for a
  // level below every opening level.
  return fitting ? fitting : below;
}

TaskRules::Pay TaskRules::f_GetBox(const TaskBoxDT& boxes, int index) {
  // The index must lie in 0 to kBoxes - 1; f_GetBoxInfo tests it before calling.
  return kBoxFields[index].of(boxes);
}

const TaskAchievementDT* TaskRules::f_GetNextAchievement(int kind, int lastId) {
  const auto& all = tables().m_TaskAchievementSC.f_GetAll();
  // Takes the first match in table order, so the rows of a kind have to stand by rising id, or
  // goals would be skipped.
  const auto next = std::ranges::find_if(all, [&](const TaskAchievementDT* row) {
    return row->iCondition == kind && row->iId > lastId;
  });
  return next == all.end() ? nullptr : *next;
}
