// Turns pointer, wheel and keys into the events of the objects they meet.
#pragma once

#include <array>
#include <string_view>
#include <vector>

#include "engine/ui/panel.h"
#include "engine/ui/touch.h"

union SDL_Event;
struct SDL_KeyboardEvent;

namespace engine {

class World;

class Touches {
 public:
  explicit Touches(World& world);

  void event(const SDL_Event& event);  // from the window
  void frame();                        // once a frame, after what the frame has done

  // The same by hand, for tests and flows; points in design coordinates.
  void press(Vec2 point);
  void move(Vec2 point);
  void release(Vec2 point);
  void wheel(Vec2 point, float delta);
  void key(const KeyName& key);
  void type(std::string_view text);
  void tap(Vec2 point) {
    press(point);
    release(point);
  }

  // What a touch at this point would reach, or none. Objects on and below "except" do not count.
  Handle<Node> objectAt(Vec2 point, const Node* except = nullptr) const;
  bool reaches(const Node& object, const Node* except = nullptr) const;  // in its middle
  Handle<Node> selected() const { return selected_; }                    // has the keyboard
  void select(Handle<Node> object);
  Vec2 pointer() const { return pointer_; }
  bool keyPressed(std::string_view key) const;  // in this frame, whoever took it
  // The same for a letter, the space bar or the return key as a command: nobody was writing.
  bool commandPressed(std::string_view key) const;
  // Whether there is a field that a touch would reach. Objects on and below "except" do not count.
  bool canWrite(const Node* except = nullptr) const { return !fields(except).empty(); }
  // Called when a secret field does not take what is typed, since it is no ASCII.
  void onRefused(Callback<> refused) { refused_ = std::move(refused); }

  // --- Called by fields ---
  void buttonOfField(Handle<Node> button) { button_ = std::move(button); }  // the selected one
  void refuses(bool refuses);  // told once, until it takes something again

 private:
  void hover(const Handle<Node>& object);
  void startDrag();
  void dragOver(const Handle<Node>& object);
  void endDrag();
  void clickBehindList();
  void click();
  void showTooltip(const Handle<Node>& object);
  void keyDown(const SDL_KeyboardEvent& pressed);
  void compose(const char* text);
  void startInputMethod();
  void placeInputMethod();
  std::vector<Node*> fields(const Node* except = nullptr) const;
  bool isWriting() const;
  bool isButtonOfField(const Handle<Node>& object) const;
  void followField();
  void selectField(int further);

  World& world_;
  Vec2 pointer_, pressedAt_;
  bool pressed_ = false, dragging_ = false;
  Handle<Node> touched_;                  // gets everything until the release
  std::vector<Handle<ScrollView>> held_;  // scroll views that the finger lies on, innermost first
  Handle<ScrollView> scrolled_;           // the one that the drag moves
  Handle<Node> hovered_, draggedOver_, selected_, clicked_, tooltip_;
  Handle<Node> field_, button_;  // the one that was written in last, and what ends its lines
  bool isCovered_ = false;
  double restsSince_ = 0, clickedAt_ = 0;
  struct Key {
    KeyName name;
    bool isWritten;  // a field had the keyboard
  };
  std::vector<Key> keys_;
  Callback<> refused_;
  bool refuses_ = false;
  std::array<int, 4> typesAt_{};  // left, top, width and height, as the input method knows it
};

}  // namespace engine
