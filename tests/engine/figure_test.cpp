// Figures and effects: their texts, events, follow-ups, and what all that are shipped have to
// offer.
#include "engine/ui/figure.h"

#include <cmath>
#include <fstream>
#include <set>

#include "engine/ui/puppet_text.h"
#include "engine/ui/puppets.h"
#include "support/app_test.h"

using namespace engine;

namespace {

TEST(PuppetText, LaterLinesReplaceThoseOfUsedParts) {
  const LogRecorder log;
  // Knows a single part, so the other name asked for is reported as missing. The part begins by
  // using itself, which must end without a loop and without an error of its own.
  const PuppetParts parts = [](const std::string& name) -> std::optional<std::string> {
    if (name != "body") return std::nullopt;
    return "use body\n"
           "color robe 000000\n"
           "bone root 0,0\n"
           "part coat on root 5\n"
           "  spot robe+50/50 0,0! 4,0! 4,4! 0,4! 2,2!\n"
           "part hat on root 1\n"
           "  disc robe 0,0 1,1\n"
           "clip Stand 2\n"
           "  root x 0:0 2:8\n";
  };
  // The new colour replaces the black one also in the coat that came with the part, and the hat is
  // taken away. The disc after it has no part to belong to. Walk starts as a copy of Stand and
  // then gets its own movement of the root.
  const Puppet puppet = readPuppet("某人",
                                   "use body nothing\n"
                                   "color robe ffffff\n"
                                   "# no hat today\n"
                                   "without hat\n"
                                   "  disc robe 0,0 1\n"
                                   "clip Walk as Stand\n"
                                   "  root x 0:0 2:4\n"
                                   "  foot x 0:0\n",
                                   parts);
  ASSERT_EQ(puppet.parts.size(), 1U);
  const Puppet::Shape& coat = puppet.parts[0].layers[0][0];
  // White from the later line, and half transparent from the 50 in the part's own spot.
  EXPECT_EQ(coat.color, (Color{1, 1, 1, 0.5F}));
  // At second 2 Stand still reaches 8 while Walk reaches 4: changing the copy leaves its source
  // alone.
  EXPECT_EQ(puppet.pose(puppet.clip("Stand"), 2)[0].x, 8);
  EXPECT_EQ(puppet.pose(puppet.clip("Walk"), 2)[0].x, 4);
  EXPECT_EQ(log.errors(), (std::vector<std::string>{"图形 某人:1 没有这个部件：nothing",
                                                    "图形 某人:5 这一行不属于任何部件：disc",
                                                    "图形 某人:8 没有这个关节：foot"}));

  // The notched coat is filled, and nothing beside it.
  float area = 0;
  // Three indices make a triangle, whose area is half the cross product of two sides. It has a
  // sign, so one wound the other way would lower the sum. The square has 16, and the notch from
  // its left side to the middle takes 4 * 2 / 2 = 4.
  const auto& [corners, triangles] = coat.area;
  for (std::size_t i = 0; i < triangles.size(); i += 3) {
    const Vec2 a = corners[triangles[i]], b = corners[triangles[i + 1]] - a;
    const Vec2 c = corners[triangles[i + 2]] - a;
    area += (b.x * c.y - b.y * c.x) / 2;
  }
  EXPECT_FLOAT_EQ(area, 12);
}

// A figure and an effect of the test's own, before those that are shipped.
struct FigureTest : testing::Test {
  test::TempFolder folder;
  LogRecorder log;
  // The test's folder stands before the shipped assets. The clock is simulated, so time passes in
  // app.turn() and app.turns() and not by itself.
  App app{{.window = false,
           .draws = false,
           .simulatedClock = true,
           .dataFolder = folder / "data",
           .assetFolders = {folder.path().string(), "assets"}}};
  std::string calls;

  FigureTest() {
    std::filesystem::create_directory(folder / "Figures");
    // The events are written out of order, and are nevertheless expected by time. The stream is a
    // temporary, so the file is complete and closed when this statement ends.
    std::ofstream(folder / "Figures/probe.txt") << "bone root 0,0\n"
                                                   "clip Stand 1\n"
                                                   "  event 1 end\n"
                                                   "  event 0 begin\n"
                                                   "  event 0.5 hit 7 magic_12\n"
                                                   "clip Behit 0.4\n"
                                                   "  event 0.2 ouch\n";
  }
  Figure& add(const char* name) {
    Figure& figure = app.world().root().addChild("x")->add<Figure>();
    figure.figure(name);
    return figure;
  }
  // Writes all that the figure reports into one string, so that order and number are checked
  // together. An event with a text also shows its number, as in "hit7magic_12".
  Figure& probe() {
    Figure& figure = add("probe");
    figure.onEvent([this](const FigureEvent& event) {
      calls +=
          event.name + (event.text.empty() ? " " : std::to_string(event.number) + event.text + " ");
    });
    figure.onEnded([this](const std::string& animation) { calls += "ended:" + animation + " "; });
    return figure;
  }
};

TEST_F(FigureTest, SendsEachEventOnceAPassAlsoWhenAFrameSkipsIt) {
  Figure& figure = probe();
  EXPECT_TRUE(figure.play("Stand", true));
  // Stand lasts one second. The steps end at 0.25, 0.75, 1, 1.1 and 3.1, so the last runs over
  // 1.5, 2, 2.5 and 3 and has to send the events of each. At a full second the end of one pass
  // comes before the beginning of the next.
  for (const double seconds : {0.25, 0.5, 0.25, 0.1, 2.0}) {
    app.turn(seconds);
    calls += "| ";
  }
  EXPECT_EQ(
      calls,
      "begin | hit7magic_12 | end begin | | hit7magic_12 end begin hit7magic_12 end begin | ");

  calls.clear();
  // At double speed the 0.4 seconds of Behit take 0.2. After 0.15 the animation is at 0.3, past
  // its event at 0.2; the next turn goes past the end, and a further second adds nothing.
  figure.speed(2);
  EXPECT_TRUE(figure.play("Behit", false));
  app.turn(0.15);
  EXPECT_EQ(calls, "ouch ");
  app.turn(0.15);
  app.turn(1);
  EXPECT_EQ(calls, "ouch ended:Behit ");
  // An unknown animation is refused and logged, and what was playing last keeps its name.
  EXPECT_FALSE(figure.play("Fly", false));
  EXPECT_EQ(log.count("没有动作：Fly"), 1);
  EXPECT_EQ(figure.playing(), "Behit");
}

// On a page that is only looked at nothing has to be painted most of the time.
TEST_F(FigureTest, WhatHardlyMovesIsDrawnSeldom) {
  struct Counted : Figure {
    int drawn = 0;
    std::set<float> moments;
    void draw(Painter& painter) override {
      ++drawn;
      // The set keeps each moment once, so its size tells how many different pictures were needed,
      // however often they were drawn.
      moments.insert(shownTime_);
      Figure::draw(painter);
    }
  };
  // The clips differ in how far they move in a second: Rest 0.2 units, Breathe 10 and Run 400. The
  // shape is the second thing that is varied, a sharp disc or a soft glow.
  const auto write = [&](const char* name, const char* shape) {
    std::ofstream(folder / "Figures" / name) << "bone root 0,0\n"
                                                "part all on root 1\n"
                                             << shape
                                             << "clip Rest 10 round\n"
                                                "  root y 0:0 5:1 10:0\n"
                                                "clip Breathe 2 round\n"
                                                "  root y 0:0 1:10 2:0\n"
                                                "clip Run 1 round\n"
                                                "  root x 0:0 0.5:200 1:0\n";
  };
  write("waves.txt", "  disc ffffff 0,0 20,20\n");
  write("fog.txt", "  glow ffffff 0,0 90\n");
  Counted& figure = app.world().root().addChild("x")->add<Counted>();
  figure.node().scale({100, 100, 1});  // as high as figures are written
  figure.figure("waves");
  // Counts the drawings of two seconds, after one second in which the change of animation has
  // settled.
  const auto drawnIn = [&](const char* animation) {
    figure.play(animation, true);
    app.turns(1);  // the one before fades out
    figure.drawn = 0;
    app.turns(2);
    return figure.drawn;
  };
  EXPECT_LT(drawnIn("Rest"), 12);
  EXPECT_NEAR(drawnIn("Breathe"), 25, 6);  // every second time at most
  figure.moments.clear();
  // Ten seconds are five rounds of Breathe. If each round stopped at moments of its own, the set
  // would grow far beyond 31.
  app.turns(10);
  EXPECT_LE(figure.moments.size(), 31) << "each time round the same ones, so that they can be kept";
  EXPECT_GT(drawnIn("Run"), 40);
  // The same movement as the waves had, so the lower number is due to the shape alone.
  figure.figure("fog");
  EXPECT_LT(drawnIn("Breathe"), 12) << "nobody sees where a glow ends";
}

TEST_F(FigureTest, FollowUpsTakeOverWhereTheOneBeforeStops) {
  Figure& figure = probe();
  figure.play("Behit", false);
  figure.then("Stand", true);
  figure.then("Behit", false, 1.75F);
  // Behit is over after 0.4 seconds. Stand takes over within the same turn, and its event at 0 is
  // not lost.
  app.turn(0.5);
  EXPECT_EQ(figure.playing(), "Stand");
  EXPECT_EQ(calls, "ouch begin ");
  calls.clear();
  app.turn(2);
  EXPECT_EQ(figure.playing(), "Behit");

  // What a receiver begins ends the old animation at once.
  figure.onEvent([&](const FigureEvent& event) {
    calls += event.name + " ";
    if (event.name == "begin") figure.play("Behit", false);
  });
  figure.play("Stand", true);
  calls.clear();
  // Three seconds of Stand would send many events. Just the first arrives, because its receiver
  // starts Behit, and the rest of this turn is not given to the new animation: its event at 0.2
  // comes with the next one.
  app.turn(3);
  EXPECT_EQ(calls, "begin ");
  app.turn(0.3);
  EXPECT_EQ(calls, "begin ouch ");
}

TEST_F(FigureTest, EffectsStartAgainWhenShownAndHideAfterTheirLife) {
  const Handle<Node> node = app.world().root().addChild("x");
  Effect& effect = node->add<Effect>();
  effect.effect("fire");
  effect.life(1);
  // The first round ends at 1.1 seconds, past the life of 1. Showing the node again must start the
  // count anew, or the second round would be hidden at once.
  for (int i = 0; i < 2; ++i) {
    app.turn(0.9);
    EXPECT_TRUE(node->active());
    app.turn(0.2);
    EXPECT_FALSE(node->active());
    node->active(true);
  }
}

TEST_F(FigureTest, EffectsKeepTheirPaceForWeeks) {
  struct Watched : Effect {
    float shown() const { return shownTime_; }
  };
  constexpr float kRound = 8;  // seconds that a circle takes
  Watched& effect = app.world().root().addChild("x")->add<Watched>();
  effect.effect("circle");
  // Nearly 35 days. A float of this size moves in steps of 0.25, so a time that just kept adding
  // up could no longer follow single frames.
  app.turn(3e6);
  const float before = effect.shown();
  app.turns(2);
  // The shown time may have begun a new round in between: from 7 to 1 the difference is -6, and
  // adding 8 gives the 2 seconds that have passed.
  EXPECT_NEAR(std::fmod(effect.shown() - before + kRound, kRound), 2, 0.3);
}

TEST_F(FigureTest, UnknownNamesShowThePlainOnes) {
  Puppets& all = Puppets::get();
  EXPECT_FALSE(Figure::known("无名") || Effect::known("nothing"));
  EXPECT_EQ(add("无名").animationLength("Walk"), add("士兵").animationLength("Walk"));
  // Compares the puppets themselves and not their contents, so both names have to lead to the same
  // one.
  EXPECT_EQ(all.figure("SD/14011"), all.figure("士兵"));
  EXPECT_EQ(all.effect("UI/UIEffect/GainCard_Blue"), all.effect("gain-blue"));
  EXPECT_EQ(all.figure("fire"), all.effect("fire")) << "fights play effects as figures";
}

// The fights wait for these events: a hero whose skill lacks one would stop them.
// The names of all figures or effects, without those of the parts that they use.
std::vector<std::string> shipped(const char* folder) {
  std::vector<std::string> names;
  // The iterator is kept outside a range-for, because skipping the folder of parts has to be told
  // to the iterator itself. The path is relative, so the tests must run where the assets folder
  // is.
  auto file = std::filesystem::recursive_directory_iterator(folder);
  for (; file != std::filesystem::recursive_directory_iterator(); ++file) {
    const std::string name = file->path().stem().string();
    if (name == "Parts")
      file.disable_recursion_pending();
    else if (file->is_regular_file() && name != "names")
      names.push_back(name);
  }
  return names;
}

TEST_F(FigureTest, AllThatAreShippedAreSoundAndPlayTheirPart) {
  // Each name ends with a space, also the last. Searching for a name with its space then does not
  // find one that merely begins alike.
  const auto eventsOf = [](const Puppet::Clip& clip) {
    std::string names;
    for (const auto& [time, event] : clip.events) names += event.name + " ";
    return names;
  };
  const std::vector<std::string> heroes = shipped("assets/Figures");
  for (const std::string& name : heroes) {
    const Puppet& hero = *Puppets::get().figure(name);
    for (const char* other : {"Stand", "Behit", "Dead", "Walk", "Win"})
      EXPECT_TRUE(hero.clip(other)) << name << other;
    for (const char* skill : {"Skill_1", "Skill_2", "Skill_3", "Skill_4"}) {
      // Ends the test at a missing skill, as the next line follows the pointer.
      ASSERT_TRUE(hero.clip(skill)) << name << skill;
      const std::string events = eventsOf(*hero.clip(skill));
      EXPECT_NE(events.find("OnCreateMagicHarm "), events.npos) << name << skill;
      EXPECT_TRUE(events.ends_with("Skill_Complete ")) << name << skill;
      // Either both events or neither: a background that is opened has to be closed by the same
      // skill.
      EXPECT_EQ(events.find("OnOpenBg ") == events.npos, events.find("OnCloseBg ") == events.npos);
    }
  }
  // With an empty or wrong folder the loop above would check nothing and pass.
  EXPECT_GE(heroes.size(), 12U);
  for (const std::string& name : shipped("assets/Effects"))
    EXPECT_TRUE(Puppets::get().effect(name)->clip("animation")) << name;
  // The message is put together when the check fails, and then there is a first error to show.
  EXPECT_TRUE(log.errors().empty()) << log.errors()[0];
}

}  // namespace
