// Objects, hooks, waits, templates and scene changes.
#include "support/app_test.h"

using namespace engine;

namespace {

// Hook calls in the order they happened, written as "name.hook". Probe adds to it and each
// SceneTest starts by clearing it. Being global, it can still be read after the components that
// wrote to it are gone.
std::vector<std::string> calls;

// Notes the hooks it receives, and has one field of each sort that templates fill: a reference, a
// list of references and a number.
struct Probe : Component {
  Handle<Node> target;
  std::vector<Handle<Label>> labels;
  int number = 0;
  FIELDS(target, labels, number)

  void note(const std::string& hook) { calls.push_back(name() + "." + hook); }
  void onCreate() override { note("create"); }
  void onStart() override { note("start"); }
  void onShow() override { note("show"); }
  void onHide() override { note("hide"); }
  void onDestroy() override { note("destroy"); }
};

// Counts before it throws, so steps tells how often the hook was called although no call ends
// normally.
struct Thrower : Component {
  int steps = 0;
  void onStep() override {
    ++steps;
    throw std::runtime_error("坏了");
  }
};

struct Lister : Component, ListedObjects {};

struct SceneTest : test::AppTest {
  SceneTest() {
    calls.clear();
    app.types().add<Probe>("Probe");
    app.types().add<Lister>("Lister");
  }
  Node& root() { return app.world().root(); }
};

TEST_F(SceneTest, HooksRunInOrderAlsoOnHiddenObjects) {
  const Handle<Node> made =
      make("<node name='a' class='Probe'><node name='b' class='Probe' hidden='true'/></node>");
  // Children are created before their parent. The hidden b gets its creation hook but is not
  // shown, and make() returns a copy, as the name tells.
  EXPECT_EQ(calls, (std::vector<std::string>{"b.create", "a(copy).create", "a(copy).show"}));
  calls.clear();
  app.turn(0.02);
  made->child("b")->active(true);
  app.turn(0.02);
  made->active(false);
  // Showing happens at once, starting only in the next turn. That is why b, shown later, starts a
  // turn after its parent. Hiding reaches the parent first.
  EXPECT_EQ(calls, (std::vector<std::string>{"a(copy).start", "b.show", "b.start", "a(copy).hide",
                                             "b.hide"}));
}

TEST_F(SceneTest, OneThatGoesInItsCreationHookTakesNoHookFromTheNext) {
  struct Leaver : Component {
    // Removes a node while its siblings are being created; b, which comes after it, must not be
    // skipped.
    void onCreate() override { node().destroy(); }
  };
  app.types().add<Leaver>("Leaver");
  make("<node><node class='Leaver'/><node name='b' class='Probe'/></node>");
  EXPECT_EQ(calls, (std::vector<std::string>{"b.create", "b.show"}));
}

TEST_F(SceneTest, OneThatGoesWhenItIsShownOrHiddenTakesNoHookFromTheNext) {
  struct LeavesShown : Component {
    void onShow() override { node().destroy(); }
  };
  struct LeavesHidden : Component {
    void onHide() override { node().destroy(); }
  };
  app.types().add<LeavesShown>("LeavesShown");
  app.types().add<LeavesHidden>("LeavesHidden");
  // In the first round active(false) hides the nodes, in the second destroy() does it. Either way
  // b must get the same three hooks, although a sibling before it leaves in the middle of showing
  // or hiding.
  for (const bool isHiddenFirst : {true, false}) {
    const Handle<Node> made = make(
        "<node hidden='true'><node class='LeavesShown'/><node class='LeavesHidden'/>"
        "<node name='b' class='Probe'/></node>");
    calls.clear();
    made->active(true);
    if (isHiddenFirst) made->active(false);
    made->destroy();
    EXPECT_EQ(calls, (std::vector<std::string>{"b.show", "b.hide", "b.destroy"}));
  }
}

TEST_F(SceneTest, DestroyedObjectsReadAsNoneAtOnceAndMayStillRun) {
  const Handle<Node> node = root().addChild("x");
  const Handle<Node> child = node->addChild("y");
  const Handle<Probe> probe = &child->add<Probe>();
  int after = 0;
  // Destroys the node that owns the running wait. The callback has to finish, which makes after 1,
  // while the wait of 0.1 goes with its component and would otherwise make it 2.
  probe->after(0, Callback<>(probe.get(), [&] {
                 node->destroy();
                 ++after;
               }));
  probe->after(0.1, Callback<>([&] { ++after; }));
  app.turns(0.5);
  EXPECT_EQ(after, 1) << "waits end with their component";
  EXPECT_FALSE(node || child || probe);
  EXPECT_FALSE(app.world().find("y"));
  // Using a handle to something gone raises an error instead of reaching a dead object.
  EXPECT_THROW(child->name(), GoneError);
}

TEST_F(SceneTest, CopiesPointIntoThemselves) {
  const Handle<Node> made = make(
      "<node class='Probe Lister' number='7'>"
      "  <label field='labels' text='甲'/><node id='in' field='target'/>"
      "</node>");
  const Handle<Node> copy = made->copyTo(root());
  const Handle<Probe> probe = copy->get<Probe>();
  EXPECT_EQ(probe->number, 7);
  // The references must lead to the copy's own children. Pointing at those of the original would
  // look right until one of the two changed or went.
  EXPECT_EQ(probe->target, copy->child("in"));
  EXPECT_EQ(probe->labels.at(0)->text(), "甲");
  EXPECT_EQ(probe->labels.at(0)->node().parent(), copy);
  EXPECT_EQ(copy->get<Lister>()->listed, std::vector{copy->child("in")});
  EXPECT_NE(copy->name(), made->name());
}

TEST_F(SceneTest, IncludesReplaceTheirParameters) {
  app.templates().add("frame", "<node><label name='Title' text='$title'/></node>");
  const Handle<Node> made = make(
      "<node><include path='frame' name='Top' pos='3 4' param:title='商店'><node name='More'/>"
      "</include></node>");
  // The path starts at Top, the name given in the include, which replaces that of the template's
  // root; More, written inside the include, becomes its child.
  EXPECT_EQ(made->find("Top/Title")->get<Label>()->text(), "商店");
  EXPECT_EQ(made->child("Top")->position(), Vec3(3, 4));
  EXPECT_TRUE(made->find("Top/More"));
}

TEST_F(SceneTest, IncludesHaveDefaultsAndFitTheirSize) {
  app.templates().add("tab",
                      "<toggle size='200 60' param:text='页签' param:textSize='30' shown='On'>"
                      "<node name='On' at='top-right' pos='-5 -5'/>"
                      "<label name='Text' text='$text' font='$textSize' fit='-20 0'/></toggle>");
  const Handle<Node> made = make(
      "<node><include path='tab' name='A'/>"
      "<include path='tab' name='B' size='300 60' param:text='武将'/></node>");
  EXPECT_EQ(made->find("A/Text")->get<Label>()->text(), "页签");
  EXPECT_EQ(made->find("B/Text")->get<Label>()->text(), "武将");
  EXPECT_EQ(made->find("B/Text")->get<Label>()->font(), 30);
  // B is 300 wide and the fit takes 20 off, which leaves 280 by 60. The font stays at 30 because
  // only the text was given anew.
  EXPECT_EQ(made->find("B/Text")->get<Label>()->size(), (Vec2{280, 60}));
  // Positions count from the middle: the top right corner of 200 by 60 is (100, 30), and -5 -5
  // makes it (95, 25). For B, 300 wide, the corner is (150, 30), hence (145, 25).
  EXPECT_EQ(made->find("A/On")->position(), Vec3(95, 25));
  EXPECT_EQ(made->find("B/On")->position(), Vec3(145, 25));
  // Each include has its own toggle and its own On, so switching B must leave A alone.
  made->child("B")->get<Toggle>()->on(true);
  EXPECT_TRUE(made->find("B/On")->active());
  EXPECT_FALSE(made->find("A/On")->active());
  EXPECT_TRUE(app.templates().faults().empty());
}

TEST_F(SceneTest, TemplateFaultsAreNamedWithTheirLine) {
  make(
      "<node>\n<label size='wide'/>\n<node class='Nothing'/><node field='absent'/>\n"
      "<include path='missing'/></node>");
  std::vector<int> lines;
  for (const TemplateFault& fault : app.templates().faults()) lines.push_back(fault.line);
  // One fault for the size, two for the nodes on the third line, and 0 for the template that is
  // missing. None of them keeps the rest from being made.
  EXPECT_EQ(lines, (std::vector{2, 3, 3, 0}));
  EXPECT_FALSE(make("<node><broken"));
}

TEST_F(SceneTest, AFailingHookCostsNobodyElseTheirTurn) {
  root().addChild("bad")->add<Thrower>();
  Thrower& second = root().addChild("worse")->add<Thrower>();
  app.turn(0.04);
  // A turn of 0.04 holds two steps. The second thrower gets both although the first one, and then
  // its own first step, failed.
  EXPECT_EQ(second.steps, 2);
  EXPECT_EQ(log.count("worse"), 2);
}

TEST_F(SceneTest, ScenesChangeBetweenTurnsAndKeepPersistentObjects) {
  // loadScene("Battle") finds this template by its path under "Scenes/".
  app.templates().add("Scenes/Battle", "<scene><node name='Field' class='Probe'/></scene>");
  const Handle<Node> old = root().addChild("old");
  const Handle<Node> kept = app.world().addPersistent("kept");
  const auto load = app.world().loadScene("Battle");
  // Holds the change back: loading stops at 0.9 and the old scene stays whole until this is
  // allowed. After that a single turn completes the change.
  load->allowActivation = false;
  app.turns(0.5);
  EXPECT_FLOAT_EQ(load->progress(), 0.9F);
  EXPECT_TRUE(old);
  load->allowActivation = true;
  app.turn(0.02);
  EXPECT_TRUE(load->done());
  EXPECT_FALSE(old);
  EXPECT_TRUE(kept && app.world().find("Field"));
  EXPECT_EQ(app.world().sceneName(), "Battle");
  EXPECT_EQ(calls.back(), "Field.start") << "it would be seen before it has started";
}

TEST_F(SceneTest, ASceneThatDoesNotExistLeavesTheOldOne) {
  const Handle<Node> old = root().addChild("old");
  const auto load = app.world().loadScene("Nowhere");
  app.turns(0.1);
  EXPECT_TRUE(load->done());
  EXPECT_TRUE(old);
}

TEST(EndTest, ObjectsHaveAllServicesUntilTheyGo) {
  // Static, because a local struct cannot reach the ordinary variables of the function around it.
  static int made = 0;
  struct Service {
    Service() { ++made; }
  };
  struct User : Component {
    // Asks for the service while the app is ending. Had it gone before the objects, a second one
    // would be made here and the count would be 2.
    void onDestroy() override { App::get().single<Service>(); }
  };
  const test::TempFolder folder;
  {
    App app({.window = false, .draws = false, .dataFolder = folder.path(), .assetFolders = {}});
    app.single<Service>();
    app.world().root().addChild("x")->add<User>();
  }
  EXPECT_EQ(made, 1);
}

TEST_F(SceneTest, WaitsRepeatByGameTimeOrByTheWall) {
  Probe& probe = root().addChild("x")->add<Probe>();
  int game = 0, wall = 0, routine = 0;
  app.clock().timeScale(2);
  probe.every(0.1, 0.1, Callback<>([&] { ++game; }));
  probe.everyReal(0.1, 0.1, Callback<>([&] { ++wall; }));
  // Captures nothing, since the routine runs on after this call has returned. It takes n by
  // reference, so the counter has to live as long as the routine does.
  const auto count = [](int& n) -> Routine {
    for (; n < 3; ++n) co_await seconds(0.5);
  };
  probe.run(count(routine));
  // Waits and routines go on although the node is hidden.
  probe.node().active(false);
  // At double speed 1.01 seconds are 2.02 of game time: 20 repeats of 0.1, but 10 by the wall. The
  // routine needs 3 times 0.5, or 1.5 of game time. The extra hundredth keeps the last repeat
  // clear of rounding.
  app.turns(1.01);
  EXPECT_EQ(game, 20);
  EXPECT_EQ(wall, 10);
  EXPECT_EQ(routine, 3);
}

}  // namespace
