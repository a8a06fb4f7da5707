// The line-up: who stands in it, what binds them, and how strong they are.
#include "team/team_pool.h"

#include "equipment/treasure_pool.h"
#include "net/messages/legion.h"
#include "playerdata/achievement.h"
#include "support/team_test.h"
#include "tables/cards/card_evolve.h"
#include "tables/cards/card_fate_data.h"
#include "tables/equipment/set_equip.h"

namespace {

constexpr int kLiuBei = 1200, kGuanYu = 1201, kZhangFei = 1202, kZhaoYun = 1203, kCaoCao = 1101;

using Texts = std::vector<std::string>;

struct TeamPoolTest : test::TeamTest {
  // The names of the fates that hold for a hero.
  Texts fatesOf(int kind) {
    // The names keep the order of m_aFateList, so the tests compare them in that order. The card
    // is looked up without a check, and the hero must have been sent before.
    Texts names;
    for (const auto& [fate, isOk] : cards.f_GetForId(kind)->m_aFateList)
      if (isOk) names.emplace_back(fate->szName);
    return names;
  }
};

TEST_F(TeamPoolTest, KnowsWhoFightsAndWhatTheyWear) {
  // The first four ids are equipment and the last two are treasures, with 0 for an empty slot.
  // Here the first slot holds the weapon 3000, and the fifth the left treasure 5004.
  place(0, kLeader, {3000, 0, 0, 0, 5004, 0});
  place(1, kLiuBei);
  // The heroes and their gear may come later.
  EXPECT_EQ(team.f_GetFormationPosCardPoolDT(eFormationPos_Main), nullptr);
  // A place holds ids, and these are looked up when somebody asks. Until the hero has arrived the
  // place counts as empty, and once he has, it needs no second message.
  EXPECT_TRUE(team.f_GetCards().empty());
  ownHeroes({kLeader, kLiuBei, kGuanYu, kZhangFei});
  ownEquips({3000, 3001});
  ownTreasures({5004, 5005});
  reinforce({0, kGuanYu, 0, 0, 0, 0});

  EXPECT_EQ(team.f_GetFormationPosCardPoolDT(eFormationPos_Assist1)->iId(), kLiuBei);
  EXPECT_EQ(team.f_GetFormationPosCardPoolDT(eFormationPos_Assist2), nullptr);
  const auto leader = team.f_GetForId(eFormationPos_Main);
  EXPECT_EQ(leader->f_GetEquipPoolDT(eEquipPart_Weapon)->iId(), 3000);
  EXPECT_EQ(leader->f_GetEquipPoolDT(eEquipPart_Belt), nullptr);
  EXPECT_EQ(leader->f_GetTreasurePoolDT(eEquipPare_MagicLeft)->iId(), 5004);
  EXPECT_EQ(team.f_GetTeamPoolDTForEquip(3000), leader);
  EXPECT_EQ(team.f_GetTeamPoolDTForEquip(3001), nullptr);
  // Most slots of the leader hold 0, so a plain comparison of ids would find him here. An id of 0
  // has to mean nothing instead.
  EXPECT_EQ(team.f_GetTeamPoolDTForEquip(0), nullptr);
  EXPECT_EQ(team.f_GetTeamPoolDTForTreasure(5004), leader);
  EXPECT_EQ(team.f_GetTeamPoolDTForTreasure(5005), nullptr);
  // 3001 is owned but worn by nobody, so only 3000 is counted, and in the same way only 5004 of
  // the two treasures.
  EXPECT_EQ(team.f_GetEquips().size(), 1U);
  EXPECT_EQ(team.f_GetTreasures().size(), 1U);
  EXPECT_EQ(team.dicReinforceCardId()[1]->iId(), kGuanYu);
  EXPECT_TRUE(team.f_CheckInReinforce(kGuanYu));
  EXPECT_TRUE(team.f_CheckReinforceCardForTempId(kGuanYu));
  // A reinforcement is not part of the team. f_CheckHaveCardForTemp covers both groups, so it is
  // false for Zhang Fei, who is owned but stands in neither.
  EXPECT_FALSE(team.f_CheckInTeamForTempId(kGuanYu));
  EXPECT_FALSE(team.f_CheckHaveCardForTemp(kZhangFei));

  // A change may also be the first that is heard of a place.
  push(SocketCommand::SC_FormationInfo,
       std::vector<SC_FormationInfo>{{1, kZhangFei}, {2, kLiuBei, {0, 3001}}}, EM_Change::Changed);
  // The message above put Zhang Fei in the place of Liu Bei and moved Liu Bei to place 2, which
  // had not been mentioned before. An empty list now takes Guan Yu out of the reinforcements.
  reinforce({});
  EXPECT_TRUE(team.f_CheckInTeamByKeyId(kZhangFei));
  EXPECT_FALSE(team.f_CheckHaveCardForTemp(kGuanYu));
  EXPECT_EQ(team.f_GetTeamPoolDTForEquip(3001)->m_eFormationPos(), eFormationPos_Assist2);
  // Once the piece itself is gone it no longer counts as worn, although no new message about place
  // 2 has come. What remains is 3000 and the three heroes.
  remove(SocketCommand::SC_EquipRemove, 3001);
  EXPECT_TRUE(team.f_GetEquips().size() == 1 && team.f_GetCards().size() == 3);
}

TEST_F(TeamPoolTest, NobodyStandsOutsideTheSixPlaces) {
  ownHeroes({kLeader});
  // The places run from 0 to 5, so 6 is the first number outside. Such a message must leave no
  // entry behind, not even one that f_GetAll would show.
  place(6, kLeader);
  EXPECT_TRUE(team.f_GetAll().empty());
  EXPECT_FALSE(team.f_CheckInTeamByKeyId(kLeader));
}

TEST_F(TeamPoolTest, FatesFollowTheWholeLineUp) {
  ownHeroes({kLeader, kLiuBei, kGuanYu, kZhangFei, kZhaoYun, kCaoCao});
  ownEquips({3012, 3016});
  ownTreasures({5004, 5017});
  place(0, kLeader);
  place(1, kLiuBei);
  place(2, kGuanYu);
  EXPECT_EQ(fatesOf(kLiuBei), Texts{}) << "two brothers are not three";

  // Others come, and those who were there already are bound to them.
  place(3, kZhangFei);
  EXPECT_EQ(fatesOf(kLiuBei), Texts{"桃园结义"});
  EXPECT_EQ(fatesOf(kGuanYu), Texts{"桃园结义"});
  // Reinforcements complete fates as fighters do: Zhao Yun brings Liu Bei his second one, although
  // he has no place in the line-up.
  reinforce({kZhaoYun, kCaoCao, 0, 0, 0, 0});
  EXPECT_EQ(fatesOf(kLiuBei), (Texts{"桃园结义", "长坂救主"}));
  EXPECT_EQ(fatesOf(kLeader), (Texts{"乱世逢君", "仁德相投"}));

  // Things count for him who wears them.
  place(0, kLeader, {3016, 0, 0, 0, 5004, 0});
  // 3016 is what Guan Yu needs for 青龙偃月, but here the leader wears it, so it does nothing for Guan
  // Yu. After the swap below he has it in his own slot, and the fate holds.
  place(2, kGuanYu, {3012, 0, 0, 0, 0, 0});
  EXPECT_EQ(fatesOf(kLeader), (Texts{"乱世逢君", "仁德相投", "虎符调兵"}));
  EXPECT_EQ(fatesOf(kGuanYu), Texts{"桃园结义"});
  place(0, kLeader, {3012, 0, 0, 0, 0, 5017});
  place(2, kGuanYu, {3016, 0, 0, 0, 0, 0});
  EXPECT_EQ(fatesOf(kLeader), (Texts{"乱世逢君", "仁德相投", "雌雄双剑"}));
  EXPECT_EQ(fatesOf(kGuanYu), (Texts{"桃园结义", "青龙偃月"}));

  // Who leaves is bound to nobody.
  place(1, kZhaoYun);
  EXPECT_EQ(fatesOf(kLiuBei), Texts{});
  EXPECT_EQ(fatesOf(kZhangFei), Texts{});
  // A fate that no longer holds stays in the list, and only its flag changes. The list therefore
  // has the same length for a hero who stands nowhere.
  EXPECT_EQ(cards.f_GetForId(kLiuBei)->m_aFateList.size(), 8U);
  // A card that belongs to no pool can be filled too: f_UpdateCardFate needs nothing but the
  // template id to list the eight fates.
  CardPoolDT shown;
  shown.m_iTempleteId(kLiuBei);
  team.f_UpdateCardFate(shown);
  EXPECT_EQ(shown.m_aFateList.size(), 8U);
}

TEST_F(TeamPoolTest, ShowsHowMuchOfASuitIsWorn) {
  ownHeroes({kLeader, kLiuBei});
  ownEquips({3000, 3001, 3003, 3006});
  place(0, kLeader, {3000, 0, 3006, 3003, 0, 0});
  place(1, kLiuBei, {0, 3001, 0, 0, 0, 0});
  // It asks the one who wears the piece, so each id given here must be worn by somebody, or there
  // is no place to ask.
  const auto suitOf = [&](int equip) {
    return team.f_GetTeamPoolDTForEquip(equip)->f_GetSetEquip(
        *pools().m_EquipPool->f_GetForId(equip));
  };
  EXPECT_EQ(suitOf(3000).m_SetEquipDT->szName, "苍狼套装");
  // Each flag stands for one slot of the suit, and only what the same hero wears is counted. 3001
  // is with Liu Bei, so the second flag is off. The third slot is filled, but with 3006 of another
  // suit, so that flag is off as well.
  EXPECT_EQ(suitOf(3000).m_aSetIsOk, (std::array{true, false, false, true}));
  EXPECT_EQ(suitOf(3006).m_aSetIsOk, (std::array{false, false, true, false}));
  EXPECT_EQ(suitOf(3001).m_aSetIsOk, (std::array{false, true, false, false}));
}

TEST_F(TeamPoolTest, CountsTheLevelsOfMasters) {
  ownHeroes({kLeader, kLiuBei});
  ownEquips({3000, 3001, 3002, 3003}, 200);
  ownEquips({3004}, 25);
  ownTreasures({5004, 5005}, 4);
  // The leader wears a full set of four pieces at level 200 and two treasures at level 4. The
  // other hero has one of each, so neither of his sets is complete.
  place(0, kLeader, {3000, 3001, 3002, 3003, 5004, 5005});
  place(1, kLiuBei, {3004, 0, 0, 0, 5004, 0});
  const auto level = [&](EM_Master master, int position = 0) {
    return team.f_GetMasterLevel(master, static_cast<EM_FormationPos>(position));
  };
  EXPECT_EQ(level(EM_Master::EquipIntensify), 20) << "all that there are";
  EXPECT_EQ(level(EM_Master::EquipRefine), 0);
  // 0 and -1 differ: 0 is a complete set that has not reached the first level of the master, and
  // -1 is a set with a gap in it.
  EXPECT_EQ(level(EM_Master::TreasureIntensify), 0);
  EXPECT_EQ(level(EM_Master::EquipIntensify, 1), -1);
  EXPECT_EQ(level(EM_Master::TreasureRefine, 1), -1);
  EXPECT_EQ(level(EM_Master::EquipIntensify, 2), -1) << "nobody is there";
  place(0, kLeader, {3004, 3001, 3002, 3003, 0, 0});
  // The weakest piece decides. Three pieces are still at 200, but 3004 is at 25, and that brings
  // the level down from 20 to 2.
  EXPECT_EQ(level(EM_Master::EquipIntensify), 2);
}

// --- Strength ---

TEST_F(TeamPoolTest, BattlePowerIsThatOfAllWhoFight) {
  ownHeroes({kLeader, kZhaoYun, kGuanYu});
  place(0, kLeader);
  // Attack, hit points and both defences at level 1.
  constexpr int kLeaderPower = 3 * 132 + 1100 / 4 + 5 * 40 + 5 * 38;
  constexpr int kZhaoYunPower = 3 * 158 + 1320 / 4 + 5 * 48 + 5 * 46;
  EXPECT_EQ(team.f_GetTotalBattlePower(), kLeaderPower);
  place(1, kZhaoYun);
  // Guan Yu is only a reinforcement, so his own attributes must not be added: the sum stays at
  // 1061 + 1274 = 2335.
  reinforce({kGuanYu, 0, 0, 0, 0, 0});
  EXPECT_EQ(team.f_GetTotalBattlePower(), kLeaderPower + kZhaoYunPower);

  // All that counts for it is noticed.
  auto changes = [&, last = team.f_GetTotalBattlePower()](const char* what) mutable {
    const int now = team.f_GetTotalBattlePower();
    EXPECT_NE(now, last) << what;
    last = now;
  };
  push(SocketCommand::SC_CardInit, std::vector{hero(kZhaoYun, 20)}, EM_Change::Changed);
  changes("a level");
  ownEquips({3000});
  // Owning a piece is not enough; it is counted once it is worn. The next step sends the same
  // piece again at level 30 and leaves the place alone.
  place(1, kZhaoYun, {3000, 0, 0, 0, 0, 0});
  changes("equipment");
  ownEquips({3000}, 30);
  changes("its level");
  push(SocketCommand::SC_BattleForm, SC_BattleForm{9});
  changes("destiny");
  push(SocketCommand::SC_FashionInfo, std::vector<SC_FashionInfo>{{7, 1050, 0, kZhaoYun}});
  changes("a dress");
  push(LegionSocketCmd::SC_LegionSkillLv, std::vector<SC_LegionPersionSkillInfo>{{1, 5}});
  changes("the legion's skills");
}

TEST_F(TeamPoolTest, BattlePowerIsSummedOnlyWhenItChanges) {
  std::vector<int> sums;
  // A sum cannot be seen from outside, but each new one is announced as progress of an
  // achievement. Counting those messages counts the sums, so the listener has to be there before
  // the first one.
  gameEvents().f_AddListener(MessageDef::TaskAchvUpdateProgress, [&](const Arg& data) {
    const auto progress = data.object<AchievementProgress>();
    if (progress->condition == EM_AchievementTaskCondition::eAchv_Power)
      sums.push_back(progress->value);
  });
  // His talents help the others.
  const auto giver = [&] {
    SC_CardInit card = hero(kGuanYu, 100);
    // The id of a breakthrough is the hero's kind times 100 plus the step, here 120112 for step
    // 12.
    card.evolveId = kGuanYu * 100 + 12;
    return card;
  }();
  ownHeroes({kLeader});
  push(SocketCommand::SC_CardInit, std::vector{giver});
  place(0, kLeader);
  place(1, kGuanYu);
  // Five questions in a row, and only the first may add anything up.
  for (int i = 0; i < 5; ++i) team.f_GetTotalBattlePower();
  tick();
  ASSERT_EQ(sums.size(), 1U);
  // Money has no part in strength, so this change must leave the stored sum alone.
  own(eUserAttr_Money, 5);
  team.f_GetTotalBattlePower();
  tick();
  EXPECT_EQ(sums.size(), 1U);
  // This forces a new sum although nothing has changed. An equal result shows that the talents
  // were in the first sum already, and that they are not added a second time.
  team.f_AttributesChanged();
  EXPECT_EQ(team.f_GetTotalBattlePower(), sums[0]) << "they count from the first sum on";
}

TEST_F(TeamPoolTest, TellsAchievementsHowFarItIs) {
  std::map<EM_AchievementTaskCondition, int> told;
  gameEvents().f_AddListener(MessageDef::TaskAchvUpdateProgress, [&](const Arg& data) {
    const auto progress = data.object<AchievementProgress>();
    told[progress->condition] = progress->value;
  });
  using enum EM_AchievementTaskCondition;
  const std::vector heroes{kLeader, kLiuBei, kGuanYu, kZhangFei, kZhaoYun, kCaoCao};
  ownHeroes(heroes, 30);
  // The fourth id is i, so the leader at place 0 gets a 0 there and lacks one piece of equipment,
  // while the others have all four. Nobody owns these pieces: the count goes by the ids in the
  // places.
  for (int i = 0; i < 5; ++i) place(i, heroes[i], {1, 2, 3, i, 5, 6});
  tick();
  EXPECT_EQ(told[eAchv_Formation6CardLv], 0) << "one is missing";
  // The sixth hero has four pieces but only one treasure. Both counts end at five: places 1 to 5
  // for equipment, and places 0 to 4 for treasures.
  place(5, kCaoCao, {1, 2, 3, 4, 5, 0});
  push(SocketCommand::SC_CardInit, std::vector{hero(kCaoCao, 12)}, EM_Change::Changed);
  tick();
  // The lowest level of the six is reported, so one hero at 12 outweighs five at 30.
  EXPECT_EQ(told[eAchv_Formation6CardLv], 12);
  EXPECT_EQ(told[eAchv_Formation6CardEvolve], 0);
  EXPECT_EQ(told[eAchv_4EquipFormationCards], 5);
  EXPECT_EQ(told[eAchv_2TreasureFormationCards], 5);
}

}  // namespace
