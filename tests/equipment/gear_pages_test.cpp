// The pages of equipment and treasures: who may do what there, and what becomes of stones that the
// server has not taken yet.
#include "bags/treasure_bag_page.h"
#include "engine/ui/sprite.h"
#include "equipment/gear_boxes.h"
#include "support/pages_test.h"
#include "support/request_test.h"
#include "ui/detail_page.h"

namespace {

using OpenType = EquipBox::OpenType;

constexpr int kSword = 3016, kArmour = 3017, kBelt = 3019, kGreenSword = 3000;
constexpr int kPearl = 5002, kBook = 5012, kLamp = 5013, kTally = 5004;
constexpr int kStone = 101;

// Each test starts with a leader of level 80 who wears part of the gear and keeps the rest in the
// bag. Helpers open a page, read its labels and play touches, and the tests compare what is shown
// and what is sent.
struct GearPagesTest : test::WithPages<test::RequestTest> {
  GearPagesTest() {
    ownHeroes({kLeader}, 80);
    // The kinds serve as ids too, which is why the constants can be used for looking up, placing
    // and reading requests alike.
    ownEquips({kSword, kArmour, kBelt, kGreenSword});
    ownTreasures({kPearl, kBook, kLamp, kTally});
    // The third and the last place stay empty on purpose. The green sword, the lamp, the pearl and
    // the tally remain in the bag.
    place(0, kLeader, {kSword, kArmour, 0, kBelt, kBook, 0});
    push(SocketCommand::SC_ItemInfo, std::vector<SC_ItemInit>{{1, kStone, 99}});
    own(eUserAttr_Money, 1'000'000);
    ccUIManage::f_Open("SkillIntroDetailPage", "");  // something that waits behind the page
  }
  // The page from the constructor is held again before each opening, so that something waits
  // behind the gear page even when a test opens it several times.
  void open(int kind, OpenType type, EquipBox::BoxTye tab = {}) {
    ccUIHoldPool::GetInstance().f_Hold(*page("SkillIntroDetailPage"));
    ccUIManage::f_Open(
        EquipBox{pools().m_EquipPool->f_GetForId(kind), tab, type, team.f_GetForId(0)});
  }
  // Being looked at is for treasures what SelectAward is for pieces: the page then only introduces
  // the thing and tells where to get it.
  void openTreasure(int kind, bool isLookedAt = false) {
    ccUIHoldPool::GetInstance().f_Hold(*page("SkillIntroDetailPage"));
    ccUIManage::f_Open(TreasureBox{.tTreasurePoolDT = pools().m_TreasurePool->f_GetForId(kind),
                                   .m_TeamPoolDT = team.f_GetForId(0),
                                   .IsSelectAward = isLookedAt});
  }
  Handle<Node> part(const char* pageName, const char* id) {
    return page(pageName)->f_GetObject(id);
  }
  // The tabs that are offered, and whether it can be changed.
  std::string offered(const char* pageName) {
    // A space follows each name, so a text without the plus sign ends in a space, as the expected
    // ones do.
    std::string names;
    for (const Handle<Node>& button : part(pageName, "Btn_Grid")->children())
      if (button->active()) names += button->child("Label")->get<Label>()->text() + " ";
    return names + (part(pageName, "Btn_Chage")->active() ? "+" : "");
  }
  std::string name() { return part("EquipManage", "EquipName")->get<Label>()->text(); }
  // The tab looks up its own parts, so the page is asked for the tab first and the tab for the
  // part.
  Handle<Node> inRefineTab(const char* id) {
    return part("EquipManage", "Refine")->get<DetailTab>()->f_GetObject(id);
  }
  std::string exp() { return inRefineTab("Refine_Exp")->child("Text")->get<Label>()->text(); }
  // The press and the release are at the same spot, with time passing in between. Half a second is
  // enough for one stone.
  void holdStone(double seconds) {
    const Vec2 place = inRefineTab("Refine_Props")->child(0)->child("Touch")->worldPosition().xy();
    app.turn(0.1);
    app.touches().press(place);
    app.turns(seconds);
    app.touches().release(place);
  }
};

TEST_F(GearPagesTest, OfferWhatTheThingAndTheOpenerAllow) {
  open(kSword, OpenType::Battle);
  EXPECT_EQ(offered("EquipManage"), "介绍 强化 精炼 升星 +");
  open(kSword, OpenType::Bage);
  EXPECT_EQ(offered("EquipManage"), "介绍 强化 精炼 升星 ");
  // This sword has no stars, so that tab is missing although the opener is the same as before.
  open(kGreenSword, OpenType::Bage);
  EXPECT_EQ(offered("EquipManage"), "介绍 强化 精炼 ");
  // Strengthening is asked for but not offered to someone who only looks, so the page falls back
  // to the introduction.
  open(kSword, OpenType::SelectAward, EquipBox::BoxTye::Inten);
  EXPECT_EQ(offered("EquipManage"), "介绍 获取 ");
  EXPECT_TRUE(part("EquipManage", "Introduce")->active());

  openTreasure(kBook);
  EXPECT_EQ(offered("TreasureManage"), "介绍 强化 精炼 +");
  // The tally can be strengthened but not refined, and the pearl, which is only food, can be
  // neither.
  openTreasure(kTally);
  EXPECT_EQ(offered("TreasureManage"), "介绍 强化 +");
  openTreasure(kPearl);
  EXPECT_EQ(offered("TreasureManage"), "介绍 +");
  openTreasure(kBook, true);
  EXPECT_EQ(offered("TreasureManage"), "介绍 获取 ");
  // Errors logged while the pages opened fail the test, each with its own text.
  for (const std::string& error : log.errors()) ADD_FAILURE() << error;
}

TEST_F(GearPagesTest, ArrowsPassOverEmptyPlaces) {
  open(kArmour, OpenType::Battle);
  // From the armour the arrow skips the empty third place and reaches the belt. The next step goes
  // round to the sword and does not enter the places of treasures.
  tap("EquipManage", "Btn_Right");
  EXPECT_EQ(name(), "[ffa000]青龙玉带[-]");
  tap("EquipManage", "Btn_Right");
  EXPECT_EQ(name(), "[ffa000]青龙偃月刀[-]");
  tap("EquipManage", "Btn_Left");
  EXPECT_EQ(name(), "[ffa000]青龙玉带[-]");
  // There is no other belt.
  tap("EquipManage", "Btn_Chage");
  EXPECT_TRUE(isOpen("EquipManage"));
  // For the sword there is another one in the bag, the green one, so here the button does lead to
  // the choice.
  tap("EquipManage", "Btn_Right");
  tap("EquipManage", "Btn_Chage");
  EXPECT_FALSE(isOpen("EquipManage"));
  EXPECT_TRUE(isOpen("SelectEquipPage"));
  EXPECT_EQ(team.CurrentSelectEquipPart, eEquipPart_Weapon);
}

TEST_F(GearPagesTest, FiveLevelsEndAtTheHighest) {
  // At level 80 the top is 160, so of five levels only three are possible. The money is set to the
  // price of just these three.
  ownEquips({kSword}, 157);
  own(eUserAttr_Money, pools().m_EquipPool->f_GetForId(kSword)->f_GetEquipIntenCon(3));
  open(kSword, OpenType::Bage, EquipBox::BoxTye::Inten);
  const auto strengthen = [&] {
    app.turn(0.1);
    const Handle<DetailTab> tab = part("EquipManage", "Intensify")->get<DetailTab>();
    app.touches().tap(tab->f_GetObject("Intensify_Butten5")->worldPosition().xy());
  };
  // The first eight bytes are the id, lowest byte first: 0x0BC8 is 3016. The last two are the
  // level to reach, 0xA0 or 160, and not the number of levels.
  EXPECT_EQ(sent(strengthen), "10509 C8-0B-00-00-00-00-00-00-A0-00");
  // A refusal has to take the waiting page away just as a success does.
  answer(SocketCommand::CS_EquipIntensifyOneKey, eOR_Money);
  EXPECT_FALSE(isOpen("WaitTipPage"));
  ownEquips({kSword}, 160);
  strengthen();
  EXPECT_FALSE(isOpen("WaitTipPage")) << "there is nothing more";
}

TEST_F(GearPagesTest, MastersMeasureAllThatCounts) {
  const auto text = [&](const char* block, const char* label) {
    return part("StrengthenMasterPage", block)->child(label)->get<Label>()->text();
  };
  const auto progress = [&](int piece) {
    const Handle<Node> bar =
        part("StrengthenMasterPage", "Items")->child(piece)->child("SliderProgress");
    return bar->child("Text")->get<Label>()->text();
  };
  // The third place is filled here, because a master measures only a full set. One book of two
  // treasures is not enough, so the button for treasures is hidden.
  ownEquips({kSword, kArmour, 3018, kBelt}, 9);
  place(0, kLeader, {kSword, kArmour, 3018, kBelt, kBook, 0});
  ccUIManage::f_Open("StrengthenMasterPage");
  EXPECT_FALSE(part("StrengthenMasterPage", "BtnTreasureIntensify")->active());
  EXPECT_EQ(text("MasterNow", "LabelLevel"), "装备强化大师0级");
  EXPECT_EQ(text("MasterNow", "LabelHint"), "强化全身装备可激活大师加成");
  EXPECT_EQ(text("MasterNext", "LabelLevel"), "装备强化大师1级");
  EXPECT_EQ(progress(0), "9/10");
  ownEquips({kSword, kArmour, 3018, kBelt}, 200);
  // The page is opened again to show the new levels. At the top the second block names the highest
  // level, and the bars have no next goal.
  ccUIManage::f_Open("StrengthenMasterPage");
  EXPECT_EQ(text("MasterNext", "LabelLevel"), "装备强化大师20级");
  EXPECT_EQ(text("MasterNext", "LabelHint"), "装备强化大师已达最高等级");
  EXPECT_EQ(progress(3), "200/max");

  // Now the pieces are incomplete and both treasures are worn, so the page turns to the master of
  // treasures by itself.
  place(0, kLeader, {kSword, 0, 0, 0, kBook, kLamp});
  ccUIManage::f_Open("StrengthenMasterPage");
  EXPECT_FALSE(part("StrengthenMasterPage", "BtnEquipIntensify")->active());
  EXPECT_EQ(text("MasterNow", "LabelLevel"), "法宝强化大师0级");
}

TEST_F(GearPagesTest, StonesOfAHeldButtonBelongToThePieceThatWasThere) {
  open(kSword, OpenType::Battle, EquipBox::BoxTye::Refine);
  holdStone(0.5);
  EXPECT_EQ(exp(), "10/40");
  holdStone(0.5);
  EXPECT_EQ(exp(), "20/40");
  // Two stones at ten points each are pending until the piece is left. The request holds the id,
  // the stone 0x65 or 101, and the count 2, so leaving must send before the page forgets the old
  // piece.
  const std::string request = sent([&] { tap("EquipManage", "Btn_Right"); });
  EXPECT_EQ(request, "10504 C8-0B-00-00-00-00-00-00-65-00-00-00-02-00-00-00");
  EXPECT_EQ(exp(), "0/40") << "of the other piece";
  // The server refuses, so the stones must not stay in the draft: back at the sword the bar shows
  // 0 and not 20.
  answer(SocketCommand::CS_EquipRefine, eOR_ItemError);
  tap("EquipManage", "Btn_Left");
  EXPECT_EQ(exp(), "0/40") << "they have come back";
  EXPECT_FALSE(isOpen("WaitTipPage"));
}

TEST_F(GearPagesTest, AHeldButtonStopsAtTheNextLevel) {
  open(kSword, OpenType::Bage, EquipBox::BoxTye::Refine);
  // Three seconds would do for more, but four stones make the 40 points of the first level and the
  // hold ends there. The request goes out without leaving the piece.
  EXPECT_EQ(sent([&] { holdStone(3); }), "10504 C8-0B-00-00-00-00-00-00-65-00-00-00-04-00-00-00");
  // The bar shows the next level before the server has answered, reckoned from the stones on their
  // way.
  EXPECT_EQ(exp(), "0/80");
  EXPECT_TRUE(isOpen("WaitTipPage"));
  // The new record comes before the answer and already contains the four stones. If they were
  // still counted on top, the bar would not stay at 0.
  push(SocketCommand::SC_EquipInfo,
       std::vector<SC_EquipInfo>{{.id = kSword, .tempId = kSword, .lvIntensify = 1, .lvRefine = 1}},
       EM_Change::Changed);
  answer(SocketCommand::CS_EquipRefine);
  EXPECT_EQ(exp(), "0/80");
  EXPECT_FALSE(isOpen("WaitTipPage"));
}

TEST_F(GearPagesTest, ClosingSendsWhatIsPending) {
  open(kSword, OpenType::Bage, EquipBox::BoxTye::Refine);
  holdStone(0.5);
  // One stone is pending, and the way back sends it too. The answer then finds no page of its own
  // and still has to end the waiting.
  EXPECT_EQ(sent([&] { tap("EquipManage", "Btn_Back"); }),
            "10504 C8-0B-00-00-00-00-00-00-65-00-00-00-01-00-00-00");
  answer(SocketCommand::CS_EquipRefine, eOR_ItemError);
  EXPECT_FALSE(isOpen("WaitTipPage") || isOpen("EquipManage"));
}

TEST_F(GearPagesTest, FragmentsMakeATreasureWhenNoneIsMissing) {
  ccUIManage::f_Open("TreasureBagPage", 1);
  auto& bag = dynamic_cast<TreasureBagPage&>(*page("TreasureBagPage"));
  // Each new fragment is followed by a call of the handler of its button, so the first two calls
  // show that an incomplete set sends nothing.
  const auto own = [&](int kind) {
    push(SocketCommand::SC_TreasureFragmentInfo,
         std::vector<SC_TreasureFragmentInfo>{{kind, kind, 1}}, EM_Change::Gained);
    bag.FragmentItemSynthesisBtnHandle(pools().m_TreasureFragmentPool->f_GetForId(kind));
  };
  own(6041);
  own(6042);
  EXPECT_FALSE(isOpen("WaitTipPage")) << "the third one is missing";
  // The request names the treasure and not the fragment: 0x138C is 5004.
  EXPECT_EQ(sent([&] { own(6043); }), "10704 8C-13-00-00");
  answer(SocketCommand::CS_TreasureSynthesis);
  EXPECT_FALSE(isOpen("WaitTipPage"));
}

TEST_F(GearPagesTest, LateAnswersToTriesForAStarOnlyTellWhatThePieceIsLike) {
  // Opens the page anew each time, so a second try begins from the star tab whatever the first one
  // left behind.
  const auto tryStar = [this] {
    open(kSword, OpenType::Battle, EquipBox::BoxTye::UpStar);
    const Handle<DetailTab> tab = part("EquipManage", "UpStars")->get<DetailTab>();
    return sent([&] {
      app.turn(0.1);
      app.touches().tap(tab->f_GetObject("UpStar_BtnUp")->worldPosition().xy());
    });
  };
  EXPECT_EQ(tryStar(), "10505 C8-0B-00-00-00-00-00-00-01");
  // By the time of the refusal another piece is shown, so no tip about the sword may appear.
  tap("EquipManage", "Btn_Right");
  answer(SocketCommand::CS_EquipStarsup, eOR_Money);
  EXPECT_FALSE(isOpen("LabelTipPage"));

  const auto star = [this] {
    return part("EquipManage", "Stars")->child(0)->get<Sprite>()->sprite();
  };
  tryStar();
  // The try is still under way when its tab is left. The success brings no tip then, but the star
  // on the page has to change with the new record.
  tap("EquipManage", "Btn_Introduce");
  const std::string before = star();
  push(SocketCommand::SC_EquipInfo,
       std::vector<SC_EquipInfo>{{.id = kSword, .tempId = kSword, .stars = 1, .lvIntensify = 1}},
       EM_Change::Changed);
  answer(SocketCommand::CS_EquipStarsup);
  EXPECT_FALSE(isOpen("LabelTipPage"));
  EXPECT_NE(star(), before);
}

}  // namespace
