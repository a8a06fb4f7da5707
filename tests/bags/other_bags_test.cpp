// What the bags of equipment, treasures, awakening items and goods have beyond the frame.
#include "bags/bag_page.h"
#include "bags/goods_errands.h"
#include "playerdata/base_goods_pool.h"
#include "support/destination_test.h"

namespace {

using Texts = std::vector<std::string>;

constexpr int kZhangFei = 1202;

// Every test starts with two heroes at level 50 and a page already open, which serves as the one
// that a bag covers and that errands start from.
struct OtherBagsTest : test::DestinationTest {
  OtherBagsTest() {
    ownHeroes({kLeader, kZhangFei}, 50);
    ccUIManage::f_Open("SkillIntroDetailPage", "");  // something that waits behind them
  }
  void open(const char* bag, const Arg& data = {}) {
    // The waiting page is held before the bag opens over it. Later bags in the same test are
    // opened directly, since it is held already.
    ccUIHoldPool::GetInstance().f_Hold(*page("SkillIntroDetailPage"));
    ccUIManage::f_Open(bag, data);
  }
  static Handle<Node> row(const char* bag, int index = 0, const char* list = "CardDragObj") {
    return page(bag)->f_GetObject(list)->get<BagList>()->grid->child(index);
  }
  static std::string text(const Handle<Node>& row, const char* label) {
    // A hidden label reads as empty text, whatever it still contains, so checks compare what the
    // player sees. The label itself must exist.
    const Handle<Node> part = row->find(label);
    return part->active() ? part->get<Label>()->text() : "";
  }
  void press(const Handle<Node>& button) {
    test::WithPages<test::TeamTest>::tap(button->worldPosition().xy());
  }
};

TEST_F(OtherBagsTest, TellWhatGearGivesAndWhoWearsIt) {
  constexpr int kRed = 3016, kGreen = 3000, kSword = 5016;
  push(SocketCommand::SC_EquipInfo,
       std::vector<SC_EquipInfo>{
           {.id = 1, .tempId = kRed, .stars = 2, .lvIntensify = 9, .lvRefine = 3},
           {.id = 2, .tempId = kGreen, .lvIntensify = 1}});
  // The hero wears the piece with id 1, the red one.
  place(1, kZhangFei, {1});
  open("EquipBagPage");
  const Handle<Node> worn = row("EquipBagPage"), spare = row("EquipBagPage", 1);
  EXPECT_EQ(text(worn, "Refine"), "精炼+3");
  EXPECT_EQ(text(worn, "FitOut"), "张飞装备中");
  EXPECT_NE(text(worn, "QualityTitle2"), "");
  // Joining the three texts lets one check prove that none of them is shown.
  EXPECT_EQ(text(spare, "Refine") + text(spare, "FitOut") + text(spare, "QualityTitle2"), "");
  EXPECT_TRUE(worn->child("star")->active());
  EXPECT_FALSE(spare->child("star")->active());

  ownTreasures({kSword}, 5);
  // The second argument picks the tab, here the fragments, though the player owns only a whole
  // treasure.
  open("TreasureBagPage", 1);
  EXPECT_TRUE(page("TreasureBagPage")->f_GetObject("FragmentDragObj")->active());
}

TEST_F(OtherBagsTest, GoodsAreUsedAtOnceOrByNumber) {
  constexpr int kEnergyPill = 200, kBox = 313, kGift = 301;
  ownGoods(kGift, 1);
  // Passing goods to the bag starts using them. A single gift goes to the server without the page
  // for numbers.
  open("GoodsBagPage", pools().m_BaseGoodsPool->f_GetForId(kGift));
  EXPECT_TRUE(isOpen("WaitTipPage")) << "it asks the server at once";
  answer(SocketCommand::CS_UseItem, eOR_ItemError);
  EXPECT_EQ(happened(), "使用失败");

  ownGoods(kEnergyPill, 2);
  const auto pill = pools().m_BaseGoodsPool->f_GetForId(kEnergyPill);
  // From 450 a pill still fits and the page for numbers opens; from 499 it would go over the
  // limit, and only the notice comes.
  own(eUserAttr_Energy, 450);
  ccUIManage::f_Open("GoodsBagPage", pill);
  tap("MutiOperatePage", "BtnCancel");
  own(eUserAttr_Energy, 499);
  ccUIManage::f_Open("GoodsBagPage", pill);
  EXPECT_EQ(happened(), "体力将超过上限，请先消耗体力") << "what is above it would be lost";

  ownGoods(kBox, 5);
  ccUIManage::f_Open("GoodsBagPage", pools().m_BaseGoodsPool->f_GetForId(kBox));
  EXPECT_TRUE(isOpen("SelectAward")) << "however many there are";
}

TEST_F(OtherBagsTest, OtherGoodsLeadToWhereTheyAreNeeded) {
  addPage("GameMain/CardProperty/CardProperty");
  // Runs an errand from the waiting page and returns what came of it, either the page reached or
  // the notice shown. The caption must have an errand, as f_GetErrand gives null for one it does
  // not know.
  const auto go = [&](const char* caption) {
    f_GetErrand(caption)(*page("SkillIntroDetailPage"));
    return happened();
  };
  EXPECT_EQ(f_GetErrand("武将培养"), nullptr);
  EXPECT_EQ(go("武将突破"), "CardProperty");
  EXPECT_EQ(go("装备精炼"), "没有可精炼的装备");
  constexpr int kPurpleBook = 5010;
  // A treasure that is owned but cannot be refined gives the same notice as having none.
  ownTreasures({kPurpleBook});
  EXPECT_EQ(go("法宝精炼"), "没有可精炼的法宝");
  EXPECT_EQ(go("神器升级"), "神器60级开启");
  // The checks above need level 50, so the level drops only now, below what the last two errands
  // ask for.
  level(9);
  EXPECT_EQ(go("武将天命"), "等级不足，无法提升天命");
  EXPECT_EQ(go("情人节"), "节日活动10级开启");
}

}  // namespace
