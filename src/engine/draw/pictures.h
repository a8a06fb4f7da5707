// The pictures behind sprite names: downloaded ones, files of the assets folders, drawings, and the
// looks.
#pragma once

#include <chrono>
#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/vec.h"
#include "engine/draw/recording.h"
#include "engine/draw/renderer.h"
#include "engine/draw/studio.h"
#include "engine/service/asset_texts.h"

namespace engine {

class Pictures {
 public:
  // Without a renderer there are names and sizes only.
  Pictures(Renderer* renderer, std::vector<std::string> folders);

  bool add(std::string name, std::span<const uint8_t> content);
  bool has(std::string_view name) { return find(name).bitmap != nullptr; }
  Vec2 size(std::string_view name);

  // The middle of the picture that has the shape of this size, in shares of all of it.
  Rect partShapedLike(std::string_view name, Vec2 size);

  // Null when the name means nothing. Looks and drawings are made to measure: for a size in design
  // units and the pixels that each of them takes.
  const Image* image(std::string_view name, Vec2 size, float scale, bool grey);
  // A look by itself, with so many pixels on each side.
  static Bitmap painted(std::string_view look, int pixels);
  // Whether pictures may be seen roughly at first. Those that take long are painted beside the game
  // then, which would stand still otherwise.
  void mayBeRough(bool may) { mayBeRough_ = may; }
  // Takes those that are painted now. True when the next frame shows more than the last one.
  bool arrived();
  // Whether everything in this frame looks as it should.
  bool areComplete() const { return areComplete_; }
  // Forgets what was not drawn for a while; call it after each frame.
  void tidy();

 private:
  struct Variant {              // one picture as an image
    int width = 0, height = 0;  // when made to measure; 0 for a real picture
    bool grey = false;
    std::shared_ptr<Image> image;  // until it is complete a rough one, or one of another size
    bool complete = false;
    std::shared_ptr<Studio::Order> coming;  // others are painted in one of the next frames
    std::size_t bytes = 0;
    int lastFrame = 0;
  };
  struct Picture {
    Bitmap bitmap;                     // one of the two,
    bool isDrawing = false;            // or none: a look
    std::optional<Recording> drawing;  // read when it is shown
    std::vector<Variant> variants;
  };
  Picture& find(std::string_view name);
  Bitmap load(std::string_view name) const;
  struct Motif;
  void paint(const Picture& picture, Variant& variant, const Motif& motif);
  bool isLate() const;  // enough has been painted in this frame
  static std::shared_ptr<Image> atAnotherSize(const Picture& picture, const Variant& wanted);
  void show(Variant& variant, Bitmap bitmap);
  void drop(Picture& picture, int unusedFrames);

  Renderer* renderer_;
  std::vector<std::string> folders_;
  AssetTexts texts_;
  std::map<std::string, Picture, std::less<>> pictures_;
  std::size_t bytes_ = 0;
  int frame_ = 0;
  bool mayBeRough_ = false;
  std::chrono::nanoseconds painting_{};  // time that went into it in this frame
  bool nextFrame_ = false;               // goes on with painting
  bool areComing_ = false;               // some of the others
  bool areComplete_ = true;              // those of this frame
  Studio studio_;
};

}  // namespace engine
