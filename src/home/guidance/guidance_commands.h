// What flows can do with the tutorial.
//
//   guide                 waits for the arrow, and taps what it points at
//   guide "请新伙伴上阵！"      the same, when the girl says this
//
// It fails when the arrow or the words lie on a text or a face.
#pragma once

#include "engine/app/flow.h"

void addGuidanceCommands(engine::Flow& flow);
