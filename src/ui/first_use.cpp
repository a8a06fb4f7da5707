/*
 * Looks up which page a thing is used on and turns that page's opening level into a short hint.
 * The table ties a resource type and id to a page and, for some, a tab; f_GetOpenLevel supplies
 * the level.
 */
#include "ui/first_use.h"

#include <algorithm>
#include <iterator>

#include "ui/navigation.h"

namespace {

using enum EM_ResourceType;
constexpr int kAnyId = kNone;

struct Use {
  EM_ResourceType type;
  int id;
  std::string_view page;
  int tab = kNone;
};
// The first match wins, so a row for a single id has to stand before a kAnyId row of the same
// type.
constexpr Use kUses[] = {
    {Good, 101, "EquipManage", 2},  // refining stones
    {Good, 102, "EquipManage", 2},
    {Good, 103, "EquipManage", 2},
    {Good, 104, "EquipManage", 2},
    {Good, 105, "TreasureManage"},   // refining stones for treasures
    {Good, 106, "CardProperty", 3},  // awakening pills
    {Good, 108, "CardProperty", 4},  // destiny stones
    {Good, 109, "BattleFormPage"},   // pieces of formations
    {Good, 131, "TariningPage"},     // training tokens
    {Good, 132, "TariningPage"},     // pages about tactics
    {Good, 202, "RebelArmy"},        // crusade tokens
    {Money, eUserAttr_CrusadeToken, "RebelArmy"},
    {Money, eUserAttr_Fame, "ArenaPage"},
    {AwakenEquip, kAnyId, "CardProperty", 3},
    {Treasure, kAnyId, "TreasureManage"},
    {TreasureFragment, kAnyId, "GrabTreasurePage"},
};

}  // namespace

std::string UITool::f_GetFirstUse(const ResourceCommonDT& thing) {
  const auto use = std::ranges::find_if(kUses, [&](const Use& one) {
    return one.type == thing.mResourceType && (one.id == kAnyId || one.id == thing.mResourceId);
  });
  // Things missing from the table count as level 0 and, like pages with no level to wait for, give
  // an empty hint.
  const int level = use == std::end(kUses) ? 0 : f_GetOpenLevel(use->page, use->tab);
  return level > 0 ? std::to_string(level) + "级起可用" : "";
}
