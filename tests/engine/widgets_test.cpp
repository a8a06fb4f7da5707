// Labels, values, typing, layouts and scroll views.
#include "engine/app/in_sight.h"
#include "engine/draw/recording.h"
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "support/app_test.h"

using namespace engine;

namespace {

using WidgetsTest = test::AppTest;

// The lines of a text at ten pixels a Chinese character, each piece with a mark for its colour.
std::string linesOf(std::string_view text, float width) {
  TextLayout layout;
  // A width of 0 sets no limit, so such text breaks only at its own line ends.
  layout.set(text, {.font = 10, .width = width});
  std::string all;
  int line = 0;
  for (const TextLayout::Piece& piece : layout.pieces()) {
    // One bar for each line passed, not for each piece, so that an empty line shows as "||".
    for (; line < piece.line; ++line) all += '|';
    // The mark is repeated for every coloured piece, which shows that a colour goes on after a
    // line break.
    if (piece.coloured) all += piece.color == Color::hex(0xff0000) ? "<red>" : "<other>";
    all += text.substr(piece.begin, piece.end - piece.begin);
  }
  return all;
}

TEST(TextLayout, BreaksLinesAndReadsColours) {
  // A width of 30 holds three Chinese characters. A comma may not begin a line and takes the
  // character before it along, and an opening quote may not end one. Latin words move to the next
  // line whole unless they are longer than a line. Each [-] returns to the colour before, one too
  // many does no harm, and brackets without a full colour code remain text.
  const struct {
    const char* text;
    float width;
    const char* lines;
  } cases[] = {
      {"一二三四五六七", 30, "一二三|四五六|七"},
      {"一二三，四五", 30, "一二|三，四|五"},
      {"一二“三”四", 30, "一二|“三”四"},
      {"得到 sword 一把", 45, "得到 |sword 一|把"},
      {"12345678", 20, "123|456|78"},
      {"一\n\n二", 0, "一||二"},
      {"[ff0000]一二[-]三", 0, "<red>一二三"},
      {"[FF0000]一[00ff0080]二[-]三[-]四[-]五", 0, "<red>一<other>二<red>三四五"},
      {"[ff0000]一二三", 20, "<red>一二|<red>三"},
      {"[礼包][b][ff00]", 0, "[礼包][b][ff00]"},
  };
  for (const auto& test : cases) {
    const std::string lines = linesOf(test.text, test.width);
    EXPECT_EQ(lines, test.lines) << test.text;
  }
}

// A line end is put after a pause when the text still fits the given number of lines. The first
// text has 16 characters for lines of 15, so it needs two anyway and splits into 7 and 9. In the
// fourth the break would leave 7 characters for a line of 6 and cost a third line, so the text
// stays as it was. Colour codes take no width.
TEST(TextLayout, LinesEndAtPausesWhereThatTakesNoMoreOfThem) {
  const struct {
    const char* text;
    float width;  // ten for each character
    int lines;
    const char* broken;
  } cases[] = {
      {"风雷听我号令，尔等凡夫如何能敌！", 150, 2, "风雷听我号令，\n尔等凡夫如何能敌！"},
      {"一，二三四。五六七”八", 80, 2, "一，二三四。\n五六七”八"},
      {"[ff0000]一二三[-]，四五，六", 60, 2, "[ff0000]一二三[-]，\n四五，六"},
      {"一二三四五六，七", 60, 2, "一二三四五六，七"},
      {"一二，\n三", 30, 2, "一二，\n三"},
  };
  for (const auto& test : cases)
    EXPECT_EQ(withLinesAtPauses(test.text, {.font = 10, .width = test.width}, test.lines),
              test.broken);
}

// The same markup can be read on paper, where labels are dark, and on a dark ground.
TEST_F(WidgetsTest, MarkupSuitsTheGroundThatALabelLiesOn) {
  // The label's own colour stands for the ground: a dark one means paper, a light one a dark
  // background. The colours of the markup are then shifted to stay readable.
  Label& label = app.world().root().addChild("x")->add<Label>();
  label.outline(Color::hex(0x000000));
  const auto styleOf = [&](const char* text, Color own) {
    label.text(text);
    label.color(own);
    // Collects the steps of drawing instead of painting them, so the style that was really used
    // can be read back.
    Recording drawn;
    label.draw(drawn);
    return std::get<TextStep>(drawn.steps().at(0)).style;
  };
  const TextStyle ink = styleOf("[40ff00]关羽", Color::hex(0x3b2a1e));
  EXPECT_LT(ink.color.g, 0.6F);
  // Dark writing loses its outline, though the label was given a black one.
  EXPECT_EQ(ink.outline.a, 0);
  const TextStyle bright = styleOf("[40ff00]关羽", Color());
  // Bright enough already, so it is used exactly as written.
  EXPECT_EQ(bright.color, Color::hex(0x40ff00));
  EXPECT_EQ(bright.outline.a, 1);
  EXPECT_GT(styleOf("[ff0000]关羽", Color()).color.g, 0.2F) << "pure red is too dark there";
}

// Every size is asked for right after a change, without a turn of the app in between. Code that
// places things beside a label relies on that.
TEST_F(WidgetsTest, LabelsKnowTheirSizeAtOnce) {
  Label& label = app.world().root().addChild("x")->add<Label>();
  label.font(20);
  label.text("三个字");
  EXPECT_EQ(label.size(), Vec2(60, 20));
  label.overflow(Overflow::Height);
  label.width(40);
  EXPECT_EQ(label.lineCount(), 2);
  EXPECT_EQ(label.width(), 40);
  // One line is 20 high and the second adds 24, as there is a gap between them.
  EXPECT_FLOAT_EQ(label.height(), 44);
  label.overflow(Overflow::Shrink);
  label.size({30, 20});
  EXPECT_EQ(label.size(), Vec2(30, 20));
  // Three characters in a width of 30 leave 10 for each, half of the font that was set.
  EXPECT_EQ(label.textSize(), Vec2(30, 10)) << "the font shrank to fit";
}

// The value is kept as given, even beyond 1; only the drawing is held within bounds. Setting the
// same value again tells nobody, so two calls with 0.5 leave one entry.
TEST_F(WidgetsTest, SlidersKeepTheirValueAndDrawItWithinBounds) {
  const Handle<Node> node = make(
      "<slider size='200 20'><sprite name='Bar'/><sprite name='Thumb' size='20 20'/></slider>");
  Slider& slider = *node->get<Slider>();
  std::vector<float> changes;
  slider.onChange(Callback<float>([&](float value) { changes.push_back(value); }));
  slider.value(0.5F);
  slider.value(0.5F);
  EXPECT_EQ(node->child("Thumb")->position().x, 0);
  slider.value(1.2F);
  // The thumb is 20 wide and stays inside the 200 of the slider, so its middle goes from -90 to
  // 90.
  EXPECT_EQ(node->child("Thumb")->position().x, 90);
  EXPECT_EQ(node->child("Bar")->get<Sprite>()->fill(), 1);
  EXPECT_EQ(changes, (std::vector{0.5F, 1.2F}));
}

TEST_F(WidgetsTest, TogglesOfAGroupTakeTurnsAndShowTheirObjects) {
  const Handle<Node> page = make(
      "<node><toggle name='a' group='1' on='true' shown='A'/><toggle name='b' group='1' shown='B'/>"
      "<node name='A'/><node name='B'/></node>");
  const auto toggle = [&](const char* name) { return page->child(name)->get<Toggle>(); };
  EXPECT_TRUE(page->child("A")->active());
  EXPECT_FALSE(page->child("B")->active());
  // The callbacks are added after the page is made, so the state at the start is not in here.
  std::string edges;
  for (const char* name : {"a", "b"})
    toggle(name)->onChange(
        Callback<bool>([&, name](bool on) { edges += name + std::to_string(on); }));
  toggle("b")->on(true);
  // The old one goes off before the new one comes on. A listener never hears of two that are on at
  // once.
  EXPECT_EQ(edges, "a0b1");
  EXPECT_FALSE(page->child("A")->active());
  // A click on the one that is on must not turn it off, or the group would have none.
  toggle("b")->onClick();
  EXPECT_TRUE(toggle("b")->on()) << "one stays on";
}

// The limit counts characters, not bytes: two Chinese ones and the three of "[-]" make five, and
// the rest is dropped. What looks like markup stays as typed.
TEST_F(WidgetsTest, InputsAreEditedByCharacter) {
  const Handle<Node> node = make("<input size='400 60' placeholder='名字' limit='5'/>");
  Input& input = *node->get<Input>();
  const Handle<Label> label = node->child("Label")->get<Label>();
  std::string last;
  input.onChange(Callback<const std::string&>([&](const std::string& text) { last = text; }));
  EXPECT_EQ(label->text(), "名字");
  input.selected(true);
  app.touches().type("阿虎[-]很长");
  EXPECT_EQ(input.text(), "阿虎[-]");
  EXPECT_EQ(label->lineCount(), 1);
  // Two characters go from the end, then the cursor steps over the bracket and the third Backspace
  // takes the one before it.
  for (const char* key : {"Backspace", "Backspace", "Left", "Backspace"}) app.touches().key(key);
  EXPECT_EQ(last, "阿[");
  input.composing("hu");
  // Unfinished input is shown at the cursor, which stands before the bracket.
  EXPECT_EQ(label->text(), "阿hu[");
  input.composing("");
  input.append("1");
  // append() writes at the end, not at the cursor, which is still in the middle.
  EXPECT_EQ(input.text(), "阿[1");
}

TEST_F(WidgetsTest, WhatIsSeenInAFieldIsWhatItHolds) {
  // Here the limit is in bytes. A Chinese character takes three in UTF-8, so 12 bytes hold four of
  // the six typed below, and none is cut in half.
  const Handle<Node> node = make("<input size='400 60' bytes='12'/>");
  Input& input = *node->get<Input>();
  input.selected(true);
  input.composing("cao");
  input.selected(false);
  EXPECT_EQ(input.text(), "cao") << "the input method had not finished it";
  input.text("");
  input.selected(true);
  input.composing("cao cao");
  input.selected(false);
  // The space was put between the syllables by the input method, so it is left out when the field
  // takes over what was not finished.
  EXPECT_EQ(input.text(), "caocao") << "the keys that were pressed";
  // Line ends and the space without width are dropped; the wide space and the tab become ordinary
  // ones. A field thus holds no character that can't be told from what is seen.
  const std::pair<const char*, const char*> typed[] = {
      {"曹\u200b操\n", "曹操"}, {"曹\u3000操\t", "曹 操 "}, {"曹操曹操曹操", "曹操曹操"}};
  for (const auto& [text, kept] : typed) {
    input.text("");
    app.touches().select(node);
    app.touches().type(text);
    EXPECT_EQ(input.text(), kept);
  }
}

TEST_F(WidgetsTest, PartsOfAnInputAreSelectedAndCopied) {
  const Handle<Node> both = make(
      "<node><input name='a' size='400 60'/><input name='b' size='400 60' pos='0 -200'"
      " secret='true'/></node>");
  Input& input = *both->child("a")->get<Input>();
  // Gives back the text of whichever field has the keyboard, so the same helper serves both. One
  // of them must be selected.
  const auto press = [&](std::initializer_list<const char*> keys) {
    for (const char* key : keys) app.touches().key(key);
    return app.touches().selected()->get<Input>()->text();
  };
  input.suggest("曹操");
  app.touches().tap({0, 0});
  app.touches().type("曹孟德");
  EXPECT_EQ(input.text(), "曹孟德") << "in the place of what was suggested";
  // Copies the first character and puts it at the end.
  EXPECT_EQ(press({"Home", "Shift+Right", "Ctrl+C", "End", "Ctrl+V"}), "曹孟德曹");
  EXPECT_EQ(press({"Shift+Left", "Shift+Left", "Backspace"}), "曹孟");
  app.touches().press({-180, 0});
  // 32 pixels are more than the 12 that a tap may move, so this selects. The release far right of
  // the text takes in all of it.
  app.touches().move({-180 + 32, 0});
  app.touches().release({180, 0});
  EXPECT_EQ(press({"Ctrl+X"}), "");
  EXPECT_EQ(app.device().clipboard(), "曹孟");

  app.touches().tap({0, -200});
  app.touches().type("pw");
  // A secret field gives nothing away: cutting neither empties it nor changes the clipboard, which
  // still holds the text of the other field.
  EXPECT_EQ(press({"Ctrl+A", "Ctrl+X"}), "pw");
  EXPECT_EQ(app.device().clipboard(), "曹孟");
}

// Nobody sees there what an input method has made of the keys.
TEST_F(WidgetsTest, SecretFieldsHoldTheKeysThatWerePressed) {
  const Handle<Node> node = make("<input size='400 60' secret='true'/>");
  Input& input = *node->get<Input>();
  int refused = 0;
  app.touches().onRefused([&] { ++refused; });
  const auto composed = [&](std::initializer_list<const char*> steps) {
    input.text("");
    input.selected(true);
    // Each step replaces the one before it, as an input method sends them. Losing the selection is
    // what ends the composing.
    for (const char* step : steps) input.composing(step);
    input.selected(false);
    return input.text();
  };
  EXPECT_EQ(composed({"m", "mi", "mi m", "mi ma"}), "mima");
  EXPECT_EQ(node->child("Label")->get<Label>()->text(), "●●●●");
  EXPECT_EQ(refused, 0);
  // The last step holds characters that no key gives, so nothing is kept, not even the "m" from
  // before.
  EXPECT_EQ(composed({"m", "密", "密码"}), "");
  EXPECT_EQ(refused, 1) << "once for all that was composed";
  input.selected(true);
  app.touches().type("密码 a b");
  // Typed spaces stay, unlike those of an input method, since somebody pressed them.
  EXPECT_EQ(input.text(), " a b");
  EXPECT_EQ(refused, 2);
  // Text set by code is not filtered, so an old password with such characters can still be filled
  // in.
  input.text("密码");
  EXPECT_EQ(input.text(), "密码") << "one of earlier days is still right";
}

// A hidden child takes no cell, so the third visible one begins the second line. In the table each
// sprite has 5 around it: the first has its middle at 5 + 50 = 55 and 5 + 20 = 25 down, its row is
// 50 high, and the second lies 50 + 5 + 10 = 65 down.
TEST_F(WidgetsTest, LayoutsLeaveOutHiddenChildren) {
  const Handle<Node> node = make(
      "<node><grid name='g' cell='100 50' perLine='2' pivot='top'>"
      "<node/><node hidden='true'/><node/><node/></grid>"
      "<table name='t' padding='5 5'><sprite size='100 40'/><sprite size='60 20'/></table></node>");
  const auto places = [&](const char* name) {
    std::vector<Vec2> all;
    for (const Handle<Node>& child : node->child(name)->children())
      if (child->active()) all.push_back(child->position().xy());
    return all;
  };
  EXPECT_EQ(places("g"), (std::vector<Vec2>{{-50, 0}, {50, 0}, {-50, -50}}));
  EXPECT_EQ(places("t"), (std::vector<Vec2>{{55, -25}, {35, -65}}));
  EXPECT_EQ(node->child("t")->get<Table>()->size(), Vec2(110, 80));
}

// The window reaches from -50 to 50 across and from -70 to 30 upright. Contents that fit are
// brought inside by the shortest way: a right edge at 60 needs -10. Contents larger than the
// window need only leave no gap at either end.
TEST_F(WidgetsTest, PanelsTellHowFarContentsAreOut) {
  Panel& panel = app.world().root().addChild("x")->add<Panel>();
  panel.clipSize({100, 100});
  panel.clipOffset({0, -20});
  const struct {
    Rect bounds;
    Vec2 offset;
  } cases[] = {
      {{-10, -30, 10, 10}, {0, 0}},    {{40, 20, 60, 40}, {-10, -10}},
      {{-50, -200, 50, 30}, {0, 0}},    // larger: fills the window
      {{-50, -200, 50, 10}, {0, 20}},   // larger, its start was pulled down
      {{-50, -60, 50, 100}, {0, -10}},  // larger, pulled up past its end
  };
  for (const auto& test : cases) EXPECT_EQ(panel.offsetToFit(test.bounds), test.offset);
}

struct ScrollTest : test::AppTest {
  // Ten rows of 50 in a window of 200, with a scroll bar.
  Handle<Node> node = make(
      "<node><slider name='Bar' vertical='true' size='20 200'><sprite name='Thumb'/></slider>"
      "<scroll name='List' size='100 200' verticalBar='Bar'><grid cell='100 50' perLine='1'/>"
      "</scroll></node>");
  // These members are taken from one another, so they must stay in this order: the node, its view,
  // then the panel.
  ScrollView& view = *node->child("List")->get<ScrollView>();
  Panel& panel = *view.node().get<Panel>();
  Slider& bar = *node->child("Bar")->get<Slider>();
  int moved = 0, finished = 0, stopped = 0;

  ScrollTest() {
    const Handle<Node> grid = view.node().child(0);
    for (int i = 0; i < 10; ++i) grid->addChild("row")->add<Sprite>().size({100, 50});
    grid->get<Grid>()->layOut();
    // After the rows have their places, since the start of the list depends on its contents.
    view.reset();
    panel.onClipMoved(Callback<>([this] { ++moved; }));
    view.onDragFinished(Callback<>([this] { ++finished; }));
    view.onStoppedMoving(Callback<>([this] { ++stopped; }));
  }
  // How much of the list lies above the window: 0 at its start, 300 at its end, as 500 of rows
  // pass through 200, and less than 0 when it is pulled down past its start.
  float hiddenAbove() const { return view.contentBounds().top - panel.clipRect().top; }
  void drag(float way) {
    app.touches().press({0, 0});
    // In ten steps with a turn after each, as a finger moves. The view can follow and has a speed
    // when it is let go.
    for (int i = 1; i <= 10; ++i) {
      app.touches().move({0, way * static_cast<float>(i) / 10});
      app.turn(0.02);
    }
    app.touches().release({0, way});
  }
};

TEST_F(ScrollTest, MovesByCodeAndByItsBarWithTheWindowStandingStill) {
  const Vec3 corner = panel.worldCorners()[0];
  EXPECT_EQ(hiddenAbove(), 0);
  view.moveBy({0, 150});
  EXPECT_EQ(moved, 1);
  EXPECT_EQ(hiddenAbove(), 150);
  // 150 of the 300 that can be hidden.
  EXPECT_FLOAT_EQ(bar.value(), 0.5F);
  bar.value(1);
  // One move for one change. The view and its bar set each other, and that must not echo as a
  // second move.
  EXPECT_EQ(moved, 2);
  EXPECT_EQ(hiddenAbove(), 300);
  // The node and the clip offset move against each other, so the window stays where it is on the
  // screen.
  EXPECT_EQ(panel.worldCorners()[0], corner);
  view.moveBy({0, 80});
  view.restrictAtOnce();
  EXPECT_EQ(hiddenAbove(), 300);
  view.reset();
  EXPECT_EQ(bar.value(), 0);
}

// Five rows are 250 high in a window of 200. The third is in sight from the start, so nothing
// moves; the fifth needs 50, which lifts the first row from 100 to 150.
TEST_F(ScrollTest, AListThatIsNewBeginsWithItsFirstRowWhicheverIsWanted) {
  const Handle<Node> made =
      make("<scroll size='100 200'><grid cell='100 50' perLine='1'/></scroll>");
  const Handle<Node> grid = made->child(0);
  for (int i = 0; i < 5; ++i) grid->addChild("row")->add<Sprite>().size({100, 50});
  grid->get<Grid>()->layOut();
  const auto top = [&] { return grid->child(0)->get<Sprite>()->worldRect().top; };
  bringInSight(*grid->child(2));
  EXPECT_EQ(top(), 100);
  bringInSight(*grid->child(4));
  EXPECT_EQ(top(), 150) << "no further than it takes";
}

TEST_F(ScrollTest, TheWheelAlsoMovesWhatLiesALittleOutside) {
  // A hair before the start, as rounding may leave it. That must not hold back the wheel.
  view.moveBy({0, -0.01F});
  view.scroll(-2);
  app.turns(2);
  // One step of the wheel moves the list by about 100.
  EXPECT_NEAR(hiddenAbove(), 200, 5);
  EXPECT_FALSE(view.atEnd());
  view.scroll(-9);
  app.turns(2);
  // Nine steps would go far past the end, but the list stops there.
  EXPECT_TRUE(view.atEnd());
}

TEST_F(ScrollTest, GoesOnAfterADragAndComesBackFromOutside) {
  drag(60);
  EXPECT_EQ(finished, 1);
  const float atRelease = hiddenAbove();
  EXPECT_NEAR(atRelease, 48, 0.1) << "the first 12 pixels tell a drag from a tap";
  app.turns(2);
  // It glides on with the speed of the finger and reports its stop once.
  EXPECT_GT(hiddenAbove(), atRelease + 20);
  EXPECT_EQ(stopped, 1);
  drag(-900);
  EXPECT_LT(hiddenAbove(), -20) << "follows the finger past its start";
  app.turns(2);
  EXPECT_NEAR(hiddenAbove(), 0, 0.5);
  EXPECT_EQ(stopped, 2);
  view.scroll(-1);
  app.turns(2);
  EXPECT_NEAR(hiddenAbove(), 100, 2);
  view.enabled(false);
  drag(100);
  // A view that is turned off takes no drag, so the count stays at two.
  EXPECT_EQ(finished, 2);
}

// Ten objects stand for 10000 rows. They are put in place again whenever the clip moves, so the
// list works only if that callback comes for movement by the bar, by a finger and by springing
// back alike.
TEST_F(ScrollTest, ARecycledListLivesOnTheClipMovedCallback) {
  constexpr int kRows = 10000, kHeight = 50;
  const Handle<Node> grid = view.node().child(0);
  // Each object shows the row nearest to the window's middle that it can stand for.
  const auto place = [&] {
    const int count = grid->childCount();
    // The row in the middle, less half of the objects, kept within the list at both ends. With the
    // clip offset at -1000 the middle is row 20 and the first is 15.
    const int first =
        std::clamp(static_cast<int>(-panel.clipOffset().y / kHeight) - count / 2, 0, kRows - count);
    for (int row = first; row < first + count; ++row)
      grid->child(row % count)->position(Vec2{0, -static_cast<float>(row * kHeight)});
  };
  panel.onClipMoved(Callback<>(place));
  // Ten objects can't tell the length of the list, so it is set by hand. Row 0 has its middle at
  // 0, which puts the upper edge at 25.
  view.contentBounds(Rect{-50, kHeight / 2 - kRows * kHeight, 50, kHeight / 2});
  bar.value(0.5F);
  EXPECT_NEAR(hiddenAbove(), kRows * kHeight / 2, 200);
  const auto rowInTheMiddle = [&] {
    for (const Handle<Node>& row : grid->children())
      if (row->get<Sprite>()->worldRect().contains({0, 0})) return true;
    return false;
  };
  EXPECT_TRUE(rowInTheMiddle());
  bar.value(1);
  // Pulls past the end, from where the list has to come back to its last row.
  drag(400);
  app.turns(2);
  EXPECT_NEAR(hiddenAbove(), kRows * kHeight - 200, 1);
  EXPECT_TRUE(rowInTheMiddle());
}

}  // namespace
