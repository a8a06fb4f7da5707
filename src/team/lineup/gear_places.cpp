/*
 * Draws one gear cell of the line-up, filled or empty. wornAt turns a treasure or a piece of
 * equipment into the same Worn, so that f_ShowGear need not know which of the two it draws.
 */
#include "team/lineup/gear_places.h"

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "tables/util/common_tools.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"

namespace {

struct Worn {
  ResourceCommonDT thing;
  int level = 0;
  int glow = 0;  // a quality; 0 = none
};

bool isOfSuit(const TeamPoolDT& entry, const EquipPoolDT& piece) {
  // One matching piece is not yet a suit: two flags have to be true before the piece glows in its
  // colour.
  return std::ranges::count(entry.f_GetSetEquip(piece).m_aSetIsOk, true) > 1;
}

std::optional<Worn> wornAt(const TeamPoolDT& entry, EM_EquipPart part) {
  using enum EM_ResourceType;
  if (isTreasure(part)) {
    const auto& treasure = entry.f_GetTreasurePoolDT(part);
    if (!treasure) return {};
    return Worn{{Treasure, treasure->m_iTempleteId(), 0},
                treasure->m_lvIntensify,
                treasure->m_TreasureDT()->iImportant};
  }
  const auto& piece = entry.f_GetEquipPoolDT(part);
  if (!piece) return {};
  return Worn{{Equip, piece->m_iTempleteId(), 0},
              piece->m_lvIntensify,
              isOfSuit(entry, *piece) ? piece->m_EquipDT()->iColour : 0};
}

}  // namespace

bool f_ShowGear(const Handle<Node>& cell, const GearPlace& place, const TeamPoolDT* entry) {
  // A missing entry and an empty part both end as nullopt and are drawn alike.
  const std::optional<Worn> worn = entry ? wornAt(*entry, place.part) : std::nullopt;
  cell->child("Plus")->active(!worn);
  cell->child("Icon")->active(worn.has_value());
  // Called for an empty cell too, with 0, because the cell may still show the glow of the piece
  // worn before.
  UITool::f_SetEquipEffect(cell, worn ? worn->glow : 0);
  if (worn) {
    UITool::f_SetItem(cell, worn->thing);
    setText(cell, "Num", std::to_string(worn->level));
  } else {
    // The cell is used again at each redraw, so border, number and name have to be set back here.
    cell->child("Border")->get<Sprite>()->sprite(UITool::f_GetImporentCase(1));
    setText(cell, "Num", "");
    setText(cell, "Name", CommonTools::f_GetTransLanguage(place.emptyName));
  }
  return worn.has_value();
}
