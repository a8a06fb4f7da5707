// What heroes learn and cost, as the server gets it.
#include "cards/card_fragment_pool.h"
#include "cards/fanshionable_dress_pool.h"
#include "support/request_test.h"

namespace {

using CardRequestsTest = test::RequestTest;

TEST_F(CardRequestsTest, HaveTheFormOfTheServer) {
  const std::string id = "05-00-00-00-00-00-00-00", other = "07-00-00-00-00-00-00-00";
  const std::string none = "-00-00-00-00-00-00-00-00-00-00-00-00";
  // Numbers go out with the lowest byte first: ids take 8 bytes, counts 4. A request always has
  // room for four stacks of 12 bytes, so with only one given the other three are zeros.
  EXPECT_EQ(sent([&] { cards.f_LevelUp(5, {{{{7, 3}}}}, {}); }),
            "10100 " + id + "-" + other + "-03-00-00-00" + none + none + none);
  EXPECT_EQ(sent([&] { cards.f_Sell(5, {}); }), "10103 " + id);
  EXPECT_EQ(sent([&] { cards.f_Evolve(5, {}); }), "10104 " + id);
  EXPECT_EQ(sent([&] { cards.f_CardAwaken(5, {}); }), "10106 " + id);
  EXPECT_EQ(sent([&] { cards.f_CardSky(5, 10, {}); }), "10107 " + id + "-0A-00-00-00");
  EXPECT_EQ(sent([&] { cards.f_CardArtifactUpgrade(5, {}); }), "10110 " + id);
  EXPECT_EQ(sent([&] { cards.f_GetCardSkyNum(5, {}); }), "10024 " + id);
  CardFragmentPool& fragments = *pools().m_CardFragmentPool;
  // A fragment's id takes 4 bytes here, unlike the 8 of a hero.
  EXPECT_EQ(sent([&] { fragments.f_Synthesis(5, 2, {}); }), "10102 05-00-00-00-02-00-00-00");
  FanshionableDressPool& dresses = *pools().m_FanshionableDressPool;
  // The dress is written before the hero, the other way round from the arguments: 5 and 7 go out
  // as 7 and 5.
  EXPECT_EQ(sent([&] { dresses.f_Equip(5, 7, {}); }), "14002 " + other + "-" + id);
  EXPECT_EQ(sent([&] { dresses.f_UnEquip(7, {}); }), "14003 " + other);
}

}  // namespace
