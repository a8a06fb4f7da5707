// A line about another player, with what can be done about him.
#pragma once

#include <string>
#include <vector>

#include "playerdata/general_player_pool.h"
#include "ui/ui_framwork.h"

struct PlayerRowButton {
  const char* caption;
  const char* color;  // of UI/Common/Button
  Callback<> onTap;   // none = a word in its place: it is done already
};

// Fills a UI/Friend/PlayerRow, which has room for two buttons. A tap on his head tells more of him.
void f_ShowPlayerRow(UIFramwork& page, Node& row, const GeneralPlayerPool::Ref& player,
                     const std::string& note, const std::vector<PlayerRowButton>& buttons);
