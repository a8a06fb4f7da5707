/*
 * Picks the table rows of one stage when a fight is set up and hands out those that fit a moment
 * of it. f_UpdateCurDialogData fills lines_, and f_GetCurNeedDialog filters them by condition. A
 * first win is kept in the app's settings, which silences the stage afterwards.
 */
#include "ui/dialog/dialog_pool.h"

#include "engine/app/app.h"
#include "framework/game/session.h"
#include "framework/util/message_box.h"
#include "tables/base/sc_pool.h"
#include "tables/dungeon/dungeon_dialog.h"

namespace {

constexpr int kFirstStory = 1, kLastStory = 3;  // battle types: main line, elite, famous generals

// The stage that was won last for the first time.
std::string wonKey(int battleType) {
  // User 57 and battle type 2 give "Dialog572", so players on one device do not share their
  // progress.
  return formatted("Dialog{0}{1}", session().m_iUserId, battleType);
}

bool isCondition(int condition) {
  return condition >= static_cast<int>(EM_DialogcCondition::BattleStart) &&
         condition <= static_cast<int>(EM_DialogcCondition::RoleBeforDeath);
}

}  // namespace

void DialogPool::f_UpdateCurDialogData(int battleType, int tollgateId, bool isNextTollgate) {
  // Cleared before the early returns, so a fight without dialogs does not inherit the lines of the
  // last one.
  lines_.clear();
  if (battleType < kFirstStory || battleType > kLastStory) return;
  const bool isNew =
      isNextTollgate && App::get().settings().getInt(wonKey(battleType), -1) != tollgateId;
  if (!isNew && !m_IgnoreDialogLimit) return;
  for (const DungeonDialogDT* row : tables().m_DungeonDialogSC.f_GetAll()) {
    if (row->iTollgateId != tollgateId) continue;
    if (isCondition(row->iCondition))
      lines_.push_back(row);
    else
      MessageBox::ASSERT("DungeonDialog表存在未定义的条件类型 TollgateId:{0} type:{1}", tollgateId,
                         row->iCondition);
  }
}

void DialogPool::f_UpdateDialogDataByFirstWin(int battleType, int tollgateId) {
  App::get().settings().set(wonKey(battleType), tollgateId);
}

std::vector<DialogLine> DialogPool::f_GetCurNeedDialog(EM_DialogcCondition condition,
                                                       std::optional<int> conditionParam) const {
  std::vector<DialogLine> due;
  for (const DungeonDialogDT* row : lines_)
    if (row->iCondition == static_cast<int>(condition) &&
        row->iConditionParam == conditionParam.value_or(row->iConditionParam))
      due.emplace_back(*row);
  return due;
}
