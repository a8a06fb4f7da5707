// The window or picture that widgets are drawn on. Keeps what each widget recorded and draws a new
// frame only when something changed.
#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/vec.h"

struct SDL_Window;

namespace engine {

class Node;
class Screen;
class Widget;
class World;

class Canvas {
 public:
  static constexpr float kDesignWidth = 1920, kDesignHeight = 1080;

  struct Options {
    std::string title;
    int width = 1920, height = 1080;
    bool window = true;
    bool draws = true;
    std::vector<std::string> assetFolders;
  };
  explicit Canvas(Options options);
  ~Canvas();

  // --- Called by the scene, widgets and panels ---
  void show(World* world);       // the objects to draw from now on
  void changed(Widget& widget);  // its own picture is out of date
  void moved(Node& object);      // its place, clip region or alpha, and so that of all below it
  void reordered();              // objects or components came, went or changed their depth

  // --- Frames ---
  // Brings the drawing list up to date; true when the screen has to be painted again.
  bool update();
  void paint();  // without a window, pictures are painted when they are saved
  // Something new begins: the window shows it when its pictures and texts are there, and until then
  // the last frame, for so many more at most.
  void comesWhole(int mostFrames);
  static constexpr int kForAScene = 60;  // frames
  bool showsLastFrame() const;           // since something new is not there yet
  bool savePicture(const std::filesystem::path& pngFile);
  void windowIcon(std::string_view look);  // by which desktops show the program

  // Size of the screen in pixels, and the part of the design plane it shows: all of the design
  // area, and what lies beyond it where the screen has another shape.
  Vec2 screenSize() const;
  SDL_Window* window() const;  // null when there is none
  void resize(int width, int height);
  Rect visibleArea() const;  // in design coordinates, origin in the middle
  Vec2 fromScreen(Vec2 pixel) const;

  // The widgets of active objects in drawing order, lowest first; touch handling walks it
  // backwards.
  std::span<Widget* const> order();

  // Makes a picture known under a name (PNG, JPEG), as downloaded bundles do.
  bool addPicture(std::string name, std::span<const uint8_t> content);
  bool hasPicture(std::string_view name) const;
  // Its own size, or that of its look; 0 0 when the name means nothing.
  Vec2 pictureSize(std::string_view name) const;

 private:
  // An active object. The list holds all of them in the order of the tree.
  struct Place;
  // What decides which widget is drawn above another.
  struct Rank {
    int sortingOrder, panelDepth, depth, inTree;
    auto operator<=>(const Rank&) const = default;
  };

  void arrange();
  void list(Node& node, int above);
  void place(std::size_t index);
  void rank();
  void draw(bool toSave);

  std::unique_ptr<Screen> screen_;
  World* world_ = nullptr;
  std::vector<Place> places_;
  std::vector<int> moved_;  // places whose objects moved
  std::vector<Widget*> order_;
  bool reordered_ = false;
  bool outdated_ = false;  // a widget has to be recorded again
  bool unpainted_ = true;
};

}  // namespace engine
