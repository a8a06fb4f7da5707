// Rounding at a number of decimal places; negative places round to tens, hundreds and so on.
#pragma once

#include <cmath>

class MathEx {
 public:
  // Away from zero: RoundUp(372, -1) = 380
  static double RoundUp(double value, int digits) { return rounded(value, digits, std::ceil); }
  // Towards zero: RoundDown(372, -1) = 370
  static double RoundDown(double value, int digits) { return rounded(value, digits, std::floor); }

 private:
  static double rounded(double value, int digits, double (*round)(double)) {
    const double scale = std::pow(10.0, std::abs(digits));
    const double size = std::abs(digits < 0 ? value / scale : value * scale);
    // A decimal number such as 1.1 is not held exactly; what is nearly whole already is whole.
    const double whole = std::round(size);
    const double steps = std::abs(size - whole) < size * 1e-14 ? whole : round(size);
    return std::copysign(digits < 0 ? steps * scale : steps / scale, value);
  }
};
