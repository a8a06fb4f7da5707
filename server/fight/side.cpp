/*
 * Builds the fighters of a side and weighs or rescales them. For a player, the stored messages are
 * gathered in Belongings, joined to heroes with their gear by placeOf, summed up by placesOf and
 * set on their battle places by lineUp; monsters come straight from their rows. forceOf, scale and
 * holdBack work on finished sides and have to be used before the fight, which copies its fighters.
 */
#include "server/fight/side.h"

#include <set>

#include "framework/util/math.h"
#include "legion/legion_skill_pool.h"
#include "net/messages/goods.h"
#include "playerdata/properties/property_gain.h"
#include "playerdata/properties/role_property_tools.h"
#include "server/game_data.h"
#include "tables/battle/magic.h"
#include "tables/battle/monster.h"
#include "tables/cards/fashionable_dress.h"
#include "tables/legion/legion_skill.h"
#include "team/card_fate.h"

namespace server {

namespace {

constexpr int kHeroOfAPlayer = 1;  // m_iRoleType
constexpr int kFirstAnger = 2;     // of heroes; monsters bring their own
constexpr int kAwakened = 30;      // of 60 levels

using Cards = std::vector<std::shared_ptr<CardPoolDT>>;

// All that a player owns, read once for all of his heroes.
struct Belongings {
  explicit Belongings(const Player& player)
      : cards(player.all<SC_CardInit>()),
        pieces(player.all<SC_EquipInfo>()),
        treasures(player.all<SC_TreasureInfo>()),
        dresses(player.all<SC_FashionInfo>()) {}

  std::vector<SC_CardInit> cards;
  std::vector<SC_EquipInfo> pieces;
  std::vector<SC_TreasureInfo> treasures;
  std::vector<SC_FashionInfo> dresses;
};

// One of them, as his client knows it; null when he does not have it.
template <class Owned, class Message>
std::shared_ptr<Owned> owned(const std::vector<Message>& all, int64_t id) {
  const auto message = std::ranges::find(all, id, &Message::id);
  if (message == all.end()) return nullptr;
  // Each call makes a new object, so callers may change a card without touching what the player
  // has stored.
  auto one = std::make_shared<Owned>();
  one->iId(id);
  one->f_UpdateInfo(*message);
  return one;
}

std::shared_ptr<CardPoolDT> cardOf(const Belongings& all, int64_t id) {
  auto card = owned<CardPoolDT>(all.cards, id);
  // The dress names its wearer, not the other way round. If several name the same hero, the last
  // one stays.
  for (const SC_FashionInfo& dress : all.dresses)
    if (card && dress.equiperId == id)
      card->m_FashionableDressDT = tables().m_FashionableDressSC.f_GetSC(dress.tempId);
  return card;
}

TeamPoolDT placeOf(const Belongings& all, const SC_FormationInfo& entry) {
  TeamPoolDT place;
  place.m_CardPoolDT = cardOf(all, entry.cardId);
  // One list holds the ids of the equipment and right after them those of the treasures, so the
  // pointer runs on from the first loop into the second.
  const int64_t* id = entry.equipId.data();
  for (auto& equip : place.m_aEquipPoolDT) equip = owned<EquipPoolDT>(all.pieces, *id++);
  for (auto& treasure : place.m_aTreamPoolDT)
    treasure = owned<TreasurePoolDT>(all.treasures, *id++);
  return place;
}

bool isTaken(const TeamPoolDT& place) {
  return place.m_CardPoolDT && place.m_CardPoolDT->isKnown();
}

// What kinds of heroes fight or reinforce.
std::set<int> kindsIn(const Player& player) {
  // The line-up and the reinforcements name single cards by id, while fates ask for kinds, so the
  // ids are collected first and then translated. An id that matches no card adds nothing.
  const auto reinforcements = player.find<SC_ReinforceInfo>().value_or(SC_ReinforceInfo{});
  std::set<int64_t> cards(reinforcements.cardId.begin(), reinforcements.cardId.end());
  for (const SC_FormationInfo& entry : player.all<SC_FormationInfo>()) cards.insert(entry.cardId);
  std::set<int> kinds;
  for (const SC_CardInit& card : player.all<SC_CardInit>())
    if (cards.contains(card.id)) kinds.insert(card.tempId);
  return kinds;
}

RoleProperty legionSkills(const Player& player) {
  RoleProperty property;
  for (const auto& [skill, level] : player.all<SC_LegionPersionSkillInfo>())
    if (const LegionSkillDT* row = LegionSkillPool::f_GetLegionSkillDT(skill, level))
      addGains(property, {{row->iBuffID, row->iBuffCount}});
  // Passed on once, after the loop has summed the gains of all skills.
  property.f_AddHp(property.f_GetProperty(EM_RoleProperty::Hp));
  return property;
}

// That of the hero who comes from this place of the line-up; null when he has none.
const TacticalDT* tacticOf(const Player& player, uint8_t position) {
  const auto tactics = player.find<TacticalInfo>();
  const auto places = player.find<SC_ClothArrayInfo>();
  if (!tactics || !places) return nullptr;
  const auto& array = places->eClothArrayTeamPoolID;
  // If the array begins 2, 0, 1, line-up place 0 is found at index 1, and formatInfo is read at
  // that same index.
  const auto place = std::ranges::find(array, position);
  if (place == array.end()) return nullptr;
  return RolePropertyTools::f_GetTacticalDT(tactics->maxFormatId,
                                            tactics->formatInfo.at(place - array.begin()));
}

// A place of the line-up with the attributes of its hero.
struct Place {
  TeamPoolDT team;
  RoleProperty property{};
};

std::map<int, Place> placesOf(const Player& player) {
  const Belongings all(player);
  std::map<int, Place> places;
  Cards cards;
  for (const SC_FormationInfo& entry : player.all<SC_FormationInfo>()) {
    TeamPoolDT team = placeOf(all, entry);
    if (!isTaken(team)) continue;
    team.m_CardPoolDT->m_TacticalDT = tacticOf(player, entry.eFormationPos);
    // Shares the hero with places, so the fates that he gets below are seen through both.
    cards.push_back(team.m_CardPoolDT);
    places.emplace(entry.eFormationPos, Place{std::move(team)});
  }
  const std::set<int> kinds = kindsIn(player);
  // A separate loop, because the fates are set on heroes who must all be ready before the summing
  // starts.
  for (const auto& [position, place] : places) {
    CardPoolDT& card = *place.team.m_CardPoolDT;
    card.m_aFateList = f_GetCardFates(card.m_iTempleteId(), &place.team,
                                      [&](int kind) { return kinds.contains(kind); });
  }

  const int destiny = player.find<SC_BattleForm>().value_or(SC_BattleForm{}).id;
  // The same for everyone. f_Disp is told to leave them out, and they are added to its sum.
  const RoleProperty skills = legionSkills(player);
  // What heroes give to each other is known after everyone was summed once.
  for (int time = 0; time < 2; ++time) {
    // Each round assigns a new sum over the old one, so the second does not double anything.
    for (auto& [position, place] : places)
      place.property = RolePropertyTools::f_Disp(
          *place.team.m_CardPoolDT, place.team.m_aEquipPoolDT, destiny, place.team.m_aTreamPoolDT,
          cards, {.legionSkills = false}) += skills;
  }
  return places;
}

std::array<const MagicDT*, 4> skillsOf(std::string_view ids) {
  std::array<const MagicDT*, 4> skills{};
  // "12;34" fills the first two slots and leaves the others null; ids after the fourth are
  // ignored. Bout::choose takes the slots as ordinary, great, joint and greatest, so their order
  // matters.
  for (std::size_t slot = 0; const int id : ccMath::f_String2ArrayInt(ids, ";"))
    if (slot < skills.size()) skills[slot++] = gameData().m_MagicSC.f_GetSC(id);
  return skills;
}

}  // namespace

Fighter hero(int card, int place, const RoleProperty& property) {
  // The card must have a row. No id is set here: lineUp fills it in, and Bout gives one to whoever
  // has none.
  const CardDT& row = *gameData().m_CardSC.f_GetSC(card);
  Fighter hero{.role = {.m_iRoleType = kHeroOfAPlayer, .m_iTempId = card, .m_iPos = place},
               .property = property,
               .model = row.iStatelId1,
               .skills = skillsOf(row.szModelMagic1)};
  // Has to come before the hit points are read, which are taken from the updated attributes.
  RolePropertyTools::f_UpdateAddProperty(hero.property);
  hero.role.m_iMaxHp = hero.property.f_GetHp();
  hero.property.f_AddProperty(EM_RoleProperty::Anger, kFirstAnger);
  return hero;
}

std::vector<TeamPoolDT> heroesOf(const Player& player) {
  // Only heroes and gear are joined here; tactics, fates and attributes are left to placesOf.
  const Belongings all(player);
  std::vector<TeamPoolDT> heroes;
  for (const SC_FormationInfo& entry : player.all<SC_FormationInfo>())
    if (TeamPoolDT place = placeOf(all, entry); isTaken(place)) heroes.push_back(std::move(place));
  return heroes;
}

Side lineUp(const Player& player) {
  const std::map<int, Place> places = placesOf(player);
  Side side;
  // Without a stored array everyone fights on the place that he has in the line-up.
  const auto array =
      player.find<SC_ClothArrayInfo>().value_or(SC_ClothArrayInfo{{0, 1, 2, 3, 4, 5}});
  // The index is the place in battle, the value the place in the line-up: an array that begins
  // with 3 puts the hero of line-up place 3 on battle place 0.
  for (int at = 0; const uint8_t position : array.eClothArrayTeamPoolID) {
    const auto place = places.find(position);
    if (place != places.end()) {
      const CardPoolDT& card = *place->second.team.m_CardPoolDT;
      Fighter& fighter = side.emplace_back(hero(card.m_iTempleteId(), at, place->second.property));
      fighter.role.m_iId = card.iId();
      fighter.skillLevel = card.uSkyDestinyLv;
      fighter.isAwakened = card.m_iLvAwaken >= kAwakened;
      if (card.m_FashionableDressDT)
        fighter.role.m_iFanshionDressId = card.m_FashionableDressDT->iId;
    }
    // Counts empty places too, or those behind a gap would move up.
    ++at;
  }
  return side;
}

int battlePower(const Player& player) {
  // Summed in 64 bits and narrowed once at the end.
  int64_t sum = 0;
  for (const auto& [position, place] : placesOf(player))
    sum += RolePropertyTools::f_GetBattlePower(place.property);
  return ccMath::f_ToInt(sum);
}

double forceOf(const Side& side) {
  double hp = 0, attack = 0;
  for (const Fighter& fighter : side) {
    hp += static_cast<double>(fighter.role.m_iMaxHp);
    attack += fighter.property.f_GetProperty(EM_RoleProperty::Atk);
  }
  // 4'000 hit points and 1'000 attack give 2'000. Through the root, halving both halves the force,
  // which holdBack relies on.
  return std::sqrt(hp * attack);
}

void scale(Side& side, double part) {
  for (Fighter& fighter : side) {
    // Hit points are rounded, while the attributes below are cut off: half of 301 attack is 150.
    // Bout starts from m_iMaxHp, so this is the value to change.
    fighter.role.m_iMaxHp = std::llround(part * static_cast<double>(fighter.role.m_iMaxHp));
    for (const int which : {EM_RoleProperty::Atk, EM_RoleProperty::Def, EM_RoleProperty::MDef})
      fighter.property.f_UpdateProperty(
          which, static_cast<int>(part * fighter.property.f_GetProperty(which)));
  }
}

double holdBack(Side& side, double part, const Side& beside) {
  // With a part of 0.8, 1'600 against 1'000 gives 0.8 * 1'000 / 1'600 = 0.5 and leaves 800.
  // Against 500 it would be 1.6, which is cut to 1.
  const double left = std::min(part * forceOf(beside) / forceOf(side), 1.0);
  scale(side, left);
  return left;
}

Side monsters(const std::vector<int>& ids) {
  Side side;
  for (int place = 0; const int id : ids) {
    if (const MonsterDT* row = gameData().m_MonsterSC.f_GetSC(id)) {
      side.push_back({.role = {.m_iTempId = id, .m_iPos = place, .m_iMaxHp = row->iHp},
                      .property = RolePropertyTools::f_DispNpc(*row),
                      .model = row->iStatelId1,
                      .skills = skillsOf(row->szModelMagic)});
    }
    // Ids without a row use up their place: 1001, 0, 1001 stand on places 0 and 2.
    ++place;
  }
  return side;
}

}  // namespace server
