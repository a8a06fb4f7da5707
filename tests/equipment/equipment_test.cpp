// Equipment, treasures and awakening items, and what fragments make of them.
#include "equipment/awaken_equip_pool.h"
#include "equipment/equip_fragment_pool.h"
#include "equipment/equip_pool.h"
#include "equipment/grab_treasure_pool.h"
#include "equipment/treasure_fragment_pool.h"
#include "equipment/treasure_pool.h"
#include "playerdata/award_pool.h"
#include "support/team_test.h"

namespace {

// The tests push server messages, which fill the pools, and then read the pools back. The one
// helper, order, works on whichever pool a test hands in.
struct EquipmentTest : test::TeamTest {
  // Sorts the pool itself and not a copy, so the pool stays in that order for what a test does
  // next.
  template <class Pool>
  static std::vector<int64_t> order(Pool& pool) {
    pool.f_SortList();
    std::vector<int64_t> ids;
    for (const auto& one : pool.f_GetAll()) ids.push_back(one->iId());
    return ids;
  }
};

TEST_F(EquipmentTest, PiecesFollowTheServer) {
  EquipPool& equips = *pools().m_EquipPool;
  // The rows are filled by position: id, template, stars, star points, luck, strengthening,
  // refining, refining points. The second message differs from the first in each of the last six,
  // so a field that is not taken over, or lands in another's place, shows up below.
  push(SocketCommand::SC_EquipInfo, std::vector<SC_EquipInfo>{{7, 3000, 2, 30, 4, 5, 6, 70}});
  push(SocketCommand::SC_EquipInfo, std::vector<SC_EquipInfo>{{7, 3000, 3, 31, 5, 8, 9, 71}},
       EM_Change::Changed);
  const EquipPoolDT& piece = *equips.f_GetForId(7);
  EXPECT_EQ((std::array{piece.m_sstars, piece.m_sexpStars, piece.m_slucky, piece.m_lvIntensify,
                        piece.m_lvRefine, piece.m_iexpRefine}),
            (std::array{3, 31, 5, 8, 9, 71}));
  remove(SocketCommand::SC_EquipRemove, 7);
  EXPECT_EQ(equips.f_Count(), 0);
  push(SocketCommand::SC_EquipIntensify, SC_EquipIntensify{7, 5, 2});
  EXPECT_EQ(equips.m_EquipIntensify().critTimes, 2);
}

TEST_F(EquipmentTest, StrengtheningCostsByQuality) {
  EquipPoolDT piece;
  piece.m_iTempleteId(3000);
  piece.m_lvIntensify = 1;
  // Written as a sum to keep the price of each level visible: from level 1, three levels take 70,
  // 110 and 150.
  EXPECT_EQ(piece.f_GetEquipIntenCon(3), 70 + 110 + 150);
  piece.m_iTempleteId(3032);
  EXPECT_EQ(piece.f_GetEquipIntenCon(3), 270 + 430 + 610);
  EXPECT_EQ(piece.f_GetEquipIntenCon(0), 0);
  // A count far too high also gives 0, just as no levels do, so a caller must not read 0 as "costs
  // nothing".
  EXPECT_EQ(piece.f_GetEquipIntenCon(100'000), 0);
  ownHeroes({kLeader}, 35);
  // The limit is twice the level of the leader: 35 gives 70.
  EXPECT_EQ(EquipPool::f_GetEquipIntenMax(), 70);
}

TEST_F(EquipmentTest, BagsShowWhatIsWornFirst) {
  ownHeroes({kLeader});
  using Equip = SC_EquipInfo;
  // Piece 5 has no levels and leads only because it is worn. Piece 2 stands before piece 1 of the
  // same template, so one level of refining outweighs nine of strengthening.
  push(SocketCommand::SC_EquipInfo,
       std::vector{Equip{.id = 1, .tempId = 3000, .lvIntensify = 9},
                   Equip{.id = 2, .tempId = 3000, .lvRefine = 1}, Equip{.id = 3, .tempId = 3001},
                   Equip{.id = 4, .tempId = 3004}, Equip{.id = 5, .tempId = 3000}});
  using Treasure = SC_TreasureInfo;
  // Treasures 4 and 3 have levels and come before 1, while 6, of their template but without
  // levels, comes after it. Treasures 5 and 2 are alike, so being worn alone sets them apart.
  push(SocketCommand::SC_TreasureInfo,
       std::vector{Treasure{.id = 1, .tempId = 5017}, Treasure{.id = 2, .tempId = 5004},
                   Treasure{.id = 3, .tempId = 5005, .lvIntensify = 2},
                   Treasure{.id = 4, .tempId = 5005, .lvRefine = 1},
                   Treasure{.id = 5, .tempId = 5004}, Treasure{.id = 6, .tempId = 5005}});
  // The places are four pieces and then two treasures, and 0 is an empty one. The two fives are
  // different things, since pieces and treasures are numbered separately.
  place(0, kLeader, {5, 0, 0, 0, 5, 0});
  EXPECT_EQ(order(*pools().m_EquipPool), (std::vector<int64_t>{5, 4, 2, 1, 3}));
  EXPECT_EQ(order(*pools().m_TreasurePool), (std::vector<int64_t>{5, 4, 3, 1, 6, 2}));
}

TEST_F(EquipmentTest, FragmentsMakePieces) {
  EquipFragmentPool& fragments = *pools().m_EquipFragmentPool;
  push(SocketCommand::SC_EquipFragmentInfo,
       std::vector<SC_EquipFragmentInfo>{{1, 4000, 9}, {2, 4002, 12}, {3, 4001, 10}});
  // The dot counts stacks and not the pieces they would make: 12 and 10 are enough, 9 is not.
  // After the second message 12 has become 4, and one stack is left.
  EXPECT_EQ(dots(EM_ReddotMsgType::EquipBag_Fragment), 2);
  EXPECT_EQ(order(fragments), (std::vector<int64_t>{3, 2, 1}));
  push(SocketCommand::SC_EquipFragmentInfo, std::vector<SC_EquipFragmentInfo>{{2, 4002, 4}},
       EM_Change::Changed);
  EXPECT_EQ(dots(EM_ReddotMsgType::EquipBag_Fragment), 1);
}

TEST_F(EquipmentTest, OneFragmentOfEachKindMakesATreasure) {
  const TreasureFragmentPool& fragments = *pools().m_TreasureFragmentPool;
  // The kind serves as the id too, so a second call for the same kind sets a new count for that
  // stack and does not add another.
  const auto own = [&](int kind, int num) {
    push(SocketCommand::SC_TreasureFragmentInfo,
         std::vector<SC_TreasureFragmentInfo>{{kind, kind, num}});
  };
  ownHeroes({kLeader}, 80);
  // Treasure 5006 passes before any fragment is owned, whereas 5008 needs at least one of its own
  // fragments.
  EXPECT_TRUE(fragments.f_CheckHasTreasureFragment(5006));
  EXPECT_FALSE(fragments.f_CheckHasTreasureFragment(5008));
  own(6081, 4);
  own(6082, 2);
  own(9999, 5);
  EXPECT_TRUE(fragments.f_CheckHasTreasureFragment(5008));
  // Two of the four kinds are there, but one missing kind is enough to make the count 0.
  EXPECT_EQ(fragments.f_CheckTreasureCanMixMaxCount(5008), 0);
  EXPECT_EQ(dots(EM_ReddotMsgType::TreasureCanFix), 0);
  own(6083, 3);
  own(6084, 3);
  // The scarcest kind decides: of 4, 2, 3 and 3 fragments, two treasures can be made.
  EXPECT_EQ(fragments.f_CheckTreasureCanMixMaxCount(5008), 2);
  EXPECT_EQ(fragments.f_CheckTreasureCanMixMaxCount(9999), 0);
  EXPECT_EQ(dots(EM_ReddotMsgType::TreasureCanFix), 1);
  ownHeroes({kLeader}, 1);
  // The fragments still suffice at level 1. Only the dot depends on the level as well.
  EXPECT_TRUE(fragments.f_CheckCanFixTreasure());
  EXPECT_EQ(dots(EM_ReddotMsgType::TreasureCanFix), 0);
  // A stack that has dropped to 0 counts as a missing kind, even though the server has sent a row
  // for it.
  own(6084, 0);
  EXPECT_FALSE(fragments.f_CheckCanFixTreasure());
}

TEST_F(EquipmentTest, StacksTellWhatIsGained) {
  staticValue().m_curScene = EM_Scene::GameMain;
  const auto own = [&](int num) {
    push(SocketCommand::SC_AwakenEquipInfo, std::vector<SC_AwakenEquipInfo>{{1, 2101, num}},
         EM_Change::Changed);
  };
  push(SocketCommand::SC_AwakenEquipInfo, std::vector<SC_AwakenEquipInfo>{{1, 2101, 3}});
  own(5);
  own(1);
  // The 5 is made up of 3 from the first message and 2 from the rise to 5. The fall to 1 takes
  // nothing back from the list, though the pool follows it.
  EXPECT_EQ(pools().m_AwardPool->m_GetLoginAward,
            (AwardList{{EM_ResourceType::AwakenEquip, 2101, 5}}));
  EXPECT_EQ(pools().m_AwakenEquipPool->f_GetHaveNumByTemplate(2101), 1);
}

TEST_F(EquipmentTest, GrabsArriveBeforeTheirResult) {
  GrabTreasurePool& grabs = *pools().m_GrabTreasurePool;
  const auto fight = [](int16_t star) { return SC_GrabTreasure{6081, 9, {9, 6081, 1}, star}; };
  SC_GrabTreasureInfo robots;
  robots.grabTreasureInfoNodeInfo[5].index = 6;
  push(SocketCommand::SC_GrabTreasureInfo, robots);
  EXPECT_EQ(grabs.robotInfoArray()[5].index, 6);
  push(SocketCommand::SC_GrabTreasure, fight(3));
  EXPECT_EQ(grabs.m_GrabTreasure()->star, 3);
  push(SocketCommand::SC_GrabTreasureSweep, std::vector{fight(0), fight(2)});
  EXPECT_EQ(grabs.m_SweepGrabs().back().star, 2);
  // Results of a series add up over messages, 3 and 3 making 6, because one run may take several
  // requests.
  for (int i = 0; i < 2; ++i)
    push(SocketCommand::SC_GrabTreasureOneKey, std::vector<OneKeyFragmentInfo>(3));
  EXPECT_EQ(grabs.m_GrabTreasureOneKeyResult.size(), 6U);

  // Sending a new request drops the old result. It has to happen then and not when the answer
  // comes, since the result is pushed before the answer and would be lost.
  grabs.f_GrabTreasure(6081, 1, {});
  EXPECT_FALSE(grabs.m_GrabTreasure());
  grabs.f_GrabTreasureSweep(6081, 1, {});
  EXPECT_TRUE(grabs.m_SweepGrabs().empty());
}

}  // namespace
