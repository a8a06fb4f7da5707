/*
 * Moves festival dates in packed tables to the present month. datedFor unpacks a table, rewrites
 * the two placeholder months as text and packs it again, while datedBack counts a finished date
 * back by some months.
 */
#include "server/months.h"

#include <stdexcept>
#include <string>
#include <string_view>

#include "engine/core/format.h"
#include "framework/util/zip_tools.h"

namespace server {

namespace {

constexpr std::string_view kThisMonth = "200001", kNextMonth = "200002";
constexpr std::size_t kDateLength = 8;

constexpr int kMonths = 12;

// Months count from year 0 with January as 0, so 24000 gives 200001.
std::string written(int32_t month) {
  return engine::formatted("{0}{1:d2}", month / kMonths, month % kMonths + 1);
}

bool isDigit(char letter) {
  return letter >= '0' && letter <= '9';
}

// Numbers of eight digits that begin so.
void replaceMonth(std::string& text, std::string_view from, const std::string& to) {
  for (std::size_t at = text.find(from); at != text.npos; at = text.find(from, at + 1)) {
    std::size_t end = at;
    while (end < text.size() && isDigit(text[end])) ++end;
    // Eight digits inside a longer number are no date, so both ends of the run of digits count.
    const bool isWhole = at == 0 || !isDigit(text[at - 1]);
    if (isWhole && end - at == kDateLength) text.replace(at, to.size(), to);
  }
}

}  // namespace

std::vector<uint8_t> datedFor(int32_t month, std::vector<uint8_t> tables) {
  try {
    const std::vector<uint8_t> unpacked = ZipTools::ccUnCompress(tables);
    std::string text(unpacked.begin(), unpacked.end());
    replaceMonth(text, kThisMonth, written(month));
    replaceMonth(text, kNextMonth, written(month + 1));
    return ZipTools::ccCompress({reinterpret_cast<const uint8_t*>(text.data()), text.size()});
  } catch (const std::runtime_error&) {
    // Whatever cannot be unpacked comes back unchanged.
    return tables;
  }
}

// The day stays: 20240315 less 4 months is month 24286, which gives 20231115.
int32_t datedBack(int32_t date, int32_t months) {
  const int32_t month = date / 10'000 * kMonths + date / 100 % 100 - 1 - months;
  return (month / kMonths * 100 + month % kMonths + 1) * 100 + date % 100;
}

}  // namespace server
