// What pages write of equipment and treasures.
#pragma once

#include <cstdint>
#include <string>

#include "tables/equipment/master.h"

struct EquipPoolDT;

namespace UITool {

// The hero who wears a piece or a treasure; empty when nobody does.
std::string f_GetHowEquip(int64_t id);
// How likely the next try for a star is to succeed: "较高"
std::string f_GetStarSucRate(const EquipPoolDT& equip);

// What a master gives who has come to this level, and what he gives next; empty = nothing.
struct MasterTexts {
  std::string now, next;  // "大师3级：攻击+90 生命+900"
};
MasterTexts f_GetMasterTexts(EM_Master master, int level);

}  // namespace UITool
