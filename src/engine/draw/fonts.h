// The font files that texts are measured and drawn with, found among those of the system.
#pragma once

#include <SDL_ttf.h>

#include <mutex>

namespace engine {

// Fonts serve one thread at a time; this is held while one is used.
std::unique_lock<std::mutex> lockFonts();

// A font that has this character, at a size in pixels. Null when the system has no Chinese font;
// the log says so once. The next call may change the size of the font that this one gave.
TTF_Font* fontFor(char32_t character, int pixels, bool bold);

}  // namespace engine
