// How fights go, what the client is told of them, and that heroes fight with what their player
// sees.
#include "server/fight/fight.h"

#include "net/messages/legion.h"
#include "playerdata/properties/role_property_tools.h"
#include "server/fight/bout.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "support/team_test.h"
#include "tables/battle/magic.h"
#include "tables/cards/card.h"

namespace {

using server::Bout;
using server::Fighter;
using server::FightResult;
using server::Side;

// Six places, of which the second and the fifth are empty (0), so a side has four soldiers. Level
// 40 gives the numbers 1040 and 2040.
Side soldiers(int level) {
  return server::monsters({1000 + level, 0, 1000 + level, 2000 + level, 0, 2000 + level});
}

struct BoutTest : testing::Test {
  // The fixed seed makes a run repeatable. The bouts of a test share the generator, so repeated
  // fights between the same sides still differ.
  std::mt19937 random{1};

  // Every fight started here is also checked against its own record.
  FightResult fight(const Side& own, const Side& enemies) {
    Bout bout(random, own, enemies);
    const FightResult result = bout.run();
    follow(bout, result);
    return result;
  }

  // Sees the fight as a client does, who only knows what the record says.
  static void follow(const Bout& bout, const FightResult& result) {
    // Starts from the full health of each role and adds up the hits; m_iHp is negative for damage.
    // An id that roles() doesn't name makes at() throw, so a hit on someone unknown fails the
    // test.
    std::map<int64_t, int64_t> hp;
    std::set<int64_t> fallen;
    for (const stRoleInfor& role : bout.roles())
      if (role.m_iId > 0) hp[role.m_iId] = role.m_iMaxHp;
    for (const Bout::Turn& turn : bout.turns()) {
      for (const Bout::Attack& attack : turn) {
        // Whoever has fallen must neither strike nor be struck again.
        EXPECT_FALSE(fallen.contains(attack.head.m_iId));
        EXPECT_EQ(attack.head.iHits, std::ssize(attack.hits));
        for (const stBeAttackInfor& hit : attack.hits) {
          EXPECT_FALSE(fallen.contains(hit.m_iId));
          hp.at(hit.m_iId) += hit.m_iHp;
          if (hit.m_iCirt == eHit_Fatal) fallen.insert(hit.m_iId);
        }
      }
    }
    // Works both ways: no one at zero or below may be left standing, and no one with health left
    // may be reported as fallen.
    for (const auto& [id, left] : hp) EXPECT_EQ(left <= 0, fallen.contains(id)) << id;
    EXPECT_EQ(std::ssize(bout.turns()), result.turns);
  }
};

TEST_F(BoutTest, StrengthWinsAndEqualsTakeTurns) {
  int won = 0;
  for (int i = 0; i < 100; ++i) {
    const FightResult strong = fight(soldiers(40), soldiers(20));
    EXPECT_EQ(strong.stars(), 3);
    EXPECT_GT(strong.damage, 0);
    const FightResult weak = fight(soldiers(20), soldiers(40));
    EXPECT_EQ(weak.stars(), 0);
    // The four are all the soldiers of a side.
    EXPECT_EQ(weak.fallen, 4);
    EXPECT_EQ(weak.hpPercent, 0);
    won += fight(soldiers(30), soldiers(30)).isWon;
  }
  // Equal sides should win about half of the 100 fights; the wide bounds leave room for chance.
  EXPECT_GT(won, 20);
  EXPECT_LT(won, 80);

  Side wall = soldiers(30);
  // So much health can't be used up, so the fight has to end by its limit of turns, and that isn't
  // a victory.
  for (Fighter& fighter : wall) fighter.role.m_iMaxHp = 1'000'000'000'000;
  const FightResult endless = fight(soldiers(30), wall);
  EXPECT_FALSE(endless.isWon);
  EXPECT_LE(endless.turns, 15);
}

TEST_F(BoutTest, EachLevelOfTheSkillsStrikesHarder) {
  Side wall = soldiers(30);
  for (Fighter& fighter : wall) fighter.role.m_iMaxHp = 1'000'000'000'000;
  // Both sides are given health that outlasts the fight, so no one falls and the number of strikes
  // doesn't depend on the skill level.
  const auto damageOf = [&](int skillLevel) {
    Side own = soldiers(30);
    for (Fighter& fighter : own) {
      fighter.role.m_iMaxHp = 1'000'000'000'000;
      fighter.skillLevel = skillLevel;
    }
    // The same seed for both runs gives them the same luck, which leaves the skill level as the
    // one difference. Ten levels make 1.1 times the damage, one hundredth each.
    random.seed(1);
    return static_cast<double>(fight(own, wall).damage);
  };
  EXPECT_NEAR(damageOf(10) / damageOf(0), 1.1, 0.01);
}

// All heroes with all their skills, in lines where many know each other.
TEST_F(BoutTest, EveryHeroCanFight) {
  RoleProperty property;
  property.f_AddHp(20'000);
  property.f_AddProperty(EM_RoleProperty::Atk, 1000);
  std::set<int> used;
  std::vector<int> heroes;
  for (const CardDT* card : server::gameData().m_CardSC.f_GetAll()) heroes.push_back(card->iId);
  // Takes six neighbours from the list and starts over at its end: from the last hero on, the
  // others are heroes 0 to 4.
  const auto sideFrom = [&](std::size_t first) {
    Side side;
    for (int place = 0; place < 6; ++place) {
      side.push_back(server::hero(heroes[(first + place) % heroes.size()], place, property));
      // follow() passes over ids that aren't positive, hence place + 1.
      side.back().role.m_iId = place + 1;
      // The enemies start six further on, so both sides are awakened in the same bouts, every
      // second one.
      side.back().isAwakened = first % 2 == 0;
    }
    return side;
  };
  for (std::size_t first = 0; first < heroes.size(); ++first) {
    Bout bout(random, sideFrom(first), sideFrom(first + 6));
    follow(bout, bout.run());
    for (const Bout::Turn& turn : bout.turns())
      for (const Bout::Attack& attack : turn)
        used.insert(server::gameData().m_MagicSC.f_GetSC(attack.head.m_iMagicId)->iClass);
  }
  // Every class of skill must have been used at least once over all the bouts.
  EXPECT_EQ(used, (std::set<int>{1, 2, 3, 4}));
}

struct LineUpTest : test::TeamTest {
  server::Clock clock;
  server::Realm realm{clock, {}};

  // Hands the player's records to the client's side under the command that the server has for that
  // type.
  template <class Record>
  void tell(const server::Player& player) {
    push(server::messageOf<Record>().command, player.all<Record>());
  }
};

TEST_F(LineUpTest, HeroesFightWithWhatTheirPlayerSees) {
  realm.isRich = true;
  server::Player& player = realm.addPlayer("tiger");
  // The leader is set before furnish(), and the line-up is taken once all that strengthens the
  // heroes is in place, so that server and client reckon from the same records.
  player.role.attr[eUserAttr_MainCard] = kLeader;
  realm.furnish(player);
  player.put(SC_BattleForm{30});
  player.put(SC_LegionPersionSkillInfo{1, 5});
  const Side side = server::lineUp(player);

  tell<SC_CardInit>(player);
  tell<SC_EquipInfo>(player);
  tell<SC_TreasureInfo>(player);
  tell<SC_FormationInfo>(player);
  push(LegionSocketCmd::SC_LegionSkillLv, player.all<SC_LegionPersionSkillInfo>());
  push(SocketCommand::SC_BattleForm, SC_BattleForm{30});
  team.f_GetTotalBattlePower();  // after which everyone knows what the others give him
  ASSERT_EQ(side.size(), 6U);
  for (const Fighter& fighter : side) {
    // The id of a fighter is the id of his card, which lets the client's own reckoning be set
    // beside the server's.
    RoleProperty seen = team.f_GetCardAllProperty(*cards.f_GetForId(fighter.role.m_iId));
    RolePropertyTools::f_UpdateAddProperty(seen);
    EXPECT_EQ(fighter.role.m_iMaxHp, seen.f_GetHp());
    EXPECT_EQ(fighter.skillLevel, cards.f_GetForId(fighter.role.m_iId)->uSkyDestinyLv);
    for (const int place : {EM_RoleProperty::Atk, EM_RoleProperty::Def, EM_RoleProperty::CritR})
      EXPECT_EQ(fighter.property.f_GetProperty(place), seen.f_GetProperty(place));
  }
}

}  // namespace
