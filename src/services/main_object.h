// The object that lives as long as the program, and carries what there is one of.
#pragma once

#include "engine/scene/node.h"

// Set by the main component when it comes.
engine::Handle<engine::Node>& mainObject();
