#include "engine/draw/drawing.h"

#include "engine/draw/brush.h"
#include "engine/draw/text_metrics.h"
#include "engine/service/files.h"
#include "engine/ui/puppet_text.h"

namespace engine {

namespace {

void paint(Brush& brush, const ShapeStep& step, float scale) {
  std::vector<Vec2> corners;
  corners.reserve(step.corners.size());
  for (const Vec2 corner : step.corners) corners.push_back(corner * scale);
  brush.fill(corners, step.triangles, step.color);
}

void paint(Brush& brush, const GlowStep& step, float scale) {
  const Disc disc{step.middle * scale, (step.edge.front() - step.middle).length() * scale};
  brush.fill(disc, [&](Vec2 p) {
    const float near = 1 - std::min(1.0F, (p - disc.centre).length() / disc.radius);
    return step.color.withAlpha(step.color.a * near * near);
  });
}

void paint(Brush& brush, const TextStep& step, float scale) {
  const auto font = static_cast<float>(step.style.font);
  const float width = TextMetrics::get().width(step.text, step.style.font, step.style.bold);
  const Vec2 middle = step.place.apply(step.leftMiddle + Vec2{width / 2, 0});
  brush.write(step.text, middle * scale, font * step.place.stretch().y * scale, step.style.color,
              step.style.bold);
}

void paint(Brush&, const SpriteStep&, float) {}  // figures have none

}  // namespace

std::optional<Recording> readDrawing(std::span<const std::string> folders, std::string_view name) {
  const auto textOf = [&](const std::string& file) {
    return files::readText(folders, "Sprites/" + file + ".txt");
  };
  name.remove_prefix(name.rfind('/') + 1);  // single pictures have paths
  const std::optional<std::string> text = textOf(std::string(name));
  if (!text) return std::nullopt;
  const Puppet puppet =
      readPuppet(name, *text, [&](const std::string& part) { return textOf("Parts/" + part); });
  Recording drawing;
  puppet.draw(drawing, {nullptr, 0, puppet.pose(nullptr, 0)}, {});
  return drawing;
}

void paintDrawing(Brush& brush, const Recording& drawing) {
  const Vec2 size = brush.area().size();
  const float scale = std::min(size.x, size.y) / kPuppetHeight;
  for (const Recording::Step& step : drawing.steps())
    std::visit([&](const auto& one) { paint(brush, one, scale); }, step);
}

}  // namespace engine
