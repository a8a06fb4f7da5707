// What flows can do with the tutorial.
//
//   guide                 waits for the arrow, and taps what it points at
//   guide "请新伙伴上阵！"      the same, when the girl says this
#pragma once

#include "engine/app/flow.h"

void addGuidanceCommands(engine::Flow& flow);
