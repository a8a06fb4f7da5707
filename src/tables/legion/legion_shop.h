// A good of the legion shop.
#pragma once

#include "tables/shop/store_good.h"

struct LegionShopDT : StoreGoodDT {};
