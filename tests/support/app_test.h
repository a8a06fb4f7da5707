// A running application without a window, with a clock that the test moves.
#pragma once

#include "engine/app/app.h"
#include "engine/core/log.h"
#include "engine/ui/label.h"
#include "support/support.h"

namespace test {

struct AppTest : testing::Test {
  TempFolder folder;
  engine::LogRecorder log;
  engine::App app{options()};

  engine::AppOptions options() const {
    return {.window = false,
            .draws = false,
            .simulatedClock = true,
            .seed = 1,
            .dataFolder = folder.path(),
            .assetFolders = {"assets"}};
  }
};

}  // namespace test
