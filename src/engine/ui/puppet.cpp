/*
 * Samples a clip's tracks into a pose and paints the puppet standing in it. A caller takes joints
 * from pose, may mix two poses with between, and hands the result to draw inside a Moment. Drawing
 * then turns the joints into a matrix and an alpha per bone, and draw paints the parts that suit
 * the current mood, once for each copy of their bone. Tracks, parts and parents name bones by
 * index, so a pose needs one joint per bone, in the same order.
 */
#include "engine/ui/puppet.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/painter.h"
#include "engine/draw/text_metrics.h"
#include "engine/draw/writing.h"

namespace engine {

namespace {

constexpr std::string_view kPlainMood = "calm";
// The values that between mixes. A joint field missing here would stay at its default in a mixed
// pose.
constexpr std::array kJointValues{&Puppet::Joint::x,    &Puppet::Joint::y,
                                  &Puppet::Joint::turn, &Puppet::Joint::wide,
                                  &Puppet::Joint::high, &Puppet::Joint::alpha};
constexpr float kOutlineShade = -68;  // an outline is its area's colour, much darker

float luminance(Color c) {
  return 0.3F * c.r + 0.59F * c.g + 0.11F * c.b;
}

Color looking(Color color, const Puppet::Look& look, float alpha) {
  // Grey comes before the tint, so a greyed puppet still takes on the tint's colour.
  if (look.grey) {
    const float grey = luminance(color);
    color = {grey, grey, grey, color.a};
  }
  color = color * look.tint;
  color.a *= alpha;
  return color;
}

// The same place for a copy at every moment, and one that looks like chance.
float scatter(int copy, int seed) {
  // Subtracting the floor leaves a fraction from 0 to 1, which is then stretched to -1 to 1. Copy
  // 0 is scattered as well, because the seed alone already gives a value.
  const float value = std::sin(static_cast<float>(copy * 127 + seed * 311)) * 43758.5F;
  return 2 * (value - std::floor(value)) - 1;
}

void drawShape(Painter& painter, const Puppet::Shape& shape, Color color) {
  switch (shape.kind) {
    case Puppet::Shape::Kind::Area:
      return painter.polygon(shape.area.corners, color, shape.area.triangles);
    case Puppet::Shape::Kind::Glow:
      return painter.glow(shape.middle, shape.size, color);
    case Puppet::Shape::Kind::Word: {
      const int font = static_cast<int>(shape.size);
      const std::string word = writing().shown(shape.word);
      const float width = TextMetrics::get().width(word, font, true);
      painter.text(
          word, shape.middle - Vec2{width / 2, 0},
          {.font = font, .bold = true, .color = color, .outline = shaded(color, kOutlineShade)});
    }
  }
}

void drawPart(Painter& painter, const Puppet::Part& part, const Puppet::Look& look, float alpha) {
  for (const auto& layer : part.layers) {
    // All outlines of a layer come before its fills, so an opaque fill hides its neighbours'
    // outlines and overlapping shapes share one rim.
    for (const Puppet::Shape& shape : layer)
      if (!shape.outline.corners.empty())
        painter.polygon(shape.outline.corners,
                        looking(shaded(shape.color, kOutlineShade), look, alpha),
                        shape.outline.triangles);
    for (const Puppet::Shape& shape : layer)
      drawShape(painter, shape, looking(shape.color, look, alpha));
  }
}

}  // namespace

const Puppet::Clip* Puppet::clip(std::string_view name) const {
  const auto found = std::ranges::find(clips, name, &Clip::name);
  return found == clips.end() ? nullptr : &*found;
}

Puppet::Pose Puppet::pose(const Clip* clip, float time) const {
  Pose pose(bones.size());
  if (!clip) return pose;
  time = clip->passTime(time);
  // Values that no track moves keep the rest value they got from Joint's defaults.
  for (const Track& track : clip->tracks) pose[track.bone].*track.value = track.curve.at(time);
  return pose;
}

Puppet::Pose Puppet::between(const Pose& a, const Pose& b, float share) {
  // Needs at least as many joints in a as in b. Share 0 gives a and 1 gives b; from 10 to 30, a
  // share of 0.25 gives 15.
  Pose pose(b.size());
  for (std::size_t i = 0; i < pose.size(); ++i)
    for (float Joint::* value : kJointValues)
      pose[i].*value = a[i].*value + (b[i].*value - a[i].*value) * share;
  return pose;
}

std::string_view Puppet::Clip::moodAt(float time) const {
  std::string_view mood = kPlainMood;
  // The last entry that has begun wins, so the moods must be listed by time.
  for (const auto& [from, name] : moods)
    if (from <= time) mood = name;
  return mood;
}

float Puppet::Clip::passTime(float time) const {
  // With length 2, a looping clip maps 5 to 1 and -0.5 to 1.5; one that doesn't loop maps 5 to 2
  // and leaves -0.5 as it is.
  return loops ? time - length * std::floor(time / length) : std::min(time, length);
}

// Where each bone stands while a puppet is drawn.
class Puppet::Drawing {
 public:
  Drawing(const Puppet& puppet, const Moment& moment)
      : puppet_(puppet), moment_(moment), places_(puppet.bones.size()) {
    // Goes by index because place reads the parent's finished entry in places_.
    for (std::size_t i = 0; i < places_.size(); ++i) places_[i] = place(i, moment.pose[i], 0);
  }

  struct Place {
    Matrix matrix;
    float alpha = 1;
  };
  Place place(std::size_t bone, int copy) const {
    // Further copies sample the clip anew at their own late time, so a mixed pose affects copy 0
    // only.
    return copy == 0 ? places_[bone] : place(bone, lateJoint(bone, copy), copy);
  }

 private:
  Place place(std::size_t index, const Joint& joint, int copy) const {
    const Bone& bone = puppet_.bones[index];
    const Vec2 aside{bone.spread.x * scatter(copy, 1), bone.spread.y * scatter(copy, 2)};
    const float turn = bone.turn + bone.turnEach * static_cast<float>(copy);
    // The joint's movement is applied inside the bone's rest position, so its x and y run along
    // the bone's turned axes.
    const Matrix own = Matrix::place(bone.at + aside, turn, {1, 1}) *
                       Matrix::place({joint.x, joint.y}, joint.turn, {joint.wide, joint.high});
    if (bone.parent < 0) return {own, joint.alpha};
    // Each copy hangs from copy 0 of the parent. Alphas multiply: 0.5 on a parent with 0.5 makes
    // 0.25.
    const Place& carrier = places_[bone.parent];
    return {carrier.matrix * own, carrier.alpha * joint.alpha};
  }

  Joint lateJoint(std::size_t bone, int copy) const {
    Joint joint;
    if (!moment_.clip) return joint;
    const float late = puppet_.bones[bone].lateEach * static_cast<float>(copy);
    const float time = moment_.clip->passTime(moment_.time - late);
    for (const Track& track : moment_.clip->tracks)
      if (track.bone == static_cast<int>(bone)) joint.*track.value = track.curve.at(time);
    return joint;
  }

  const Puppet& puppet_;
  const Moment& moment_;
  std::vector<Place> places_;
};

void Puppet::draw(Painter& painter, const Moment& moment, const Look& look) const {
  const Drawing drawing(*this, moment);
  const std::string_view mood = moment.clip ? moment.clip->moodAt(moment.time) : kPlainMood;
  painter.push(Matrix::place({}, 0, scale));
  for (const Part& part : parts) {
    if (!part.moods.empty() && std::ranges::find(part.moods, mood) == part.moods.end()) continue;
    for (int copy = 0; copy < bones[part.bone].copies; ++copy) {
      const Drawing::Place place = drawing.place(part.bone, copy);
      // Skipping has to happen before the push, or the painter's matrices would no longer pair up.
      if (place.alpha <= 0) continue;
      painter.push(place.matrix);
      drawPart(painter, part, look, place.alpha);
      painter.pop();
    }
  }
  painter.pop();
}

}  // namespace engine
