// The line-up on the local server: what is refused, and what the battle formation gives.
#include "support/realm_test.h"

namespace {

using Command = SocketCommand;

constexpr int kGuanYu = 1201, kZhangFei = 1202, kFragment = 109, kPill = 100;

// Both requests name a place and the id of one card, not its kind, and return the server's answer.
// This lets the tests offer two different cards of the same hero.
struct TeamServerTest : test::RealmTest {
  int64_t leader() { return player().find<SC_FormationInfo>(0)->cardId; }
  int32_t fight(int place, int64_t hero) {
    return ask(Command::CS_FormationChangeCard, static_cast<uint8_t>(place), hero);
  }
  int32_t reinforce(int place, int64_t hero) {
    return ask(Command::CS_ReinforceFight, static_cast<uint8_t>(place), hero);
  }
};

TEST_F(TeamServerTest, AKindOfHeroesIsThereOnce) {
  const int64_t guanYu = add(kGuanYu, 1), another = add(kGuanYu, 1), zhangFei = add(kZhangFei, 1);
  EXPECT_EQ(fight(1, guanYu), OR_Succeed);
  EXPECT_EQ(fight(2, zhangFei), eOR_LevelLimit);
  EXPECT_EQ(reinforce(0, zhangFei), eOR_LevelLimit);
  // At the first level only place 1 was open to him. Now place 2 and the reinforcements are as
  // well.
  reachLevel(35);
  EXPECT_EQ(fight(1, guanYu), OR_Succeed);
  EXPECT_EQ(fight(2, another), eOR_CardError);
  EXPECT_EQ(fight(1, another), OR_Succeed) << "he takes the place of his like";
  // This card has just left the line-up, but another of his kind fights there, and that is enough
  // to refuse him.
  EXPECT_EQ(reinforce(0, guanYu), eOR_CardError);
  EXPECT_EQ(reinforce(0, leader()), eOR_CardError);
  EXPECT_EQ(reinforce(0, zhangFei), OR_Succeed);
  EXPECT_EQ(reinforce(1, zhangFei), eOR_CardError);
  EXPECT_EQ(fight(2, zhangFei), eOR_CardError);
  // Reinforcements have the places 0 to 5. His kind is taken too, but the wrong place is what is
  // answered.
  EXPECT_EQ(reinforce(6, add(kZhangFei, 1)), eOR_ParamErr);
  EXPECT_EQ(reinforce(0, 12345), eOR_CardError);
}

TEST_F(TeamServerTest, NobodyStandsInTwoPlaces) {
  const auto arrange = [this](SC_ClothArrayInfo array) { return ask(Command::CS_FightPos, array); };
  // 8 may stand there several times and leaves a position empty. The numbers 0 to 5 may come once
  // each, and 6 is refused.
  EXPECT_EQ(arrange({{8, 0, 1, 8, 8, 8}}), OR_Succeed);
  EXPECT_EQ(arrange({{0, 0, 1, 8, 8, 8}}), eOR_ParamErr);
  EXPECT_EQ(arrange({{0, 1, 6, 8, 8, 8}}), eOR_ParamErr);
  // The last refused array had 1 here, so it was not stored.
  EXPECT_EQ(player().find<SC_ClothArrayInfo>()->eClothArrayTeamPoolID[1], 0);
}

TEST_F(TeamServerTest, PointsOfTheFormationGiveWhatTheySay) {
  EXPECT_NE(ask(Command::CS_BattleFormation), OR_Succeed) << "they cost fragments";
  give(EM_ResourceType::Good, kFragment, 999);
  SC_CardInit card = this->card(leader());
  // evolveId is made of the kind and a step: kind * 100 + 3. After the formation the kind is two
  // higher and the step is still 3.
  card.evolveId = card.tempId * 100 + 3;
  player().put(card);
  const int kind = card.tempId;
  for (int point = 1; point <= 18; ++point) EXPECT_EQ(ask(Command::CS_BattleFormation), OR_Succeed);
  EXPECT_EQ(player().find<SC_BattleForm>()->id, 18);
  EXPECT_GT(have(kPill), 30) << "the last points of a formation have more of them";
  EXPECT_EQ(this->card(leader()).tempId, kind + 2) << "the same, of a higher quality";
  EXPECT_EQ(this->card(leader()).evolveId, (kind + 2) * 100 + 3);
  EXPECT_EQ(player().attribute(eUserAttr_MainCard), kind + 2);
}

}  // namespace
