// The buttons around a number, and what they say at its ends.
#include "ui/count_chooser.h"

#include "support/pages_test.h"

namespace {

struct CountChooserTest : test::WithPages<test::AppTest> {
  CountChooserTest() {
    object = app.world().create("UI/Common/CountChooser", app.world().root());
    chooser = object->get<CountChooser>();
  }
  Handle<Node> object;
  Handle<CountChooser> chooser;

  int tap(const char* button) {
    // Taps the spot where the button stands instead of calling the chooser, so the button has to
    // be reachable on the screen as well.
    WithPages::tap(object->child(button)->worldPosition().xy());
    return chooser->f_Count();
  }
  // The short text that has come up since the last time.
  std::string tip() {
    const Handle<Node> page = app.world().find("LabelTipPage");
    const std::string text = page ? page->getBelow<Label>(false)->text() : "";
    // The tip is taken away after it has been read, so the next call finds only a newer one, and
    // an empty text means that nothing came up.
    if (page) page->destroy();
    ccUIManage::GetInstance().f_Clear();
    return text;
  }
};

TEST_F(CountChooserTest, StaysBetweenItsEnds) {
  std::string heard;
  // The smallest limit holds and brings its own text, with its number put in for {0}. That must
  // work although 7 stands after 12 in the list.
  chooser->f_Start({.start = 5, .limits = {{12, "元宝不足，最多{0}次"}, {7, "今日最多{0}次"}}},
                   {[&heard](int count) { heard += std::to_string(count) + " "; }});
  EXPECT_EQ(tap("BtnAddOne"), 6);
  EXPECT_EQ(tip(), "");
  // 6 + 10 would be 16, so the count stops at 7 and the player is told why.
  EXPECT_EQ(tap("BtnAddTen"), 7);
  EXPECT_EQ(tip(), "今日最多7次");
  EXPECT_EQ(tap("BtnReduceOne"), 6);
  // 6 - 10 stops at 1, and silently, since no text was given for the lower end.
  EXPECT_EQ(tap("BtnReduceTen"), 1);
  EXPECT_EQ(tip(), "");
  // The listener hears the starting value too, and afterwards the count as it was after the limit,
  // never the 16 or the -4.
  EXPECT_EQ(heard, "5 6 7 6 1 ");
}

TEST_F(CountChooserTest, MayHaveNoEnd) {
  chooser->f_Start({.start = 0, .leastTip = "至少一次"});
  // The count starts below the least value, so the button that takes away lifts it to 1 here.
  EXPECT_EQ(tap("BtnReduceOne"), 1);
  EXPECT_EQ(tip(), "至少一次");
  for (int i = 0; i < 3; ++i) tap("BtnAddTen");
  // With no limits each tap adds its full ten: 1 + 3 * 10 = 31.
  EXPECT_EQ(chooser->f_Count(), 31);
}

}  // namespace
