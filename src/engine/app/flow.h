// Plays a text file of steps the way a person would take them, and checks what is on the screen.
//
//   # A comment.
//   wait LoginPage                      until such an object is on the screen
//   wait gone LoginPage                 wait scene GameMain     wait 2.5 (seconds)     wait quit
//   tap LoginPage/BtnLogin              an object below another one, at any depth; where it is free
//   tap ShopPage/ShopItem:3/BtnBuy      the third of several
//   maybe tap LevelUpPage/BlackBG       only when it is there: for what chance decides
//   hold LoginPage/BtnLogin 1.5         pressed for so many seconds
//   drag ShopPage/List 0 300            by so many units, y up
//   wheel ShopPage/List -3
//   type "阿虎"                          into the field that has the keyboard
//   key Escape
//   expect MainMenu/LabelName "阿虎"     it, or a label on it, reads so; also: shown gone on off
//   expect log "已连接"                  a line of the engine log holds this
//   allow "密码错误"                     error lines that hold this are no fault
//   shot home                           saves home.png
//   scene GameMain                      loads a scene and waits for it
//   include login.flow                  plays another file of this folder, or of the one above
//   restart                             the program ends and starts again
//
// Other parts add commands of their own ("server fresh"). Time stands still while an answer is on
// its way, and a step ends when nothing is on its way any more. An error line that nothing allowed
// fails the flow.
#pragma once

#include <chrono>
#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/core/log.h"
#include "engine/scene/node.h"

namespace engine {

class App;
class Touches;

class Flow {
 public:
  using Words = std::vector<std::string>;
  // Raises std::runtime_error with what is wrong.
  using Command = std::function<void(const Words& words)>;
  // The word at this place, or the number that it stands for; raise when there is none.
  static const std::string& word(const Words& words, std::size_t index);
  static double number(const Words& words, std::size_t index);

  // Without a folder for them, no pictures are saved.
  Flow(App& app, std::filesystem::path shots);
  void addCommand(std::string name, Command command);
  // True when every step held; else the line that failed is reported, with a picture "failed".
  // Begins behind this line. At "restart" it is over; a new application goes on from there.
  bool play(const std::filesystem::path& file, int behindLine = 0);
  int restartsAt() const { return restartsAt_; }  // the line of that word; 0 = the end was reached

  // --- For commands ---
  void step(const Words& words);  // such as {"tap", "LoginPage/BtnLogin"}
  void pass(double seconds);
  void waitUntil(const std::string& what, const std::function<bool()>& holds);
  void checkErrors();  // raises at an error line that nothing allowed

  double timeout = 60;   // simulated seconds that a "wait" may take
  bool watched = false;  // in a window, at the pace of a person
  // Called after each frame with the processor time that it took, and the touches before it.
  std::function<void(std::chrono::nanoseconds)> onFrame;

 private:
  static constexpr double kFrame = 1.0 / 30;  // seconds

  void include(const std::filesystem::path& file);
  void touch(const std::function<void(Touches&)>& act);
  void turn(double frame = kFrame);  // after a real wait for the answers that are on their way
  void runFrame(double seconds);
  void rest();
  void expect(const Words& words);
  void shot(const std::string& name);
  Handle<Node> find(const std::string& path) const;
  Vec2 touchPoint(const std::string& path) const;

  App& app_;
  std::filesystem::path shots_;
  std::filesystem::path folder_;  // of the flow that is played
  std::map<std::string, Command> commands_;
  LogRecorder log_;
  std::vector<std::string> allowed_;
  std::chrono::nanoseconds touching_{};  // since the last frame
  int restartsAt_ = 0;
};

}  // namespace engine
