// Tweens: runs and their ends, ways back and forth, groups.
#include "engine/ui/tween.h"

#include "engine/ui/panel.h"
#include "support/app_test.h"

using namespace engine;

namespace {

struct TweenTest : test::AppTest {
  Handle<Node> node = app.world().root().addChild("x");
  std::string calls;

  // Runs from x = 100 to 200, so a position reads as a percentage of the way: x = 150 is half of
  // it.
  Tween& add(float duration) {
    Tween& tween = node->add<Tween>();
    tween.from = {100, 0};
    tween.to = {200, 0};
    tween.duration = duration;
    // Without a second argument the callback stays for later runs; with false, as for "b" below,
    // it is dropped after one.
    tween.addEnd(note("a"));
    return tween;
  }
  Callback<> note(std::string text) {
    return [this, text = std::move(text)] { calls += text; };
  }
  float x() const { return node->position().x; }
};

TEST_F(TweenTest, ARunEndsOnceHoweverItWasTurned) {
  Tween& tween = add(1);
  tween.delay = 0.5F;
  tween.addEnd(note("b"), false);
  tween.addEnd([] { throw std::runtime_error("坏了"); });
  tween.addEnd(note("c"));
  app.turn(1);
  EXPECT_EQ(x(), 0) << "one that code has just added waits";

  tween.restart();
  EXPECT_EQ(x(), 100) << "at its start before the delay is over";
  app.turn(0.4);
  EXPECT_EQ(x(), 100);
  app.turn(0.6);
  EXPECT_NEAR(x(), 150, 0.01);
  tween.backward();
  app.turn(0.25);
  tween.forward();
  app.turn(0.5);
  EXPECT_NEAR(x(), 175, 0.01);
  EXPECT_EQ(calls, "");
  app.turn(60);
  // A second long turn shows that a finished run does not report its end again.
  app.turn(60);
  EXPECT_EQ(x(), 200);
  EXPECT_EQ(calls, "abc") << "in their order, past one that fails";
  EXPECT_EQ(log.errors().size(), 1U);
  log.clear();

  tween.backward();
  app.turn(60);
  EXPECT_EQ(x(), 100);
  EXPECT_EQ(calls, "abcac") << "b was for one run";
}

// The time is taken modulo the way: 2.25 in a loop leaves 0.25, so x = 125. To and fro takes 2
// seconds, so 1.25 is a quarter of the way back, x = 175.
TEST_F(TweenTest, GoesRoundAlsoWhenAFrameIsLongerThanTheWay) {
  struct Case {
    TweenStyle style;
    double seconds;
    float x;
  };
  for (const auto& [style, seconds, x] :
       {Case{TweenStyle::Loop, 2.25, 125}, Case{TweenStyle::PingPong, 0.75, 175},
        Case{TweenStyle::PingPong, 1.25, 175}, Case{TweenStyle::PingPong, 4.25, 125}}) {
    Tween& tween = add(1);
    tween.style = style;
    tween.restart();
    // In halves, so that 4.25 comes as two frames of 2.125, each longer than a whole run.
    app.turn(seconds / 2);
    app.turn(seconds / 2);
    EXPECT_NEAR(this->x(), x, 0.01) << seconds;
    // Otherwise the tween of this case would go on moving the same node in the next.
    tween.destroy();
  }
  EXPECT_EQ(calls, "");
}

TEST_F(TweenTest, TemplatesStartThemWhenShown) {
  const Handle<Node> title = make(R"(
    <tween name="Title" kind="rotation" from="0 0 0" to="0 0 720" easing="0:0 1:0.5">
      <tween name="Fade" kind="alpha" from="0 0" to="1 0" target="Title" playOnShow="false"/>
    </tween>)");
  ASSERT_TRUE(log.errors().empty()) << log.errors()[0];
  app.turn(1);
  // The easing ends at 0.5, and half of 720 is 360.
  EXPECT_EQ(title->rotation().z, 360) << "more than one turn, as its easing says";
  title->child("Fade")->get<Tween>()->restart();
  app.turn(0.5);
  EXPECT_NEAR(title->get<Widget>()->alpha(), 0.5, 0.01);
  title->active(false);
  title->active(true);
  // Showing the object again starts its tween from the beginning.
  EXPECT_EQ(title->rotation().z, 0);
}

TEST_F(TweenTest, BeginsFromWhereTheObjectIs) {
  node->position({10, 0});
  Tween& moving = Tween::begin(*node, TweenKind::Position, 1, {20, 0});
  node->add<Panel>().alpha(0.5F);
  Tween::begin(*node, TweenKind::Alpha, 1, {0, 0});
  app.turn(0.5);
  EXPECT_NEAR(x(), 15, 0.01);
  EXPECT_NEAR(node->get<Panel>()->alpha(), 0.25, 0.01);
  // A second call for the same kind on the same object takes over the tween that is there. Two of
  // them would fight over the position.
  EXPECT_EQ(&Tween::begin(*node, TweenKind::Position, 1, {0, 0}), &moving);
  app.turn(2);
  EXPECT_EQ(x(), 0);
}

// The group reports once, after the run of 2 seconds. At 1.5 only the short one has ended, hence a
// single "a".
TEST_F(TweenTest, AGroupEndsWithItsLast) {
  TweenGroup& group = node->add<TweenGroup>();
  group.group = 3;
  group.onEnd(note("!"));
  for (const float duration : {1.0F, 2.0F}) add(duration).group = 3;
  // Had the group started this one too, there would be a second "a" at 1.5 seconds.
  add(1);  // of no group
  for (const auto play : {&TweenGroup::restart, &TweenGroup::backward}) {
    calls.clear();
    (group.*play)();
    app.turn(1.5);
    EXPECT_EQ(calls, "a");
    EXPECT_TRUE(group.playing());
    app.turn(1);
    EXPECT_EQ(calls, "aa!");
  }
}

}  // namespace
