// Short messages and the wait mask: what shows when, and for how long.
#include "support/pages_test.h"
#include "ui/tips/add_pro_trip_page.h"
#include "ui/tips/tip_animation.h"

namespace {

// Reads what is on the screen through the pages themselves. Tips that are over stay as hidden
// children to be used again, so only active ones count.
struct TipsTest : test::WithPages<test::AppTest> {
  // The texts that float, the newest last.
  std::vector<std::string> floating() {
    std::vector<std::string> texts;
    for (const Handle<Node>& item : page("LabelTipPage")->f_GetObject("ItemParent")->children())
      if (item->active()) texts.push_back(item->getBelow<Label>()->text());
    return texts;
  }
  using Texts = std::vector<std::string>;
};

TEST_F(TipsTest, TheSameTextComesOnceASecond) {
  const auto tip = [](const char* text) { ccUIManage::f_Open("LabelTipPage", text); };
  tip("银币不足");
  app.turns(0.5);
  tip("银币不足");
  tip("元宝不足");
  EXPECT_EQ(floating(), (Texts{"银币不足", "元宝不足"}));
  // Now 1.1 seconds after the first, but only 0.6 after the one that was held back. That one must
  // not have started the second anew.
  app.turns(0.6);
  tip("银币不足");
  EXPECT_EQ(floating(), (Texts{"银币不足", "元宝不足", "银币不足"}));
  app.turns(5);
  EXPECT_EQ(floating(), Texts{});
  tip("银币不足");
  EXPECT_EQ(floating(), (Texts{"银币不足"}));
  // Three were there at most at one time, so the fourth has to take a node that is free.
  EXPECT_EQ(page("LabelTipPage")->f_GetObject("ItemParent")->childCount(), 3) << "used again";
}

TEST_F(TipsTest, TheyLieOnNoTextAndNotOnEachOther) {
  const Handle<Node> title =
      make("<label text='阵容' pos='0 390' size='900 60' font='42' sortingOrder='1'/>");
  for (const char* text : {"银币不足", "元宝不足", "体力不足"})
    ccUIManage::f_Open("LabelTipPage", text);
  app.turns(0.3);
  // Starts with the title, and each tip is added once it is checked. So every tip is compared with
  // the title and with all tips before it. Edges may touch, as a common height of zero is allowed.
  std::vector<Rect> strips = {title->get<Label>()->worldRect()};
  for (const Handle<Node>& tip : page("LabelTipPage")->f_GetObject("ItemParent")->children()) {
    const Rect strip = tip->child(0)->get<Widget>()->worldRect();
    for (const Rect other : strips) EXPECT_LE(strip.common(other).height(), 0);
    strips.push_back(strip);
  }
}

TEST_F(TipsTest, TheWaitMaskSpeaksAfterASecond) {
  const auto speaks = [&] { return page("WaitTipPage")->f_GetObject("DelayShowItem")->active(); };
  ccUIManage::f_Open("WaitTipPage");
  app.turns(0.6);
  // Opening it again starts the count anew: 1.2 seconds after the first opening it is still
  // silent, and 1.3 after the second it speaks. Touches are held back all the while.
  ccUIManage::f_Open("WaitTipPage");
  app.turns(0.6);
  EXPECT_FALSE(speaks()) << "the second counts anew";
  EXPECT_TRUE(app.touches().objectAt({})) << "nothing below can be touched";
  app.turns(0.7);
  EXPECT_TRUE(speaks());
  ccUIManage::f_Close("WaitTipPage");
  EXPECT_FALSE(app.touches().objectAt({}));
  // Closed before its second is over. The text that was due must not turn up later.
  ccUIManage::f_Open("WaitTipPage");
  ccUIManage::f_Close("WaitTipPage");
  app.turns(2);
  EXPECT_FALSE(speaks());
  // With true the text is there at once, without the wait.
  ccUIManage::f_Open("WaitTipPage", true);
  EXPECT_TRUE(speaks());
}

TEST_F(TipsTest, TheTipInTheMiddleGoesAwayByItself) {
  ccUIManage::f_Open("LabelCenterTipPage", "擂鼓");
  app.turns(0.5);
  // While one tip shows, another is dropped: the text stays, and so does the end of the first,
  // which is over one second after it was opened.
  ccUIManage::f_Open("LabelCenterTipPage", "鸣金");
  EXPECT_EQ(page("LabelCenterTipPage")->f_GetObject<Label>("HintText")->text(), "擂鼓");
  app.turns(0.5);
  EXPECT_FALSE(isOpen("LabelCenterTipPage"));
}

TEST_F(TipsTest, GainsTakeThePlaceOfThoseBefore) {
  using P = EM_RoleProperty;
  test::loadTables();
  const auto lines = [&] {
    Texts texts;
    for (const Handle<Node>& line : page("AddProTripPage")->f_GetObject("Lines")->children())
      if (line->active()) texts.push_back(line->getBelow<Label>()->text());
    return texts;
  };
  // A gain of zero gets no line. AddHp is a share, so 150 reads 1.5%.
  ccUIManage::f_Open(AddProTripPageParam{{{P::Atk, 30}, {P::Def, 0}, {P::AddHp, 150}}, {418, 0}});
  EXPECT_EQ(lines(), (Texts{"[3cff00]攻击  +30[-]", "[3cff00]生命加成  +1.5%[-]"}));
  app.turns(1);
  ccUIManage::f_Open(AddProTripPageParam{.gains = {{P::MDef, -7}}, .lines = {"换下时装"}});
  // Now 2.3 seconds after the first opening and 1.3 after the second. The end of the first would
  // have come by now, so it must no longer count. A second later the page's own time is over.
  app.turns(1.3);
  EXPECT_TRUE(isOpen("AddProTripPage")) << "the first does not take the second away";
  EXPECT_EQ(lines(), (Texts{"换下时装", "[ff0000]法防  -7[-]"}));
  app.turns(1);
  EXPECT_FALSE(isOpen("AddProTripPage"));
}

TEST_F(TipsTest, MovementsGoStepByStep) {
  // Groups run one after the other, movements within a group together. The first group takes 2
  // seconds, as long as its slower part, and the second takes 1, so the whole lasts 3.
  app.templates().add(
      "UI/Animations/Test",
      "<node><node class='tween-group'>"
      "<node class='tween' kind='position' to='100 0' duration='1'/>"
      "<node class='tween' kind='scale' from='1 1 1' to='2 2 1' duration='2'/></node>"
      "<node class='tween-group'>"
      "<node class='tween' kind='position' from='100 0' to='0 0' duration='1'/>"
      "</node></node>");
  const Handle<Node> moved = make("<node/>");
  TipUIAniTemplate& animation = TipUIAniTemplate::AddAni(*moved);
  int ended = 0;
  for (int round = 1; round <= 2; ++round) {
    animation.f_PlayAni("Test", [&] { ++ended; });
    // The position is there after 1 second but has to wait for the scale until 2. At 2.5 it is
    // halfway back, near 50, and by 3.5 the end has been told once.
    app.turns(1.5);
    EXPECT_EQ(moved->position().x, 100) << "waits for the other of its step";
    app.turns(1);
    EXPECT_NEAR(moved->position().x, 50, 10);
    EXPECT_EQ(ended, round - 1);
    app.turns(1);
    EXPECT_EQ(ended, round);
  }
  animation.f_PlayAni("Test");
  app.turns(0.5);
  animation.f_PlayAni("Test", [&] { ++ended; });  // breaks off and starts again
  // That is 3.3 seconds after the first start but only 2.8 after the second. No end yet means that
  // it really began from the front.
  app.turns(2.8);
  EXPECT_EQ(ended, 2);
  app.turns(1);
  EXPECT_EQ(ended, 3);
  // An animation without a template is noted as one error and does not throw.
  animation.f_PlayAni("Missing");
  EXPECT_EQ(log.errors().size(), 1U);
}

}  // namespace
