// The looks of the game: sprites that have no picture are drawn from their names, in one calm theme
// of paper, wood, ink and gold. What a name means stands in the table of looks.cpp.
//
//   Btn_*      buttons: Btn_Ok, Btn_Red, Btn_Green, Btn_Blue, Btn_Yellow, Btn_Close, Btn_Back,
//              Btn_Left, Btn_Right, Btn_Add, Btn_Tab_On, Btn_Tab_Off... Their captions are light,
//              only that of a tab that is on is dark.
//   Frame_*    Window, Panel, Title, TopBar, Heading, Row, Cell, Input, Tip, Lacquer, Scroll,
//              CardBack; and the hollow quality frames: White, Green, Blue, Purple, Orange, Red,
//              Gold, or Quality_1 to 7
//   Bar_*      Back, Red, Green, Blue, Gold, Thumb
//   Bg_*       landscapes: Login, Home, Hall, and plain Paper; any other name: one of its own
//   battlebg1  where fights are: a camp; 2 a river, 3 a palace, 4 a pass, 5 the night
//   Icon_*     money, camps, marks; any other name is a medallion with its first character
//   Hero_*, Item_*, and numbers: the same as a portrait, or as a tile
//   Ink_*      that text as a brush writes it; in columns where the sprite is higher than wide, a
//              comma ends one
//   Seal_*     that text on a red seal
//   Emoji_1    faces, up to Emoji_16
//   Mask, Star, Star_Off, Reddot, Check, Lock...
#pragma once

#include <string_view>

#include "engine/core/vec.h"

namespace looks {

using namespace engine;

namespace theme {
inline constexpr Color kInk = Color::hex(0x3b2a1e);      // text on paper
inline constexpr Color kInkSoft = Color::hex(0x7a614a);  // less important text on paper
inline constexpr Color kPaper = Color::hex(0xf3e6cc);    // window ground, text on wood
inline constexpr Color kPaperLight = Color::hex(0xfcf5e4);
inline constexpr Color kPaperDark = Color::hex(0xe2cfa8);
inline constexpr Color kWood = Color::hex(0x6b4226);  // frames
inline constexpr Color kWoodDark = Color::hex(0x3a2315);
inline constexpr Color kNight = Color::hex(0x1d1a24);  // behind everything
inline constexpr Color kGold = Color::hex(0xe0a93b);
inline constexpr Color kGoldLight = Color::hex(0xf8dd9a);
inline constexpr Color kGoldDark = Color::hex(0x8f5f1c);
inline constexpr Color kRed = Color::hex(0xb63a2b);
inline constexpr Color kGreen = Color::hex(0x4f9a4a);
inline constexpr Color kBlue = Color::hex(0x3f7fb5);
inline constexpr Color kPurple = Color::hex(0x8c4fb0);
inline constexpr Color kOrange = Color::hex(0xe07a2e);

// Templates call them by name: "ink", "soft", "paper", "gold", "red", "green", "blue", "purple",
// "orange", "night". Null for any other name.
const Color* named(std::string_view name);
}  // namespace theme

// From now on the engine draws by them.
void use();

}  // namespace looks
