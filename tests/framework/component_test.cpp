// What runs on the persistent object: timers, tasks, and instances that are used again.
#include "framework/events/engine_root.h"
#include "framework/events/time_event.h"
#include "framework/machine/task_manager.h"
#include "framework/res/instances.h"
#include "support/app_test.h"

namespace {

// The tests turn the clock in tenths of a second and compare the numbers of the ticks in which
// callbacks ran, so they check time and order together.
struct TimerTest : test::AppTest {
  // The ticks in which callbacks ran.
  ccCallback note() {
    // Sums of 0.1 are not exact, so the time is rounded: 0.30000000000000004 becomes tick 3.
    return ccCallback(
        [this] { ticks.push_back(static_cast<int>(std::lround(app.clock().realTime() * 10))); });
  }
  void tick(int count) {
    for (int i = 0; i < count; ++i) app.turn(0.1);
  }
  ccTimeEvent& timers = ccTimeEvent::GetInstance();
  std::vector<int> ticks;
};

TEST_F(TimerTest, FireInTheStatedTicks) {
  // Each pair is a delay and its tick. The ticks are written out because dividing does not give
  // them: 0.1 ends in tick 2, but 1.0 in tick 10.
  const std::pair<double, int> delays[] = {{0, 1}, {0.1, 2}, {1.0, 10}, {3.0, 31}};
  for (const auto& [delay, tick] : delays) timers.f_RegEvent(delay, false, {}, note());
  // If timers followed the scaled time, the delay of 3.0 would end near tick 10 and not in tick
  // 31.
  app.clock().timeScale(3);  // a fast battle changes nothing
  tick(40);
  EXPECT_EQ(ticks, (std::vector<int>{1, 2, 10, 31}));
}

TEST_F(TimerTest, ALongWaitEndsInTime) {
  constexpr int kNextDay = 86404;
  timers.f_RegEvent(kNextDay, false, {}, note());
  // Whole seconds keep the loop short. The notes still count tenths, so the tolerance of 10 below
  // is one second, and the two extra turns leave room for a late end.
  for (int second = 0; second < kNextDay + 2; ++second) app.turn(1);
  ASSERT_EQ(ticks.size(), 1u);
  EXPECT_NEAR(ticks[0], kNextDay * 10, 10);
}

TEST_F(TimerTest, RepeatUntilRemoved) {
  // A negative delay or an empty callback is refused with kNone and nothing is registered.
  EXPECT_EQ(timers.f_RegEvent(-1, true, {}, note()), kNone);
  EXPECT_EQ(timers.f_RegEvent(1, true, {}, {}), kNone);
  const int id = timers.f_RegEvent(0.1, true, {}, note());
  tick(6);
  EXPECT_EQ(ticks, (std::vector<int>{2, 4, 6}));
  timers.f_UnRegEvent(id);
  // Both timers share number 5 and go with one call, which returns how many there were.
  timers.f_RegEventForTeam(5, 0.1, true, {}, note());
  timers.f_RegEventForTeam(5, 0.1, true, {}, note());
  EXPECT_EQ(timers.f_UnRegEventForTeam(5), 2);
  timers.f_RegEvent(0, false, {}, note());
  timers.f_Clear();
  // Even this one never runs: what is registered between f_Clear and the next tick is dropped too,
  // so the count stays at the three from above.
  timers.f_RegEvent(0, false, {}, note());
  tick(6);
  EXPECT_EQ(ticks.size(), 3u);
}

TEST_F(TimerTest, DoNotDisturbEachOther) {
  struct Owner : Tracked {
    void fail() { throw std::runtime_error("坏了"); }
  } owner;
  int later = 0;
  // Timers due in the same tick run in the order of registration. The first throws, the second
  // removes the third and adds a new one, and the fourth still runs. That leaves two notes in tick
  // 1 and one error in the log.
  timers.f_RegEvent(0, false, {}, {&owner, &Owner::fail});
  timers.f_RegEvent(0, false, {}, ccCallback([&] {
                      // The id is captured by reference because it is only assigned further down,
                      // before the first tick.
                      timers.f_UnRegEvent(later);
                      timers.f_RegEvent(0, false, {}, note());  // counted in the same tick
                    }));
  later = timers.f_RegEvent(0, false, {}, note());
  timers.f_RegEvent(0, false, {}, note());
  tick(2);
  EXPECT_EQ(ticks, (std::vector<int>{1, 1}));
  EXPECT_EQ(log.errors().size(), 1u);
}

TEST_F(TimerTest, PauseHoldsThoseThatAskForIt) {
  // The last argument makes this timer obey the pause. It waits out five ticks and then needs its
  // usual two, which makes 7; the other one ends in tick 2 as if nothing had happened.
  timers.f_RegEvent(0.1, false, {}, note(), true);
  timers.f_RegEvent(0.1, false, {}, note());
  timers.f_Pause();
  tick(5);
  timers.f_Resume();
  tick(2);
  EXPECT_EQ(ticks, (std::vector<int>{2, 7}));
}

struct TaskTest : test::AppTest {
  // Each frame adds one step and then gives way. After the last step the routine still hangs in
  // its wait, so it takes one more frame to see that it is finished.
  Routine count(int to) {
    while (steps < to) {
      ++steps;
      co_await nextFrame();
    }
  }
  void frames(int n) {
    for (int i = 0; i < n; ++i) app.turn(0.03);
  }
  ccTaskManager& tasks = ccTaskManager::GetInstance();
  int steps = 0;
};

TEST_F(TaskTest, RunAStepAFrame) {
  // Adding runs nothing yet, the first step comes with the first frame. Ids begin at 1000.
  EXPECT_EQ(tasks.f_Add(count(3)), 1000);
  EXPECT_EQ(steps, 0);
  frames(2);
  EXPECT_EQ(steps, 2);
  tasks.f_Pause(1000);
  frames(3);
  EXPECT_EQ(steps, 2);
  tasks.f_ResumeAll();
  tasks.f_ResumeAll();  // does not make it faster
  frames(1);
  EXPECT_EQ(steps, 3);
  // The third step is done but the routine has not returned, so the task is still counted. After
  // the next frame it is gone, and its id can no longer be started.
  EXPECT_EQ(tasks.m_iTaskNum(), 1);
  frames(1);
  EXPECT_EQ(tasks.m_iTaskNum(), 0);
  EXPECT_FALSE(tasks.f_Start(1000));
}

TEST_F(TaskTest, StopEndsATaskAndAnErrorDoesToo) {
  // With false the task waits for f_Start, so three frames pass without a step.
  const int id = tasks.f_Add(count(100), false);
  frames(3);
  EXPECT_EQ(steps, 0);
  tasks.f_Start(id);
  frames(3);
  tasks.f_Stop(id);
  frames(3);
  EXPECT_EQ(steps, 3);
  tasks.f_Add([]() -> Routine {
    throw std::runtime_error("坏了");
    // This line makes the lambda a coroutine. Without it the exception would leave the call itself
    // and never reach the task manager.
    co_return;
  }());
  frames(2);
  EXPECT_EQ(tasks.m_iTaskNum(), 0);
  EXPECT_EQ(log.errors().size(), 1u);
}

struct ResourceTest : test::AppTest {
  ResourceTest() {
    app.templates().add("Model/Soldier", "<node name='Soldier'/>");
    // The callback gets the last argument as its data when the resource is released, so the text
    // in released also tells how often that happened.
    models.f_RegResource("Soldier", "Model/Soldier",
                         ccCallback([this](const Arg& name) { released += name.text(); }), "兵");
  }
  Handle<Node> get() {
    const Handle<Node> soldier = models.f_Instantiate("Soldier");
    // An instance without a parent is taken back by force after a while, so each soldier gets a
    // place at once.
    soldier->parent(*field);
    return soldier;
  }
  Handle<Node> field = app.world().root().addChild("Field");
  ccResourceManager& models = ccResourceManager::GetInstance();
  std::string released;
};

TEST_F(ResourceTest, UsesInstancesAgain) {
  const Handle<Node> first = get();
  models.f_UnInstantiate(first);
  EXPECT_FALSE(first->activeInScene());
  // Giving the same instance back twice is an error; otherwise two callers could later receive the
  // same node.
  EXPECT_THROW(models.f_UnInstantiate(first), std::logic_error);
  EXPECT_EQ(get(), first);
  EXPECT_TRUE(first->activeInScene());
  EXPECT_NE(get(), first);
  // Null is ignored, while a node that came from elsewhere, a name already taken and an unknown
  // name throw. The refused registration must not hide the field, as an accepted one would.
  models.f_UnInstantiate(nullptr);
  EXPECT_THROW(models.f_UnInstantiate(field), std::logic_error);
  EXPECT_THROW(models.f_RegResource("Soldier", field), std::logic_error);
  EXPECT_THROW(models.f_Instantiate("General"), std::logic_error);
  EXPECT_TRUE(field->activeInScene());
}

TEST_F(ResourceTest, ThrowsAwayWhatIsNotUsed) {
  const Handle<Node> used = get(), unused = get();
  models.f_UnInstantiate(unused);
  // An unused instance outlives 59 seconds and is gone after 69.
  app.turns(59);
  EXPECT_TRUE(unused);
  app.turns(10);
  EXPECT_FALSE(unused);
  // The instance in use keeps both itself and its resource alive, however long it takes. Once it
  // is destroyed nothing holds the resource, which then goes by itself and calls back once.
  app.turns(200);
  EXPECT_TRUE(used && models.f_CheckIsHave("Soldier"));
  used->destroy();
  app.turns(20);
  EXPECT_FALSE(models.f_CheckIsHave("Soldier"));
  EXPECT_EQ(released, "兵");
}

TEST_F(ResourceTest, TakesObjectsAsModels) {
  const Handle<Node> flag = field->addChild("Flag");
  models.f_RegResource("Flag", flag);
  // The node becomes the model and is hidden, while its copies start out active. Unregistering at
  // the end destroys the model as well.
  EXPECT_FALSE(flag->activeInScene());
  const Handle<Node> copy = models.f_Instantiate("Flag");
  EXPECT_TRUE(copy->activeInScene());
  app.turns(7);  // nobody gave it a place
  EXPECT_EQ(log.count("错误资源，强制回收 Flag"), 1);
  models.f_UnRegResource("Flag");
  EXPECT_FALSE(flag);
}

TEST_F(ResourceTest, TheRootIsMadeAgain) {
  Node& root = EngineRoot::Get();
  EXPECT_EQ(root.name(), "ccEngine");
  root.destroy();
  app.turn(0.1);
  // The manager is asked for again, since the fixture's reference was taken before the root went.
  // The new one knows nothing of the soldier registered there.
  EXPECT_FALSE(ccResourceManager::GetInstance().f_CheckIsHave("Soldier"));
}

}  // namespace
