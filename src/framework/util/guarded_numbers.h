// Numbers whose plain value never stands in memory.
#pragma once

#include <compare>
#include <cstdint>
#include <string>

#include "framework/util/math.h"

// An integer, kept as a random offset and the sum of both. Sums wrap around. A result is an object
// with an offset of its own.
class ccInt {
 public:
  ccInt(int32_t value = 0) : offset_(FrameworkMath::f_GetRand(1'000, 1'000'000)) { cDc(value); }

  int32_t cDc() const { return static_cast<int32_t>(bits()); }
  void cDc(int32_t value) { sum_ = offset_ + static_cast<uint32_t>(value); }
  void f_Add(const ccInt& n) { sum_ += n.bits(); }
  void f_Subtract(const ccInt& n) { sum_ -= n.bits(); }
  void f_Reset() { *this = ccInt(); }
  std::string ToString() const { return std::to_string(cDc()); }

  friend bool operator==(const ccInt& a, const ccInt& b) { return a.cDc() == b.cDc(); }
  friend auto operator<=>(const ccInt& a, const ccInt& b) { return a.cDc() <=> b.cDc(); }
  friend ccInt operator+(const ccInt& a, const ccInt& b) { return of(a.bits() + b.bits()); }
  friend ccInt operator-(const ccInt& a, const ccInt& b) { return of(a.bits() - b.bits()); }
  friend ccInt operator*(const ccInt& a, const ccInt& b) { return of(a.bits() * b.bits()); }
  friend std::string operator+(const ccInt& a, const std::string& b) { return a.ToString() + b; }
  friend std::string operator+(const std::string& a, const ccInt& b) { return a + b.ToString(); }

 private:
  uint32_t bits() const { return sum_ - offset_; }
  static ccInt of(uint32_t bits) { return static_cast<int32_t>(bits); }

  uint32_t offset_;
  uint32_t sum_ = 0;
};

// The same for a fraction. "+" and "-" change a ccFloat on their left and give back that object.
class ccFloat {
 public:
  explicit ccFloat(float value = 0)
      : offset_(static_cast<float>(FrameworkMath::f_GetRand(1, kOffsetEnd))) {
    cDc(value);
  }

  float cDc() const { return sum_ - offset_; }
  void cDc(float value) { sum_ = offset_ + value; }
  void f_Add(float n) { sum_ += n; }
  void f_Add(const ccFloat& n) { f_Add(n.cDc()); }
  void f_Add(const ccInt& n) { f_Add(static_cast<float>(n.cDc())); }
  void f_Subtract(float n) { sum_ -= n; }
  void f_Subtract(const ccFloat& n) { f_Subtract(n.cDc()); }
  void f_Subtract(const ccInt& n) { f_Subtract(static_cast<float>(n.cDc())); }
  std::string ToString() const;

  friend bool operator==(const ccFloat& a, const ccFloat& b) { return a.cDc() == b.cDc(); }
  friend bool operator==(const ccFloat& a, float b) { return a.cDc() == b; }
  friend auto operator<=>(const ccFloat& a, const ccFloat& b) { return a.cDc() <=> b.cDc(); }
  friend auto operator<=>(const ccFloat& a, float b) { return a.cDc() <=> b; }
  friend ccFloat& operator+(ccFloat& a, float b) { return a.f_Add(b), a; }
  friend ccFloat& operator+(ccFloat& a, const ccFloat& b) { return a.f_Add(b), a; }
  friend ccFloat& operator-(ccFloat& a, float b) { return a.f_Subtract(b), a; }
  friend ccFloat& operator-(ccFloat& a, const ccFloat& b) { return a.f_Subtract(b), a; }
  friend float operator+(float a, const ccFloat& b) { return a + b.cDc(); }
  friend float operator-(float a, const ccFloat& b) { return a - b.cDc(); }

 private:
  static constexpr int kOffsetEnd = 16;  // small, because a large one would cost digits

  float offset_;
  float sum_ = 0;
};
