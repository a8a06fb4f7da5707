// The players who are always there, and the legions that they have founded.
#include <gtest/gtest.h>

#include <set>

#include "server/fight/side.h"
#include "server/people/legions.h"
#include "server/people/looks.h"
#include "server/people/others.h"
#include "server/realm.h"
#include "support/support.h"

namespace {

struct PeopleTest : testing::Test {
  PeopleTest() { test::loadTables(); }
  server::Clock clock;
  server::Realm realm{clock, {}};
};

TEST_F(PeopleTest, AreWholePlayers) {
  std::set<std::string> names;
  for (server::Player* other : realm.everybody()) {
    const UserView view = server::viewOf(*other);
    EXPECT_EQ(view.m_szName, other->role.szRoleName) << "it is cut";
    EXPECT_TRUE(names.insert(other->role.szRoleName).second) << view.m_szName.view();
    EXPECT_GE(server::lineUp(*other).size(), 4U);
    EXPECT_GT(server::battlePower(*other), 10'000);
  }
  EXPECT_EQ(names.size(), 48U);
  EXPECT_EQ(realm.findRole("青衫故人"), realm.find(6));
  EXPECT_FALSE(realm.find(server::kLastOther + 1));
}

TEST_F(PeopleTest, LegionsHaveTheirMembers) {
  for (const auto& [id, legion] : realm.state<server::Legions>().byId) {
    EXPECT_GT(server::powerOf(realm, legion), 0);
    for (const int64_t member : legion.members)
      EXPECT_EQ(server::extraOf(*realm.find(member)).szLegionName, legion.name);
  }
  EXPECT_FALSE(server::legionOf(*realm.find(server::kLastOther)));
}

}  // namespace
