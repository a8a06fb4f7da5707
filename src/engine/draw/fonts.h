// The font files that texts are measured and drawn with, found among those of the system.
#pragma once

#include <SDL_ttf.h>

#include <mutex>

namespace engine {

// Fonts serve one thread at a time; this is held while one is used.
std::unique_lock<std::mutex> lockFonts();

// The font for this character, at a size in pixels. Null for little pictures that none has, and
// when the system has no Chinese font; the log says so once. The next call may change the size of
// the font that this one gave.
TTF_Font* fontFor(char32_t character, int pixels, bool bold);
// Whether its characters are coloured pictures. They have one size, whatever is asked for.
bool hasPictures(const TTF_Font* font);

}  // namespace engine
