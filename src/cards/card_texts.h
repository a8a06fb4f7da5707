// What pages write of a hero's skills, fates and talents.
#pragma once

#include <string>

#include "cards/card_pool_dt.h"

struct MagicDT;

namespace CardTexts {

std::string f_GetSkill(const MagicDT& skill);  // "水淹七军：对敌方全体造成伤害"
std::string f_GetFate(const CardFate& fate);  // "[桃园结义]与刘备、张飞同时上阵，攻击+20%"
std::string f_GetFateDesc(const CardFateDataDT& fate);
// With the breakthrough that opens it, when that is still to come; 0 = he has it.
std::string f_GetTalent(const CardTalentDT& talent, int opensAt);

}  // namespace CardTexts
