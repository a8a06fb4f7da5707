#include "engine/ui/puppet_shape.h"

#include <algorithm>
#include <numbers>
#include <numeric>

namespace engine {

namespace {

constexpr float kPi = std::numbers::pi_v<float>;
constexpr int kStepsPerRing = 56;
constexpr int kStepsPerEnd = 6;      // round end of a stroke
constexpr float kRoughness = 0.07F;  // how far a side may lie beside its curve: nobody sees that
constexpr float kMostMitre = 2.5F;   // how far a sharp corner reaches out when an area grows

Vec2 unit(Vec2 v) {
  const float length = v.length();
  return length > 0 ? v * (1 / length) : Vec2{};
}

Vec2 leftOf(Vec2 v) {
  return {-v.y, v.x};
}

float cross(Vec2 a, Vec2 b) {
  return a.x * b.y - a.y * b.x;
}

float doubleArea(std::span<const Vec2> area) {
  float sum = 0;
  for (std::size_t i = 0; i < area.size(); ++i) {
    const Vec2 a = area[i], b = area[(i + 1) % area.size()];
    sum += cross(a, b);
  }
  return sum;
}

// How many sides a curve needs to look round; few for what is small or hardly bends.
int stepsFor(float length, float turn, int least, int most) {
  const float steps = std::sqrt(length * turn / (8 * kRoughness));
  return std::clamp(static_cast<int>(std::lround(steps)), least, most);
}

float angleBetween(Vec2 a, Vec2 b) {
  return std::atan2(std::abs(cross(a, b)), a.x * b.x + a.y * b.y);
}

// Points along the smooth curve from b to c, without c; a and d are their outer neighbours.
void addCurve(std::vector<Vec2>& to, Vec2 a, const ShapePoint& b, const ShapePoint& c, Vec2 d) {
  to.push_back(b.at);
  if (b.corner && c.corner) return;
  const float length = (c.at - b.at).length();
  Vec2 leaving = unit(c.at - a) * length, arriving = unit(d - b.at) * length;
  // A corner is left and reached in the direction that bends least.
  if (b.corner) leaving = (c.at - b.at) * 1.5F - arriving * 0.5F;
  if (c.corner) arriving = (c.at - b.at) * 1.5F - leaving * 0.5F;
  const Vec2 chord = c.at - b.at;
  const float turn = angleBetween(leaving, chord) + angleBetween(chord, arriving);
  const int steps = stepsFor(length, turn, 1, 20);
  for (int step = 1; step < steps; ++step) {
    const float t = static_cast<float>(step) / static_cast<float>(steps), t2 = t * t, t3 = t2 * t;
    to.push_back(b.at * (2 * t3 - 3 * t2 + 1) + leaving * (t3 - 2 * t2 + t) +
                 c.at * (3 * t2 - 2 * t3) + arriving * (t3 - t2));
  }
}

bool inTriangle(Vec2 p, Vec2 a, Vec2 b, Vec2 c) {
  return cross(b - a, p - a) >= 0 && cross(c - b, p - b) >= 0 && cross(a - c, p - c) >= 0;
}

void addArc(std::vector<Vec2>& to, Vec2 middle, float radius, float from, float sweep, int steps) {
  for (int step = 0; step <= steps; ++step) {
    const float angle = from + sweep * static_cast<float>(step) / static_cast<float>(steps);
    to.push_back(middle + Vec2{std::cos(angle), std::sin(angle)} * radius);
  }
}

std::vector<uint16_t> cut(std::span<const Vec2> area) {
  std::vector<uint16_t> left(area.size()), result;
  std::iota(left.begin(), left.end(), uint16_t{0});
  if (doubleArea(area) < 0) std::ranges::reverse(left);
  // Cuts off one ear after the other: a corner whose triangle holds none of the other corners.
  const auto isEar = [&](std::size_t i) {
    const Vec2 a = area[left[(i + left.size() - 1) % left.size()]], b = area[left[i]];
    const Vec2 c = area[left[(i + 1) % left.size()]];
    if (cross(b - a, c - b) <= 0) return false;
    return std::ranges::none_of(left, [&](uint16_t other) {
      const Vec2 p = area[other];
      return p != a && p != b && p != c && inTriangle(p, a, b, c);
    });
  };
  // Every second corner at first, so that few triangles are long and thin.
  std::size_t ear = 0;
  while (left.size() > 3) {
    const std::size_t count = left.size();
    std::size_t tried = 0;
    while (tried < count && !isEar((ear + tried) % count)) ++tried;
    // Where an area crosses itself no ear is left; any corner will do then.
    ear = (ear + tried) % count;
    result.insert(result.end(),
                  {left[(ear + count - 1) % count], left[ear], left[(ear + 1) % count]});
    left.erase(left.begin() + static_cast<std::ptrdiff_t>(ear));
    ++ear;
  }
  result.insert(result.end(), left.begin(), left.end());
  return result;
}

Area filled(std::vector<Vec2> corners) {
  std::vector<uint16_t> triangles = cut(corners);
  return {std::move(corners), std::move(triangles)};
}

void addTriangle(Area& to, std::size_t a, std::size_t b, std::size_t c) {
  for (const std::size_t corner : {a, b, c}) to.triangles.push_back(static_cast<uint16_t>(corner));
}

// Between two sides of so many corners each: one from 0 on, the other from "back" backwards.
void addBand(Area& to, std::size_t corners, std::size_t back) {
  for (std::size_t i = 0; i + 1 < corners; ++i) {
    addTriangle(to, i, i + 1, back - i);
    addTriangle(to, i + 1, back - i - 1, back - i);
  }
}

}  // namespace

Area smoothArea(std::span<const ShapePoint> points) {
  const std::size_t count = points.size();
  std::vector<Vec2> corners;
  for (std::size_t i = 0; i < count; ++i)
    addCurve(corners, points[(i + count - 1) % count].at, points[i], points[(i + 1) % count],
             points[(i + 2) % count].at);
  return filled(std::move(corners));
}

Area ovalArea(Vec2 middle, Vec2 halfSize, float degrees) {
  const float turn = degrees * kPi / 180, c = std::cos(turn), s = std::sin(turn);
  std::vector<Vec2> corners;
  const float around = 2 * kPi * std::max(halfSize.x, halfSize.y);
  const int steps = stepsFor(around, 2 * kPi, 8, 56);
  addArc(corners, {}, 1, 0, 2 * kPi * (1 - 1 / static_cast<float>(steps)), steps - 1);
  for (Vec2& p : corners) {
    p = {p.x * halfSize.x, p.y * halfSize.y};
    p = middle + Vec2{c * p.x - s * p.y, s * p.x + c * p.y};
  }
  return filled(std::move(corners));
}

Area ringArea(Vec2 middle, float radius, float width) {
  Area area;
  addArc(area.corners, middle, radius + width / 2, 0, 2 * kPi, kStepsPerRing);
  addArc(area.corners, middle, radius - width / 2, 2 * kPi, -2 * kPi, kStepsPerRing);
  addBand(area, kStepsPerRing + 1, 2 * kStepsPerRing + 1);
  return area;
}

Area strokeArea(std::span<const ShapePoint> points, float first, float last) {
  std::vector<Vec2> path;
  for (std::size_t i = 0; i + 1 < points.size(); ++i) {
    const Vec2 before = i > 0 ? points[i - 1].at : points[i].at;
    const Vec2 after = points[std::min(i + 2, points.size() - 1)].at;
    addCurve(path, before, points[i], points[i + 1], after);
  }
  path.push_back(points.back().at);

  Area area;
  std::vector<Vec2>& corners = area.corners;
  std::vector<Vec2> otherSide;
  const std::size_t end = path.size() - 1;
  for (std::size_t i = 0; i <= end; ++i) {
    const Vec2 along = unit(path[std::min(i + 1, end)] - path[i > 0 ? i - 1 : 0]);
    const float share = static_cast<float>(i) / static_cast<float>(end);
    const Vec2 side = leftOf(along) * ((first + (last - first) * share) / 2);
    corners.push_back(path[i] - side);
    otherSide.push_back(path[i] + side);
  }
  // A round end leads from the last corner to the next one, or to the first of all.
  const auto addEnd = [&](Vec2 middle, float width) {
    const Vec2 side = corners.back() - middle;
    const float step = kPi / kStepsPerEnd;
    addArc(corners, middle, width / 2, std::atan2(side.y, side.x) + step, kPi - 2 * step,
           kStepsPerEnd - 2);
  };
  addEnd(path.back(), last);
  corners.insert(corners.end(), otherSide.rbegin(), otherSide.rend());
  const std::size_t back = corners.size() - 1;
  addEnd(path.front(), first);

  addBand(area, end + 1, back);
  for (const std::size_t from : {end, back})
    for (std::size_t i = from + 1; i < from + kStepsPerEnd; ++i)
      addTriangle(area, from, i, (i + 1) % corners.size());
  return area;
}

Area grown(const Area& area, float by) {
  const std::vector<Vec2>& corners = area.corners;
  const float outward = doubleArea(corners) > 0 ? -by : by;
  Area result{{}, area.triangles};
  for (std::size_t i = 0; i < corners.size(); ++i) {
    const Vec2 before = corners[(i + corners.size() - 1) % corners.size()];
    const Vec2 after = corners[(i + 1) % corners.size()];
    const Vec2 sideIn = leftOf(unit(corners[i] - before)),
               sideOut = leftOf(unit(after - corners[i]));
    const Vec2 side = unit(sideIn + sideOut);
    const float cosine = side.x * sideOut.x + side.y * sideOut.y;
    result.corners.push_back(corners[i] + side * (outward / std::max(cosine, 1 / kMostMitre)));
  }
  return result;
}

Color shaded(Color color, float percent) {
  const float share = std::abs(percent) / 100, goal = percent > 0 ? 1 : 0;
  const auto mix = [&](float value) { return value + (goal - value) * share; };
  return {mix(color.r), mix(color.g), mix(color.b), color.a};
}

}  // namespace engine
