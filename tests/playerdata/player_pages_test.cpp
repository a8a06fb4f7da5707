// The player's own pages: what they say, and what they send or refuse.
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "net/messages/friends.h"
#include "net/messages/goods.h"
#include "net/messages/shop.h"
#include "playerdata/award_pool.h"
#include "shop/shop_resource_pool.h"
#include "support/team_test.h"
#include "support/tips_test.h"
#include "tables/game/base_goods.h"
#include "ui/count_chooser.h"
#include "ui/windows/params.h"

namespace {

using enum EM_ResourceType;
using enum SocketCommand;

// Opens the player's own pages with one hero in the line-up, taps their buttons and reads tips,
// labels and the pages that are open. What a page can decide itself is refused with a tip; the
// rest waits for an answer that the test gives with answer. Pools and attributes are changed by
// pushes, in the order in which the page has to find them. Name, id and time come from the
// session, so the fixture sets them first.
constexpr int kEnergyPill = 200, kVigorPill = 201, kNow = 1'700'000'000;

struct PlayerPagesTest : test::WithTips<test::TeamTest> {
  PlayerPagesTest() {
    session().m_iUserId = 100'001;
    session().m_szRoleName = "阿虎";
    session().m_iNewServerTime(kNow);
    ownHeroes({kLeader}, 5);
    place(0, kLeader);
  }
  void ownGoods(int id, int kind, int num) {
    push(SC_ItemInfo, std::vector<SC_ItemInit>{{id, kind, num}}, EM_Change::Gained);
  }
};

TEST_F(PlayerPagesTest, AwardsSayWhatTheyAreFor) {
  struct Case {
    int kind;
    std::array<int32_t, 2> param;
    const char* text;
  };
  push(ChatSocketCommand::RC_UserView, RC_UserView{7, {.m_szName = "赵云飞"}});
  // The texts are compared by their beginning. Player 7 is found through his pushed view and
  // 100001 is the player himself; a partner without a name leaves a gap, and for kind 99 the empty
  // text asks for no more than that the row exists.
  const std::vector<Case> cases = {
      {1, {4, 9}, "恭喜你在竞技场获得第4名，奖励请查收。"},
      {2, {1, 3}, "你发现的叛军勇猛"},
      {3, {7, 0}, "在你的努力下，赵云飞发现的叛军已被击败，请领取击败奖励。"},
      {3, {100'001, 0}, "在你的努力下，阿虎发现的叛军已被击败，请领取击败奖励。"},
      {32, {2, 7}, "你与小乔的爱心值达到7，请领取奖励。"},
      {32, {5, 7}, "你与的爱心值达到7，请领取奖励。"},
      {99, {1, 1}, ""},
  };
  for (const Case& c : cases) {
    push(
        SC_AwardCenter,
        SC_CenterAward{.id = 1, .CenterAwardType = static_cast<uint8_t>(c.kind), .Param = c.param});
    ccUIManage::f_Open("Award");
    const Handle<Node> row = page("Award")->f_GetObject("AwardParent")->child(0);
    EXPECT_TRUE(row->child("Desc")->get<Label>()->text().starts_with(c.text)) << c.kind;
    // Each award goes again before the next is pushed, so the first row belongs to the case at
    // hand.
    push(SC_AwardCenterRemove, stDelData{1});
  }
}

TEST_F(PlayerPagesTest, AnAwardIsTakenOnceAndTheLastOneClosesThePage) {
  for (const int id : {5, 6}) {
    push(SC_AwardCenter,
         SC_CenterAward{.id = id, .CenterAwardType = 6, .nodes = {{{2, 101, 5}, {}, {1, 8, 9}}}});
  }
  ccUIManage::f_Open("Award");
  app.turn(0);  // the window takes the height that it needs
  // Looked up at each call, because after an award is taken the first row is another one.
  const auto button = [&] {
    return page("Award")->f_GetObject("AwardParent")->child(0)->child("Get")->worldPosition().xy();
  };
  const Vec2 place = button();
  const auto take = [&](int32_t result) {
    tap(button());
    // The removal comes before the result, so the page already knows what is left when it hears of
    // the success.
    if (result == OR_Succeed)
      push(SC_AwardCenterRemove, stDelData{pools().m_AwardPool->f_GetAll().front()->iId()});
    answer(CS_AwardCenterRecv, result);
  };
  take(eOR_ParamErr);
  EXPECT_EQ(tip(), "领奖失败");
  // A refusal leaves both awards in place, to be tried again.
  EXPECT_EQ(pools().m_AwardPool->f_Count(), 2);
  take(OR_Succeed);
  EXPECT_TRUE(isOpen("GainAwardShowPage"));
  EXPECT_TRUE(isOpen("Award"));
  ccUIManage::f_Close("GainAwardShowPage");
  app.turn(0);
  EXPECT_NEAR(button().y, place.y, 1);  // the next one comes to where the finger is
  // This was the last award, so the page closes under the window that shows the gain.
  take(OR_Succeed);
  EXPECT_TRUE(isOpen("GainAwardShowPage"));
  EXPECT_FALSE(isOpen("Award"));
}

TEST_F(PlayerPagesTest, ANewNameIsCheckedBeforeItIsPaidFor) {
  ccUIManage::f_Open("RenamePage");
  const Handle<Input> input = page("RenamePage")->f_GetObject<Input>("InputRoleName");
  EXPECT_EQ(input->text(), "阿虎");
  const auto confirm = [&](const char* name) {
    input->text(name);
    tap("RenamePage", "BtnConfirm");
    return tip();
  };
  own(eUserAttr_Sycee, 499);
  // The price is checked before the name: an empty name gets the answer about money as long as 499
  // are owned, and with 500 the one about the name.
  EXPECT_EQ(confirm(""), "元宝不足，改名需要500元宝");
  own(eUserAttr_Sycee, 500);
  // The kind of characters is checked before the length, since "a b" is as short as "abc" and gets
  // the other tip. Four letters or four Chinese characters pass below, while five of the latter
  // are too many.
  for (const auto& [name, told] :
       std::vector<std::pair<const char*, const char*>>{{"", "请输入名字"},
                                                        {"a b", "名字只能使用汉字、字母和数字"},
                                                        {"abc", "名字过短"},
                                                        {"一二三四五", "名字过长"}})
    EXPECT_EQ(confirm(name), told) << name;

  // No tip means that the request is on its way and the server has to decide.
  EXPECT_EQ(confirm("一二三四"), "");
  answer(CS_ChangeName, eOR_DuplicateRoleName);
  EXPECT_EQ(tip(), "该名字已被使用");
  EXPECT_EQ(session().m_szRoleName, "阿虎") << "it is the server that says so";
  // The refusal left the page open, so another name can be sent from it.
  confirm("abcd");
  answer(CS_ChangeName, eOR_Sycee);
  EXPECT_EQ(tip(), "改名失败：元宝不足");
  confirm("abcd");
  answer(CS_ChangeName);
  // The session takes the new name with the successful answer, after which the page gives way to
  // the player's own.
  EXPECT_EQ(session().m_szRoleName, "abcd");
  EXPECT_FALSE(isOpen("RenamePage"));
  EXPECT_TRUE(isOpen("UserInfoPage"));
}

TEST_F(PlayerPagesTest, AReportGoesOutWithoutBlockedWords) {
  ccUIManage::f_Open("BugReportPage");
  const Handle<Input> input = page("BugReportPage")->f_GetObject<Input>("InputMessage");
  const auto send = [&](const char* message) {
    input->text(message);
    tap("BugReportPage", "BtnConfirm");
    return tip();
  };
  EXPECT_EQ(send("他在代练"), "含有敏感内容");
  // The blocked word is starred out in the input itself and the page stays open, so the message
  // can be changed.
  EXPECT_EQ(input->text(), "他在****");
  EXPECT_EQ(send("虎牢关的门打不开"), "消息已发送给服务器");
  EXPECT_FALSE(isOpen("BugReportPage"));
  ccUIManage::f_Open("BugReportPage");
  // What was sent does not come back when the page is opened again.
  EXPECT_EQ(input->text(), "");
}

TEST_F(PlayerPagesTest, WhatComesBackByItselfIsCountedDown) {
  own(eUserAttr_Energy, 99);
  own(eUserAttr_Vigor, 30);
  push(SC_EnergyTime, SC_RestoreTime{kNow - 60});
  // A day old, so its countdown has long run out and must stop at zero instead of going below it.
  push(SC_CrusadeTokenTime, SC_RestoreTime{kNow - 86'400});
  ccUIManage::f_Open("UserInfoPage");
  const auto shown = [&](const char* label) { return text("UserInfoPage", label); };
  EXPECT_EQ(shown("EnergyValue"), "99/100");
  const std::string before = shown("EnergyTimeLeftValue");
  EXPECT_TRUE(before.starts_with("00:0")) << before;
  // Vigor is at its limit with 30, so the label says full instead of counting.
  EXPECT_EQ(shown("VigorTimeLeftValue"), "已满");
  EXPECT_EQ(shown("ChallengeTimeLeftValue"), "00:00:00");
  app.turns(3);
  // Comparing as text works because the fields have a fixed width with leading zeros.
  EXPECT_LT(shown("EnergyTimeLeftValue"), before);

  // At 9999 the leader has nothing left to grow to: the label ends in max, and the bar is full
  // instead of being divided by a missing need.
  push(SC_CardInit, std::vector{hero(kLeader, 9999)}, EM_Change::Changed);
  own(eUserAttr_Energy, 100);
  // The labels follow with the next tick, not at the push.
  tick();
  EXPECT_EQ(shown("EnergyTimeLeftValue"), "已满");
  EXPECT_TRUE(shown("LabelEx").ends_with("/max"));
  EXPECT_EQ(page("UserInfoPage")->f_GetObject<Slider>("SliderLevelBg")->value(), 1);
}

TEST_F(PlayerPagesTest, PillsAreUsedStackByStackUpToTheLimit) {
  // Read from the table, so the amounts below hold whatever a pill is worth.
  const int pill = tables().m_BaseGoodsSC.f_GetSC(kVigorPill)->iEffectData;
  const auto count = [&] {
    return page("UseGoodOnekeyPage")->f_GetObject<CountChooser>("Count")->f_Count();
  };
  const auto open = [&](int kind) {
    ccUIManage::f_Open("UseGoodOnekeyPage", kind);
    tap(page("UseGoodOnekeyPage")->f_GetObject("Count")->child("BtnAddTen")->worldPosition().xy());
    return count();
  };
  // The button adds ten, but the count is held to what is owned, which is nothing yet.
  EXPECT_EQ(open(kEnergyPill), 0) << "there are none";
  ownGoods(1, kVigorPill, 5);
  ownGoods(2, kVigorPill, 5);
  ownGoods(3, kVigorPill, 2);
  // Leaves room for exactly two pills under the limit of 200, although twelve are owned.
  own(eUserAttr_Vigor, 200 - 2 * pill);
  // Discards the tip from the empty stock, so the next one read belongs to the limit.
  tip();
  EXPECT_EQ(open(kVigorPill), 2);
  EXPECT_EQ(tip(), "达到精力的上限,请先消耗精力");

  own(eUserAttr_Vigor, 0);
  // The count begins at one, and ten more make eleven, within the 5 + 5 + 2 that are there.
  EXPECT_EQ(open(kVigorPill), 11);
  tap("UseGoodOnekeyPage", "BtnConfirm");
  EXPECT_FALSE(isOpen("UseGoodOnekeyPage"));
  // Eleven pills need more than one stack, and each stack is a request of its own. The first
  // succeeds and the second is refused, which the player must still be told.
  answer(CS_UseItem);
  answer(CS_UseItem, eOR_ParamErr);
  EXPECT_TRUE(isOpen("PopupMenuPage") || isOpen("TopPopupMenuPage"));
}

TEST_F(PlayerPagesTest, WhatHasRunOutIsBoughtAsLongAsItCanBePaid) {
  const auto goods = pools().m_ShopResourcePool->f_GetShopPoolDtByTypeAndId(Good, kEnergyPill);
  const int limit = goods->f_GetLimit(0), first = goods->f_GetPrice(),
            all = goods->f_GetPrice(limit);
  // The two cases below differ by money alone, so the whole day's goods have to cost more than the
  // first piece.
  ASSERT_GT(all, first);
  const auto buyTen = [&](int sycee) {
    own(eUserAttr_Sycee, sycee);
    ccUIManage::f_Open("BuyGoodOnekeyPage", goods);
    const Handle<Node> count = page("BuyGoodOnekeyPage")->f_GetObject("Count");
    tap(count->child("BtnAddTen")->worldPosition().xy());
    return count->get<CountChooser>()->f_Count();
  };
  // The money is enough for one piece, so ten more leave the count at one.
  EXPECT_EQ(buyTen(first), 1);
  EXPECT_EQ(tip(), "货币不足，最大的购买数量为:1");
  // Now the money covers the whole limit, and it is the number per day that holds the count back.
  EXPECT_EQ(buyTen(all), limit);
  EXPECT_EQ(tip(), formatted("该道具今日最大的可购买数量为:{0}", limit));
  EXPECT_EQ(
      page("BuyGoodOnekeyPage")->f_GetObject("TotalPrice")->child("Num")->get<Label>()->text(),
      std::to_string(all));
  tap("BuyGoodOnekeyPage", "BtnConfirm");
  answer(CS_ShopResourceBuy, eOR_TimesLimit);
  EXPECT_TRUE(isOpen("PopupMenuPage") || isOpen("TopPopupMenuPage"));

  // One short of the first piece, so the page does not open and the player is sent to the page
  // about paying.
  own(eUserAttr_Sycee, first - 1);
  ccUIManage::f_Open("BuyGoodOnekeyPage", goods);
  EXPECT_FALSE(isOpen("BuyGoodOnekeyPage"));
  EXPECT_TRUE(isOpen("PayTipPage"));
}

TEST_F(PlayerPagesTest, GoodsAreUsedOrBoughtWhileThereAreSome) {
  const auto goods = pools().m_ShopResourcePool->f_GetShopPoolDtByTypeAndId(Good, kEnergyPill);
  // One purchase is counted as made; the second, further down, uses up the rest.
  goods->m_iBuyTimes = 1;
  bool isClosed = false;
  ccUIManage::f_Open(GoodUseAndBuyPageParam{kEnergyPill, [&isClosed] { isClosed = true; }});
  // The page asks for the shop's state when it opens, and this answers that before the buttons are
  // tried.
  answer(CS_ShopResourceInfo);
  const auto press = [&](const char* button) {
    tap("GoodUseAndBuyPage", button);
    return tip();
  };
  EXPECT_EQ(press("UseBtn"), "体力丹已用完");
  EXPECT_EQ(press("BuyBtn"), "元宝不足");
  own(eUserAttr_Sycee, 1000);
  EXPECT_EQ(press("BuyBtn"), "");
  answer(CS_ShopResourceBuy, eOR_TimesLimit);
  EXPECT_EQ(tip(), "购买失败：次数已用完");
  press("BuyBtn");
  // The count and the pill are in place before the answer, because the page reads them when it
  // hears of the success, and greys the button accordingly.
  goods->m_iBuyTimes = 2;
  ownGoods(1, kEnergyPill, 1);
  answer(CS_ShopResourceBuy);
  EXPECT_EQ(tip(), "购买成功");
  EXPECT_TRUE(page("GoodUseAndBuyPage")->f_GetObject<Sprite>("BuyBtn")->grey());
  EXPECT_EQ(press("BuyBtn"), "购买次数已用完");

  // The pill is there, but at 490 the energy leaves no room for it; at 400 the request goes out.
  own(eUserAttr_Energy, 490);
  EXPECT_EQ(press("UseBtn"), "请消耗你的体力");
  own(eUserAttr_Energy, 400);
  press("UseBtn");
  answer(CS_UseItem);
  EXPECT_EQ(tip(), "使用成功");
  tap("GoodUseAndBuyPage", "CloseBtn");
  // The function given with the parameters runs when the page closes.
  EXPECT_TRUE(isClosed);
}

}  // namespace
