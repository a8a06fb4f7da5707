/*
 * Turns texts into recorded drawings and paints these at the size of a brush. readDrawing() looks
 * for a sprite first and then for the figure of a portrait, and lets the puppet record its steps.
 * paintDrawing() scales the steps and hands each to the paint() for its type.
 */
#include "engine/draw/drawing.h"

#include "engine/draw/brush.h"
#include "engine/draw/shades.h"
#include "engine/draw/text_metrics.h"
#include "engine/service/asset_texts.h"
#include "engine/ui/puppet_text.h"

namespace engine {

namespace {

void paint(Brush& brush, const ShapeStep& step, float scale) {
  std::vector<Vec2> corners;
  corners.reserve(step.corners.size());
  for (const Vec2 corner : step.corners) corners.push_back(corner * scale);
  brush.fillOutline(corners, step.color);
}

void paint(Brush& brush, const GlowStep& step, float scale) {
  // The radius comes from the right point alone, so the glow is painted round.
  const Disc disc{step.middle * scale, (step.right - step.middle).length() * scale};
  brush.fill(disc, [&](Vec2 p) {
    // Squared, the light falls off quickly: half way out a quarter of the alpha is left.
    const float near = 1 - std::min(1.0F, (p - disc.centre).length() / disc.radius);
    return step.color.withAlpha(step.color.a * near * near);
  });
}

void paint(Brush& brush, const TextStep& step, float scale) {
  const auto font = static_cast<float>(step.style.font);
  const float width = TextMetrics::get().width(step.text, step.style.font, step.style.bold);
  // The step knows the left end of the text but the brush is given its middle, so half the
  // measured width is added before the step's matrix applies.
  const Vec2 middle = step.place.apply(step.leftMiddle + Vec2{width / 2, 0});
  brush.write(step.text, middle * scale, font * step.place.stretch().y * scale, step.style.color,
              step.style.bold);
}

// It has to exist all the same, since std::visit in paintDrawing() needs a paint() for each type
// of step.
void paint(Brush&, const SpriteStep&, float) {}  // figures have none

std::optional<Puppet> readPuppet(AssetTexts& texts, const std::string& kind,
                                 std::string_view name) {
  const std::optional<std::string> text = texts.read(kind, name);
  if (!text) return std::nullopt;
  // Without the namespace, this function's own name would hide the one meant here.
  return engine::readPuppet(name, *text, [&](const std::string& part) {
    const auto found = texts.read(kind + "/Parts", part);
    return found ? found : texts.read(kind, part);  // another drawing
  });
}

void draw(Recording& drawing, const Puppet& puppet) {
  puppet.draw(drawing, {nullptr, 0, puppet.pose(nullptr, 0)}, {});
}

// Head and shoulders before a calm ground.
void drawPortrait(Recording& drawing, const Puppet& figure) {
  constexpr Color ground = Color::hex(0x9c7650);
  constexpr float kHalf = kPuppetHeight / 2;
  constexpr float kHead = 130, kLarger = 1.58F;  // the middle of a head is so high
  drawing.box(Rect::around({}, {kPuppetHeight, kPuppetHeight}), darker(ground, 0.35F),
              kHalf * 0.2F);
  drawing.glow({0, kHalf * 0.2F}, kHalf * 1.3F, lighter(ground, 0.45F));
  // Moves the head to the middle of the square: 130 × 1.58 − 205.4 = 0.
  drawing.push(Matrix::place({0, -kHead * kLarger}, 0, {kLarger, kLarger}));
  draw(drawing, figure);
  drawing.pop();
}

// Single pictures have paths.
std::string_view plainName(std::string_view name) {
  // Without a slash rfind() gives npos, and npos + 1 is 0, so the whole name stays.
  return name.substr(name.rfind('/') + 1);
}

// Whose portrait it is; empty = it is none.
std::string_view figureOf(std::string_view name) {
  constexpr std::string_view kHero = "Hero_";
  if (!name.starts_with(kHero)) return {};
  name.remove_prefix(kHero.size());
  // Whatever follows a second underscore is dropped: "Hero_关羽_2" gives 关羽.
  return name.substr(0, name.find('_'));
}

}  // namespace

// Looks in the same places as readDrawing() without parsing the text, so the two have to change
// together.
bool hasDrawing(AssetTexts& texts, std::string_view name) {
  name = plainName(name);
  return texts.read("Sprites", name) || texts.read("Figures", figureOf(name));
}

std::optional<Recording> readDrawing(AssetTexts& texts, std::string_view name) {
  name = plainName(name);
  Recording drawing;
  if (const auto sprite = readPuppet(texts, "Sprites", name))
    draw(drawing, *sprite);
  else if (const auto figure = readPuppet(texts, "Figures", figureOf(name)))
    drawPortrait(drawing, *figure);
  else
    return std::nullopt;
  return drawing;
}

void paintDrawing(Brush& brush, const Recording& drawing) {
  const Vec2 size = brush.area().size();
  // The shorter side decides, so that the whole square fits.
  const float scale = std::min(size.x, size.y) / kPuppetHeight;
  for (const Recording::Step& step : drawing.steps())
    std::visit([&](const auto& one) { paint(brush, one, scale); }, step);
}

}  // namespace engine
