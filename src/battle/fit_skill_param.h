// What the show of a joint skill is opened with.
#pragma once

#include "framework/engine.h"

class RoleControl;
struct MagicDT;

struct FitSkillParam {
  static constexpr const char* kPage = "FitSkillPage";
  const MagicDT* m_MagicDT = nullptr;
  Handle<RoleControl> m_Ossik = {};  // whose skill it is
  Callback<> m_Change = {};          // the show is over: the attack goes on
};
