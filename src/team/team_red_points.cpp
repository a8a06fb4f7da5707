/*
 * Works out from the player's pools, tables and level whether something in the line-up can be
 * improved now, and stores nothing itself. f_CheckRedPoint asks each position in turn and stops at
 * the first hit. An occupied position is judged by its hero and then by each part of his gear, an
 * empty one by its level and a spare card. The small result structs keep the reasons apart and
 * turn into a plain yes or no where a condition needs one.
 */
#include "team/team_red_points.h"

#include "cards/card_food.h"
#include "equipment/equip_pool.h"
#include "equipment/treasure_pool.h"
#include "playerdata/base_goods_pool.h"
#include "playerdata/privileges.h"
#include "playerdata/user_data_unit.h"
#include "tables/cards/card_evolve.h"

namespace {

constexpr int kBreakthroughPill = 100;
constexpr int kFirstReinforceLevel = 30, kReinforceStep = 5;

int property(EM_UserAttr which) {
  return pools().m_UserData->f_GetProperty(which);
}

// --- Heroes ---

// A point of experience costs a coin.
bool canLevelUp(const CardPoolDT& card) {
  if (card.isLeader() || card.m_iLv >= property(eUserAttr_Level)) return false;
  const int64_t need = card.CountNeedExp(card.m_iLv);
  // A need of 0 means there is no further level to reach.
  if (need == 0) return false;
  int64_t missing = need - card.m_iExp;
  // The experience is there already, so neither food nor coins are looked at.
  if (missing <= 0) return true;
  int64_t cost = 0;
  for (const auto& goods : f_GetCardFood()) {
    const int64_t exp = goods->m_BaseGoodsDT()->iEffectData;
    // Rounds up to whole goods: 50 missing points need one piece of 100, and the whole 100 is then
    // paid for.
    const int64_t needed = (missing + exp - 1) / exp;
    if (needed <= goods->m_iNum) return property(eUserAttr_Money) > cost + exp * needed;
    missing -= exp * goods->m_iNum;
    cost += exp * goods->m_iNum;
  }
  return false;
}

bool canEvolve(const CardPoolDT& card) {
  const CardEvolveDT* next = card.m_NextEvolveDT();
  return next && card.m_iLv >= next->iNeedLv && property(eUserAttr_Money) >= next->iMoney &&
         pools().m_BaseGoodsPool->f_GetHaveNumByTemplate(kBreakthroughPill) >= next->iEvolvePill &&
         pools().m_CardPool->f_GetSpareNum(card.m_iTempleteId(), true) >= next->iNeedCardNum;
}

// Expects an entry with a hero; f_CheckTeamRedPoint tests for him before calling.
bool hasRedPoint(const TeamPoolDT& entry) {
  if (f_CheckTeamCardRedPoint(*entry.m_CardPoolDT)) return true;
  for (int part = eEquipPart_Weapon; part < eEquipPart_INVALID; ++part) {
    if (f_CheckTeamGearRedPoint(entry, static_cast<EM_EquipPart>(part))) return true;
  }
  return false;
}

// --- Free places ---

bool canReinforce() {
  const auto& taken = pools().m_TeamPool->dicReinforceCardId();
  for (int place = eReinforcePos_B1; place <= eReinforcePos_B6; ++place) {
    const int level = f_GetReinforcePosOpenLevel(static_cast<EM_ReinforcePos>(place));
    // The first open and free place settles it, as the question for a spare card is the same for
    // every place.
    if (!taken[place] && property(eUserAttr_Level) >= level)
      return pools().m_CardPool->f_CheckHasCardLeft();
  }
  return false;
}

}  // namespace

bool f_CheckRedPoint() {
  for (int position = eFormationPos_Main; position < eFormationPos_INVALID; ++position) {
    if (f_CheckTeamRedPoint(static_cast<EM_FormationPos>(position))) return true;
  }
  return false;
}

bool f_CheckTeamRedPoint(EM_FormationPos position) {
  // The pet's position never shows a point, so it has to leave before the check for empty places
  // below.
  if (position == eFormationPos_Pet) return false;
  if (position == eFormationPos_Reinforce) return canReinforce();
  const auto entry = pools().m_TeamPool->f_GetForId(position);
  if (entry && entry->m_CardPoolDT) return hasRedPoint(*entry);
  // Nobody stands here: a point appears only if the place is open and a card is left to fill it.
  return property(eUserAttr_Level) >= f_GetTeamPosOpenLevel(position) &&
         pools().m_CardPool->f_CheckHasCardLeft();
}

CardRedPoint f_CheckTeamCardRedPoint(const CardPoolDT& card) {
  return {canLevelUp(card), canEvolve(card)};
}

EquipRedPoint f_CheckTeamGearRedPoint(const TeamPoolDT& entry, EM_EquipPart part) {
  // Relies on the order of EM_EquipPart: parts before eEquipPare_MagicLeft are equipment, those
  // from it on are treasures.
  return part < eEquipPare_MagicLeft
             ? f_CheckTeamEquipRedPoint(entry.f_GetEquipPoolDT(part).get(), part)
             : f_CheckTeamTreasureRedPoint(entry.f_GetTreasurePoolDT(part).get(), part);
}

EquipRedPoint f_CheckTeamEquipRedPoint(const EquipPoolDT* equip, EM_EquipPart part) {
  if (!equip) return {false, f_CheckHasEquipLeft(part)};
  const bool canLvUp = equip->m_lvIntensify < EquipPool::f_GetEquipIntenMax() &&
                       property(eUserAttr_Money) >= equip->f_GetEquipIntenCon(1);
  return {canLvUp, f_CheckHasEquipLeft(part, equip->m_EquipDT()->iColour)};
}

EquipRedPoint f_CheckTeamTreasureRedPoint(const TreasurePoolDT* treasure, EM_EquipPart part) {
  if (!f_GetIsOpensystem(EM_NeedLevel::OpenTreasureLevel)) return {};
  // Treasures report only a better piece, so canLvUp stays false for them.
  return {false, treasure ? f_CheckHasEquipLeft(part, treasure->m_TreasureDT()->iImportant)
                          : f_CheckHasEquipLeft(part)};
}

// Quality must be strictly higher: with 4 worn, another 4 does not count but a 5 does. The default
// of -1 lets even quality 0 through, which suits an empty place. Pieces worn by any hero of the
// team are left out.
bool f_CheckHasEquipLeft(EM_EquipPart part, int quality) {
  const TeamPool& team = *pools().m_TeamPool;
  if (part == eEquipPare_MagicLeft || part == eEquipPare_MagicRight) {
    return std::ranges::any_of(pools().m_TreasurePool->f_GetAll(), [&](const auto& treasure) {
      const TreasureDT& row = *treasure->m_TreasureDT();
      return row.iSite == part && row.iImportant > quality &&
             !team.f_GetTeamPoolDTForTreasure(treasure->iId());
    });
  }
  return std::ranges::any_of(pools().m_EquipPool->f_GetAll(), [&](const auto& equip) {
    const EquipDT& row = *equip->m_EquipDT();
    return row.iSite == part && row.iColour > quality &&
           !team.f_GetTeamPoolDTForEquip(equip->iId());
  });
}

// --- The player's level at which places open ---

int f_GetTeamPosOpenLevel(EM_FormationPos position) {
  using enum EM_NeedLevel;
  switch (position) {
    case eFormationPos_Assist1:
      return f_GetSysOpenLevel(OpenTwoCardLevel);
    case eFormationPos_Assist2:
      return f_GetSysOpenLevel(OpenThereCardLevel);
    case eFormationPos_Assist3:
      return f_GetSysOpenLevel(OpenFourCardLevel);
    case eFormationPos_Assist4:
      return f_GetSysOpenLevel(OpenFiveCardLevel);
    case eFormationPos_Assist5:
      return f_GetSysOpenLevel(OpenSixCardLevel);
    case eFormationPos_Reinforce:
      return f_GetSysOpenLevel(OpenReinforceLevel);
    // Positions not listed, such as the main one, count as open from level 0.
    default:
      return 0;
  }
}

int f_GetReinforcePosOpenLevel(EM_ReinforcePos position) {
  // Grows evenly with the enum's value: a value of 2 gives 30 + 5 * 2 = 40.
  return kFirstReinforceLevel + kReinforceStep * position;
}
