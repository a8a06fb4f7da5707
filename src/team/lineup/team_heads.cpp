/*
 * Draws a head in one of three states: a hero, a plus for a free place, or the level that a closed
 * place still needs.
 */
#include "team/lineup/team_heads.h"

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"

void f_ShowHead(const Handle<Node>& head, const CardPoolDT* card, int opensAt) {
  const bool isOpen = pools().m_UserData->f_GetProperty(eUserAttr_Level) >= opensAt;
  head->child("Icon")->active(card != nullptr);
  head->child("Plus")->active(!card && isOpen);
  head->child("NeedLevel")->active(!card && !isOpen);
  if (card) return UITool::f_SetCard(head, *card);
  // A head may be drawn again after its hero has left, so border, level and name are reset.
  head->child("Border")->get<Sprite>()->sprite(UITool::f_GetImporentCase(1));
  setText(head, "Lv", "");
  // Not all heads need to have a name.
  if (const Handle<Node> name = head->child("Name")) name->get<Label>()->text("");
  setText(head, "NeedLevel", formatted("{0}级", opensAt));
}
