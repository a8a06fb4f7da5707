// Which object a touch reaches, and what it hears of it.
#include "engine/ui/touch.h"

#include <SDL.h>

#include "engine/ui/panel.h"
#include "support/app_test.h"

using namespace engine;

namespace {

// One log shared by every Ear, because the handlers are made from markup by class name and no test
// can hand them a place to write to. It keeps its contents until after() clears it.
std::string heard;

// Notes what its object hears: "a+" pressed, "a-" released, "a!" clicked...
struct Ear : TouchTaker {
  // Set from markup with fails='true'. It touches onPress alone, so clicks, drags and keys of the
  // same object still run normally.
  bool fails = false;
  FIELDS(fails)

  void note(std::string_view what) { heard.append(name()).append(what).append(" "); }
  void onPress(bool pressed) override {
    // Noted before the throw, so the log shows that a failing handler was reached.
    note(pressed ? "+" : "-");
    if (fails) throw std::runtime_error("坏了");
  }
  void onClick() override { note("!"); }
  void onDoubleClick() override { note("!!"); }
  void onHover(bool over) override { note(over ? "(" : ")"); }
  void onDragStart() override { note(">"); }
  void onDragEnd() override { note("<"); }
  // The two-party events start with a space, so that b hearing of a reads "b over a " and not
  // "bover a ".
  void onDragOver(Node& dragged) override { note(" over " + dragged.name()); }
  void onDragOut(Node& dragged) override { note(" out " + dragged.name()); }
  void onDrop(Node& dragged) override { note(" gets " + dragged.name()); }
  void onKey(const KeyName& key) override { note(" " + key); }
  void onTooltip(bool show) override { note(show ? "?" : "."); }
};

struct TouchTest : test::AppTest {
  TouchTest() { app.types().add<Ear>("Ear"); }
  Touches& touches() { return app.touches(); }
  // Turns "no object there" into an empty string, so that a miss can be compared like any other
  // name.
  std::string at(Vec2 point) {
    const Handle<Node> node = touches().objectAt(point);
    return node ? node->name() : "";
  }
  // What is heard from now on, without hovering.
  std::string after(const std::function<void()>& what) {
    // Hover events are written to the same log. Tests therefore move the pointer to its place
    // before they call this, and the "a(" that causes is thrown away here.
    heard.clear();
    what();
    return heard;
  }
};

// Each case sends one raw SDL key event and asks for it by name. Left and right modifiers give the
// same name, Shift is left out of the name for the keypad's Enter, and Num Lock and Caps Lock
// don't count as held keys.
TEST_F(TouchTest, KeysHeldWithOthersAreNotTheSame) {
  const struct {
    SDL_Keycode key;
    int held;
    const char* name;
  } cases[] = {{SDLK_SPACE, KMOD_NONE, "Space"},           {SDLK_SPACE, KMOD_LCTRL, "Ctrl+Space"},
               {SDLK_SPACE, KMOD_RSHIFT, "Shift+Space"},   {SDLK_w, KMOD_LALT, "Alt+W"},
               {SDLK_KP_ENTER, KMOD_LSHIFT, "Return"},     {SDLK_LEFT, KMOD_SHIFT, "Shift+Left"},
               {SDLK_SPACE, KMOD_NUM | KMOD_CAPS, "Space"}};
  for (const auto& test : cases) {
    SDL_Event event{};
    event.type = SDL_KEYDOWN;
    event.key.keysym.sym = test.key;
    event.key.keysym.mod = static_cast<uint16_t>(test.held);
    touches().event(event);
    EXPECT_TRUE(touches().keyPressed(test.name)) << test.name;
    // Ctrl+Space must not also pass for plain Space, or a shortcut would set off whatever the bare
    // key does.
    EXPECT_EQ(touches().keyPressed("Space"), test.name == std::string("Space"));
    // A press lasts until the next frame(). What follows shows that an automatic repeat of a key
    // still held down does not count as a new one.
    touches().frame();
    event.key.repeat = 1;
    touches().event(event);
    EXPECT_FALSE(touches().keyPressed(test.name)) << "it is still held";
  }
}

// The input names its button with button='go'. Return acts for a finger on that button, so it must
// do nothing while a finger could not get through to the field.
TEST_F(TouchTest, ReturnPressesTheButtonOfAFieldWhenAFingerCould) {
  const Handle<Node> page = make(
      "<node><input name='field' size='100 40' button='go'/>"
      "<touch class='Ear' name='go' size='100 40' pos='200 0'/>"
      "<touch name='mask' size='900 900' depth='9' hidden='true'/></node>");
  const Handle<Input> field = page->child("field")->get<Input>();
  field->selected(true);
  // The button hears a bare click, without the "+" and "-" of a real touch.
  EXPECT_EQ(after([&] { touches().key("Return"); }), "go! ");
  EXPECT_TRUE(field->selected());
  // At depth 9 and 900 by 900 the mask covers both the field and its button.
  page->child("mask")->active(true);
  EXPECT_EQ(after([&] { touches().key("Return"); }), "");
  EXPECT_FALSE(field->selected()) << "something lies above it";
  // This lands on the mask, at the very place of the field. It must not make the field lose its
  // claim to the keyboard, which comes back once the mask has gone.
  touches().tap({0, 0});
  page->child("mask")->active(false);
  touches().frame();
  EXPECT_TRUE(field->selected()) << "that has gone";
  touches().tap({200, 0});
  EXPECT_TRUE(field->selected()) << "its own button leaves it the keyboard";
  // Nothing lies at this point: the field reaches up to 20 and the mask is hidden again. A tap
  // into the void is what ends the selection.
  touches().tap({0, 300});
  touches().frame();
  EXPECT_FALSE(field->selected());
  field->selected(true);
  // Hiding the parent is enough, though the field itself was not changed.
  page->active(false);
  touches().frame();
  EXPECT_FALSE(touches().selected()) << "nobody sees it any more";
}

// keyPressed() tells that a key went down, commandPressed() that it may be taken as a command.
// While a field has the keyboard, Space is a character and the second must say no.
TEST_F(TouchTest, KeysAreNoCommandsWhereSomebodyWrites) {
  const Handle<Node> field = make("<input size='100 40' class='ready'/>");
  EXPECT_EQ(touches().selected(), field) << "as soon as it is seen";
  touches().key("Space");
  EXPECT_TRUE(touches().keyPressed("Space"));
  EXPECT_FALSE(touches().commandPressed("Space"));
  EXPECT_TRUE(touches().canWrite());
  const Handle<Node> mask = make("<touch size='900 900' depth='9'/>");
  // Ends the first Space, so that the answers below belong to the second one.
  touches().frame();
  touches().key("Space");
  EXPECT_TRUE(touches().commandPressed("Space"));
  EXPECT_FALSE(touches().canWrite());
  // Asked on behalf of the mask itself the answer is yes, since nothing lies above it.
  EXPECT_TRUE(touches().canWrite(mask.get()));
}

// The order follows the places on the screen, from top to bottom and then from left to right, not
// the order in the markup. The hidden field and the one under the window are passed over, and both
// ends join: after low comes left, and Shift+Tab leads from left back to low.
TEST_F(TouchTest, TabGoesFromFieldToField) {
  make(
      "<node>"
      "<input name='low' size='100 40' pos='0 -100'/>"
      "<input name='right' size='100 40' pos='200 100'/>"
      "<input name='left' size='100 40' pos='0 100'/>"
      "<input name='hidden' size='100 40' pos='0 200' hidden='true'/>"
      "<input name='covered' size='100 40' pos='0 -200'/>"
      "<touch name='window' size='300 60' pos='0 -200' depth='9'/>"
      "</node>");
  std::string order;
  for (const char* key : {"Tab", "Tab", "Tab", "Tab", "Shift+Tab", "Shift+Tab"}) {
    touches().key(key);
    order += touches().selected()->name() + " ";
  }
  EXPECT_EQ(order, "left right low left low right ");
}

// An object in a higher panel wins over one in a lower panel; within a panel the depth decides.
// The card has no size of its own and is hit through its sprite.
TEST_F(TouchTest, TheTopmostObjectGetsTheTouchAlone) {
  make(
      "<node>"
      "<touch name='low' size='300 300' depth='1'/>"
      "<touch name='high' size='100 100' depth='2'/>"
      "<touch name='hidden' size='100 100' depth='9' hidden='true'/>"
      "<panel depth='1'><node name='card' class='Ear'><sprite size='50 50' pos='100 0'/></node>"
      "</panel>"
      "<panel depth='2' size='60 60' pos='0 -120'><button name='clipped' size='300 20'/></panel>"
      "</node>");
  EXPECT_EQ(at({0, 0}), "high");
  // The object high ends 50 from the middle, so this point belongs to low, which reaches 150.
  EXPECT_EQ(at({0, 100}), "low");
  EXPECT_EQ(at({100, 0}), "card") << "covers what is below it";
  EXPECT_EQ(at({0, -120}), "clipped");
  // The button is 300 wide and would reach this point, but its panel shows only 30 to each side of
  // the middle.
  EXPECT_EQ(at({100, -120}), "low") << "the button is clipped there";
  EXPECT_EQ(at({500, 0}), "");
  // As deep as low but made later, and it must win over it. The card stays on top, though the mask
  // covers its place too.
  make("<node><touch name='mask' size='1920 1080' depth='1'/></node>");
  EXPECT_EQ(at({0, 100}), "mask");
  EXPECT_EQ(at({100, 0}), "card") << "its panel is higher";
}

// Up to 12 pixels of movement a touch is still a tap; at 13 it becomes a drag. The second tap in a
// row adds a double click, and the third click after that does not add another.
TEST_F(TouchTest, AReleaseReachesWhatWasPressedAndADragIsNoClick) {
  make("<node><touch name='a' class='Ear'/><touch name='b' class='Ear' pos='200 0'/></node>");
  touches().move({0, 0});
  EXPECT_EQ(after([&] { touches().tap({0, 0}); }), "a+ a- a! ");
  EXPECT_EQ(after([&] { touches().tap({0, 0}); }), "a+ a- a! a!! ");
  EXPECT_EQ(after([&] {
              touches().press({0, 0});
              touches().move({12, 0});
              touches().release({12, 0});
            }),
            "a+ a- a! ");
  EXPECT_EQ(after([&] {
              touches().press({0, 0});
              touches().move({13, 0});
              touches().move({200, 0});
              touches().release({200, 0});
            }),
            "a+ a> b over a a- b gets a a< ");
}

// As somebody does who changes to another program with a finger on the button.
TEST_F(TouchTest, ATouchEndsWithoutAClickOrADropWhenTheWindowLosesTheKeyboard) {
  make("<node><touch name='a' class='Ear'/><touch name='b' class='Ear' pos='200 0'/></node>");
  // SDL reports the lost keyboard as a window event; no release of the finger need follow it.
  SDL_Event event{.type = SDL_WINDOWEVENT};
  event.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
  touches().move({0, 0});
  EXPECT_EQ(after([&] {
              touches().press({0, 0});
              touches().event(event);
              // The late release finds no touch any more and must add nothing.
              touches().release({0, 0});
            }),
            "a+ a- ");
  // The same in the middle of a drag: b hears that a has left, not that it gets it, and a still
  // hears both its release and the end of its drag.
  EXPECT_EQ(after([&] {
              touches().press({0, 0});
              touches().move({200, 0});
              touches().event(event);
              touches().move({0, 0});
            }),
            "a+ a> b over a b out a a- a< ");
}

TEST_F(TouchTest, AFailingHandlerIsLoggedAndTheOthersHearAllTheSame) {
  // Naming the class twice puts two handlers on one object, so each event is noted twice.
  make("<node><touch name='a' class='Ear Ear' fails='true'/></node>");
  touches().move({0, 0});
  EXPECT_EQ(after([&] { touches().tap({0, 0}); }), "a+ a+ a- a- a! a! ");
  EXPECT_EQ(log.count("Ear (a"), 2);
}

// Leaving closes the tooltip before the hover ends, and the old object hears its end before the
// new one its start. Later keys go to the object tapped last.
TEST_F(TouchTest, HoverTooltipAndKeysFollowThePointer) {
  make("<node><touch name='a' class='Ear'/><touch name='b' class='Ear' pos='200 0'/></node>");
  EXPECT_EQ(after([&] {
              touches().move({0, 0});
              // Gives the pointer time to rest, which the tooltip waits for.
              app.turns(1);
              touches().move({200, 0});
            }),
            "a( a? a. a) b( ");
  touches().tap({200, 0});
  EXPECT_EQ(after([&] { touches().key("Escape"); }), "b Escape ");
  EXPECT_TRUE(touches().keyPressed("Escape"));
  app.turn(0.02);
  EXPECT_FALSE(touches().keyPressed("Escape"));
}

TEST_F(TouchTest, DisabledButtonsTakeNoTouch) {
  const Handle<Node> node = make("<button name='a' enabled='false'/>");
  EXPECT_EQ(at({0, 0}), "");
  node->get<Button>()->enabled(true);
  EXPECT_EQ(at({0, 0}), node->name());
}

// Both drags begin at the same point, inside the row. The sideways one moves the row, and the
// upright one has to pass it by and reach the view around it.
TEST_F(TouchTest, DragsGoToTheScrollViewThatMovesThatWay) {
  const Handle<Node> node = make(
      "<scroll size='400 400'><scroll name='row' way='horizontal' size='400 100'>"
      "<button name='a' size='800 100'/></scroll><sprite size='400 900'/></scroll>");
  ScrollView& outer = *node->get<ScrollView>();
  ScrollView& inner = *node->child("row")->get<ScrollView>();
  const auto drag = [&](Vec2 way) {
    touches().press({0, 0});
    touches().move(way);
    touches().release(way);
  };
  // Scrolling shifts the node of the view itself, so the positions tell which view took the drag.
  const Vec3 outerStart = outer.node().position(), innerStart = inner.node().position();
  drag({-30, 5});
  EXPECT_NE(inner.node().position(), innerStart);
  EXPECT_EQ(outer.node().position(), outerStart);
  drag({0, 30});
  EXPECT_NE(outer.node().position(), outerStart);
}

TEST_F(TouchTest, AClickBetweenTheThingsOfAListReachesWhatLiesBehindIt) {
  make(
      "<node><sprite name='a' size='900 900' class='Ear'/><scroll size='400 400'>"
      "<sprite name='b' size='100 100' class='Ear'/></scroll></node>");
  const auto clickAt = [&](Vec2 point) {
    // Done before after() begins, so the hovering it causes is not in the result.
    touches().move(point);
    return after([&] {
      touches().press(point);
      touches().release(point);
    });
  };
  // This point is within the scroll view, which reaches 200, but beside b, which ends at 50. What
  // lies behind hears the click without a press or a release.
  EXPECT_EQ(clickAt({150, 0}), "a! ");
  EXPECT_EQ(clickAt({0, 0}), "b+ b- b! ");
}

}  // namespace
