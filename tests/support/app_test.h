// A running application without a window, with a clock that the test moves.
#pragma once

#include "engine/app/app.h"
#include "engine/app/touches.h"
#include "engine/core/log.h"
#include "engine/ui/label.h"
#include "looks/looks.h"
#include "support/support.h"

namespace test {

struct AppTest : testing::Test {
  AppTest() { looks::use(); }

  TempFolder folder;
  engine::LogRecorder log;
  engine::App app{options()};

  // Places a template of this text in the scene.
  engine::Handle<engine::Node> make(const char* text) {
    const std::string path = "test" + std::to_string(++made_);
    app.templates().add(path, text);
    return app.world().create(path, app.world().root());
  }

  engine::AppOptions options() const {
    return {.window = false,
            .draws = false,
            .simulatedClock = true,
            .seed = 1,
            .dataFolder = folder.path(),
            .assetFolders = {"assets"}};
  }

 private:
  int made_ = 0;
};

}  // namespace test
