/*
 * Picks one number, or the sum of several, out of a text; an index outside the list is moved to
 * its nearer end.
 */
#include "playerdata/rising_prices.h"

#include <algorithm>

#include "framework/util/math.h"

namespace {

int numberAt(const std::vector<int>& numbers, int index) {
  if (numbers.empty()) return 0;
  return numbers[std::clamp<std::size_t>(std::max(index, 0), 0, numbers.size() - 1)];
}

}  // namespace

int f_GetNumberAt(std::string_view numbers, int index) {
  return numberAt(ccMath::f_String2ArrayInt(numbers, ";"), index);
}

int f_GetRisingPrice(std::string_view prices, int bought, int count) {
  const std::vector<int> all = ccMath::f_String2ArrayInt(prices, ";");
  int64_t sum = 0;
  // "20;40;80" with 1 bought and a count of 3 adds 40, 80 and 80.
  for (int i = 0; i < count; ++i) sum += numberAt(all, bought + i);
  return ccMath::f_ToInt(sum);
}
