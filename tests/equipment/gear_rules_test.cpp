// What the next level of a piece or a treasure takes and gives, and how pages write it.
#include "equipment/awaken_equip_pool.h"
#include "support/team_test.h"
#include "tables/equipment/equip_up_star.h"
#include "tables/equipment/treasure_refine_consume.h"
#include "ui/texts/gear_texts.h"

namespace {

constexpr int kOrangePiece = 3016, kRedPiece = 3032, kTreasure = 5012;

// The records are built by hand and lie in no pool, so these rules can be tried for any kind, star
// and luck without a message from the server.
struct GearRulesTest : test::TeamTest {
  static EquipPoolDT piece(int kind, int stars = 0, int luck = 0) {
    EquipPoolDT equip;
    equip.m_iTempleteId(kind);
    equip.m_sstars = stars;
    equip.m_slucky = luck;
    return equip;
  }
  // Stands in for the row by its id, with 0 when there is none, so that a missing row can be
  // compared like the others.
  static int upStar(int kind, int stars) {
    const EquipUpStarDT* row = piece(kind, stars).f_GetEquipUpStar();
    return row ? row->iId : 0;
  }
};

TEST_F(GearRulesTest, TheLastStarStaysWhenAllAreFull) {
  // The row is that of the next star: 3016 with two stars gives 301603. With all three the same
  // row stays, so a full piece still has one to read.
  EXPECT_EQ(upStar(kOrangePiece, 2), 301603);
  EXPECT_EQ(upStar(kOrangePiece, 3), 301603);
  EXPECT_EQ(upStar(kRedPiece, 3), 303204);
  EXPECT_EQ(upStar(kRedPiece, 5), 303205);
  EXPECT_EQ(upStar(3000, 0), 0) << "green pieces have no stars";
  const EquipPoolDT two = piece(kOrangePiece, 2);
  // Stars add up: two stars give both values of the first row and both of the second, not the
  // second row alone.
  EXPECT_EQ(two.f_GetEquipStarPro(), two.f_GetStar(1)->iAddPro + two.f_GetStar(1)->iAddNum +
                                         two.f_GetStar(2)->iAddPro + two.f_GetStar(2)->iAddNum);
}

TEST_F(GearRulesTest, LuckRaisesTheChanceInSteps) {
  const int base = piece(kOrangePiece).f_GetStarSucRate();
  // Luck counts only in full steps: 149 is worth nothing yet, 150 adds 500.
  EXPECT_EQ(piece(kOrangePiece, 0, 149).f_GetStarSucRate(), base);
  EXPECT_EQ(piece(kOrangePiece, 0, 150).f_GetStarSucRate(), base + 500);
  // The chance of the first star is 5000.
  EXPECT_EQ(UITool::f_GetStarSucRate(piece(kOrangePiece)), "较低");
  // One step, from 5000 to 5500, is already enough for the next word.
  EXPECT_EQ(UITool::f_GetStarSucRate(piece(kOrangePiece, 0, 150)), "一般");
  EXPECT_EQ(UITool::f_GetStarSucRate(piece(kOrangePiece, 0, 150 * 9)), "极高");
  // Without a row for stars there is no chance to describe, and the text is empty.
  EXPECT_EQ(UITool::f_GetStarSucRate(piece(3000)), "");
}

TEST_F(GearRulesTest, RefiningReadsTheRowOfTheNextLevel) {
  EquipPoolDT equip = piece(kOrangePiece);
  equip.m_lvRefine = 3;
  // The gain of refining grows evenly, so level 3 gives three times the value of the row.
  EXPECT_EQ(equip.f_GetEquipRefinePro()[0], 3 * equip.m_EquipDT()->iRefinPro1);

  TreasurePoolDT treasure;
  treasure.m_iTempleteId(kTreasure);
  // An unrefined treasure reads the row for level 1, here 501201. At level 20 no row follows and
  // the result is null, so callers have to check it.
  EXPECT_EQ(treasure.f_GetTreasureRefinePillNum()->iId, kTreasure * 100 + 1);
  EXPECT_EQ(treasure.f_GetTreasurePro()[0], treasure.m_TreasureDT()->iStartPro1);
  treasure.m_lvRefine = 20;
  EXPECT_FALSE(treasure.f_GetTreasureRefinePillNum());
}

TEST_F(GearRulesTest, OnlyNewTreasuresThatNobodyWearsAreUsedUp) {
  ownHeroes({kLeader});
  using Treasure = SC_TreasureInfo;
  // Only the first can be used up for the third: 2 is worn, 4 is refined and 5 is of another kind.
  // Asked for the first itself, nothing remains.
  push(SocketCommand::SC_TreasureInfo,
       std::vector{Treasure{.id = 1, .tempId = kTreasure, .lvIntensify = 1},
                   Treasure{.id = 2, .tempId = kTreasure, .lvIntensify = 1},
                   Treasure{.id = 3, .tempId = kTreasure, .lvIntensify = 2},
                   Treasure{.id = 4, .tempId = kTreasure, .lvIntensify = 1, .lvRefine = 1},
                   Treasure{.id = 5, .tempId = kTreasure + 1, .lvIntensify = 1}});
  place(0, kLeader, {0, 0, 0, 0, 2, 0});
  const TreasurePool& treasures = *pools().m_TreasurePool;
  EXPECT_EQ(treasures.f_GetTreasureNum(*treasures.f_GetForId(3)), 1);
  EXPECT_EQ(treasures.f_GetTreasureNum(*treasures.f_GetForId(1)), 0) << "none for itself";
  session().m_szRoleName = "阿虎";
  // The wearer is the leader, who goes by the name of the player, so that name has to be set
  // first.
  EXPECT_EQ(UITool::f_GetHowEquip(2), asWritten("阿虎"));
  EXPECT_EQ(UITool::f_GetHowEquip(1), "");
}

TEST_F(GearRulesTest, MastersTellWhatTheyGiveNowAndNext) {
  const auto master = [](int level) {
    return UITool::f_GetMasterTexts(EM_Master::EquipIntensify, level);
  };
  // Strengthening to 9 reaches no master yet, and 29 is still the second. The bonuses are totals
  // and not additions: 30, 60, 90.
  EXPECT_EQ(master(9).now, "");
  EXPECT_EQ(master(9).next, "大师1级：攻击+30 生命+300 物防+15 法防+15");
  EXPECT_EQ(master(29).now, "大师2级：攻击+60 生命+600 物防+30 法防+30");
  EXPECT_EQ(master(29).next, "大师3级：攻击+90 生命+900 物防+45 法防+45");
  // At 200 the last master is reached, so there is nothing to announce.
  EXPECT_EQ(master(200).next, "");
  EXPECT_EQ(UITool::f_GetMasterTexts(EM_Master::EquipRefine, 2).now,
            "大师1级：攻击加成+0.5% 生命加成+0.5% 物防加成+0.5% 法防加成+0.5%");
}

TEST_F(GearRulesTest, AwakeningItemsOfALevel) {
  EXPECT_GE(AwakenEquipPool::f_GetAwakenEquipArr(0).size(), 2);
  // A level without items gives an empty list, which callers can go through without asking first.
  EXPECT_TRUE(AwakenEquipPool::f_GetAwakenEquipArr(60).empty());
}

}  // namespace
