// Message boxes: which buttons there are, and what a tap on each part does.
#include "framework/game/popup.h"
#include "playerdata/data_pool.h"
#include "support/pages_test.h"
#include "ui/popups/params.h"
#include "ui/ui_tool.h"

namespace {

// The callbacks write down which button answered and with what, so a single text tells whether the
// right one ran, with the right argument, and only once.
struct PopupsTest : test::WithPages<test::AppTest>, Tracked {
  std::string heard;
  void first(const Arg& arg) {
    // The argument is a text if the box was given a parameter. Otherwise it is the node that was
    // tapped, and its name is noted.
    heard += "1" + (arg.isText() ? arg.text() : arg.handle<Node>()->name());
  }
  void second(const Arg& arg) { heard += "2" + arg.text(); }

  Handle<Node> part(const char* name) { return page("PopupMenuPage")->f_GetObject(name); }
  // An empty label means a box with one button. The second callback and parameter are set even
  // then, so a mix-up of the two would be heard.
  PopupMenuParams box(const char* secondButton) {
    return {.mContent = "确定吗？",
            .mBtn1Label = "确定",
            .mBtn1ClickHandle = {this, &PopupsTest::first},
            .mBtn2Label = secondButton,
            .mBtn2ClickHandle = {this, &PopupsTest::second},
            .mParam1 = "甲",
            .mParam2 = "乙"};
  }
};

TEST_F(PopupsTest, TapsAnswerAndCloseTheBox) {
  constexpr Vec2 kBeside{900, 500};
  struct Case {
    const char* secondButton;
    const char* tapped;  // none = beside the box
    const char* heard;
  };
  // Beside a box with one button a tap counts as that button, but hands over the mask's node
  // instead of 甲. With two buttons it does nothing and the box stays. That case stands last
  // because it leaves the box open.
  for (const Case& c :
       {Case{"", "Btn1", "1甲"}, Case{"取消", "Btn1", "1甲"}, Case{"取消", "Btn2", "2乙"},
        Case{"", nullptr, "1MaskClose"}, Case{"取消", nullptr, ""}}) {
    heard = "";
    ccUIManage::f_Open(box(c.secondButton));
    EXPECT_EQ(part("Btn2")->active(), *c.secondButton != 0);
    EXPECT_EQ(part("Btn1")->position().x == 0, *c.secondButton == 0) << "one stands in the middle";
    tap(c.tapped ? part(c.tapped)->worldPosition().xy() : kBeside);
    EXPECT_EQ(heard, c.heard);
    EXPECT_EQ(isOpen("PopupMenuPage"), heard.empty());
  }
}

TEST_F(PopupsTest, BoxesWithoutATitleHaveNoPlate) {
  ccUIManage::f_Open(box(""));
  // Asks whether the title shows in the scene, not only whether its own switch is on, as a parent
  // may be what is hidden.
  EXPECT_FALSE(part("Title")->activeInScene());
  UITool::UI_ShowFailContent("银币不足");
  EXPECT_TRUE(part("Title")->activeInScene());
}

TEST_F(PopupsTest, TheTopBoxLiesAboveTheWaitMask) {
  // No parameter is given, so the callback gets the tapped button itself and notes its name.
  ccUIManage::f_Open(TopPopupMenuParams{"断线", "请重新登录", "确定", {this, &PopupsTest::first}});
  // The mask is opened after the box and would catch the tap if the later page simply lay on top.
  UITool::f_OpenOrCloseWaitTip(true);
  tap("TopPopupMenuPage", "Btn1");
  EXPECT_EQ(heard, "1Btn1");
  EXPECT_FALSE(isOpen("TopPopupMenuPage"));
}

TEST_F(PopupsTest, AChoiceStaysUntilItsCallbackClosesIt) {
  ccUIManage::f_Open(SelectPageParam{.strContent = "如何继续？",
                                     .btnLeftTitle = "充值",
                                     .OnBtnLeftCallback = {this, &PopupsTest::first},
                                     .btnRightTitle = "取消",
                                     .LeftCallbakcParam = "甲"});
  // The right button has no callback. Tapping it must be harmless, add nothing to what is heard
  // and leave the page open.
  tap("SelectPage", "BtnRight");
  tap("SelectPage", "BtnLeft");
  EXPECT_EQ(heard, "1甲");
  EXPECT_TRUE(isOpen("SelectPage"));
  tap("SelectPage", "BtnBlack");
  EXPECT_FALSE(isOpen("SelectPage"));
}

TEST_F(PopupsTest, TypedTextsAreCleanAndWithoutBlanks) {
  Data_Pool::f_InitPool();
  // Shared, so that the test can change the same parameters further down and open the page with
  // them again.
  const auto param = std::make_shared<LabelPopupMenuPageParam>(LabelPopupMenuPageParam{
      .AutoClose = false, .BtnLabel1 = "修改", .BtnHandle1 = {this, &PopupsTest::first}});
  ccUIManage::f_Open("LabelPopupMenuPage", param);
  const Handle<Input> input = page("LabelPopupMenuPage")->f_GetObject<Input>("LabelInput");
  const auto type = [&](const std::string& text) {
    input->text(text);
    tap("LabelPopupMenuPage", "Btn1");
  };
  // Blanks at both ends are cut before the callback sees the text, and without AutoClose the page
  // stays open.
  type("  匡扶汉室 ");
  EXPECT_EQ(heard, "1匡扶汉室");
  EXPECT_TRUE(isOpen("LabelPopupMenuPage"));
  // A forbidden word is replaced in the field and the callback is not called, so what was heard
  // stays as it was. The player can look at the text and send it again.
  type("看外挂");
  EXPECT_EQ(input->text(), "看****");
  EXPECT_EQ(heard, "1匡扶汉室");
  param->AutoClose = true;
  // These characters take three bytes each in UTF-8, so 9 bytes hold three of them and the fourth,
  // which would make 12, is refused.
  param->MostBytes = 9;
  ccUIManage::f_Open("LabelPopupMenuPage", param);
  app.touches().type("匡扶汉室");
  EXPECT_EQ(input->text(), "匡扶汉") << "no more than the message carries";
  type("匡扶汉室");
  EXPECT_FALSE(isOpen("LabelPopupMenuPage"));
}

}  // namespace
