/*
 * Turns gear data into text for pages. A piece or treasure is traced through the team to the hero
 * who wears it, a star chance is sorted into a band with its own word, and a master's table row
 * becomes one sentence. The row in force and the one after it go through the same formatter, where
 * a missing row gives an empty text.
 */
#include "ui/texts/gear_texts.h"

#include <climits>

#include "playerdata/data_pool.h"
#include "playerdata/properties/role_property_tools.h"
#include "playerdata/resource_info.h"
#include "tables/base/sc_pool.h"
#include "tables/util/common_tools.h"
#include "team/team_pool.h"
#include "ui/texts/texts.h"

namespace {

// Up to a chance, in ten-thousandths, it is called so.
constexpr std::pair<int, int> kChances[] = {
    {3000, 1901}, {5000, 1902}, {7000, 1903}, {9000, 1904}, {INT_MAX, 1905}};

constexpr int kIntensifyMaster = 1899, kRefineMaster = 1900;

// Each master counts his levels from 1.
int levelOf(const MasterDT& row) {
  // Counts the rows of this type up to this threshold, so with iLv 10, 20 and 30 the row of 20 is
  // level 2, whatever the table's order.
  return static_cast<int>(std::ranges::count_if(
      tables().m_MasterSC.f_GetAll(),
      [&](const MasterDT* other) { return other->iType == row.iType && other->iLv <= row.iLv; }));
}

std::string textOf(const MasterDT* row) {
  if (!row) return "";
  const bool isRefined = row->isOf(EM_Master::EquipRefine) || row->isOf(EM_Master::TreasureRefine);
  const auto value = [](int property, int value) {
    return UITool::f_GetPercentagePro(property, value);
  };
  std::string text = CommonTools::f_GetTransLanguage(
      isRefined ? kRefineMaster : kIntensifyMaster, levelOf(*row),
      UITool::f_GetProName(row->iProID1), value(row->iProID1, row->iPro1));
  const std::pair<int, int> others[] = {{row->iProId2, row->iPro},
                                        {row->iProId3, row->iPro3},
                                        {row->iProId4, row->iPro4},
                                        {row->iProId5, row->iPro5}};
  // The first property is part of the sentence itself; these follow only where their id is not 0.
  for (const auto& [property, number] : others)
    if (property != 0) text += " " + UITool::f_GetProName(property) + "+" + value(property, number);
  return text;
}

// The one that is reached next.
const MasterDT* nextOf(EM_Master master, int level) {
  // The least iLv above the level wins, so the rows need no order; null once the last is reached.
  const MasterDT* next = nullptr;
  for (const MasterDT* row : tables().m_MasterSC.f_GetAll())
    if (row->isOf(master) && row->iLv > level && (!next || row->iLv < next->iLv)) next = row;
  return next;
}

}  // namespace

std::string UITool::f_GetHowEquip(int64_t id) {
  const TeamPool& team = *pools().m_TeamPool;
  auto wearer = team.f_GetTeamPoolDTForEquip(id);
  if (!wearer) wearer = team.f_GetTeamPoolDTForTreasure(id);
  if (!wearer || !wearer->m_CardPoolDT) return "";
  return f_GetResourceInfo(EM_ResourceType::Card, wearer->m_CardPoolDT->m_iTempleteId()).name;
}

std::string UITool::f_GetStarSucRate(const EquipPoolDT& equip) {
  if (!equip.f_GetEquipUpStar()) return "";
  const int chance = equip.f_GetStarSucRate();
  // Finds the first limit not below the chance: 3000 still gives 1901, 3001 gives 1902. The
  // INT_MAX at the end means that a row is always found.
  return CommonTools::f_GetTransLanguage(
      std::ranges::lower_bound(kChances, chance, {}, &std::pair<int, int>::first)->second);
}

UITool::MasterTexts UITool::f_GetMasterTexts(EM_Master master, int level) {
  return {textOf(RolePropertyTools::GetMasterDT(master, level)), textOf(nextOf(master, level))};
}
