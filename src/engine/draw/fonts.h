// The font files that texts are measured and drawn with, found among those of the system.
#pragma once

struct _TTF_Font;

namespace engine {

// A font that has this character, at a size in pixels. Null when the system has no Chinese font;
// the log says so once. The next call may change the size of the font that this one gave.
_TTF_Font* fontFor(char32_t character, int pixels, bool bold, int outline = 0);

}  // namespace engine
