// The sample game data as the client gets it.
#include "engine/core/utf8.h"
#include "framework/util/message_box.h"
#include "support/support.h"
#include "tables/base/sc_pool.h"
#include "tables/dungeon/dungeon_dialog.h"
#include "tables/game/guidance_dialog.h"

namespace {

TEST(DataTest, TableFileLoadsWithoutComplaint) {
  std::vector<std::string> lines;
  MessageBox::f_RegLogCall([&](int, const std::string& text) { lines.push_back(text); });
  const LogRecorder log;
  SC_Pool pool;
  pool.f_LoadSC(test::tableFile());
  MessageBox::f_RegLogCall({});
  EXPECT_EQ(lines, (std::vector<std::string>{"解析脚本", "解析脚本成功"}));
  EXPECT_TRUE(log.lines().empty());
}

// Each is there for three seconds, unless the player taps on.
TEST(DataTest, LinesOfStoriesAreShortEnoughToBeRead) {
  constexpr std::size_t kMost = 18;  // characters
  constexpr int kInterrupts = 90'000;
  test::loadTables();
  const auto read = [&](std::string_view line) {
    EXPECT_LE(engine::characterCount(line), kMost) << line;
  };
  for (const auto* row : tables().m_DungeonDialogSC.f_GetAll()) read(row->szDialog);
  for (const auto* row : tables().m_GuidanceDialogSC.f_GetAll())
    if (row->iId != kInterrupts) read(row->szDialog);
}

}  // namespace
