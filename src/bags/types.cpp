#include "bags/types.h"

#include "bags/card_bag_page.h"
#include "engine/scene/component_type.h"

void registerBagsTypes(ComponentTypes& types) {
  types.add<BagList>("BagList");
  types.add<CardBagPage>("CardBagPage");
}
