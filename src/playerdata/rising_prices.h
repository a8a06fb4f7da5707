// Lists of numbers in tables, such as "20;40;80": by purchase or by VIP level. The last one holds
// for all that follow.
#pragma once

#include <string_view>

int f_GetNumberAt(std::string_view numbers, int index);
// What the next ones cost together after so many purchases.
int f_GetRisingPrice(std::string_view prices, int bought, int count = 1);
