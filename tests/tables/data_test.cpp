// The sample game data as the client gets it.
#include "framework/util/message_box.h"
#include "support/support.h"
#include "tables/base/sc_pool.h"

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

}  // namespace
