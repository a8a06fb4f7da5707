// The line-up page, and the windows in which the player chooses who and what comes into it.
#include "team/lineup/line_up_page.h"

#include "support/pages_test.h"
#include "support/team_test.h"
#include "team/lineup/card_offers.h"
#include "team/lineup/gear_offers.h"
#include "ui/count_chooser.h"

namespace {

constexpr int kGuoJia = 1100, kLiuBei = 1200, kGuanYu = 1201, kZhangFei = 1202, kZhaoYun = 1203;

// The leader has level 60, so the places of the line-up that these tests fill are open;
// AClosedPlaceCannotBeChosen lowers him to 1.
struct LineUpPageTest : test::WithPages<test::TeamTest> {
  LineUpPageTest() { ownHeroes({kLeader}, 60); }

  static std::vector<int> kinds(const std::vector<CardOffer>& offers) {
    std::vector<int> kinds;
    for (const CardOffer& offer : offers) kinds.push_back(offer.card->m_iTempleteId());
    return kinds;
  }
  std::string text(const char* label) {
    return page("LineUpPage")->f_GetObject<Label>(label)->text();
  }
};

TEST_F(LineUpPageTest, OffersThoseWhoBringMostFirst) {
  ownHeroes({kGuoJia, kLiuBei, kGuanYu, kZhangFei, kZhaoYun});
  place(0, kLeader);
  place(1, kLiuBei);
  place(2, kGuanYu);
  reinforce({kZhaoYun, 0, 0, 0, 0, 0});
  // Whoever fights or reinforces already is left out, which leaves two of the six heroes. Zhang
  // Fei comes first because he brings a joint attack with Guan Yu, and fates.
  const auto offers = f_GetCardOffers(eFormationPos_Assist3, {});
  EXPECT_EQ(kinds(offers), (std::vector{kZhangFei, kGuoJia}));
  EXPECT_EQ(offers[0].joint, "与关羽达成合击");
  EXPECT_GT(offers[0].fates, 0);
  EXPECT_EQ(offers[1].joint, "");
  // Guo Jia takes Guan Yu's place in the fight, and Guan Yu only reinforces. Zhang Fei loses the
  // joint attack and drops to the end, but still has a fate.
  place(2, kGuoJia);
  reinforce({kGuanYu, 0, 0, 0, 0, 0});
  const auto brother = f_GetCardOffers(eFormationPos_Assist3, {}).back();
  EXPECT_EQ(brother.card->m_iTempleteId(), kZhangFei);
  EXPECT_EQ(brother.fates, 1) << "the third one may stand by";
  // Back to the line-up of the beginning for the checks that follow.
  place(2, kGuanYu);
  reinforce({kZhaoYun, 0, 0, 0, 0, 0});

  // Another hero of the same kind may replace him; those who reinforce fight no joint attack.
  push(SocketCommand::SC_CardInit,
       std::vector<SC_CardInit>{{.id = 77, .tempId = kGuanYu, .lv = 1},
                                {.id = 78, .tempId = kZhaoYun, .lv = 1}},
       EM_Change::Gained);
  // Guan Yu himself stands at this place, so his double with id 77 may take over. Zhao Yun's
  // double may not, since his kind reinforces elsewhere. With Guan Yu gone, Zhang Fei has no joint
  // attack and comes last.
  EXPECT_EQ(kinds(f_GetCardOffers(eFormationPos_Assist2, {})),
            (std::vector{kGuanYu, kGuoJia, kZhangFei}));
  // The same rule for reinforcements: B1 is Zhao Yun's own place, so his double is offered there
  // but not for B2. Guan Yu's double is offered for neither.
  const auto helpers = f_GetCardOffers(eFormationPos_Reinforce, eReinforcePos_B1);
  EXPECT_EQ(kinds(helpers), (std::vector{kZhangFei, kZhaoYun, kGuoJia}));
  EXPECT_EQ(helpers[0].joint, "");
  EXPECT_EQ(kinds(f_GetCardOffers(eFormationPos_Reinforce, eReinforcePos_B2)),
            (std::vector{kZhangFei, kGuoJia}));
}

TEST_F(LineUpPageTest, OffersWhatNobodyWears) {
  const auto ids = [](EM_EquipPart part) {
    std::vector<int64_t> ids;
    // An offer holds either an equip or a treasure and the other pointer is null, so the id is
    // taken from the one that is set.
    for (const auto& [equip, treasure, fates] : f_GetGearOffers(eFormationPos_Main, part))
      ids.push_back(equip ? equip->iId() : treasure->iId());
    return ids;
  };
  constexpr int kSword = 3000, kArmour = 3001, kBlade = 3016, kTigerTally = 5004, kBetter = 5016;
  ownEquips({kSword, kArmour, kBlade});
  ownTreasures({kBetter, kTigerTally});
  place(0, kLeader);
  EXPECT_EQ(ids(eEquipPart_Weapon), (std::vector<int64_t>{kBlade, kSword}));
  EXPECT_EQ(ids(eEquipPare_MagicLeft), (std::vector<int64_t>{kTigerTally, kBetter}))
      << "fates come first";
  // Worn pieces drop out of the offers, even for the hero who wears them.
  place(0, kLeader, {kBlade, 0, 0, 0, kTigerTally, 0});
  EXPECT_EQ(ids(eEquipPart_Weapon), std::vector<int64_t>{kSword});
  EXPECT_EQ(ids(eEquipPare_MagicLeft), std::vector<int64_t>{kBetter});
}

TEST_F(LineUpPageTest, StrengthensAsFarAsTheMoneyGoes) {
  ownEquips({3000, 3001});
  own(eUserAttr_Money, 360);  // for two levels of both pieces, to the last coin
  place(0, kLeader, {3000, 3001});
  ccUIManage::f_Open("LineUpPage");
  tap("LineUpPage", "BtnStrengthQuick");
  const Handle<CountChooser> level = page("LineUpPage")->f_GetObject<CountChooser>("IntenNum");
  const auto press = [&](const char* button) {
    tap(level->node().child(button)->worldPosition().xy());
    return level->f_Count();
  };
  // Both pieces have level 1 and the window starts with the next level. Ten more is cut to 3, as
  // the money pays for two levels, and ten less stops at 1.
  EXPECT_EQ(level->f_Count(), 2);
  EXPECT_EQ(press("BtnAddTen"), 3);
  EXPECT_EQ(press("BtnReduceTen"), 1);

  // The cost of one level for one piece, half of what both need.
  const int price = pools().m_EquipPool->f_GetForId(3000)->f_GetEquipIntenCon(1);
  own(eUserAttr_Money, price);
  tap("LineUpPage", "Close");
  tap("LineUpPage", "BtnStrengthQuick");
  EXPECT_EQ(level->f_Count(), 2) << "one of them rises where it is too little for both";
  EXPECT_EQ(page("LineUpPage")->f_GetObject("Gold")->getBelow<Label>()->text(),
            std::to_string(price));

  constexpr int kDear = 3016;
  ownEquips({kDear});
  place(0, kLeader, {kDear, 3001});
  // Closes and opens the window again so that it reckons with the new silver. The label and the
  // chosen level are joined, as the player reads them in one sentence.
  const auto offer = [&](int silver) {
    own(eUserAttr_Money, silver);
    tap("LineUpPage", "Close");
    tap("LineUpPage", "BtnStrengthQuick");
    return text("IntenFor") + std::to_string(level->f_Count());
  };
  // The armour is at level 2 while the dear weapon is still at 1.
  ownEquips({3001}, 2);
  const int next = pools().m_EquipPool->f_GetForId(3001)->f_GetEquipIntenCon(1);
  // The silver pays only for the armour's step from 2 to 3, so that is offered although the weapon
  // is lower.
  EXPECT_EQ(offer(next), "银币有限，先将其中1件强化至3") << "the lower one is too dear";
  // One coin less pays for nothing, and the chooser falls back to 1.
  EXPECT_EQ(offer(next - 1), "银币不足，无法强化1");
  const int all = pools().m_EquipPool->f_GetForId(kDear)->f_GetEquipIntenCon(1);
  // Only the weapon has to rise for all to be at 2, so its price alone is enough.
  EXPECT_EQ(offer(all), "将穿戴的装备全部强化至2") << "to the last coin";
}

TEST_F(LineUpPageTest, FollowsTheLineUp) {
  ownHeroes({kGuanYu}, 12);
  place(0, kLeader);
  ccUIManage::f_Open("LineUpPage", eFormationPos_Assist1);
  EXPECT_TRUE(page("LineUpPage")->f_GetObject("NoHeroInfo")->active());
  place(1, kGuanYu);
  // The open page learns of the new hero through an event, which has to be delivered first.
  tick();
  EXPECT_EQ(text("LabelCardName"), "[ff0000]关羽[-]");
  EXPECT_EQ(text("LabelCardLevel"), "12");

  // Places where nobody stands of his own leave the player with his leader.
  for (const auto position : {eFormationPos_Pet, eFormationPos_INVALID}) {
    ccUIManage::f_Open("LineUpPage", position);
    EXPECT_EQ(team.CurrentSelectCardPos, eFormationPos_Main);
  }
  tap("LineUpPage", "BtnCardAssist1");
  EXPECT_EQ(team.CurrentSelectCardPos, eFormationPos_Assist1);
  // The choice is kept in the team pool and would outlive the page, so closing sets it back to the
  // leader.
  ccUIManage::f_Close("LineUpPage");
  EXPECT_EQ(team.CurrentSelectCardPos, eFormationPos_Main);
}

TEST_F(LineUpPageTest, AClosedPlaceCannotBeChosen) {
  // The same id as in the constructor, so this brings the leader down from level 60 to 1.
  ownHeroes({kLeader}, 1);
  place(0, kLeader);
  ccUIManage::f_Open("LineUpPage");
  tap("LineUpPage", "BtnCardAssist5");
  EXPECT_EQ(team.CurrentSelectCardPos, eFormationPos_Main);
  const Handle<Node> head = page("LineUpPage")->f_GetObject("BtnCardAssist5");
  // A closed place shows the level that it needs instead of the plus that invites the player to
  // add a hero.
  EXPECT_TRUE(head->child("NeedLevel")->active());
  EXPECT_FALSE(head->child("Plus")->active());
}

}  // namespace
