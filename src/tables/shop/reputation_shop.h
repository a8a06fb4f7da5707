// A good of the reputation shop.
#pragma once

#include "tables/shop/store_good.h"

struct ReputationShopDT : StoreGoodDT {};
