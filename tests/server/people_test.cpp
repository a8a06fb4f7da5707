// The players who are always there, and the legions that they have founded.
#include <gtest/gtest.h>

#include <set>

#include "server/features/social/talk.h"
#include "server/fight/side.h"
#include "server/people/legions.h"
#include "server/people/looks.h"
#include "server/people/others.h"
#include "server/people/strangers.h"
#include "server/realm.h"
#include "support/support.h"

namespace {

struct PeopleTest : testing::Test {
  // Members are made before this body runs, so the realm exists before the tables are loaded.
  PeopleTest() { test::loadTables(); }
  server::Clock clock;
  server::Realm realm{clock, {}};
};

TEST_F(PeopleTest, AreWholePlayers) {
  std::set<std::string> names;
  for (server::Player* other : realm.everybody()) {
    const UserView view = server::viewOf(*other);
    EXPECT_EQ(view.m_szName, other->role.szRoleName) << "it is cut";
    // insert() reports false for a name that is already there, so doubles are caught one by one.
    EXPECT_TRUE(names.insert(other->role.szRoleName).second) << view.m_szName.view();
    EXPECT_GE(server::lineUp(*other).size(), 4U);
    EXPECT_GT(server::battlePower(*other), 10'000);
  }
  EXPECT_EQ(names.size(), 48U);
  // Searching by name and by id has to lead to the very same player, as the pointers are compared.
  EXPECT_EQ(realm.findRole("青衫故人"), realm.find(6));
  EXPECT_FALSE(realm.find(server::kLastOther + 1));
}

TEST_F(PeopleTest, TheBestKnownGrowFromWeekToWeekInTheirOrder) {
  constexpr int kWeeks = 12, kWeek = 7 * server::Clock::kDay, kWatched = 5;
  server::Player& player = realm.addPlayer("tiger");
  player.role.szRoleName = "阿虎";
  player.role.createTime = clock.seconds();
  // Lists the powers by rising id, so index 0 belongs to kFirstOther, who has to be the strongest.
  const auto powers = [&] {
    std::vector<int> all;
    for (int64_t id = server::kFirstOther; id <= server::kLastKnown; ++id)
      all.push_back(server::battlePower(*realm.find(id)));
    return all;
  };
  std::vector<int> before = powers();
  for (int week = 1; week <= kWeeks; ++week) {
    // The clock moves first, since passTime acts on the time that it finds.
    clock.set(clock.seconds() + kWeek);
    realm.passTime();
    const std::vector<int> now = powers();
    // With std::greater the powers may not rise along the ids, but equal neighbours still pass.
    EXPECT_TRUE(std::ranges::is_sorted(now, std::greater())) << week;
    // The first five have to grow in each of weeks 1 to 6. Afterwards only the order is checked.
    for (int i = 0; i < kWatched && week <= kWeeks / 2; ++i) EXPECT_GT(now[i], before[i]) << week;
    before = now;
  }
}

// As players see them beside each other: in the arena, and in a legion.
TEST_F(PeopleTest, NeighboursAreNoDoubles) {
  constexpr int kSeen = 10;
  for (const int64_t apart : {15, 20, 36})
    for (const int64_t first : {1000, 2500, 4000}) {
      std::set<std::pair<int, int>> all;  // faces and powers
      // Ten players at equal distances: from 1000 and 15 apart these are 1000, 1015 and so on to
      // 1135.
      for (int64_t id = first; id < first + kSeen * apart; id += apart)
        all.insert({server::viewOf(*realm.find(id)).uSex, server::battlePower(*realm.find(id))});
      // At least 8 of the 10 pairs must differ, so a chance double or two is allowed.
      EXPECT_GE(all.size(), kSeen - 2U) << apart << " apart from " << first;
    }
}

TEST_F(PeopleTest, NobodyHereHasTheNameOfAStranger) {
  for (int64_t id = server::kLastKnown + 1; id <= server::kLastOther; ++id) {
    const std::string name = server::strangerOf(id).name;
    // 0 means that no other answers to the name, and still it counts as one of theirs.
    EXPECT_EQ(server::otherCalled(name), 0) << name;
    EXPECT_TRUE(server::isNameOfOthers(name)) << name;
  }
}

TEST_F(PeopleTest, NobodyRepeatsWhatWasJustSaid) {
  constexpr int kLines = 15, kOfALegion = 10;
  server::Player& speaker = *realm.find(server::kFirstOther + 20);
  std::set<std::string> world, legion;
  for (int i = 0; i < kLines; ++i) world.insert(server::worldTalk(realm, speaker));
  // A set drops repeated lines, so its size equals the number of lines only when all of them
  // differ.
  EXPECT_EQ(world.size(), kLines);
  server::Legion& own = realm.state<server::Legions>().byId[7];
  for (int i = 0; i < kOfALegion; ++i) legion.insert(server::legionTalk(realm, own, speaker));
  EXPECT_EQ(legion.size(), kOfALegion);
}

TEST_F(PeopleTest, LegionsHaveTheirMembers) {
  for (const auto& [id, legion] : realm.state<server::Legions>().byId) {
    EXPECT_GT(server::powerOf(realm, legion), 0);
    // Checked from the member's side: what others are shown of him must name the same legion that
    // lists him.
    for (const int64_t member : legion.members)
      EXPECT_EQ(server::extraOf(*realm.find(member)).szLegionName, legion.name);
  }
  // Not everybody is in a legion, and then legionOf gives something that tests as false.
  EXPECT_FALSE(server::legionOf(*realm.find(server::kLastOther)));
}

}  // namespace
