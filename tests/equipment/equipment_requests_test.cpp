// What is done with equipment and treasures, as the server gets it.
#include "equipment/awaken_equip_pool.h"
#include "equipment/equip_fragment_pool.h"
#include "equipment/grab_treasure_pool.h"
#include "equipment/recycle/recycling.h"
#include "equipment/treasure_fragment_pool.h"
#include "support/request_test.h"

namespace {

using EquipmentRequestsTest = test::RequestTest;

// Each request is expected as its number and then its bytes in hex, the lowest byte first. An id
// such as 5 takes eight bytes, a count four, and the kind 3000, which is 0x0BB8, reads
// B8-0B-00-00.
TEST_F(EquipmentRequestsTest, HaveTheFormOfTheServer) {
  const std::string id = "05-00-00-00-00-00-00-00", num = "03-00-00-00", kind = "B8-0B-00-00";
  // Five places of eight bytes. The first holds the id 7 and the others are filled with zeros,
  // because the request has the same length however few are given.
  const std::string food = "-07-00-00-00-00-00-00-00" + std::string("-00-00-00-00-00-00-00-00") +
                           "-00-00-00-00-00-00-00-00-00-00-00-00-00-00-00-00" +
                           "-00-00-00-00-00-00-00-00";
  EquipPool& equips = *pools().m_EquipPool;
  // The level takes two bytes: 300 is 0x012C.
  EXPECT_EQ(sent([&] { equips.f_LevelUp(5, 300, {}); }), "10509 " + id + "-2C-01");
  EXPECT_EQ(sent([&] { equips.f_Refine(5, 3000, 3, {}); }), "10504 " + id + "-" + kind + "-" + num);
  EXPECT_EQ(sent([&] { equips.f_EquipUpStar(5, 2, {}); }), "10505 " + id + "-02");
  // A list of open length comes with its count in four bytes, then kind and number for each entry.
  // Equal entries are not merged.
  EXPECT_EQ(sent([&] { equips.f_EquipOneKeyRefine(5, {{3000, 3}, {3000, 3}}, {}); }),
            "10510 " + id + "-02-00-00-00-" + kind + "-" + num + "-" + kind + "-" + num);
  EXPECT_EQ(sent([&] { equips.f_GetEquipCostHistory(5, {}); }), "10023 " + id);
  EquipFragmentPool& fragments = *pools().m_EquipFragmentPool;
  EXPECT_EQ(sent([&] { fragments.f_Synthesis(3000, 3, {}); }), "10506 " + kind + "-" + num);
  EXPECT_EQ(sent([&] { fragments.f_Sell(5, 3, {}); }), "10508 " + id + "-" + num);

  TreasurePool& treasures = *pools().m_TreasurePool;
  EXPECT_EQ(sent([&] { treasures.f_Intensify(5, {{7}}, {}); }), "10705 " + id + food);
  EXPECT_EQ(sent([&] { treasures.f_Refine(5, {}); }), "10706 " + id);
  EXPECT_EQ(sent([&] { pools().m_TreasureFragmentPool->f_Synthesis(3000, {}); }), "10704 " + kind);
  AwakenEquipPool& items = *pools().m_AwakenEquipPool;
  EXPECT_EQ(sent([&] { items.f_Equip(5, 3, {}); }), "10105 " + id + "-03");
  EXPECT_EQ(sent([&] { items.f_Sythe(3000, 3, {}); }), "10801 " + kind + "-" + num);
  EXPECT_EQ(sent([&] { items.f_Sell(5, 3, {}); }), "10802 " + id + "-" + num);

  GrabTreasurePool& grabs = *pools().m_GrabTreasurePool;
  // Here the same 3000 takes two bytes, while the request with 13203 below sends it in four.
  EXPECT_EQ(sent([&] { grabs.f_RequestRobotInfo(3000, {}); }), "13201 B8-0B");
  EXPECT_EQ(sent([&] { grabs.f_GrabTreasure(3000, 4, {}); }), "13200 B8-0B-04");
  EXPECT_EQ(sent([&] { grabs.f_GrabTreasureSweep(3000, 4, {}); }), "13202 B8-0B-04");
  EXPECT_EQ(sent([&] { grabs.f_GrabTreasureOneKey(3000, {}); }), "13203 " + kind);
  EXPECT_EQ(sent([&] { grabs.f_TreasureSynthes(3000, 3, {}); }), "10708 " + kind + "-" + num);

  // The kind of resource comes first, in one byte. There are five places in all, ids 5 and 7 and
  // three empty ones, so the last 24 characters, one place of "-00" eight times, are cut from the
  // text above.
  EXPECT_EQ(sent([&] { f_Recycle(EM_ResourceType::Card, {{5, 7}}, {}); }),
            "10021 04-" + id + food.substr(0, food.size() - 24));
  EXPECT_EQ(sent([&] { f_Rebirth(EM_ResourceType::Treasure, 5, {}); }), "10022 08-" + id);
}

}  // namespace
