// The text of a guarded fraction.
#include "framework/util/guarded_numbers.h"

#include <charconv>

std::string ccFloat::ToString() const {
  char text[32];
  return {text, std::to_chars(std::begin(text), std::end(text), cDc()).ptr};
}
