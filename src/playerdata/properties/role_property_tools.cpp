// Attributes that a hero has of himself, of his companions and of the player.
#include "playerdata/properties/role_property_tools.h"

#include <cmath>
#include <limits>

#include "cards/card_pool_dt.h"
#include "playerdata/digits.h"
#include "playerdata/properties/gear_property.h"
#include "playerdata/properties/property_gain.h"
#include "playerdata/user_data_unit.h"
#include "tables/battle/battle_formations.h"
#include "tables/battle/monster.h"
#include "tables/cards/artifact.h"
#include "tables/cards/awaken_card.h"
#include "tables/cards/card_evolve.h"
#include "tables/cards/card_fate_data.h"
#include "tables/cards/card_talent.h"
#include "tables/cards/fashionable_dress.h"
#include "tables/dungeon/tactical.h"
#include "tables/equipment/awaken_equip.h"
#include "tables/util/common_tools.h"

namespace {

using Role = EM_RoleProperty;

constexpr float kTenThousand = 10'000;
constexpr float kStepFactor = 1.15F;  // of a breakthrough
constexpr int kSkyBonus = 600;        // of a level of sky destiny
constexpr int kTopAwakening = 60;
constexpr int kTopDestiny = 300;
constexpr int kTactics = 10;
constexpr std::size_t kMostBonuses = 10;

enum TalentTarget { Self = 1, Everyone = 2, FirstCamp = 3, LastCamp = 6 };

template <class Integer>
Integer toInteger(float value) {
  // The greatest int becomes 2147483648 as a float, one more than fits, so the comparison includes
  // it; casting a float that is out of range would be undefined.
  constexpr auto kTop = static_cast<float>(std::numeric_limits<Integer>::max());
  if (value >= kTop) return std::numeric_limits<Integer>::max();
  return value <= -kTop ? std::numeric_limits<Integer>::min() : static_cast<Integer>(value);
}

int raised(int value, int rate) {
  return static_cast<int>(CommonTools::f_GetPercentValueTenThousand(value, rate));
}

// --- Level and breakthroughs ---

int64_t atStep(int64_t value, int step) {
  const float grown = static_cast<float>(value) * std::pow(kStepFactor, static_cast<float>(step));
  // Taking off half before rounding drops fractions: 105 at step 1 gives 120.75, then 120.25, then
  // 120. A whole result lands on a tie, which goes to the even neighbour in the default rounding
  // mode: 100 gives 115, then 114.5, then 114. Plain rounding down would give 115.
  return toInteger<int>(std::nearbyint(grown - 0.5F));
}

void addBase(RoleProperty& property, const CardPoolDT& card) {
  const CardDT& row = *card.m_CardDT();
  const int step = card.m_iEvolveLv();
  const auto grown = [&](int start, int add) {
    const int64_t value =
        RolePropertyTools::CalculatePropertyStartLv1<int64_t>(start, add, card.m_iLv);
    // Step 0 has to skip atStep, whose rounding would alter even a value that hasn't grown: 101
    // would become 100.
    return step > 0 ? atStep(value, step) : value;
  };
  property.f_AddProperty(Role::Atk, static_cast<int>(grown(row.iInitAtk, row.iAddAtk)));
  // Hit points have a 64-bit sum of their own; place Hp only collects additions until f_Disp adds
  // them in.
  property.f_AddHp(grown(row.iInitHP, row.iAddHP));
  property.f_AddProperty(Role::Def, static_cast<int>(grown(row.iInitPhyDef, row.iAddDef)));
  property.f_AddProperty(Role::MDef, static_cast<int>(grown(row.iInitMagDef, row.iAddMagDef)));
}

// --- Talents ---

void addTalents(RoleProperty& property, CardPoolDT& card) {
  const auto& steps = card.m_aCardEvolveDT();
  // If the last step names no talent, none of the steps is looked at.
  if (steps.empty() || steps.back()->iTalentId < 1) return;
  for (const CardEvolveDT* step : steps) {
    const CardTalentDT* talent = tables().m_CardTalentSC.f_GetSC(step->iTalentId);
    // The first talent that the table lacks ends the list; later steps add nothing.
    if (!talent) return;
    if (talent->iTarget == Self) {
      addGains(property, {{talent->iPropertyId1, talent->iPropertyNum1},
                          {talent->iPropertyId2, talent->iPropertyNum2}});
    } else if (card.m_OtherProperty.size() < kMostBonuses) {
      // Only the first pair of such a talent is kept. The list belongs to the card and is read by
      // addTalentsOf, also when other heroes are computed later.
      card.m_OtherProperty.push_back(
          {talent->iTarget, talent->iPropertyId1, talent->iPropertyNum1});
    } else {
      MessageBox::DEBUG("天赋加成过多 {0}", card.m_iTempleteId());
    }
  }
}

bool isMeant(const TalentBonus& bonus, int camp) {
  if (bonus.target == Everyone) return true;
  // Target 4 means camp 4 - 3 + 1 = 2.
  if (bonus.target >= FirstCamp && bonus.target <= LastCamp)
    return bonus.target - FirstCamp + 1 == camp;
  MessageBox::DEBUG("天赋属性额外类型  {0}", bonus.target);
  return false;
}

// Reads the list that addTalents filled when the giver himself was computed, so a change of his
// steps reaches others only after his next f_Disp.
void addTalentsOf(const CardPoolDT& giver, RoleProperty& property, int camp) {
  for (const TalentBonus& bonus : giver.m_OtherProperty) {
    if (!isMeant(bonus, camp)) continue;
    property.f_AddProperty(bonus.propertyId, bonus.value);
    // Both kinds of defence grow together.
    if (bonus.propertyId == Role::Def) property.f_AddProperty(Role::MDef, bonus.value);
    if (bonus.propertyId == Role::AddDef) property.f_AddProperty(Role::AddMDef, bonus.value);
  }
}

// --- Awakening ---

void addAwakenItems(RoleProperty& property, int level, int flags) {
  const AwakenCardDT* row = tables().m_AwakenCardSC.f_GetSC(level);
  if (!row) return;
  constexpr int kPlaces = 4;
  const int items[kPlaces] = {row->iEquipID1, row->iEquipID2, row->iEquipID3, row->iEquipID4};
  for (int place = 0; place < kPlaces; ++place) {
    const AwakenEquipDT* item = tables().m_AwakenEquipSC.f_GetSC(items[place]);
    // Each of the four decimal digits of flags stands for a place, and a digit other than 0 counts
    // as filled: 1111 is all of them.
    if (item && f_GetDigit(flags, kPlaces, place) != 0) addGains(property, *item);
  }
}

void addAwakening(RoleProperty& property, const CardPoolDT& card) {
  constexpr int kAllPlaces = 1111;
  // Level 2 adds all items of levels 1 and 2, those of level 3 that the flags mark, and the gains
  // of row 2 alone, not of row 1. At 60 there is no next level to look at.
  const int level = std::min(card.m_iLvAwaken, kTopAwakening);
  for (int done = 1; done <= level; ++done) addAwakenItems(property, done, kAllPlaces);
  if (level < kTopAwakening) addAwakenItems(property, level + 1, card.m_iFlagAwaken);
  if (const AwakenCardDT* row = tables().m_AwakenCardSC.f_GetSC(level)) addGains(property, *row);
}

// --- The rest ---

void addSkyDestiny(RoleProperty& property, int level) {
  // Level 3 gives 1800 in each, which is 18 percent.
  for (const int bonus : {Role::AddAtk, Role::AddHp, Role::AddDef, Role::AddMDef})
    property.f_AddProperty(bonus, level * kSkyBonus);
}

void addFates(RoleProperty& property, const CardPoolDT& card) {
  for (const auto& [fate, isOk] : card.m_aFateList) {
    if (!isOk) continue;
    addGains(property, {{fate->iAttrID1, fate->iAttrValue1},
                        {fate->iAttrID2, fate->iAttrValue2},
                        {fate->iAttrID3, fate->iAttrValue3},
                        {fate->iAttrID4, fate->iAttrValue4}});
  }
}

void addDestiny(RoleProperty& property, const CardPoolDT& card, int progress) {
  // Above the limit nothing at all is added, rather than the gains of the first 300 steps.
  if (progress > kTopDestiny)
    MessageBox::ASSERT("阵图Id超上限 {0} {1}", card.iId(), progress);
  else
    property += RolePropertyTools::f_GetDestinyAddProperty(progress);
}

void addArtifact(RoleProperty& property, int level) {
  const ArtifactDT* row = tables().m_ArtifactSC.f_GetSC(level);
  if (!row) return;
  addGains(property, {{Role::Hp, row->iHp},
                      {Role::Atk, row->iAtk},
                      {Role::Def, row->iDef},
                      {Role::MDef, row->iMagDef}});
}

void addCostume(RoleProperty& property, const FashionableDressDT& dress) {
  addGains(property,
           {{dress.iPropertyId1, dress.iPropertyNum1}, {dress.iPropertyId2, dress.iPropertyNum2}});
}

}  // namespace

RoleProperty RolePropertyTools::f_Disp(CardPoolDT& card, EquipRefs equips, int destinyProgress,
                                       TreasureRefs treasures, CardRefs lineUp,
                                       const PropertySources& sources) {
  RoleProperty all;
  // Without this each new computation would append his talents for others again, until the limit
  // of 10.
  card.m_OtherProperty.clear();
  addBase(all, card);
  if (sources.talents) {
    addTalents(all, card);
    // Comes after addTalents: if he stands in the line-up himself, his own new list counts for him
    // as well.
    for (const auto& giver : lineUp) addTalentsOf(*giver, all, card.m_CardDT()->iCardCamp);
  }
  if (sources.awakening) addAwakening(all, card);
  if (sources.skyDestiny) addSkyDestiny(all, card.uSkyDestinyLv);
  addEquips(all, equips);
  addTreasures(all, treasures);
  if (sources.fates) addFates(all, card);
  addDestiny(all, card, destinyProgress);
  if (sources.artifact) addArtifact(all, card.m_ArtifactLv);
  if (sources.legionSkills) all += pools().m_UserData->m_Learned.property;
  if (sources.costume && card.m_FashionableDressDT) addCostume(all, *card.m_FashionableDressDT);
  if (sources.tactics && card.m_TacticalDT)
    addGains(all, {{card.m_TacticalDT->iProId, card.m_TacticalDT->iProNum}});
  // Has to come last, when every source has added to place Hp. The place keeps its value, so doing
  // this twice would count it twice.
  all.f_AddHp(all.f_GetProperty(Role::Hp));
  return all;
}

RoleProperty RolePropertyTools::f_GetDestinyAddProperty(int progress) {
  RoleProperty property;
  for (int step = 1; step <= progress; ++step) {
    if (const BattleFormationsDT* row = tables().m_BattleFormationsSC.f_GetSC(step))
      addGains(property, {{row->iAttrID, row->iAttrValue}});
  }
  return property;
}

const TacticalDT* RolePropertyTools::f_GetTacticalDT(int studies, int tactic) {
  // Looks back from the latest study over ten rows: 23 studies search rows 23 down to 14, and the
  // first with this tactic is its newest.
  for (int study = studies; study > studies - kTactics; --study) {
    const TacticalDT* row = tables().m_TacticalSC.f_GetSC(study);
    if (row && row->iSkillType == tactic) return row;
  }
  return nullptr;
}

// Wants the property as it is before f_UpdateAddProperty, because it applies the same bonuses
// itself and would count them twice. Attack 1000, 8000 hit points and both defences 100 without
// bonuses make 3000 + 2000 + 500 + 500 = 6000; a CritR of 2500 raises that by a quarter to 7500.
int RolePropertyTools::f_GetBattlePower(const RoleProperty& property) {
  const auto of = [&](int place) { return property.f_GetProperty(place); };
  const int attack = raised(of(Role::Atk), of(Role::AddAtk));
  const int defence = raised(of(Role::Def), of(Role::AddDef));
  const int magicDefence = raised(of(Role::MDef), of(Role::AddMDef));
  const float hpRate = static_cast<float>(of(Role::AddHp) + 10'000) / kTenThousand;
  const auto hp = toInteger<int64_t>(static_cast<float>(property.f_GetHp()) * hpRate);

  float factor = 1;
  for (const int rate :
       {Role::CritR, Role::AntiknockR, Role::HitR, Role::DodgeR, Role::DamageR, Role::InjurySR})
    factor += static_cast<float>(of(rate)) / kTenThousand;

  // Widened to 64 bits before multiplying, as five times a large int could overflow.
  const float power = static_cast<float>(int64_t{3} * attack) + static_cast<float>(hp) * 0.25F +
                      static_cast<float>(int64_t{5} * defence) +
                      static_cast<float>(int64_t{5} * magicDefence);
  return toInteger<int>(power * factor);
}

// Changes the property in place and leaves the bonuses standing, so a second call would raise the
// values again.
void RolePropertyTools::f_UpdateAddProperty(RoleProperty& property) {
  const auto raise = [&](int place, int bonus) {
    property.f_UpdateProperty(place,
                              raised(property.f_GetProperty(place), property.f_GetProperty(bonus)));
  };
  raise(Role::Atk, Role::AddAtk);
  raise(Role::Def, Role::AddDef);
  raise(Role::MDef, Role::AddMDef);
  property.f_UpdateHp(CommonTools::f_GetPercentValueTenThousand(
      property.f_GetHp(), property.f_GetProperty(Role::AddHp)));
}

RoleProperty RolePropertyTools::f_DispNpc(const MonsterDT& monster) {
  RoleProperty property;
  // Hit points go straight into their sum; place Hp stays 0, since the step that f_Disp ends with
  // isn't done here.
  property.f_AddHp(monster.iHp);
  addGains(property, {{Role::Anger, monster.iAnger},
                      {Role::Atk, monster.iAtk},
                      {Role::Def, monster.iDef},
                      {Role::MDef, monster.iMDef},
                      {Role::HitR, monster.iHitR},
                      {Role::DodgeR, monster.iDodgeR},
                      {Role::CritR, monster.iCritR},
                      {Role::AntiknockR, monster.iAntiknockR}});
  return property;
}
