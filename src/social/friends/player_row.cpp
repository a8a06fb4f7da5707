/*
 * Draws one line of a player list from the player's record, a note and up to two actions. Each
 * action becomes a button if it has a handler, and otherwise a plain word.
 */
#include "social/friends/player_row.h"

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"

void f_ShowPlayerRow(UIFramwork& page, Node& row, const GeneralPlayerPool::Ref& player,
                     const std::string& note, const std::vector<PlayerRowButton>& buttons) {
  UITool::f_SetPlayer(&row, *player);
  setText(row, "Legion", player->m_szLegion.empty() ? "未加入军团" : asWritten(player->m_szLegion));
  setText(row, "Power", UITool::f_CountToChineseStr(player->m_iBattlePower));
  setText(row, "Note", note);
  // The handlers keep copies of player and of the tap, since the arguments may be gone when
  // somebody taps.
  page.f_RegClickEvent(row.child("Head"), &page,
                       [player] { UITool::f_OpenPage("LookPlayerInfoPage", kNone, player); });

  const Handle<Node> places[] = {row.child("Btn1"), row.child("Btn2")};
  // Cleared first, so that a row used again does not keep the word of its last player.
  setText(row, "Done", "");
  for (std::size_t i = 0; i < std::size(places); ++i) {
    // Places without an entry are hidden too, and entries after the second are not shown.
    const bool isButton = i < buttons.size() && buttons[i].onTap;
    places[i]->active(isButton);
    if (isButton) {
      setText(places[i], "Label", buttons[i].caption);
      places[i]->get<Sprite>()->sprite(std::string("Btn_") + buttons[i].color);
      page.f_RegClickEvent(places[i], &page, [tap = buttons[i].onTap] { tap(); });
    } else if (i < buttons.size()) {
      setText(row, "Done", buttons[i].caption);
    }
  }
}
