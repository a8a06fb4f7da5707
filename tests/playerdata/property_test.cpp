// Attributes of heroes and battle power, to the digit.
#include <map>

#include "cards/card_pool_dt.h"
#include "equipment/equip_pool_dt.h"
#include "equipment/treasure_pool_dt.h"
#include "legion/legion_skill_pool.h"
#include "playerdata/properties/role_property_tools.h"
#include "support/pools_test.h"
#include "tables/battle/monster.h"
#include "tables/cards/card_evolve.h"
#include "tables/cards/card_fate_data.h"
#include "tables/cards/card_talent.h"
#include "tables/cards/fashionable_dress.h"
#include "tables/dungeon/tactical.h"
#include "tables/equipment/equip_up_star.h"
#include "tables/equipment/master.h"

namespace {

using namespace RolePropertyTools;
using Role = EM_RoleProperty;
using Values = std::map<int, int64_t>;  // by place; place 0 stands for the hit points

// With these eight switches off, a sum holds just what is counted regardless of them: the card's
// own values, breakthroughs, gear, treasures and destiny progress.
constexpr PropertySources kNothingElse{false, false, false, false, false, false, false, false};
// The two share a number without clashing, because one is a key of m_CardSC and the other of
// m_EquipSC.
constexpr int kHero = 9001, kEquip = 9001;

// Rows that only these tests know.
template <class Row>
void addRow(TableOf<Row>& table, int id, const std::function<void(Row&)>& fill) {
  // The fixture is built anew for each test and asks for the same ids again. A row that is already
  // there is kept as it is, and fill is not run.
  if (table.f_GetSC(id)) return;
  auto row = std::make_unique<Row>();
  row->iId = id;
  fill(*row);
  // The table takes ownership here, so the row has to be filled in before this point.
  table.SaveItem(std::move(row));
}

// Places that hold zero are left out, so an expected map names just what is not zero, and at()
// throws for a place without a value.
Values valuesOf(const RoleProperty& property) {
  Values values;
  // These hit points come from their own getter and are a different number from the property at
  // Role::Hp, which keeps its own place in the map.
  if (property.f_GetHp() != 0) values[0] = property.f_GetHp();
  for (int place = 1; place < Role::End; ++place) {
    if (const int value = property.f_GetProperty(place); value != 0) values[place] = value;
  }
  return values;
}

struct PropertyTest : test::PoolsTest {
  PropertyTest() {
    addRow<CardDT>(tables().m_CardSC, kHero, [](CardDT& row) {
      // The start values and the gains per level all differ, so mixing up two attributes shows in
      // the result.
      row.iInitAtk = 1000, row.iInitHP = 100, row.iInitPhyDef = 10, row.iInitMagDef = 1001;
      row.iAddAtk = 1, row.iAddHP = 2, row.iAddDef = 3, row.iAddMagDef = 4;
      row.iCardCamp = 2;
    });
    // The four numbers are two pairs of property and amount. A talent with one gain fills the
    // second pair with zeros.
    const auto talent = [](int id, int target, std::array<int, 4> gains) {
      addRow<CardTalentDT>(tables().m_CardTalentSC, id, [&](CardTalentDT& row) {
        row.iTarget = target;
        row.iPropertyId1 = gains[0], row.iPropertyNum1 = gains[1];
        row.iPropertyId2 = gains[2], row.iPropertyNum2 = gains[3];
      });
    };
    talent(90001, 1, {Role::CritR, 300, Role::HitR, 200});
    talent(90002, 4, {Role::AddDef, 500, Role::Atk, 999});
    talent(90003, 3, {Role::Atk, 77, 0, 0});
    talent(90004, 9, {Role::Atk, 77, 0, 0});
    // The fourteenth step has a talent that no table knows.
    for (int step = 1; step <= 14; ++step) {
      // The key is the hero's id times 100 plus the step, so step 14 is row 900114. The function
      // hero() builds the same key.
      addRow<CardEvolveDT>(tables().m_CardEvolveSC, kHero * 100 + step, [&](CardEvolveDT& row) {
        row.iEvoLv = step;
        // Steps 1 to 3 have a talent each, steps 4 to 13 share 90004 through std::min, and step 14
        // points to an id without a row.
        row.iTalentId = step == 14 ? 99999 : 90000 + std::min(step, 4);
      });
    }
  }

  // Step 0 stands for a hero without a breakthrough and sets the evolve id to 0 instead of a key.
  static std::shared_ptr<CardPoolDT> hero(int step = 0, int level = 1) {
    auto card = std::make_shared<CardPoolDT>();
    card->m_iTempleteId(kHero);
    card->m_iLv = level;
    card->m_iEvolveId(step == 0 ? 0 : kHero * 100 + step);
    return card;
  }
  // Equipment, destiny progress and treasures stay empty, so what differs between two sums comes
  // from the card, the sources or the line-up.
  static Values sum(CardPoolDT& card, const PropertySources& sources = kNothingElse,
                    CardRefs lineUp = {}) {
    return valuesOf(f_Disp(card, {}, 0, {}, lineUp, sources));
  }
  static std::shared_ptr<EquipPoolDT> piece(int id, int level = 1, int refined = 0) {
    auto equip = std::make_shared<EquipPoolDT>();
    equip->m_iTempleteId(id);
    equip->m_lvIntensify = level;
    equip->m_lvRefine = refined;
    return equip;
  }
};

TEST_F(PropertyTest, GrowsWithLevelsAndBreakthroughs) {
  EXPECT_EQ(sum(*hero()),
            (Values{{0, 100}, {Role::Atk, 1000}, {Role::Def, 10}, {Role::MDef, 1001}}));
  // Growth counts the levels above the first: ten of them add 10 x 2 hit points, 10 x 1 attack, 10
  // x 3 defence and 10 x 4 magic defence.
  EXPECT_EQ(sum(*hero(0, 11)),
            (Values{{0, 120}, {Role::Atk, 1010}, {Role::Def, 40}, {Role::MDef, 1041}}));
  // Halves go to the even neighbour.
  EXPECT_EQ(sum(*hero(1)),
            (Values{{0, 114}, {Role::Atk, 1150}, {Role::Def, 11}, {Role::MDef, 1151}}));
}

TEST_F(PropertyTest, TalentsHelpOthersOfTheLineUp) {
  const PropertySources talents{.talents = true,
                                .fates = false,
                                .awakening = false,
                                .skyDestiny = false,
                                .legionSkills = false,
                                .artifact = false,
                                .costume = false,
                                .tactics = false};
  // The four basic places are taken out, which leaves the gains at other places. The flat attack
  // that some talents give is therefore not seen through this helper.
  const auto with = [&](CardPoolDT& card, CardRefs lineUp = {}) {
    Values values = sum(card, talents, lineUp);
    for (const int place : {0, int(Role::Atk), int(Role::Def), int(Role::MDef)})
      values.erase(place);
    return values;
  };
  const std::vector lineUp{hero(2), hero(), hero(3)};
  // A talent for the line-up is stored on its giver while the giver's own sum is made, and others
  // read it from there. No such sum has been made yet, so the hero in the middle gets nothing.
  EXPECT_EQ(with(*lineUp[1], lineUp), Values{}) << "the giver's own sum comes first";
  const Values both{{Role::AddDef, 500}, {Role::AddMDef, 500}};
  // Talents of earlier steps stay in force, so the hero at step 2 also has the two gains of step
  // 1.
  Values giver = both;
  giver[Role::CritR] = 300, giver[Role::HitR] = 200;
  EXPECT_EQ(with(*lineUp[0], lineUp), giver);
  // The same call as before now finds the stored gift. The hero at step 3 has this talent too, but
  // his own sum was not made, hence 500 and not 1000.
  EXPECT_EQ(with(*lineUp[1], lineUp), both);
  // Those of another camp, of unknown kind, and more than ten.
  const auto many = hero(13);
  // He stands in his own line-up, and 500 instead of 1000 shows that his gift reaches him once.
  EXPECT_EQ(sum(*many, talents, std::vector{many}).at(Role::AddDef), 500);
  // Of the talents of 13 steps, twelve have a target other than 1, and ten of them are kept.
  EXPECT_EQ(many->m_OtherProperty.size(), 10U);
  // One that no table knows ends the list.
  EXPECT_EQ(with(*hero(14)), (Values{{Role::CritR, 300}, {Role::HitR, 200}}));
}

TEST_F(PropertyTest, CountsAwakeningItemsByTheirPlaces) {
  const PropertySources awakening{.talents = false,
                                  .fates = false,
                                  .awakening = true,
                                  .skyDestiny = false,
                                  .legionSkills = false,
                                  .artifact = false,
                                  .costume = false,
                                  .tactics = false};
  // The flags are read as four decimal digits, one for each item place, and not as bits: 1000 is
  // the first place and 100 the second. The result is the attack above the hero's own 1000.
  const auto attack = [&](int level, int flags) {
    const auto card = hero();
    card->m_iLvAwaken = level;
    card->m_iFlagAwaken = flags;
    return sum(*card, awakening).at(Role::Atk) - 1000;
  };
  // Level 1 takes 布衣 and 藤牌 and gives 30; level 2 takes 藤牌 and another.
  EXPECT_EQ(attack(0, 0), 0);
  EXPECT_EQ(attack(0, 1000), 15);
  EXPECT_EQ(attack(0, 100), 15);
  // The last two digits add no attack here, since the two items that give it at this level stand
  // at the first two places.
  EXPECT_EQ(attack(0, 11), 0);
  // Items used up for a level go on counting after the flags are back to 0, and the level adds its
  // own 30.
  EXPECT_EQ(attack(1, 0), 15 + 15 + 30);
  // After the level is reached, the flags speak of the items for the next one, so the first digit
  // brings another 15.
  EXPECT_EQ(attack(1, 1000), 15 + 15 + 30 + 15);
  EXPECT_GT(attack(60, 1111), attack(59, 1111));
}

TEST_F(PropertyTest, AddsWhatElseRaisesAHero) {
  const auto card = hero();
  const Values before = sum(*card);
  // Left at its default, the argument lets the optional sources count. That is why the checks
  // below have to undo one source before they set the next.
  const auto gained = [&](const PropertySources& sources = {}) {
    Values values = sum(*card, sources);
    // Subtracting the plain hero and dropping what becomes zero leaves the gain alone. A place
    // that vanished would show up as a negative number.
    for (const auto& [place, value] : before)
      if ((values[place] -= value) == 0) values.erase(place);
    return values;
  };
  EXPECT_EQ(gained(), Values{});
  card->uSkyDestinyLv = 3;
  const Values sky{
      {Role::AddAtk, 1800}, {Role::AddHp, 1800}, {Role::AddDef, 1800}, {Role::AddMDef, 1800}};
  EXPECT_EQ(gained(), sky);
  // The same destiny level adds nothing once its switch is off.
  EXPECT_EQ(gained(kNothingElse), Values{});
  card->uSkyDestinyLv = 0;

  CardFateDataDT fate;
  // Two entries share this row and differ in their flag; a gain of 50 and not 100 means that one
  // of them counts. The second amount has no property set for it and leaves no trace.
  fate.iAttrID1 = Role::Hp, fate.iAttrValue1 = 50, fate.iAttrValue2 = 7;
  card->m_aFateList = {{&fate, false}, {&fate, true}};
  EXPECT_EQ(gained(), (Values{{0, 50}, {Role::Hp, 50}})) << "what is added counts as hit points";
  // The list holds the address of the local row, which is destroyed before the card, so it is
  // emptied as soon as the check is done.
  card->m_aFateList.clear();

  card->m_TacticalDT = f_GetTacticalDT(13, 3);
  EXPECT_EQ(gained(), (Values{{Role::AddDef, 240}}));
  // A lookup can end without a row, so callers have to be ready for null.
  EXPECT_EQ(f_GetTacticalDT(2, 3), nullptr);
  EXPECT_EQ(f_GetTacticalDT(12, 3)->iSkillLv, 1);
  card->m_TacticalDT = nullptr;

  // This goes into a pool and not onto the card, so it would count in any later gain; hence it
  // comes last. Skill 77 adds nothing to the result.
  push(LegionSocketCmd::SC_LegionSkillLv, std::vector<SC_LegionPersionSkillInfo>{{1, 2}, {77, 1}});
  EXPECT_EQ(gained(), (Values{{Role::Atk, 40}}));
}

TEST_F(PropertyTest, DestinyEndsAtItsTop) {
  const auto card = hero();
  const auto defence = [&](int progress) {
    return valuesOf(f_Disp(*card, {}, progress, {}, {}, kNothingElse)).at(Role::MDef);
  };
  // The last step below the top is still paid, with 92 magic defence.
  EXPECT_EQ(defence(188) - defence(187), 92);
  EXPECT_EQ(defence(300), defence(189));
  // Progress up to 300 keeps the value of the top, while 301 and negative numbers count like no
  // progress.
  EXPECT_EQ(defence(301), defence(0));
  EXPECT_EQ(defence(-99), defence(0));
}

// --- Gear ---

TEST_F(PropertyTest, PiecesGrowWithLevelsAndStars) {
  addRow<EquipDT>(tables().m_EquipSC, kEquip, [](EquipDT& row) {
    // Level 1 gives the 100 alone, and further levels add 7 each. Refining gives 5 for each of its
    // levels, with nothing at 0.
    row.iIntenProId = Role::Atk, row.iStartPro = 100, row.iAddPro = 7;
    row.iRefinProId1 = Role::CritR, row.iRefinPro1 = 5;
  });
  // A full star gives 120 and a bonus equal to its number. Experience towards the next star, 200
  // in total, earns a share of that star's 120.
  for (int star = 1; star <= 4; ++star) {
    addRow<EquipUpStarDT>(tables().m_EquipUpStarSC, kEquip * 100 + star, [&](EquipUpStarDT& row) {
      row.iUpExp = 200, row.iProId = Role::Def, row.iAddPro = 120, row.iAddNum = star;
    });
  }
  const auto of = [](const EquipPoolDT& equip) {
    RoleProperty property;
    f_DispEquip(property, equip);
    return valuesOf(property);
  };
  EXPECT_EQ(of(*piece(kEquip)), (Values{{Role::Atk, 100}}));
  const auto equip = piece(kEquip, 3, 2);
  equip->m_sexpStars = 50;
  // Two levels above the first make 100 + 2 x 7 = 114, two refinements make 10, and 50 of 200
  // experience makes a quarter of 120, which is 30.
  EXPECT_EQ(of(*equip), (Values{{Role::Atk, 114}, {Role::CritR, 10}, {Role::Def, 30}}));
  equip->m_sstars = 3;
  // Three full stars, their bonuses 1, 2 and 3, and the 30 for the started fourth make 396.
  EXPECT_EQ(of(*equip).at(Role::Def), 3 * 120 + 1 + 2 + 3 + 30);
  equip->m_sstars = 4;
  EXPECT_EQ(of(*equip).at(Role::Def), 4 * 120 + 1 + 2 + 3 + 4) << "there is no fifth star";
  // An id that no table knows adds nothing and does not fail.
  EXPECT_EQ(of(*piece(999'999)), Values{});
}

TEST_F(PropertyTest, SuitsCountTheirPieces) {
  // Suit A has the pieces 3000 to 3003, suit B 3004 to 3007, C 3008 to 3011; 9002 has none.
  addRow<EquipDT>(tables().m_EquipSC, 9002, [](EquipDT&) {});
  // Bonuses add up within a suit: three pieces of A bring the 90 attack on top of the 600 hit
  // points for two. The fourth brings the attack rate of 300.
  constexpr int kTwoA = 600, kTwoB = 1000, kThreeA = 90;
  struct Case {
    std::vector<int> pieces;
    int hp, attack, attackRate;
  };
  for (const Case& c : std::vector<Case>{
           {{3000, 3001, 3002, 3003}, kTwoA, kThreeA, 300},
           {{3000, 3001, 3006, 3007}, kTwoA + kTwoB, 0, 0},
           {{3000, 3001, 3002, 3007}, kTwoA, kThreeA, 0},
           {{3000, 3001, 3006, 3011}, kTwoA, 0, 0},
           {{3000, 3005, 3010, 3015}, 0, 0, 0},
           {{3000, 3001, 3006}, kTwoA, 0, 0},
           {{3000, 3001}, kTwoA, 0, 0},
           {{3000, 3001, 3006, 9002}, kTwoA, 0, 0},
           {{3000, 3005, 9002}, 0, 0, 0},
           {{3000}, 0, 0, 0},
       }) {
    std::vector<std::shared_ptr<EquipPoolDT>> equips(1);  // an empty place
    RoleProperty alone;
    for (const int id : c.pieces) {
      equips.push_back(piece(id));
      f_DispEquip(alone, *equips.back());
    }
    const auto card = hero();
    // From the full sum the bare hero and the pieces' own properties are taken away, which leaves
    // the share of the suits. The pieces are at level 1, below the first intensify master, so none
    // joins in.
    RoleProperty all = f_Disp(*card, equips, 0, {}, {}, kNothingElse);
    all -= f_Disp(*card, {}, 0, {}, {}, kNothingElse);
    all -= alone;
    const std::array got{all.f_GetProperty(Role::Hp), all.f_GetProperty(Role::Atk),
                         all.f_GetProperty(Role::AddAtk)};
    EXPECT_EQ(got, (std::array{c.hp, c.attack, c.attackRate})) << testing::PrintToString(c.pieces);
  }
}

TEST_F(PropertyTest, MastersGoByTheLowestLevel) {
  // The row found is the highest whose level is not above the given one: 25 finds 20, 9999 finds
  // the last at 200, and 9 lies below the first.
  EXPECT_EQ(GetMasterDT(EM_Master::EquipIntensify, 9), nullptr);
  EXPECT_EQ(GetMasterDT(EM_Master::EquipIntensify, 25)->iLv, 20);
  EXPECT_EQ(GetMasterDT(EM_Master::EquipIntensify, 9999)->iLv, 200);

  // What comes back is the gain in magic defence above the hero's own 1001.
  const auto attack = [&](std::vector<std::shared_ptr<EquipPoolDT>> equips) {
    return f_Disp(*hero(), equips, 0, {}, {}, kNothingElse).f_GetProperty(Role::MDef) - 1001;
  };
  // Pieces of 9002 bring no property of their own, so the gain is the master's alone.
  const auto at = [](int level) { return piece(9002, level); };
  // The lowest of the four levels decides: 25 leads to the master of level 20 although the others
  // stand at 99.
  EXPECT_EQ(attack({at(25), at(99), at(99), at(99)}), 30);
  EXPECT_EQ(attack({at(9), at(99), at(99), at(99)}), 0);
  EXPECT_EQ(attack({at(99), at(99), at(99)}), 0);
  // A master needs four real pieces, and an empty place does not count as one.
  EXPECT_EQ(attack({at(99), at(99), at(99), nullptr}), 0);

  const auto treasure = std::make_shared<TreasurePoolDT>();
  treasure->m_lvIntensify = 999;
  const auto withTreasures = [&](std::vector<std::shared_ptr<TreasurePoolDT>> treasures) {
    return valuesOf(f_Disp(*hero(), {}, 0, treasures, {}, kNothingElse));
  };
  // One treasure is not enough for a master. The same object passed twice fills two places.
  EXPECT_EQ(withTreasures({treasure}), sum(*hero()));
  EXPECT_NE(withTreasures({treasure, treasure}), sum(*hero()));
}

// --- Battle power ---

TEST_F(PropertyTest, BattlePowerIsSinglePrecision) {
  // Attack counts three times, hit points a quarter and both defences five times: 3000 + 25 + 50 +
  // 5005 = 8080.
  EXPECT_EQ(f_GetBattlePower(f_Disp(*hero(), {}, 0, {}, {}, kNothingElse)),
            3 * 1000 + 100 / 4 + 5 * 10 + 5 * 1001);
  RoleProperty property;
  property.f_AddProperty(Role::Atk, 12345);
  // Rates are in ten-thousandths and the raised value is cut: 12345 x 1.1234 = 13868.4 gives
  // 13868, and 333 x 1.3333 = 443.99 gives 443.
  property.f_AddProperty(Role::AddAtk, 1234);
  property.f_AddProperty(Role::Def, 333);
  property.f_AddProperty(Role::AddDef, 3333);
  property.f_AddProperty(Role::CritR, 100);
  property.f_AddProperty(Role::InjurySR, 250);
  property.f_AddHp(1'000'001);
  property.f_AddProperty(Role::AddHp, 10);
  // 3 x 13868, 1,001,001 / 4, 5 x 443, and 3.5 % more.
  EXPECT_EQ(f_GetBattlePower(property), 304'361);
  // This writes the rates into the values themselves, so it has to follow the battle power, which
  // applies them on its own.
  f_UpdateAddProperty(property);
  EXPECT_EQ(property.f_GetHp(), 1'001'001);
  EXPECT_EQ(property.f_GetProperty(Role::Atk), 13868);
}

TEST_F(PropertyTest, MonstersBringTheirOwn) {
  MonsterDT monster;
  // The monster's hit points land at place 0 and not at Role::Hp. Fields left alone stay zero and
  // so are missing from the map.
  monster.iAtk = 5, monster.iHp = 70, monster.iDodgeR = 9, monster.iAnger = 2;
  EXPECT_EQ(valuesOf(f_DispNpc(monster)),
            (Values{{0, 70}, {Role::Atk, 5}, {Role::DodgeR, 9}, {Role::Anger, 2}}));
}

}  // namespace
