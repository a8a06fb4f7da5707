// Jointed shapes that move by key-framed clips: what figures and effects are drawn from.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/curve.h"
#include "engine/core/vec.h"
#include "engine/ui/puppet_shape.h"

namespace engine {

class Painter;

// An event that an animation carries at one of its moments ("hit", 1, "magic_12").
struct FigureEvent {
  std::string name;
  int number = 0;
  std::string text;
};

struct Puppet {
  // Where a joint stands relative to its rest, at one moment.
  struct Joint {
    float x = 0, y = 0, turn = 0, wide = 1, high = 1, alpha = 1;
  };
  using Pose = std::vector<Joint>;  // by bone

  struct Bone {
    std::string name;
    int parent = -1;  // an earlier bone
    Vec2 at;          // in the parent's coordinates
    float turn = 0;
    // Drawn several times, each turned further, later in its movement and somewhere beside.
    int copies = 1;
    float turnEach = 0, lateEach = 0;
    Vec2 spread;
  };

  struct Shape {
    enum class Kind { Area, Glow, Word } kind = Kind::Area;
    Area outline;  // drawn before all areas of its layer; may be empty
    Area area;
    Vec2 middle;  // of a glow or word
    Color color;
    float size = 0;  // radius of a glow, height of a word
    std::string word;
  };

  struct Part {
    std::string name;
    int bone = 0;
    int order = 0;                   // higher ones lie above
    std::vector<std::string> moods;  // shown only in these; none = always
    std::vector<std::vector<Shape>> layers;
  };

  struct Track {
    int bone = 0;
    float Joint::* value = nullptr;
    Curve curve;
  };

  struct Clip {
    std::string name;
    float length = 1;
    bool loops = false;  // made to go round: copies that are late show its end first
    std::vector<Track> tracks;
    std::vector<std::pair<float, FigureEvent>> events;  // by time
    std::vector<std::pair<float, std::string>> moods;

    std::string_view moodAt(float time) const;
    float passTime(float time) const;  // within the pass; stays at the end unless it goes round
  };

  std::vector<Bone> bones;
  std::vector<Part> parts;  // in drawing order
  std::vector<Clip> clips;
  Vec2 scale{1, 1};
  bool centred = false;  // 0,0 is its middle; else it is where the feet stand

  const Clip* clip(std::string_view name) const;  // null when it has none such
  Pose pose(const Clip* clip, float time) const;  // at rest without a clip
  static Pose between(const Pose& a, const Pose& b, float share);

  struct Moment {
    const Clip* clip;
    float time;
    Pose pose;  // differs from the clip's own while one animation gives way to the next
  };
  struct Look {
    Color tint;
    bool grey = false;
  };
  void draw(Painter& painter, const Moment& moment, const Look& look) const;

 private:
  class Drawing;
};

// Design height of every figure and effect; they are drawn as high as their widget.
inline constexpr float kPuppetHeight = 200;

}  // namespace engine
