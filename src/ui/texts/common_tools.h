// Has moved to where state may use it.
#pragma once

#include "tables/util/common_tools.h"
