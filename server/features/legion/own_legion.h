// What the server knows of a player in his legion, whichever that is.
#pragma once

#include <cstdint>

#include "engine/core/fields.h"

namespace server {

// When he last joined or left one.
struct LegionChange {
  int32_t at = 0;
  FIELDS(at)
};

// Of a day.
struct Offering {
  uint8_t kind = 0;   // 0 = none yet
  int16_t boxes = 0;  // a digit for each that he has taken, the first one in front: 1000
  FIELDS(kind, boxes)
};

// For chapters of the dungeon that a legion of his has passed: once, up to this one.
struct ChapterAwards {
  uint8_t taken = 0;
  FIELDS(taken)
};

}  // namespace server
