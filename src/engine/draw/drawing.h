// Sprites that are drawn from texts: "Home_Bag" is Home_Bag.txt below assets/Sprites, and
// "Hero_关羽" a portrait of the figure 关羽.
#pragma once

#include <optional>
#include <string_view>

#include "engine/draw/recording.h"

namespace engine {

class AssetTexts;
class Brush;

// They are written like figures, see ui/puppet_text.h, in a square of 200 units around 0,0.
inline constexpr Vec2 kDrawingSize{100, 100};  // by itself

bool hasDrawing(AssetTexts& texts, std::string_view name);
std::optional<Recording> readDrawing(AssetTexts& texts, std::string_view name);
// As large as fits.
void paintDrawing(Brush& brush, const Recording& drawing);

}  // namespace engine
