// Plays a text file of steps the way a person would take them, and checks what is on the screen.
//
//   # A comment.
//   wait LoginPage                  until an object of that name is on the screen
//   wait gone LoginPage / wait scene GameMain / wait text "登录成功" / wait 2.5
//   tap LoginPage/BtnLogin          an object below another, by name
//   hold LoginPage/BtnLogin 1.5     pressed for so many seconds
//   drag ShopPage/List 0 300        by so many pixels
//   wheel ShopPage/List -3
//   type "阿虎"                      into the field that has the keyboard
//   key Escape
//   expect MainMenu/LabelName "阿虎"  its text; also: on, off, shown, gone
//   expect log "…" / allow error "…"
//   shot home                       saves home.png
//   quit
//
// Other parts add commands of their own ("server fresh"). Time stands still while an answer is on
// its way. An error line in the engine log that no "allow error" names fails the flow.
#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace engine {

class App;

class Flow {
 public:
  using Words = std::vector<std::string>;
  // Raises std::runtime_error with what is wrong.
  using Command = std::function<void(const Words& words)>;

  Flow(App& app, std::filesystem::path shots);
  void addCommand(std::string name, Command command) { commands_[std::move(name)] = std::move(command); }
  // True when every step held; else the failed line and a picture of the screen are reported.
  bool play(const std::filesystem::path& file);

  double timeout = 30;          // simulated seconds that a "wait" may take
  bool watched = false;         // in a window, at the pace of a person

 private:
  App& app_;
  std::filesystem::path shots_;
  std::map<std::string, Command> commands_;
};

}  // namespace engine
