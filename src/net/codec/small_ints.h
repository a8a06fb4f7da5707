// Small integers that take one byte of a message, or half of one.
#pragma once

#include <cstdint>

// A value from 0 to 255.
class Bint {
 public:
  void f_Save(int value);  // raises when the value does not fit, and keeps the old one
  int f_GetInt() const { return byte_; }

 private:
  uint8_t byte_ = 0;
};

// Two values from 0 to 15 in one byte, the first in its upper half.
class mBint {
 public:
  void f_SaveInt1(int value);  // these raise as Bint::f_Save does
  void f_SaveInt2(int value);
  void f_Save(uint8_t both) { byte_ = both; }
  int f_GetInt1() const { return byte_ >> 4; }
  int f_GetInt2() const { return byte_ & 15; }
  uint8_t f_GetByte() const { return byte_; }

 private:
  uint8_t byte_ = 0;
};
