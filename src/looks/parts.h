// The painting behind the looks, by kind; looks.cpp knows which name gets which.
#pragma once

#include <string_view>

#include "engine/draw/brush.h"
#include "engine/draw/shades.h"

namespace looks {

using namespace engine;

// What a look is painted with.
struct LookStyle {
  Color color;            // the leading one
  std::string_view sign;  // what is written on it, or the name of a drawn sign
  std::string_view name;  // of the sprite, without what says its kind
};

using LookPainter = void (*)(Brush&, const LookStyle&);

// --- Frames and buttons: frames.cpp ---
void paintWindow(Brush& brush, const LookStyle& style);
void paintPanel(Brush& brush, const LookStyle& style);
void paintPaper(Brush& brush, const LookStyle& style);  // without an edge
void paintTitle(Brush& brush, const LookStyle& style);
void paintTopBar(Brush& brush, const LookStyle& style);
void paintHeading(Brush& brush, const LookStyle& style);
void paintRow(Brush& brush, const LookStyle& style);
void paintCell(Brush& brush, const LookStyle& style);
void paintInput(Brush& brush, const LookStyle& style);
void paintTip(Brush& brush, const LookStyle& style);
void paintLacquer(Brush& brush, const LookStyle& style);
void paintScroll(Brush& brush, const LookStyle& style);
void paintCardBack(Brush& brush, const LookStyle& style);
void paintMask(Brush& brush, const LookStyle& style);
void paintQuality(Brush& brush, const LookStyle& style);
void paintButton(Brush& brush, const LookStyle& style);
void paintRoundButton(Brush& brush, const LookStyle& style);
void paintTabOn(Brush& brush, const LookStyle& style);
void paintTabOff(Brush& brush, const LookStyle& style);
void paintBar(Brush& brush, const LookStyle& style);
void paintBarBack(Brush& brush, const LookStyle& style);
void paintThumb(Brush& brush, const LookStyle& style);

// --- Icons and signs: icons.cpp ---
// A drawn sign by name ("cross", "left", "plus"...) or else the text itself.
void paintSign(Brush& brush, std::string_view sign, Vec2 centre, float size, Color color);
// The same on what has the style's colour, with a shade below it.
void paintRaisedSign(Brush& brush, const LookStyle& style, float size);
void paintMedal(Brush& brush, float radius, const LookStyle& style);  // golden rim, coloured dome
void paintBareSign(Brush& brush, const LookStyle& style);
void paintStar(Brush& brush, const LookStyle& style);
void paintStarOff(Brush& brush, const LookStyle& style);
void paintWait(Brush& brush, const LookStyle& style);
void paintDot(Brush& brush, const LookStyle& style);
void paintDice(Brush& brush, const LookStyle& style);
void paintIngot(Brush& brush, const LookStyle& style);
void paintCoin(Brush& brush, const LookStyle& style);
void paintLock(Brush& brush, const LookStyle& style);
void paintVip(Brush& brush, const LookStyle& style);
void paintSeal(Brush& brush, const LookStyle& style);
void paintChest(Brush& brush, const LookStyle& style);
void paintHero(Brush& brush, const LookStyle& style);
void paintEmoji(Brush& brush, const LookStyle& style);  // emojis.cpp
void paintItem(Brush& brush, const LookStyle& style);

// --- Written with a brush: writing.cpp ---
void paintWriting(Brush& brush, const LookStyle& style);

// --- Backgrounds: landscapes.cpp ---
void paintLogin(Brush& brush, const LookStyle& style);
void paintHome(Brush& brush, const LookStyle& style);
void paintHall(Brush& brush, const LookStyle& style);
void paintLandscape(Brush& brush, const LookStyle& style);  // each name has one of its own

// --- Where fights are: battlefields.cpp ---
// The sign is the number of the place, or the end of the name.
void paintBattlefield(Brush& brush, const LookStyle& style);
void paintDrillGround(Brush& brush, const LookStyle& style);
void paintFlare(Brush& brush, const LookStyle& style);
void paintStreak(Brush& brush, const LookStyle& style);

// --- The home page: court.cpp ---
void paintCourt(Brush& brush);             // in front of a landscape
void paintSlabs(Brush& brush, float top);  // a paved court up to this share of the height
void paintDais(Brush& brush, const LookStyle& style);
void paintShadow(Brush& brush, const LookStyle& style);  // below somebody

}  // namespace looks
