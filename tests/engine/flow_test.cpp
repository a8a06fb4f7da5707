// Steps of flows.
#include "engine/app/flow.h"

#include "engine/service/files.h"
#include "support/app_test.h"

namespace {

// Plays a one-line script holding a 0.3 second wait and compares the app's real clock before and
// after: play() must not return before the wait has passed.
TEST(FlowTest, LeavesRealTimeToWhatTakesIt) {
  const test::TempFolder folder;
  engine::App app(
      {.window = false, .draws = false, .dataFolder = folder.path(), .assetFolders = {}});
  engine::files::writeText(folder / "flow.txt", "wait 0.3");
  const double start = app.clock().realTime();
  EXPECT_TRUE(engine::Flow(app, {}).play(folder / "flow.txt"));
  EXPECT_GE(app.clock().realTime() - start, 0.29);
}

}  // namespace
