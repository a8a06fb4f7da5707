// One update of all work items.
#include "framework/machine/thing_manager.h"

#include <utility>

void ccThingManager::f_Update() {
  if (std::exchange(clears_, false)) things_.clear();
  std::vector<std::shared_ptr<ccThingBase>> unfinished;
  for (std::size_t i = 0; i < things_.size(); ++i) {
    const auto thing = things_[i];
    thing->f_Execute();
    if (!thing->f_CheckIsComplete()) unfinished.push_back(thing);
  }
  things_ = std::move(unfinished);
}
