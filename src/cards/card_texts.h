// What pages write of a hero's skills, fates and talents.
#pragma once

#include <string>
#include <vector>

#include "cards/card_pool_dt.h"

struct MagicDT;

namespace CardTexts {

std::vector<const MagicDT*> f_GetSkills(const CardDT& card);  // those that players see
std::string f_GetSkillSprite(const MagicDT& skill);           // the mark of its class
std::string f_GetSkill(const MagicDT& skill);                 // "水淹七军：对敌方全体造成伤害"
std::string f_GetFate(const CardFate& fate);      // "[桃园结义]与刘备、张飞同时上阵，攻击+20%"
std::string f_GetFateName(const CardFate& fate);  // "桃园结义", pale while it is not fulfilled
std::string f_GetFateDesc(const CardFateDataDT& fate);
// With the breakthrough that opens it, when that is still to come; 0 = he has it.
std::string f_GetTalent(const CardTalentDT& talent, int opensAt);

// The name of his row in a list: the tutorial points at some of them.
std::string f_GetRowName(const CardPoolDT& card);

}  // namespace CardTexts
