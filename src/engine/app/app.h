// The running program: everything the engine offers, and the loop that keeps it going.
#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/app/app_window.h"
#include "engine/core/clock.h"
#include "engine/core/random.h"
#include "engine/scene/world.h"
#include "engine/service/device.h"
#include "engine/service/http.h"
#include "engine/service/settings.h"
#include "engine/service/sound.h"

namespace engine {

class Canvas;
class Touches;

struct AppOptions {
  std::string title = "三国";
  int width = 1920, height = 1080;  // of the window, or of the pictures without one
  bool window = true;               // false = draws into memory, as tests and flows do
  bool draws = true;                // false = no pixels at all
  bool simulatedClock = false;
  int64_t startUtcSeconds = 1'700'000'000;  // simulated clock only
  uint64_t seed = 0;                        // 0 = a new one at every start
  double fixedStep = 0.02;
  int framesPerSecond = 30;
  std::filesystem::path dataFolder;  // settings, downloads, logs
  std::vector<std::string> assetFolders;
};

class App {
 public:
  explicit App(AppOptions options);
  ~App();
  App(const App&) = delete;
  App& operator=(const App&) = delete;
  static App& get();  // the one that is running
  static bool running();

  const AppOptions& options() const { return options_; }
  Clock& clock() { return clock_; }
  Random& random() { return random_; }
  ComponentTypes& types() { return types_; }
  Templates& templates() { return templates_; }
  World& world() { return *world_; }
  Canvas& canvas() { return *canvas_; }
  Touches& touches() { return *touches_; }
  Settings& settings() { return settings_; }
  Secrets& secrets() { return secrets_; }
  Http& http() { return http_; }
  Sound& sound() { return sound_; }
  Device& device() { return *device_; }
  void device(std::unique_ptr<Device> device) { device_ = std::move(device); }
  const AppWindow& window() const { return window_; }

  // --- The loop ---
  int run();  // until quit; returns the exit code
  void quit(int exitCode = 0);
  bool quitting() const { return quitting_; }
  // One frame: input, the fixed steps that are due, frame hooks, drawing. Simulated clocks move by
  // this much, real ones by what has passed.
  void turn(double seconds);
  void turns(double seconds);  // as many frames as fit into this time

  // Asked by flows: while any answers true, something is on its way and simulated time stands. They
  // are asked in the order in which they were added: senders come before their receivers, or
  // something could slip through between two questions.
  void addBusy(std::function<bool()> busy) { busy_.push_back(std::move(busy)); }
  bool busy() const;

  // The one T of this run, made on first use and destroyed with the application.
  template <class T>
  T& single() {
    if (const auto found = singles_.find(typeid(T)); found != singles_.end())
      return *static_cast<T*>(found->second);
    auto made = std::make_shared<T>();
    singles_.emplace(typeid(T), made.get());
    singleOrder_.emplace_back(typeid(T), made);
    return *made;
  }

 private:
  AppOptions options_;
  Clock clock_;
  Random random_;
  ComponentTypes types_;
  Templates templates_;
  Settings settings_;
  Secrets secrets_;
  Http http_;
  Sound sound_;
  std::unique_ptr<Device> device_;
  std::unique_ptr<Canvas> canvas_;
  AppWindow window_;
  std::unique_ptr<World> world_;
  std::unique_ptr<Touches> touches_;
  std::unordered_map<std::type_index, void*> singles_;
  std::vector<std::pair<std::type_index, std::shared_ptr<void>>> singleOrder_;
  std::vector<std::function<bool()>> busy_;
  double stepTime_ = 0;
  bool quitting_ = false;
  int exitCode_ = 0;
};

}  // namespace engine
