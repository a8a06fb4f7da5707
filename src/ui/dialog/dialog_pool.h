// What the heroes have to say in the fight that is being set up.
#pragma once

#include <optional>
#include <vector>

#include "ui/dialog/dialog_line.h"

struct DungeonDialogDT;

class DialogPool {
 public:
  // Only the three kinds of story stages have dialogs, and only while the stage is the next one
  // that the player has to pass.
  void f_UpdateCurDialogData(int battleType, int tollgateId, bool isNextTollgate);
  // From now on nobody says anything there any more.
  void f_UpdateDialogDataByFirstWin(int battleType, int tollgateId);

  // With a parameter only the lines for it, such as those of one unit that falls.
  std::vector<DialogLine> f_GetCurNeedDialog(EM_DialogcCondition condition,
                                             std::optional<int> conditionParam = {}) const;
  bool f_CheckCurNeedDialog(EM_DialogcCondition condition,
                            std::optional<int> conditionParam = {}) const {
    return !f_GetCurNeedDialog(condition, conditionParam).empty();
  }

  bool m_IgnoreDialogLimit = false;  // for those who test stories: they are told every time

 private:
  std::vector<const DungeonDialogDT*> lines_;
};
