/*
 * Mixes colours towards a dark or a light tone, and hashes a name so that it gets the same colour
 * in each run.
 */
#include "engine/draw/shades.h"

#include "engine/draw/brush.h"

namespace engine {

Color darker(Color color, float share) {
  return mix(color, Color::hex(0x140a05, color.a), share);
}

Color lighter(Color color, float share) {
  return mix(color, Color::hex(0xfff8ea, color.a), share);
}

uint32_t numberOfName(std::string_view name) {
  uint32_t number = 2166136261U;
  // Without the cast, bytes above 127 would count as negative where char is signed, and change the
  // number.
  for (const char c : name) number = (number ^ static_cast<unsigned char>(c)) * 16777619U;
  // Folds high bits into the low ones, which pick among the eight colours.
  return number ^ number >> 15;
}

Color colorOfName(std::string_view name) {
  constexpr Color kCalm[] = {Color::hex(0xa8493a), Color::hex(0x4d7a9e), Color::hex(0x5d8a55),
                             Color::hex(0x85619c), Color::hex(0xb9803a), Color::hex(0x4f8a86),
                             Color::hex(0x9c5d6f), Color::hex(0x6e6a9c)};
  return kCalm[numberOfName(name) % std::size(kCalm)];
}

}  // namespace engine
