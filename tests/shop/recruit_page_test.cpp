// Recruiting: what a draw costs, what keeps the player from it, and how its heroes are shown.
#include "shop/recruit_page.h"

#include "playerdata/reddot_message_pool.h"
#include "support/pages_test.h"
#include "support/team_test.h"
#include "tables/shop/vip_privilege.h"

namespace {

using enum EM_ResourceType;
using enum EM_BuyMode;

// Draws are made by tapping the real shop page, while the test plays the server that gives the
// heroes and answers. The constructor opens the shop above a page on hold, with no free draw due.
// Then draw() taps, sends the heroes and answers, in that order, and app.turns() lets the show run
// on. Tests read the large hero through shown() and the small ones through heads(). Costs are
// asked of the pool directly.
constexpr int kGenAd = 207;
constexpr int kGuoJia = 1100, kCaoCao = 1101, kXuHuang = 1109;

struct RecruitPageTest : test::WithPages<test::TeamTest> {
  RecruitPageTest() {
    ownHeroes({kLeader}, 50);
    // The free draw of both kinds was taken just now. Otherwise the waiting dot would be there
    // from the start.
    for (const int kind : {1, 2}) state({.lotteryId = kind, .lastFreeTime = now});
    own(eUserAttr_Sycee, 10'000);
    ccUIManage::f_Open("SkillIntroDetailPage", "");  // something that waits behind the shop
    ccUIHoldPool::GetInstance().f_Hold(*page("SkillIntroDetailPage"));
    ccUIManage::f_Open("ShopPage");
    answer(SocketCommand::CS_ShopLotteryInfo);
    answer(SocketCommand::CS_ShopResourceInfo);
  }
  const int now = static_cast<int>(session().f_GetServerTime());

  void state(const SC_ShopLotteryInfo& info) {
    push(SocketCommand::SC_ShopLotteryInfo, std::vector{info}, EM_Change::Changed);
  }
  // Currency and amount are written together, with "!" for half the price: "元宝140!".
  static std::string cost(EM_BuyMode mode, int tickets) {
    const RecruitCost cost = pools().m_ShopLotteryPool->f_GetForId(2)->f_GetCost(mode, tickets);
    return cost.price.mName() + std::to_string(cost.price.mResourceNum) + (cost.isHalf ? "!" : "");
  }
  void press(const char* button) {
    // One short turn lets the page settle before the button's place is read. The tap goes to that
    // place on the screen, as a finger's would.
    app.turn(0.1);
    const Handle<RecruitPage> recruiting = page("ShopPage")->m_Panel()->getBelow<RecruitPage>();
    app.touches().tap(recruiting->f_GetObject(button)->worldPosition().xy());
  }
  // The player draws, and the server gives him these.
  void draw(const std::vector<int>& heroes) {
    press("BtnBuyTenGenAdmiral");
    // The heroes come before the answer to the draw.
    give(heroes);
    answer(SocketCommand::CS_ShopLotteryBuy);
  }
  void give(const std::vector<int>& heroes) {
    std::vector<SC_CardInit> cards;
    // Every hero gets a new id, as two of the same kind are still two.
    for (const int kind : heroes)
      cards.push_back({.id = ++lastId, .tempId = static_cast<int16_t>(kind), .lv = 1});
    push(SocketCommand::SC_CardInit, cards, EM_Change::Gained);
  }
  int64_t lastId = 10'000;
  std::string shown() const {
    const Handle<ccUIBase> gain = page("GainEquipShowPage");
    // The page may be open while no hero is shown large. That gives an empty text too.
    return gain && gain->f_GetObject("ObjShowLater")->active()
               ? gain->f_GetObject<Label>("GainTip")->text()
               : "";
  }
  std::size_t heads() const {
    const Handle<ccUIBase> gain = page("GainEquipShowPage");
    return gain->f_GetObject("TenLeft")->childCount() + gain->f_GetObject("TenRight")->childCount();
  }
};

TEST_F(RecruitPageTest, CostsTicketsOrIngots) {
  EXPECT_EQ(cost(BuyOne, 0), "元宝140!");
  EXPECT_EQ(cost(BuyOne, 1), "高级招募令1");
  // Nine tickets don't pay for a part of the ten: the whole price is asked in ingots. It is 2520,
  // not the 2800 of ten single draws at 280.
  EXPECT_EQ(cost(BuyTen, 9), "元宝2520") << "never at half price";
  EXPECT_EQ(cost(BuyTen, 10), "高级招募令10");
  // The one draw at half price is used up now.
  state({.lotteryId = 2, .lastFreeTime = now, .totalHalfTimes = 1});
  EXPECT_EQ(cost(BuyOne, 0), "元宝280");
}

TEST_F(RecruitPageTest, AFreeDrawFallsDueWhileOneLooks) {
  const auto waits = [] { return dots(EM_ReddotMsgType::NorAdmiralFree); };
  // Two seconds are missing from the ten minutes, and the turns below pass them while the page
  // stays open.
  state({.lotteryId = 1, .lastFreeTime = now - 598});
  EXPECT_EQ(waits(), 0);
  app.turns(4);
  EXPECT_EQ(waits(), 1);
}

TEST_F(RecruitPageTest, AFullBagTakesNoMore) {
  // The bag's size comes from the VIP table at level 0, so the test fills it exactly, however
  // large it is.
  const int room = tables().m_VipPrivilegeSC.f_GetSC(7)->iLv(0);
  std::vector<SC_CardInit> many;
  for (int i = 1; i <= room; ++i) many.push_back({.id = i, .tempId = kGuoJia, .lv = 1});
  push(SocketCommand::SC_CardInit, many);
  press("BtnBuyOneNorAdmiral");
  EXPECT_EQ(page("LabelTipPage")->m_Panel()->getBelow<Label>(false)->text(),
            "武将背包已满，请先整理");
  // No waiting page means that nothing was asked of the server.
  EXPECT_FALSE(isOpen("WaitTipPage"));
}

TEST_F(RecruitPageTest, TwoHeroesComeOneAfterTheOther) {
  draw({kGuoJia, kCaoCao});
  app.turns(1.2);
  EXPECT_EQ(shown(), "[ffa000]郭嘉[-]");
  EXPECT_FALSE(isOpen("ShopPage"));
  // This tap comes too early and is ignored. The same tap a second later closes the hero.
  tap("GainEquipShowPage", "Texture_BG");
  EXPECT_EQ(shown(), "[ffa000]郭嘉[-]") << "he wants to be looked at";
  app.turns(1);
  tap("GainEquipShowPage", "Texture_BG");
  EXPECT_EQ(shown(), "");
  app.turns(2);
  EXPECT_EQ(shown(), "[ff0000]曹操[-]");
  tap("GainEquipShowPage", "Texture_BG");
  EXPECT_TRUE(isOpen("ShopPage"));
}

TEST_F(RecruitPageTest, WhoCameWhileTheLineWasBrokenIsShownWhenItIsBack) {
  const auto lineComesBack = [] {
    ccUIManage::GetInstance().f_Renew(MessageDef::TheLineIsBack);
    app.turns(4);
  };
  press("BtnBuyTenGenAdmiral");
  answer(SocketCommand::CS_ShopLotteryBuy, OR_Error_Disconnect);
  // The hero arrives although the draw was answered with an error, so no answer is left that could
  // start the show.
  give({kXuHuang});
  lineComesBack();
  EXPECT_EQ(shown(), "[ff00ff]徐晃[-]");
  tap("GainEquipShowPage", "Texture_BG");
  lineComesBack();
  EXPECT_FALSE(isOpen("GainEquipShowPage")) << "he has seen him";
}

TEST_F(RecruitPageTest, OfTenHeroesTheBestAreShownLarge) {
  std::vector<int> heroes(10, kXuHuang);
  // He is the third, so the show has to stop with three heads when he appears large.
  heroes[2] = kGuoJia;
  draw(heroes);
  app.turns(2);
  EXPECT_EQ(shown(), "[ffa000]郭嘉[-]");
  EXPECT_EQ(heads(), 3U);
  app.turns(4);
  EXPECT_EQ(shown(), "[ff00ff]徐晃[-]") << "the last one is, whoever it is";
  EXPECT_EQ(heads(), 10U);
  tap("GainEquipShowPage", "Texture_BG");
  EXPECT_TRUE(isOpen("ShopPage"));

  draw(heroes);
  // Tapped before any hero is shown large, the page puts out all ten but stays open, so that they
  // can be seen.
  tap("GainEquipShowPage", "Texture_BG");
  EXPECT_EQ(heads(), 10U) << "who is in a hurry sees all at once";
  EXPECT_FALSE(isOpen("ShopPage"));
}

}  // namespace
