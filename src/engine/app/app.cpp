/*
 * Owns the engine's services for one run of the program and drives them frame by frame. The
 * constructor builds the services first, then the world that uses them, then the touches that use
 * the world; the destructor takes these down in the opposite direction. run repeats turn in real
 * time until quit is called, while tests and flows can call turn directly and decide how much time
 * passes.
 */
#include "engine/app/app.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <random>
#include <thread>

#include "engine/app/touches.h"
#include "engine/core/log.h"
#include "engine/draw/canvas.h"
#include "engine/ui/types.h"

namespace engine {

namespace {

// Set once the constructor has passed its check, and cleared near the end of the destructor, so
// objects that are being destroyed there can still call App::get.
App* runningApp = nullptr;

// A stall (a suspended machine, a debugger) is not caught up with step by step.
constexpr int kMostStepsPerFrame = 10;

uint64_t seedOr(uint64_t seed) {
  return seed != 0 ? seed : std::random_device{}();
}

}  // namespace

App::App(AppOptions options)
    : options_(std::move(options)),
      clock_(options_.simulatedClock ? Clock::simulated(options_.startUtcSeconds) : Clock()),
      random_(seedOr(options_.seed)),
      templates_(options_.assetFolders),
      settings_(options_.dataFolder / "settings"),
      secrets_(options_.dataFolder / "secrets"),
      sound_(options_.window, options_.assetFolders),
      device_(std::make_unique<Device>()),
      canvas_(std::make_unique<Canvas>(Canvas::Options{.title = options_.title,
                                                       .width = options_.width,
                                                       .height = options_.height,
                                                       .window = options_.window,
                                                       .draws = options_.draws,
                                                       .assetFolders = options_.assetFolders})) {
  // A second App fails here before it touches runningApp. Its destructor does not run after the
  // throw, so the first one stays registered.
  if (runningApp) throw std::logic_error("只能有一个应用");
  runningApp = this;
  // Has to follow the making of canvas_, which gets the window options: opened looks for a window
  // that already exists.
  if (options_.window) window_ = AppWindow::opened();
  registerEngineTypes(types_);
  world_ = std::make_unique<World>(clock_, types_, templates_, *canvas_);
  touches_ = std::make_unique<Touches>(*world_);
}

App::~App() {
  world_->quit();
  // Objects use the services until their end.
  for (const Handle<Node>& root : world_->roots()) root->destroyChildren();
  // Last made, first destroyed, so a single that asked for another while being constructed goes
  // before the one it asked for. One that is made during this loop is appended and destroyed by it
  // as well.
  while (!singleOrder_.empty()) {
    const auto last = std::move(singleOrder_.back());
    singleOrder_.pop_back();  // first, since its end may make another one
    singles_.erase(last.first);
  }
  touches_ = nullptr;
  world_ = nullptr;
  runningApp = nullptr;
}

App& App::get() {
  if (!runningApp) throw std::logic_error("应用没有运行");
  return *runningApp;
}

bool App::running() {
  return runningApp != nullptr;
}

int App::run() {
  using Seconds = std::chrono::duration<double>;
  const Seconds frame(1.0 / options_.framesPerSecond);
  auto last = std::chrono::steady_clock::now();
  while (!quitting_) {
    const auto start = std::chrono::steady_clock::now();
    turn(Seconds(start - last).count());
    last = start;
    // Counted from the start of the frame, so work is part of it: at 30 frames per second, 10 ms
    // of work leave about 23 ms of sleep.
    std::this_thread::sleep_until(start +
                                  std::chrono::duration_cast<std::chrono::nanoseconds>(frame));
  }
  return exitCode_;
}

void App::quit(int exitCode) {
  quitting_ = true;
  exitCode_ = exitCode;
}

void App::turn(double seconds) {
  if (options_.window) {
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
      if (event.type == SDL_QUIT) quit();
      touches_->event(event);
    }
  }
  clock_.beginFrame(seconds);
  http_.poll();
  sound_.frame();
  // Time that does not fill a step is kept for the next frame. With steps of 0.02 s and frames of
  // 0.033 s, the first frame makes one step and keeps 0.013, the second makes two. A stall of 5 s
  // is cut to 0.2 s, ten steps.
  stepTime_ = std::min(stepTime_ + clock_.frameTime(), kMostStepsPerFrame * options_.fixedStep);
  for (; stepTime_ >= options_.fixedStep; stepTime_ -= options_.fixedStep) world_->step();
  world_->frame();
  touches_->frame();
  // update runs for a minimised window too; just the painting is left out.
  if (canvas_->update() && !window_.isMinimised()) canvas_->paint();
  settings_.save();
}

void App::turns(double seconds) {
  const double frame = 1.0 / options_.framesPerSecond;
  // The last frame is shortened to what is left: 0.05 s at 30 frames per second is one of 0.033
  // and one of 0.017.
  for (double passed = 0; passed < seconds; passed += frame)
    turn(std::min(frame, seconds - passed));
}

bool App::busy() const {
  return http_.busy() || std::ranges::any_of(busy_, [](const auto& ask) { return ask(); });
}

}  // namespace engine
