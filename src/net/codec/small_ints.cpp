// Range checks of the small integers.
#include "net/codec/small_ints.h"

#include <stdexcept>
#include <string>

namespace {

// Throws before the caller assigns byte_, so a refused value leaves the old one in place.
uint8_t checked(int value, int last) {
  if (value >= 0 && value <= last) return static_cast<uint8_t>(value);
  throw std::out_of_range("越界(0-" + std::to_string(last) + " " + std::to_string(value));
}

}  // namespace

void Bint::f_Save(int value) {
  byte_ = checked(value, 255);
}

void mBint::f_SaveInt1(int value) {
  // Keeps the lower half: with 9 there, saving 12 gives 12 << 4 | 9 = 201.
  byte_ = static_cast<uint8_t>(checked(value, 15) << 4 | f_GetInt2());
}

void mBint::f_SaveInt2(int value) {
  byte_ = static_cast<uint8_t>(f_GetInt1() << 4 | checked(value, 15));
}
