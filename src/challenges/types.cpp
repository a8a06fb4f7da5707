#include "challenges/types.h"

#include "engine/scene/component_type.h"

void registerChallengesTypes(ComponentTypes& /*types*/) {}
