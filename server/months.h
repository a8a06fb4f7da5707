// Festivals come anew each month. The tables date them to January of 2000, and what ends with the
// month to the 1st of February. Clients know that, see TimeWindow; the server's own tables name the
// present month and the next one instead.
#pragma once

#include <cstdint>
#include <vector>

namespace server {

// A packed table file with the dates of this month, as Clock numbers it. What is no table file
// stays as it is.
std::vector<uint8_t> datedFor(int32_t month, std::vector<uint8_t> tables);

// A date of this month's tables, as theirs had it so many months ago.
int32_t datedBack(int32_t date, int32_t months);

}  // namespace server
