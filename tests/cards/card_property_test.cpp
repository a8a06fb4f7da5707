// The page of a hero: who may do what there, and what its tabs make of the server's answers.
#include "cards/property/card_property.h"

#include "cards/card_pool.h"
#include "cards/property/level_display.h"
#include "cards/sky_destiny.h"
#include "engine/ui/slider.h"
#include "support/pages_test.h"
#include "support/team_test.h"

namespace {

using enum EM_ResourceType;
using OpenType = CardBox::OpenType;
using BoxType = CardBox::BoxType;

constexpr int kLiuBei = 1200, kGuanYu = 1201;
constexpr int kPill = 100, kStone = 108, kFood = 116;
constexpr int kClothes = 2102, kShield = 2103;

struct CardPropertyTest : test::WithPages<test::TeamTest> {
  CardPropertyTest() {
    // Cards made by hero() have their kind as id, so the constants serve both as kinds and as ids
    // here. All three owned heroes stand in the line-up, on places 0 to 2, and tests that need a
    // spare one have to add it.
    ownHeroes({kLeader}, 80);
    SC_CardInit guanYu = hero(kGuanYu, 30);
    push(SocketCommand::SC_CardInit, std::vector{guanYu, hero(kLiuBei, 20)}, EM_Change::Gained);
    place(0, kLeader);
    place(1, kGuanYu);
    place(2, kLiuBei);
    ccUIManage::f_Open("SkillIntroDetailPage", "");  // something that waits behind the page
    own(eUserAttr_Money, 1'000'000);
  }
  void open(int kind, OpenType type = OpenType::battleArray, BoxType tab = BoxType::Intro) {
    ccUIHoldPool::GetInstance().f_Hold(*page("SkillIntroDetailPage"));
    ccUIManage::f_Open(CardBox{cards.f_GetForId(kind), type, tab});
  }
  Handle<Node> part(const char* id) { return page("CardProperty")->f_GetObject(id); }
  Handle<ccUIBase> tab(const char* id) { return part(id)->get<ccUIBase>(); }
  void press(const char* tabId, const char* id) {
    // The turn goes by before the position is read, so the tap lands where the object stands after
    // that frame.
    app.turn(0.1);
    app.touches().tap(tab(tabId)->f_GetObject(id)->worldPosition().xy());
  }
  std::string text(const char* tabId, const char* label) {
    return tab(tabId)->f_GetObject<Label>(label)->text();
  }
  // The tabs that are offered.
  std::string offered() {
    std::string names;
    for (const Handle<Node>& button : part("Btn_Grid")->children())
      if (button->active()) names += button->child("Label")->get<Label>()->text() + " ";
    return names;
  }
  std::string tip() {
    const std::string tip = page("LabelTipPage")->m_Panel()->getBelow<Label>(false)->text();
    return tip;
  }
  void change(int kind, auto change) {
    // Every change starts from a fresh hero at level 30. What the callback does not set falls back
    // to its default, so two changes in a row do not add up.
    SC_CardInit card = hero(kind, 30);
    change(card);
    push(SocketCommand::SC_CardInit, std::vector{card}, EM_Change::Changed);
  }
};

TEST_F(CardPropertyTest, OffersWhatTheHeroAndTheOpenerAllow) {
  open(kGuanYu);
  EXPECT_EQ(offered(), "介绍 升级 突破 领悟 天命 神器 ");
  EXPECT_TRUE(part("Arrow_Lift")->active() && part("Chage")->active());
  open(kLeader);
  // The leader has no tab for levels and cannot be exchanged, although he stands in the line-up
  // like Guan Yu.
  EXPECT_EQ(offered(), "介绍 突破 领悟 天命 神器 ");
  EXPECT_FALSE(part("Chage")->active());
  open(kGuanYu, OpenType::Bag);
  EXPECT_FALSE(part("Arrow_Lift")->active() || part("Chage")->active());
  open(kGuanYu, OpenType::handbook, BoxType::Inten);
  EXPECT_EQ(offered(), "介绍 获取 缘分 ");
  EXPECT_TRUE(part("Introduce")->active()) << "a tab that is not offered is not opened";
  open(kGuanYu, OpenType::CardBattlePage);
  EXPECT_EQ(offered(), "介绍 ");
}

TEST_F(CardPropertyTest, AHeroWithoutRowsLeavesItsTabsEmpty) {
  // This card belongs to no pool and has no kind. Its levels are set high, so that each tab has to
  // cope with missing rows as well as with levels at the far end.
  const auto unknown = std::make_shared<CardPoolDT>();
  unknown->m_iLv = 100;
  unknown->m_iLvAwaken = 60;
  unknown->uSkyDestinyLv = 13;
  unknown->m_ArtifactLv = 99;
  for (int tab = 0; tab <= static_cast<int>(BoxType::Artifact); ++tab) {
    ccUIManage::f_Open(CardBox{unknown, OpenType::Bag, static_cast<BoxType>(tab)});
    ccUIManage::f_Open(CardBox{unknown, OpenType::handbook, static_cast<BoxType>(tab)});
    app.turn(0.1);
  }
  // The page itself is not looked at: the test passes when opening every tab in both ways has
  // logged no error.
  for (const std::string& error : log.errors()) ADD_FAILURE() << error;
}

TEST_F(CardPropertyTest, ArrowsGoRoundTheLineUp) {
  open(kGuanYu);
  const auto shown = [&] { return part("Card_Name")->get<Label>()->text(); };
  tap("CardProperty", "Arrow_Rigt");
  EXPECT_EQ(shown(), "[ff0000]刘备[-]");
  // Liu Bei is on place 2, the last one taken. Two more steps lead over the leader on place 0 back
  // to Guan Yu on place 1, so empty places are passed over.
  tap("CardProperty", "Arrow_Rigt");
  tap("CardProperty", "Arrow_Rigt");
  EXPECT_EQ(shown(), "[ff0000]关羽[-]");
  tap("CardProperty", "Arrow_Rigt");
  tap("CardProperty", "Chage");
  EXPECT_TRUE(isOpen("CardProperty")) << "nobody is left";
  SC_CardInit copy = hero(kLiuBei);
  // The copy needs an id of its own, or the push would speak of the Liu Bei who is already placed.
  copy.id = 77;
  push(SocketCommand::SC_CardInit, std::vector{copy}, EM_Change::Gained);
  tap("CardProperty", "Chage");
  // The page was opened with Guan Yu on place 1 and the arrow went on to place 2, so the place
  // must follow the hero shown.
  EXPECT_EQ(team.CurrentSelectCardPos, 2) << "the one who is seen is changed";
  EXPECT_FALSE(isOpen("CardProperty"));
}

// Such as by a way to a shop, where the handbook lies.
TEST_F(CardPropertyTest, ComesBackToTheHeroWhoWaits) {
  open(kGuanYu, OpenType::Bag, BoxType::Refine);
  // The same page is put aside with Guan Yu and his tab, then opened anew for Liu Bei. Leaving has
  // to bring back both the hero and the tab, not just the page.
  ccUIHoldPool::GetInstance().f_Hold(*page("CardProperty"));
  open(kLiuBei, OpenType::handbook);
  tap("CardProperty", "ExitBtn");
  EXPECT_EQ(part("Card_Name")->get<Label>()->text(), "[ff0000]关羽[-]");
  EXPECT_TRUE(part("Quality")->active());
}

TEST_F(CardPropertyTest, NobodyLeavesWhileAHeroRises) {
  open(kGuanYu, OpenType::Bag, BoxType::Inten);
  press("UpLv", "AddExp");
  EXPECT_TRUE(isOpen("GetWayPage")) << "there are no stones";
  ccUIManage::f_Close("GetWayPage");
  ownGoods(kFood, 99);
  press("UpLv", "AddExp");
  // The cost is shown while the request is under way, and the refusal below has to clear it again.
  EXPECT_NE(text("UpLv", "NeedGold"), "");
  answer(SocketCommand::CS_CardLvUp, eOR_Money);
  EXPECT_EQ(text("UpLv", "NeedGold"), "") << "a refusal leaves everything as it was";
  press("UpLv", "AddExp");
  // The new level is pushed before the answer, and the answer then makes the page show what was
  // gained.
  change(kGuanYu, [](SC_CardInit& card) { card.lv = 32; });
  answer(SocketCommand::CS_CardLvUp);
  EXPECT_TRUE(isOpen("AddProTripPage"));
  // Neither another tab nor the exit may work while the rise is being shown. After two more
  // seconds the exit does.
  tap("CardProperty", "IntroduceBtn");
  tap("CardProperty", "ExitBtn");
  EXPECT_TRUE(isOpen("CardProperty") && part("UpLv")->active());
  app.turns(2);
  tap("CardProperty", "ExitBtn");
  EXPECT_FALSE(isOpen("CardProperty"));
}

// The more often he has broken through, the more a level is worth.
TEST_F(CardPropertyTest, ALevelBringsWhatItPromises) {
  const auto reach = [this](int16_t level) {
    change(kGuanYu, [=](SC_CardInit& card) {
      card.lv = level;
      // Both levels are reached at the same step 8, so the difference in hit points comes from the
      // level alone.
      card.evolveId = kGuanYu * 100 + 8;
    });
  };
  const auto hitPoints = [] {
    return page("CardProperty")->node().get<CardProperty>()->Pro().f_GetHp();
  };
  reach(30);
  ownGoods(kFood, 99);
  open(kGuanYu, OpenType::Bag, BoxType::Inten);
  app.turn(0.1);
  const int64_t before = hitPoints();
  // All texts of the preview are gathered before the press, for afterwards it may speak of the
  // next level. The gain then has to be among them, whichever line holds it.
  std::set<std::string> promised;
  for (const auto& label : part("UpLv")->getBelow<UpdateUp_Pro>()->node().allBelow<Label>())
    promised.insert(label->text());
  press("UpLv", "AddExp");
  reach(31);
  answer(SocketCommand::CS_CardLvUp);
  const std::string gain = formatted("+{0}", hitPoints() - before);
  EXPECT_TRUE(promised.contains(gain)) << gain;
  // The second line of the tip tells the hit points, and its number must be the very gain measured
  // on the page.
  const Handle<Node> told = page("AddProTripPage")->f_GetObject("Lines")->child(1);
  EXPECT_EQ(told->getBelow<Label>()->text(), formatted("[3cff00]生命  {0}[-]", gain));
}

TEST_F(CardPropertyTest, TheResultOfABreakthroughWaitsForThePlayer) {
  change(kGuanYu, [](SC_CardInit& card) { card.evolveId = kGuanYu * 100 + 2; });
  ownGoods(kPill, 99);
  open(kGuanYu, OpenType::Bag, BoxType::Refine);
  const Handle<Node> attack = tab("Quality")->f_GetObject("Mf_Lines")->child(1);
  // The promise is read before the request goes out. After the step, the number shown as reached
  // must be this same text.
  const std::string promised = attack->child("Next")->get<Label>()->text();
  press("Quality", "MF");
  change(kGuanYu, [](SC_CardInit& card) { card.evolveId = kGuanYu * 100 + 3; });
  answer(SocketCommand::CS_CardEvolve);
  // The answer alone does not show the result; it appears within the next 1.7 seconds.
  EXPECT_FALSE(tab("Quality")->f_GetObject("Succeed")->active());
  app.turns(1.7);
  const Handle<Node> grown = tab("Quality")->f_GetObject("Grown_Atk");
  EXPECT_EQ(grown->child("After")->get<Label>()->text(), promised);
  tap("CardProperty", "IntroduceBtn");
  // While the result is open, pressing another tab does nothing. Only closing it by Succeed_Card
  // frees the page.
  EXPECT_TRUE(part("Quality")->active());
  press("Quality", "Succeed_Card");
  tap("CardProperty", "IntroduceBtn");
  EXPECT_TRUE(part("Introduce")->active());
}

TEST_F(CardPropertyTest, ACopyWhoFightsIsNotSpentWithoutAWord) {
  constexpr int kCopy = 77;
  SC_CardInit copy = hero(kGuanYu);
  copy.id = kCopy;
  push(SocketCommand::SC_CardInit, std::vector{copy}, EM_Change::Gained);
  // The copy takes Liu Bei's place in the line-up, so using it up for the next step would take a
  // fighter away.
  place(2, kCopy);
  change(kGuanYu, [](SC_CardInit& card) { card.evolveId = kGuanYu * 100 + 3; });
  ownGoods(kPill, 999);
  open(kGuanYu, OpenType::Bag, BoxType::Refine);
  press("Quality", "MF");
  // No wait page means that nothing has been sent: the question comes first, and only its first
  // button sends the request.
  EXPECT_FALSE(isOpen("WaitTipPage"));
  tap("PopupMenuPage", "Btn1");
  EXPECT_TRUE(isOpen("WaitTipPage")) << "now he wants it";
}

TEST_F(CardPropertyTest, ItemsArePlacedOneAfterAnother) {
  push(SocketCommand::SC_AwakenEquipInfo,
       std::vector<SC_AwakenEquipInfo>{{1, kClothes, 1}, {2, kShield, 1}});
  open(kGuanYu, OpenType::Bag, BoxType::Awaken);
  press("Awanken", "Btn_Awaken");
  // The first of the four digits is set, for the item just placed. The answer then has to send the
  // request for the second without another press.
  change(kGuanYu, [](SC_CardInit& card) { card.flagAwaken = 1000; });
  answer(SocketCommand::CS_CardAwakenEquip);
  EXPECT_TRUE(isOpen("AddProTripPage"));
  EXPECT_TRUE(isOpen("WaitTipPage")) << "the second is on its way";
  answer(SocketCommand::CS_CardAwakenEquip, eOR_AwakenEquipError);
  EXPECT_FALSE(isOpen("WaitTipPage"));
  // The refusal has ended the row of requests, so a further answer, even a good one, must not
  // start it again.
  answer(SocketCommand::CS_CardAwakenEquip);
  EXPECT_FALSE(isOpen("WaitTipPage")) << "and no third one";
}

TEST_F(CardPropertyTest, WhatIsMissingCanBeMadeOfOthers) {
  constexpr int kIronShield = 2203, kShieldsNeeded = 2;
  change(kGuanYu, [](SC_CardInit& card) {
    card.lv = 60;
    card.lvAwaken = 13;  // the next level takes things that are made
  });
  push(SocketCommand::SC_AwakenEquipInfo, std::vector<SC_AwakenEquipInfo>{{1, kShield, 1}});
  open(kGuanYu, OpenType::Bag, BoxType::Awaken);
  const Handle<ccUIBase> item = tab("Awanken")->f_GetObject("AwakenEquipInduce")->get<ccUIBase>();
  const auto pressItem = [&](const Handle<Node>& object) {
    app.turn(0.1);
    app.touches().tap(object->worldPosition().xy());
  };
  pressItem(tab("Awanken")->f_GetObject("AwakenEquip")->child(0)->child("Item"));
  // The thing itself is not owned yet, so it cannot be put on; the way leads over making it.
  EXPECT_FALSE(item->f_GetObject("EquipBtn")->active());
  pressItem(item->f_GetObject("GoSytheBtn"));
  const std::vector<Handle<Node>> parts = item->f_GetObject("Parts")->children();
  ASSERT_EQ(parts.size(), 3U);
  // One shield is owned and two are needed, which the text shows as 1 of 2 with the lacking number
  // in colour.
  EXPECT_EQ(parts[0]->child("Num")->get<Label>()->text(), "[cf3a26]1[-]/2");
  pressItem(item->f_GetObject("SytheBtn"));
  EXPECT_FALSE(isOpen("WaitTipPage")) << "parts are missing";
  // Now the stack holds both shields, and the two other parts are there as well, one of each.
  push(SocketCommand::SC_AwakenEquipInfo,
       std::vector<SC_AwakenEquipInfo>{{1, kShield, kShieldsNeeded}, {2, 2104, 1}, {3, 2101, 1}});
  pressItem(item->f_GetObject("SytheBtn"));
  EXPECT_TRUE(isOpen("WaitTipPage"));
  // The finished thing arrives before the answer. When the answer closes the window, the place
  // must already offer it.
  push(SocketCommand::SC_AwakenEquipInfo, std::vector<SC_AwakenEquipInfo>{{4, kIronShield, 1}});
  answer(SocketCommand::CS_AwakenEquipSynthesis);
  EXPECT_FALSE(isOpen("WaitTipPage") || item->node().active());
  const Handle<Node> place = tab("Awanken")->f_GetObject("AwakenEquip")->child(0);
  EXPECT_EQ(place->child("Hint")->get<Label>()->text(), "可装备");
}

struct SkyTabTest : CardPropertyTest {
  SkyTabTest() {
    // The stones are owned before the button is pressed. Each test of this fixture therefore
    // begins with a request that is still waiting for its answer, with the repeating switched on.
    ownGoods(kStone, 50);
    open(kGuanYu, OpenType::battleArray, BoxType::Sky);
    press("Sky", "AutoSky");
    press("Sky", "Sky_SkyBtn");
  }
  // So many tries that bring ten points each.
  void tries(int count, int level = 0) {
    CMsc_SC_CardSkyDestiny result{.lCardid = kGuanYu, .IsSkyUp = level > 0, .uRealNum = count};
    // All entries get ten points, but only the first count of them are real tries, as uRealNum
    // tells.
    result.bExp.fill(10);
    push(SocketCommand::SC_CardSkyDestiny, result);
    // The card reaches its final state at once, before any try is seen. What the page shows in
    // between has to come from the result, not from the card.
    change(kGuanYu, [&](SC_CardInit& card) {
      card.uSkyDestinyLv = static_cast<int16_t>(level);
      card.uSkyDestinyExp = level > 0 ? 0 : 10 * count;
    });
    answer(SocketCommand::CS_CardSkyDestiny);
  }
};

TEST_F(SkyTabTest, TriesAreSeenOneByOneAndGoOnUntilTheLevelRises) {
  tries(3);
  EXPECT_EQ(text("Sky", "SkyExp"), "0/100");
  app.turns(0.25);
  // One try is seen after 0.25 and all three after 0.7 in total, though the card has held 30
  // points from the start.
  EXPECT_EQ(text("Sky", "SkyExp"), "10/100");
  app.turns(0.45);
  EXPECT_EQ(text("Sky", "SkyExp"), "30/100");
  EXPECT_FALSE(isOpen("WaitTipPage"));
  tries(2, 1);  // the next request has gone out by itself
  EXPECT_EQ(text("Sky", "Now_SkyLabel"), "0");
  app.turns(0.5);
  // The level changes only when both tries have been seen, and reaching it also switches the
  // repeating off.
  EXPECT_EQ(text("Sky", "Now_SkyLabel"), "1");
  EXPECT_TRUE(tab("Sky")->f_GetObject("SkySuc")->active());
  EXPECT_FALSE(tab("Sky")->f_GetObject<Toggle>("AutoSky")->on());
}

TEST_F(SkyTabTest, WhoStopsHasWhatAllTriesHaveBrought) {
  const auto power = [this] { return part("Ce_Label")->get<Label>()->text(); };
  const std::string before = power();
  tries(5, 1);
  // Only part of the five tries has been seen by now. The power still shows the old number,
  // although the card is at level 1 already.
  app.turns(0.25);
  EXPECT_EQ(power(), before);
  press("Sky", "AutoSkyPause");
  EXPECT_EQ(text("Sky", "Now_SkyLabel"), "1");
  EXPECT_NE(power(), before);
}

TEST_F(SkyTabTest, AnswersCountOnlyForWhoStillWaits) {
  // The request was made for Guan Yu, and the page shows Liu Bei when it is answered. The answer
  // must still end the waiting but leave his numbers alone.
  ccUIManage::f_Open(CardBox{cards.f_GetForId(kLiuBei), OpenType::Bag, BoxType::Sky});
  tries(3);
  app.turns(1);
  EXPECT_EQ(text("Sky", "SkyExp"), "0/100") << "of another hero";
  EXPECT_FALSE(isOpen("WaitTipPage"));
}

TEST_F(SkyTabTest, LeavingHalfAWayIsAskedFor) {
  tries(1);
  // The one try has been seen by now, leaving 10 of 100 points, so the progress is begun but not
  // finished.
  app.turns(0.3);
  tap("CardProperty", "IntroduceBtn");
  EXPECT_TRUE(part("Sky")->active());
  EXPECT_TRUE(isOpen("PopupMenuPage"));
  // The second button stays on the tab and drops the wish to leave, so the arrow has to ask anew.
  // The first button then carries out the arrow's step, not the tab pressed earlier.
  tap("PopupMenuPage", "Btn2");
  tap("CardProperty", "Arrow_Rigt");
  EXPECT_TRUE(part("Sky")->active());
  tap("PopupMenuPage", "Btn1");
  EXPECT_EQ(part("Card_Name")->get<Label>()->text(), "[ff0000]刘备[-]") << "there he wanted to go";
}

}  // namespace
