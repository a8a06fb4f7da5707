// What a brush has written: names and verses.
#include "engine/core/utf8.h"
#include "looks/parts.h"

namespace looks {

namespace {

constexpr float kThicker = 0.014F;  // than the font has it, in shares of a character
constexpr std::string_view kComma = "，";

// Columns of a verse, from the right to the left; a comma ends one.
std::vector<std::string_view> columnsOf(std::string_view text) {
  std::vector<std::string_view> columns;
  while (true) {
    const std::size_t end = text.find(kComma);
    columns.push_back(text.substr(0, end));
    if (end == text.npos) return columns;
    text.remove_prefix(end + kComma.size());
  }
}

}  // namespace

// Ink that runs dry here and there. Pictures that are higher than wide are written in columns.
void paintWriting(Brush& brush, const LookStyle& style) {
  const Vec2 size = brush.area().size();
  const auto write = [&](std::string_view text, Vec2 centre, float character) {
    const auto ink = [&](Vec2 p) {
      const Vec2 at = p * (1 / character);
      const float streaks = roughNoise({at.x * 5 + at.y * 2, at.y * 46 - at.x * 5});
      const float dry = std::clamp((streaks - 0.5F) * 5, 0.0F, 1.0F) *
                        std::clamp(noise(at * 2.3F) * 2.4F - 1, 0.0F, 1.0F);
      return lighter(style.color, 0.16F * noise(at * 3)).withAlpha(1 - 0.85F * dry);
    };
    const float thicker = character * kThicker;
    for (const Vec2 off : {Vec2{-thicker, 0}, Vec2{thicker, 0}, Vec2{0, thicker}})
      brush.write(text, centre + off, character, ink, false);
  };

  if (size.x >= size.y) {
    const auto count = static_cast<float>(std::max<std::size_t>(1, characterCount(style.sign)));
    return write(style.sign, {}, std::min(size.y * 0.86F, size.x * 0.96F / count));
  }
  const std::vector<std::string_view> columns = columnsOf(style.sign);
  std::size_t longest = 1;
  for (const std::string_view column : columns) longest = std::max(longest, characterCount(column));
  const float character = size.y / static_cast<float>(longest) * 0.9F;
  const float step = size.x / static_cast<float>(columns.size());
  Vec2 top{(size.x - step) / 2, (size.y - character) / 2};
  for (std::string_view column : columns) {
    for (Vec2 at = top; !column.empty(); at.y -= character * 1.08F) {
      const std::string_view next = cutToCharacters(column, 1);
      write(next, at, character);
      column.remove_prefix(next.size());
    }
    top.x -= step;
  }
}

}  // namespace looks
