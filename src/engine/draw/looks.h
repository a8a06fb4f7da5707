// The placeholder looks: sprites that have no picture are drawn from their names, in one calm
// theme. Quality frames in their colours, buttons, bars, panels, and icons with their first
// character.
#pragma once

#include <string_view>

#include "engine/core/vec.h"
#include "engine/draw/painter.h"

namespace engine {

namespace theme {
inline constexpr Color kInk = Color::hex(0x3b2a1e);    // text on paper
inline constexpr Color kPaper = Color::hex(0xf3e6cc);  // window ground
inline constexpr Color kPaperDark = Color::hex(0xe2cfa8);
inline constexpr Color kWood = Color::hex(0x6b4226);   // frames
inline constexpr Color kNight = Color::hex(0x1d1a24);  // behind everything
inline constexpr Color kGold = Color::hex(0xe0a93b);
inline constexpr Color kRed = Color::hex(0xb63a2b);
inline constexpr Color kGreen = Color::hex(0x4f9a4a);
inline constexpr Color kBlue = Color::hex(0x3f7fb5);
inline constexpr Color kPurple = Color::hex(0x8c4fb0);
inline constexpr Color kOrange = Color::hex(0xe07a2e);
}  // namespace theme

// Draws the sprite of this name into the rectangle. False when the name means nothing to it
// either; then nothing is drawn.
bool drawLook(Painter& painter, std::string_view sprite, Rect where);
// The size that such a sprite would have by itself.
Vec2 lookSize(std::string_view sprite);

}  // namespace engine
