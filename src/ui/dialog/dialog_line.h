// What somebody says in a story, and when.
#pragma once

#include <string>
#include <vector>

#include "framework/engine.h"

enum class EM_DialogcCondition { BattleStart = 1, BattleFinish = 2, RoleBeforDeath = 3 };

struct DialogLine {
  // From a row of DungeonDialogDT or GuidanceDialogDT.
  template <class Row>
  explicit DialogLine(const Row& row)
      : name(row.szRoleName), modelId(row.iModeId), isLeft(row.iAnchor == 1), text(row.szDialog) {}

  std::string name;
  int modelId;  // GameParamConst::PlayerRoleId = the player's leader, with the player's name
  bool isLeft;
  std::string text;
};

// Opens the page. The callback gets the condition when all is said.
struct DialogPageParams {
  static constexpr const char* kPage = "DialogPage";

  std::vector<DialogLine> mDialogData;
  EM_DialogcCondition mCondition{};
  ccCallback mDialogFinishCallBack = {};
};
