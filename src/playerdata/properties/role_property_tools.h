// Attributes of heroes and their battle power, computed as the server does, to the digit.
#pragma once

#include <memory>
#include <span>

#include "playerdata/properties/role_property.h"
#include "tables/equipment/master.h"

struct CardPoolDT;
struct EquipPoolDT;
struct MonsterDT;
struct TacticalDT;
struct TreasurePoolDT;

// What counts beside level, breakthroughs, equipment, treasures and destiny.
struct PropertySources {
  bool talents = true;
  bool fates = true;
  bool awakening = true;
  bool skyDestiny = true;
  bool legionSkills = true;
  bool artifact = true;
  bool costume = true;
  bool tactics = true;
};

using EquipRefs = std::span<const std::shared_ptr<EquipPoolDT>>;
using TreasureRefs = std::span<const std::shared_ptr<TreasurePoolDT>>;
using CardRefs = std::span<const std::shared_ptr<CardPoolDT>>;

namespace RolePropertyTools {

// --- Heroes ---
// All attributes of a hero who wears these things. Places may be empty. His talents help the others
// of the line-up from now on; theirs help him as they did when they were summed for the last time.
RoleProperty f_Disp(CardPoolDT& card, EquipRefs equips, int destinyProgress, TreasureRefs treasures,
                    CardRefs lineUp, const PropertySources& sources = {});
int f_GetBattlePower(const RoleProperty& property);
// Raises attack, hit points and defences by their bonuses.
void f_UpdateAddProperty(RoleProperty& property);

// --- Parts of it ---
// Of the points of destiny up to this one.
RoleProperty f_GetDestinyAddProperty(int progress);
// Of a piece by itself.
void f_DispEquip(RoleProperty& property, const EquipPoolDT& equip);
void f_DispTreasure(RoleProperty& property, const TreasurePoolDT& treasure);
// The level of a master that this level has reached, or null.
const MasterDT* GetMasterDT(EM_Master master, int level);
// The level that a tactic has reached after so many studies, or null.
const TacticalDT* f_GetTacticalDT(int studies, int tactic);

// --- Others ---
RoleProperty f_DispNpc(const MonsterDT& monster);
// A value that grows with each level after the first.
template <class Number>
Number CalculatePropertyStartLv1(Number base, int add, int level) {
  return base + static_cast<Number>(add) * (level - 1);
}

}  // namespace RolePropertyTools
