// The player's leader, who cheers beside what has been won: UI/Common/Cheering.
#pragma once

#include "engine/scene/component.h"
#include "framework/engine.h"

class CheeringLeader : public Component {
 public:
  void onShow() override;
};
