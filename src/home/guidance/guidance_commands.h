// What flows can do with the tutorial.
//
//   guide                 waits for the arrow, and taps what it points at
//   guide "让他上阵！"      the same, when the girl says this
#pragma once

#include "engine/app/flow.h"

void addGuidanceCommands(engine::Flow& flow);
