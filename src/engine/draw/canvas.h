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

namespace engine {

class Node;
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

  // --- Called by widgets ---
  void add(Widget& widget);
  void remove(Widget& widget);
  void changed(Widget& widget);  // its own picture is out of date

  // --- Called by the scene ---
  void moved(Node& object);  // its place, and so that of all below it, changed
  void reordered();          // objects, panels or depths changed their order

  // --- Frames ---
  // Brings the drawing list up to date; true when the screen has to be painted again.
  bool update();
  void paint();
  bool savePicture(const std::filesystem::path& pngFile);

  // Size of the screen in pixels, and the part of the design plane it shows.
  Vec2 screenSize() const;
  void resize(int width, int height);
  Rect visibleArea() const;  // in design coordinates, origin in the middle
  Vec2 fromScreen(Vec2 pixel) const;

  // The widgets in drawing order, lowest first; touch handling walks it backwards.
  std::span<Widget* const> order();

  // Makes a picture known under a name (PNG, JPEG), as downloaded bundles do.
  bool addPicture(std::string name, std::span<const uint8_t> content);
  bool hasPicture(std::string_view name) const;
  Vec2 pictureSize(std::string_view name) const;  // 0 0 when the name is unknown

 private:
  struct Screen;
  std::unique_ptr<Screen> screen_;
};

}  // namespace engine
