// The windows that all features share: what they show of what they are given, and what they answer.
#include "assembly/ui_profab_pool.h"
#include "framework/ui/ui_manage.h"
#include "support/pools_test.h"
#include "ui/tips/label_tip_page.h"
#include "ui/types.h"
#include "ui/windows/params.h"

namespace {

using enum EM_ResourceType;

constexpr int kEnergyPill = 200, kGuanYu = 1201;
constexpr int kPack = 1304;       // an award of five things
constexpr int kChoiceOf22 = 313;  // a box

const AwardList kCards = {
    {Money, eUserAttr_Sycee, 888}, {Good, kEnergyPill, 10}, {Card, kGuanYu, 1}};

struct WindowsTest : test::PoolsTest {
  WindowsTest() {
    registerUiTypes(app.types());
    UIProfabPool::f_Init();
    for (const char* root : {"BattleMain", "CommonUI"}) app.world().root().addChild(root);
  }

  static Handle<Node> part(const char* page, const char* name) {
    return ccUIManage::GetInstance().f_GetUIHandler(page)->f_GetObject(name);
  }
  static bool isOpen(const char* page) { return ccUIManage::GetInstance().f_CheckUIIsOpen(page); }
  void tap(const char* page, const char* name) {
    app.turn(0.1);
    app.touches().tap(part(page, name)->worldPosition().xy());
  }
  static std::string text(const Handle<Node>& above, const char* path) {
    return above->find(path)->get<Label>()->text();
  }
  static int shown(const Handle<Node>& grid) {
    const auto isActive = [](const Handle<Node>& child) { return child->active(); };
    return static_cast<int>(std::ranges::count_if(grid->children(), isActive));
  }
};

TEST_F(WindowsTest, TheDetailsOfABoxTellWhatIsInIt) {
  const auto open = [](const ResourceCommonDT& thing) {
    ccUIManage::f_Open("ResourceCommonItemDetailPage", std::make_shared<ResourceCommonDT>(thing));
  };
  const auto contents = [] {
    return shown(part("ResourceCommonItemDetailPage", "MutiItemParent"));
  };
  open({Good, kChoiceOf22, 1});
  EXPECT_EQ(contents(), 22);
  app.turn(0.1);
  app.touches().tap(
      part("ResourceCommonItemDetailPage", "MutiItemParent")->child(0)->worldPosition().xy());
  EXPECT_TRUE(isOpen("ResourceCommonItemDetail2Page")) << "one above the other";
  tap("ResourceCommonItemDetail2Page", "MaskClose");
  open({Good, kEnergyPill, 0});
  EXPECT_EQ(contents(), 0);
  const Handle<Node> item =
      part("ResourceCommonItemDetailPage", "SingeonItemContent")->child("Item");
  EXPECT_EQ(text(item, "Num"), "");
  EXPECT_EQ(text(item, "Have"), "拥有：0");
}

TEST_F(WindowsTest, ChestsSayWhatTheyNeedAndWhetherTheyCanBeTaken) {
  struct Case {
    EM_BoxType type;
    EM_BoxGetState state;
    const char* condition;
    const char* button;
  };
  using enum EM_BoxGetState;
  for (const Case& c : {Case{EM_BoxType::Chapter, Lock, "达到 [b63a2b]★12[-] 可领取", "LockBtn"},
                        Case{EM_BoxType::Tollgate, CanGet, "通关 [b63a2b]12[-] 可领取", "GetBtn"},
                        Case{EM_BoxType::Task, AlreadyGet, "达到 [b63a2b]12[-] 可领取", "GetTip"},
                        Case{static_cast<EM_BoxType>(9), Lock, "", "LockBtn"}}) {
    int taken = 0;
    ccUIManage::f_Open(
        BoxGetSubPageParam{.mBoxId = kPack,
                           .mBoxIdx = 3,
                           .mExtradInfo = "12",
                           .mBoxType = c.type,
                           .mBoxState = c.state,
                           .mClickHandle = {[&](const Arg& index) { taken = index.toInt(); }}});
    EXPECT_EQ(part("BoxGetSubPage", "Content")->get<Label>()->text(), c.condition);
    for (const char* button : {"LockBtn", "GetBtn", "GetTip"})
      EXPECT_EQ(part("BoxGetSubPage", button)->active(), button == std::string(c.button));
    EXPECT_EQ(shown(part("BoxGetSubPage", "CommonItemGrid")->child("Grid")), 5);
    tap("BoxGetSubPage", c.button);
    EXPECT_EQ(taken, c.state == CanGet ? 3 : 0);
    EXPECT_TRUE(isOpen("BoxGetSubPage")) << "its opener closes it";
  }
}

TEST_F(WindowsTest, APageWaitsTogetherWithTheWindowAboveIt) {
  ccUIManage::f_Open(ItemShowPageParam{"甲", kCards});
  const Handle<ccUIBase> below = ccUIManage::GetInstance().f_GetUIHandler("ItemsShowPage");
  ccUIManage::f_Open(GainAwardShowParam{kCards, below});
  ccUIHoldPool::GetInstance().f_Hold(
      *ccUIManage::GetInstance().f_GetUIHandler("GainAwardShowPage"));
  EXPECT_FALSE(isOpen("ItemsShowPage") || isOpen("GainAwardShowPage"));
  ccUIHoldPool::GetInstance().f_UnHold();
  EXPECT_TRUE(isOpen("ItemsShowPage") && isOpen("GainAwardShowPage"));
  EXPECT_EQ(ccUIHoldPool::GetInstance().f_GetHoldNum(), 0);
}

TEST_F(WindowsTest, AwardTipsComeHalfASecondApart) {
  const auto tip = [](const char* title) { ccUIManage::f_Open(AwardTipPageParam{title, kPack}); };
  const auto floating = [&] { return shown(part("AwardTipPage", "ItemParent")); };
  tip("甲");
  app.turns(0.1);
  tip("乙");
  app.turns(0.1);
  tip("丙");
  ccUIManage::f_Open(AwardTipPageParam{"没有奖励", 0});
  EXPECT_EQ(floating(), 1);
  app.turns(0.45);
  EXPECT_EQ(floating(), 2);
  app.turns(0.6);
  EXPECT_EQ(floating(), 3);
  EXPECT_EQ(text(part("AwardTipPage", "ItemParent")->child(2), "Strip/Title"), "丙");
  app.turns(5);
  EXPECT_EQ(floating(), 0);
}

TEST_F(WindowsTest, ThreeCardsTurnAndThePageGoesByItself) {
  const auto front = [](const char* card) {
    const Handle<Node> front = part("ChooseAwardPage", card)->child("AwardItem");
    return front->active() ? text(front, "Item/Name") : "";
  };
  std::string heard;
  ccUIManage::f_Open(
      ChooseAwardParam{.mListData = kCards,
                       .mChooseIndex = 2,
                       .mOnReturnCallback = {[&](const Arg& arg) { heard = arg.text(); }},
                       .mObj = "返回"});
  tap("ChooseAwardPage", "Choose3");
  tap("ChooseAwardPage", "Choose1");
  EXPECT_EQ(front("Choose1") + front("Choose2"), "");
  EXPECT_EQ(front("Choose3"), "[ff0000]关羽[-]");
  app.turns(0.8);
  EXPECT_EQ((std::set{front("Choose1"), front("Choose2")}),
            (std::set<std::string>{"[fffc00]元宝[-]", "[ff00ff]体力丹[-]"}));
  ccUIManage::f_Close("LabelTipPage");
  app.touches().tap({0, -500});
  EXPECT_TRUE(isOpen("ChooseAwardPage")) << "not before all has been seen";
  app.turns(2.7);
  EXPECT_FALSE(isOpen("ChooseAwardPage"));
  EXPECT_EQ(heard, "返回");

  ccUIManage::f_Open(ChooseAwardParam{.mListData = kCards, .mChooseIndex = 3});
  tap("ChooseAwardPage", "Choose1");
  EXPECT_EQ(front("Choose1"), "[fffc00]元宝[-]") << "an award that is not there is the first";
}

TEST_F(WindowsTest, TheSellerHearsHowManyWhenTheWindowHasClosed) {
  int sold = 0;
  const auto open = [&] {
    ccUIManage::f_Open(SellPageParam{.goods = {Good, kEnergyPill, 5},
                                     .moneyType = eUserAttr_Money,
                                     .SellNum = 500,
                                     .onConfirmBuyCallback = {[&](int count) {
                                       sold = count;
                                       EXPECT_FALSE(isOpen("SellPage"));
                                     }}});
  };
  const auto choose = [&](const char* button) {
    app.turn(0.1);
    app.touches().tap(part("SellPage", "Count")->child(button)->worldPosition().xy());
  };
  open();
  choose("BtnAddTen");
  EXPECT_EQ(text(part("SellPage", "LabelPrice"), "Num"), "2500");
  tap("SellPage", "BtnConfirm");
  EXPECT_EQ(sold, 5);
  open();
  choose("BtnReduceOne");
  EXPECT_EQ(part("LabelTipPage", "ItemParent")->child(1)->get<LabelTipItem>()->content(),
            "出售的数量不可以小于0");
  sold = -1;
  tap("SellPage", "BtnConfirm");
  EXPECT_EQ(sold, -1) << "none is no sale";
}

}  // namespace
