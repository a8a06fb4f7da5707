// Where goods are needed that are not used in the bag.
#pragma once

#include <string_view>

#include "framework/ui/ui_base.h"

// Leads there from a page, or tells why not yet.
using GoodsErrand = void (*)(ccUIBase& from);

// By what the button says; null when there is nowhere to go.
GoodsErrand f_GetErrand(std::string_view caption);
