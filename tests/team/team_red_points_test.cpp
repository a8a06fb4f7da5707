// What the buttons of the line-up page promise.
#include "team/team_red_points.h"

#include "playerdata/privileges.h"
#include "support/team_test.h"
#include "tables/cards/car_lv_up.h"

namespace {

constexpr int kGuoJia = 1100, kZhangFei = 1202, kZhaoYun = 1203;
constexpr int kStone = 116, kPill = 100;  // 500 points of experience; for breakthroughs

struct RedPointsTest : test::TeamTest {
  RedPointsTest() {
    playerLevel(80);
    // Zhao Yun is owned but placed nowhere, so he is the one free hero until a test gives him a
    // place.
    ownHeroes({kZhangFei, kZhaoYun}, 10);
    place(1, kZhangFei);
  }

  // The player has no level of his own here: it is that of his leader, so sending the leader again
  // changes it.
  void playerLevel(int level) { ownHeroes({kLeader}, level); }
  CardRedPoint ofZhangFei() { return f_CheckTeamCardRedPoint(*cards.f_GetForId(kZhangFei)); }
};

TEST_F(RedPointsTest, HeroesCanLearn) {
  // From level 10 to 11 a hero of his quality needs so much.
  const int need = tables().m_CarLvUpSC.f_GetSC(11)->iCard(5);
  // Rounds up to whole stones, since a part of one cannot be used: a need of 1001 points would
  // take (1001 + 499) / 500 = 3 of them.
  const int stones = (need + 499) / 500;
  own(eUserAttr_Money, 1'000'000);
  EXPECT_FALSE(ofZhangFei().canLvUp);
  ownGoods(kStone, stones - 1);
  EXPECT_FALSE(ofZhangFei().canLvUp);
  ownGoods(kStone, stones);
  EXPECT_TRUE(ofZhangFei().canLvUp);
  // The price is one coin for each point in the stones, the unused rest of the last stone
  // included, so it follows the stones and not the need.
  own(eUserAttr_Money, 500 * stones);
  EXPECT_FALSE(ofZhangFei().canLvUp) << "a coin has to be left";
  own(eUserAttr_Money, 500 * stones + 1);
  EXPECT_TRUE(ofZhangFei().canLvUp);
  // Leader and hero are now both at level 10. Stones and money still suffice, so only the level
  // can hold him back.
  playerLevel(10);
  EXPECT_FALSE(ofZhangFei().canLvUp) << "nobody gets above the leader";
  // The leader does not learn from stones at all, whatever the player owns.
  EXPECT_FALSE(f_CheckTeamCardRedPoint(*cards.f_GetPlayerRolePoolDT()).canLvUp);
}

TEST_F(RedPointsTest, HeroesCanBreakThrough) {
  own(eUserAttr_Money, 1'000'000);
  EXPECT_FALSE(ofZhangFei().canEvolve);
  ownGoods(kPill, 10'000);
  EXPECT_TRUE(ofZhangFei().canEvolve);
  // Sends the same hero again at another step and level, with the id made as kind times 100 plus
  // step, 120207 for step 7. Money and pills stay plentiful, so they never decide the answer.
  const auto at = [&](int step, int level) {
    SC_CardInit card = hero(kZhangFei, level);
    card.evolveId = kZhangFei * 100 + step;
    push(SocketCommand::SC_CardInit, std::vector{card});
    return ofZhangFei().canEvolve;
  };
  EXPECT_FALSE(at(7, 59)) << "the next step needs level 60";
  EXPECT_FALSE(at(7, 60)) << "and other cards of him";
  // Three more cards of the same kind, each under an id of its own. The card that stands in the
  // line-up is not counted among those that can be spent.
  push(SocketCommand::SC_CardInit,
       std::vector<SC_CardInit>{{501, kZhangFei, 1}, {502, kZhangFei, 1}, {503, kZhangFei, 1}});
  EXPECT_TRUE(at(7, 60));
  EXPECT_FALSE(at(12, 100)) << "that was the last step";
}

TEST_F(RedPointsTest, PiecesCanBeStrengthenedOrReplaced) {
  // The pair says first whether the worn piece can be strengthened, then whether another should
  // take its place. Without an argument the slot is asked about as an empty one.
  const auto weapon = [&](const EquipPoolDT* worn = nullptr) {
    const EquipRedPoint point = f_CheckTeamEquipRedPoint(worn, eEquipPart_Weapon);
    return std::pair(point.canLvUp, point.canEquip);
  };
  EXPECT_EQ(weapon(), std::pair(false, false));
  ownEquips({3001, 3004});
  EXPECT_EQ(weapon(), std::pair(false, true));
  // 3004 was the weapon on offer, and now Zhang Fei wears it. A piece that somebody wears is not
  // offered for another slot, and 3001 is no weapon.
  place(1, kZhangFei, {3004, 0, 0, 0, 0, 0});
  EXPECT_EQ(weapon(), std::pair(false, false));
  // This refers to the piece in the pool and is no copy, so the level sent further down is seen
  // through it.
  const EquipPoolDT& worn = *pools().m_EquipPool->f_GetForId(3004);
  EXPECT_EQ(weapon(&worn), std::pair(false, false));
  // Exactly the price is enough here, while a hero who learns must have a coin left over.
  own(eUserAttr_Money, worn.f_GetEquipIntenCon(1));
  EXPECT_EQ(weapon(&worn), std::pair(true, false));
  ownEquips({3000});
  EXPECT_EQ(weapon(&worn), std::pair(true, false)) << "it is of a lower quality";
  ownEquips({3008});
  EXPECT_EQ(weapon(&worn), std::pair(true, true));
  // 160 is twice the player's level of 80. The money is still there, so only the limit turns the
  // first answer off.
  ownEquips({3004}, 160);
  EXPECT_EQ(weapon(&worn), std::pair(false, true)) << "twice the player's level is the top";

  const auto treasure = [&] {
    return f_CheckTeamTreasureRedPoint(nullptr, eEquipPare_MagicLeft).canEquip;
  };
  ownTreasures({5005});
  EXPECT_FALSE(treasure()) << "it belongs to the other place";
  ownTreasures({5004});
  EXPECT_TRUE(treasure());
  playerLevel(f_GetSysOpenLevel(EM_NeedLevel::OpenTreasureLevel) - 1);
  EXPECT_FALSE(treasure());
}

TEST_F(RedPointsTest, FreePlacesWaitForHeroes) {
  // One character for each position: the six places of the line-up, then position 6, which stays
  // dark throughout this test, and last the reinforcements.
  const auto buttons = [] {
    std::string shown;
    for (int position = 0; position < eFormationPos_INVALID; ++position)
      shown += f_CheckTeamRedPoint(static_cast<EM_FormationPos>(position)) ? '*' : '.';
    return shown;
  };
  place(0, kLeader);
  // Places 0 and 1 are taken and Zhao Yun is free, so the four empty places and the reinforcements
  // all wait for him.
  EXPECT_EQ(buttons(), "..****.*");
  EXPECT_TRUE(f_CheckRedPoint());
  reinforce({kZhaoYun, 0, 0, 0, 0, 0});
  EXPECT_EQ(buttons(), "........") << "everybody has a place";
  EXPECT_FALSE(f_CheckRedPoint());
  // Another card of a hero who has one cannot take a place.
  push(SocketCommand::SC_CardInit, std::vector<SC_CardInit>{{501, kZhangFei, 10}});
  EXPECT_EQ(buttons(), "........");
  push(SocketCommand::SC_CardInit, std::vector<SC_CardInit>{{502, 9999, 10}});
  EXPECT_EQ(buttons(), "........") << "nobody knows that one";
  ownHeroes({kGuoJia});
  EXPECT_EQ(buttons(), "..****.*");
  playerLevel(34);
  EXPECT_EQ(buttons(), "..****..") << "the second reinforcement comes at 35";
  // At level 6 only two of the four empty places are open, and a place that is closed must not ask
  // for anybody.
  playerLevel(6);
  EXPECT_EQ(buttons(), "..**....");
}

// Whoever stood there was spent on somebody else, and has left his gear.
TEST_F(RedPointsTest, NobodyNeedsBetterGear) {
  ownEquips({3001, 3008});
  place(0, kLeader);
  place(1, kZhangFei, {3001, 0, 0, 0, 0, 0});
  // Zhao Yun gets a place so that no free hero is left. Otherwise he would light the emptied place
  // below, and the test could not tell him from the gear.
  reinforce({kZhaoYun, 0, 0, 0, 0, 0});
  EXPECT_TRUE(f_CheckTeamRedPoint(eFormationPos_Assist1));
  // The place still holds its gear, and the better 3008 is still unused, but without a hero
  // neither may light the button.
  remove(SocketCommand::SC_CardRemove, kZhangFei);
  EXPECT_FALSE(f_CheckTeamRedPoint(eFormationPos_Assist1));
  ownHeroes({kGuoJia});
  EXPECT_TRUE(f_CheckTeamRedPoint(eFormationPos_Assist1)) << "he could stand there";
}

}  // namespace
