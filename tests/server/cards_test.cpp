// Raising heroes on the local server: what it takes, what is refused with which code, and that a
// refusal changes nothing.
#include "cards/sky_destiny.h"
#include "server/spare.h"
#include "support/realm_test.h"

namespace {

using enum EM_ResourceType;
using Command = SocketCommand;

// A hero is put into the state a test needs, either by gifts or by writing his record directly,
// and then raised by a command. Most tests begin with nothing and add one missing thing after the
// other, so the codes show in which order the server checks. The counts and records read
// afterwards show what was used up.
constexpr int kGuanYu = 1201;
constexpr int kPill = 100, kAwakeningPill = 106, kArtifactSoul = 107, kStone = 108, kFood = 116;
constexpr int kSword = 3001;
constexpr int kClothes = 2102, kShield = 2103, kIronSword = 2201;

struct CardsTest : test::RealmTest {
  int64_t hero = add(kGuanYu, 1);

  template <class Change>
  void change(int64_t id, Change change) {
    // A copy is changed and put back, past all rules of the server. Without `this->` the name
    // would mean the variable being declared.
    SC_CardInit card = this->card(id);
    change(card);
    player().put(card);
  }
  void leaderLevel(int16_t level) {
    // The card in place 0 of the formation is the leader, and his level is the level of the
    // player.
    change(player().find<SC_FormationInfo>(0)->cardId, [=](SC_CardInit& card) { card.lv = level; });
  }
  int32_t feed(int count) {
    // The id stays 0 while he has no food. The command takes four pairs of id and count, of which
    // three are left at zero.
    int64_t stack = 0;
    for (const SC_ItemInit& one : player().all<SC_ItemInit>())
      if (one.tempId == kFood) stack = one.id;
    return ask(Command::CS_CardLvUp, hero, stack, count, int64_t{0}, 0, int64_t{0}, 0, int64_t{0},
               0);
  }
};

TEST_F(CardsTest, HeroesLearnUpToTheLevelOfTheirPlayer) {
  // He has no food either, so the level is checked first.
  EXPECT_EQ(feed(1), eOR_LevelLimit);
  leaderLevel(4);
  EXPECT_EQ(feed(0), eOR_ItemError);
  give(Good, kFood, 100);
  EXPECT_EQ(feed(101), eOR_ItemError);
  EXPECT_EQ(feed(-1), eOR_ItemError);
  EXPECT_EQ(feed(5), eOR_Money);
  give(Money, eUserAttr_Money, 1'000'000);
  // All 60 are eaten although the hero stops at level 4. The rest of the experience stays with
  // him, which is why feed(0) succeeds once the leader has reached 5, while it was refused above.
  EXPECT_EQ(feed(60), OR_Succeed);
  EXPECT_EQ(card(hero).lv, 4);
  EXPECT_GT(card(hero).uExp, 0) << "what he has learned too much stays";
  EXPECT_EQ(have(kFood), 40);
  EXPECT_LT(player().attribute(eUserAttr_Money), 1'000'000);
  leaderLevel(5);
  EXPECT_EQ(feed(0), OR_Succeed) << "and is enough for the next level";
  EXPECT_EQ(card(hero).lv, 5);
}

TEST_F(CardsTest, BreakthroughsTakeCopiesThatNobodyHasRaised) {
  change(hero, [](SC_CardInit& card) {
    card.lv = 30;
    // The last two digits count the breakthroughs: 120103 becomes 120104.
    card.evolveId = kGuanYu * 100 + 3;
  });
  EXPECT_EQ(ask(Command::CS_CardEvolve, hero), eOR_Money);
  give(Money, eUserAttr_Money, 100'000);
  EXPECT_EQ(ask(Command::CS_CardEvolve, hero), eOR_ItemError);
  give(Good, kPill, 300);
  EXPECT_EQ(ask(Command::CS_CardEvolve, hero), eOR_CardError);
  // Neither copy may be used: one has been raised to level 2, the other helps as a reinforcement.
  const int64_t raised = add(kGuanYu, 2), helper = add(kGuanYu, 1);
  player().put(SC_ReinforceInfo{{helper}});
  EXPECT_EQ(ask(Command::CS_CardEvolve, hero), eOR_CardError);
  const int64_t fighter = add(kGuanYu, 1), sword = own<SC_EquipInfo>(Equip, kSword);
  player().put(SC_FormationInfo{.eFormationPos = 1, .cardId = fighter, .equipId = {sword}});
  const int64_t idle = add(kGuanYu, 1);
  // Both the fighter and the idle copy would do, and the idle one goes first although it came
  // later.
  EXPECT_EQ(ask(Command::CS_CardEvolve, hero), OR_Succeed);
  EXPECT_EQ(card(hero).evolveId, kGuanYu * 100 + 4);
  EXPECT_FALSE(player().find<SC_CardInit>(idle));
  EXPECT_EQ(ask(Command::CS_CardEvolve, hero), eOR_LevelLimit);
  change(hero, [](SC_CardInit& card) { card.lv = 35; });
  // Now the fighter is the last one left. He is taken out of the formation, and his sword stays
  // with the player, free for others.
  EXPECT_EQ(ask(Command::CS_CardEvolve, hero), OR_Succeed);
  EXPECT_FALSE(player().find<SC_CardInit>(fighter));
  EXPECT_EQ(player().find<SC_FormationInfo>(1)->cardId, 0) << "his place is free";
  EXPECT_TRUE(player().find<SC_EquipInfo>(sword) && !server::isInUse(player(), sword));
  EXPECT_TRUE(player().find<SC_CardInit>(raised) && player().find<SC_CardInit>(helper));
}

TEST_F(CardsTest, AwakeningTakesItsItemsFirst) {
  const auto place = [&](uint8_t at) { return ask(Command::CS_CardAwakenEquip, hero, at); };
  give(AwakenEquip, kClothes, 1);
  // The clothes are there, so it is the hero's level that is missing.
  EXPECT_EQ(place(0), eOR_LevelLimit);
  change(hero, [](SC_CardInit& card) { card.lv = 26; });
  EXPECT_EQ(place(1), eOR_AwakenEquipError);
  EXPECT_EQ(place(2), eOR_ParamErr) << "this level has two places";
  EXPECT_EQ(place(0), OR_Succeed);
  EXPECT_EQ(place(0), eOR_ParamErr);
  EXPECT_EQ(card(hero).flagAwaken, 1000);
  // One of two places is still empty. Filled places are checked first, then the pills, then the
  // money.
  EXPECT_EQ(ask(Command::CS_CardAwaken, hero), eOR_AwakenEquipError);
  give(AwakenEquip, kShield, 1);
  EXPECT_EQ(place(1), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_CardAwaken, hero), eOR_ItemError);
  give(Good, kAwakeningPill, 5);
  EXPECT_EQ(ask(Command::CS_CardAwaken, hero), eOR_Money);
  give(Money, eUserAttr_Money, 6000);
  EXPECT_EQ(ask(Command::CS_CardAwaken, hero), OR_Succeed);
  EXPECT_EQ(card(hero).lvAwaken, 1);
  // The places are empty again for the next level.
  EXPECT_EQ(card(hero).flagAwaken, 0);

  EXPECT_EQ(ask(Command::CS_AwakenEquipSynthesis, kClothes, 1), eOR_ParamErr)
      << "it cannot be made";
  EXPECT_EQ(ask(Command::CS_AwakenEquipSynthesis, kIronSword, 1), eOR_Money);
  give(Money, eUserAttr_Money, 4000);
  EXPECT_EQ(ask(Command::CS_AwakenEquipSynthesis, kIronSword, 1), eOR_AwakenEquipError);
  for (const int part : {2101, 2101, 2102, 2103}) give(AwakenEquip, part, 1);
  EXPECT_EQ(ask(Command::CS_AwakenEquipSynthesis, kIronSword, 1), OR_Succeed);
  // What is left is the new sword. The four parts are gone, and so are the clothes and the shield
  // put on before.
  EXPECT_EQ(player().all<SC_AwakenEquipInfo>().size(), 1U);
}

TEST_F(CardsTest, DestinyRisesWithinItsExperience) {
  EXPECT_EQ(ask(Command::CS_CardSkyDestiny, hero, 1), eOR_ItemError);
  // One to a hundred tries are allowed at once. He has no stones yet, so a wrong number is refused
  // before they are counted.
  for (const int tries : {0, -1, 101})
    EXPECT_EQ(ask(Command::CS_CardSkyDestiny, hero, tries), eOR_ParamErr);
  give(Good, kStone, 100'000);
  int spent = 0;
  for (int asked = 0; card(hero).uSkyDestinyLv < SkyDestiny::kTopLevel; ++asked) {
    // Ends the test if the destiny stops rising, where the loop would otherwise never end.
    ASSERT_LT(asked, 200);
    EXPECT_EQ(ask(Command::CS_CardSkyDestiny, hero, 100), OR_Succeed);
    spent = 100'000 - have(kStone);
  }
  EXPECT_GT(spent, 0);
  EXPECT_EQ(ask(Command::CS_CardSkyDestiny, hero, 1), eOR_LevelLimit);
}

TEST_F(CardsTest, ArtifactsGoAsFarAsThePlayer) {
  leaderLevel(59);
  EXPECT_EQ(ask(Command::CS_CardArtifactUpgrade, hero), eOR_LevelLimit);
  leaderLevel(60);
  EXPECT_EQ(ask(Command::CS_CardArtifactUpgrade, hero), eOR_ItemError);
  give(Good, kArtifactSoul, 7);
  EXPECT_EQ(ask(Command::CS_CardArtifactUpgrade, hero), OR_Succeed);
  EXPECT_EQ(card(hero).lvArtifact, 1);
  // Level 30 is as far as a player of level 60 can go. The next step is refused for the level, not
  // for missing souls.
  change(hero, [](SC_CardInit& card) { card.lvArtifact = 30; });
  EXPECT_EQ(ask(Command::CS_CardArtifactUpgrade, hero), eOR_LevelLimit);
}

TEST_F(CardsTest, AHeroWearsOneDress) {
  give(Fashion, 1050, 2);
  const auto dresses = player().all<SC_FashionInfo>();
  // The list above is a copy from before the changes, so the wearer is looked up anew by the id of
  // the dress.
  const auto wearer = [&](std::size_t dress) {
    return player().find<SC_FashionInfo>(dresses.at(dress).id)->equiperId;
  };
  EXPECT_EQ(ask(Command::CS_FashionEquip, dresses.at(0).id, int64_t{99}), eOR_CardError);
  EXPECT_EQ(ask(Command::CS_FashionEquip, dresses.at(0).id, hero), OR_Succeed);
  // The second dress takes the first one off by itself, without a request for that.
  EXPECT_EQ(ask(Command::CS_FashionEquip, dresses.at(1).id, hero), OR_Succeed);
  EXPECT_EQ(wearer(0), 0);
  EXPECT_EQ(wearer(1), hero);
  EXPECT_EQ(ask(Command::CS_FashionUnequip, dresses.at(1).id), OR_Succeed);
  EXPECT_EQ(wearer(1), 0);
}

}  // namespace
