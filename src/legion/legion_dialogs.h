// What the pages of the legion ask, tell, check and show in the same way.
#pragma once

#include <string>

#include "engine/scene/node.h"
#include "framework/engine.h"
#include "legion/legion_tool.h"

// Asks whether the player is sure. All numbers are texts of the translation table.
struct LegionQuestion {
  int title = 0;
  std::string content{};
  int yes = 0, no = 0;
};
void f_AskInLegion(const LegionQuestion& question, ccCallback onYes);

// What a player writes for everybody to read. The numbers are tips of the translation table.
struct LegionTextRule {
  int least = 1, most = 0;  // bytes
  int empty = 0, tooShort = 0, tooLong = 0, blocked = 0;
};
// Takes the blanks around it away, and masks what nobody should read. False when it cannot be used,
// which the player has been told.
bool f_CheckLegionText(std::string& text, const LegionTextRule& rule);

// How far the player's legion has come to its next level, on a UI/Common/Progress.
void f_ShowLegionExp(const Handle<Node>& progress);
