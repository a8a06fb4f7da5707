// Reads pictures that come over the network, which may state any size.
#pragma once

#include <cstdint>
#include <span>

struct SDL_Surface;

namespace engine {

// A PNG, a JPEG or an SVG with its size in plain numbers. Null for anything else, and for a picture
// that is larger than any of the game's would be; that one is not even unpacked.
SDL_Surface* readForeignPicture(std::span<const uint8_t> content);

}  // namespace engine
