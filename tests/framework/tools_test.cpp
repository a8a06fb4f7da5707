// Guarded numbers, ciphers, the database, the log file, and work in steps.
#include <gtest/gtest.h>

#include <fstream>

#include "framework/machine/thing_manager.h"
#include "framework/machine/thread.h"
#include "framework/pool/behavior_pool.h"
#include "framework/util/ciphers.h"
#include "framework/util/guarded_numbers.h"
#include "framework/util/log_writer.h"
#include "framework/util/sql.h"
#include "support/support.h"

namespace {

// Checks small tools one by one against fixed results: numbers that are kept guarded, two ciphers,
// a database and a log file in temporary folders, and three ways of running work in steps. The
// tests share no state. Where work runs beside the test, as with the log writer and the thread, it
// is ended first and its result read afterwards.
TEST(GuardedNumbersTest, CountLikePlainOnes) {
  const ccInt seven = 7, three = 3;
  EXPECT_EQ((seven - three).cDc(), 4);
  EXPECT_EQ(seven * 2, 14);
  EXPECT_TRUE(seven >= 7 && 7 >= seven && three < seven && seven != 3);
  EXPECT_EQ(seven + std::string("天"), "7天");
  ccInt most = std::numeric_limits<int>::max();
  // Overflow wraps from the largest int to the smallest instead of failing.
  most.f_Add(1);
  EXPECT_EQ(most, std::numeric_limits<int>::min());

  ccFloat two(2);
  two.f_Subtract(1.5F);
  EXPECT_EQ(two.ToString(), "0.5");
  // Adding changes the left side and returns it: 0.5 becomes 1.5 here, which the next two lines
  // rely on.
  EXPECT_EQ(&(two + 1), &two);
  EXPECT_EQ(two, 1.5F);
  EXPECT_EQ(3 - two, 1.5F);
}

TEST(CiphersTest, ScramblerGivesBackTheText) {
  // Covers the empty text, a sign outside the 16-bit range, which takes two units, and units with
  // a zero low byte (0100) or a zero high byte (00D8).
  for (const std::u16string text : {u"", u"a", u"三国 \U0001F409", u"\u0100\u00D8x"}) {
    EXPECT_EQ(ccCryptogram::DecryptStr(ccCryptogram::EncryptStr(text)), text);
    EXPECT_EQ(ccCryptogram::DecryptStr_fast(ccCryptogram::EncryptStr_fast(text)), text);
  }
  EXPECT_NE(ccCryptogram::EncryptStr(u"三国"), u"三国");
}

TEST(CiphersTest, DesIsThatOfOthers) {
  // The text has 7 + 6 = 13 bytes in UTF-8, which fill two blocks of 8 and so give 32 hex digits.
  EXPECT_EQ(ccDesCipher::f_EncryptToHex("hello, 三国", "12345678"),
            "4FCF22612B49D138A9FCEC4E1D8F70E7");
  // DES takes a key of eight bytes; with seven there is no result rather than an exception.
  EXPECT_EQ(ccDesCipher::f_EncryptToHex("x", "1234567"), std::nullopt);
}

TEST(SqlTest, KeepsRows) {
  const test::TempFolder folder;
  ccSQL db((folder / "heroes.db").string());
  // Statements need ConnectDB first.
  EXPECT_THROW(db.ExecuteSQL("SELECT 1"), SqlError);
  db.ConnectDB();
  db.CreateTable("hero", {"id", "name"}, {"INTEGER", "TEXT"});
  EXPECT_EQ(db.ExecuteSQL("INSERT INTO hero VALUES (3, '关羽'), (4, '张飞')"), 2);
  // Gives the number of changed rows, so a SELECT yields 0 and not the 2 of the INSERT before it.
  EXPECT_EQ(db.ExecuteSQL("SELECT * FROM hero"), 0);
  SqlReader& rows = db.ExecuteQuery("SELECT name FROM hero ORDER BY id");
  EXPECT_TRUE(rows.Read());
  EXPECT_EQ(rows.text(0), "关羽");
  EXPECT_TRUE(rows.Read());
  EXPECT_FALSE(rows.Read());
  // The second row counts, not the first, and its "4.7" is cut to 4. A query without rows gives 0.
  EXPECT_EQ(db.ExecuteSelectNum("SELECT '3' UNION ALL SELECT '4.7'"), 4);
  EXPECT_EQ(db.ExecuteSelectNum("SELECT id FROM hero WHERE id > 9"), 0);
  EXPECT_THROW(db.ExecuteQuery("SELECT nothing"), SqlError);
  // Two columns but one type: the lists must be of equal length.
  EXPECT_THROW(db.CreateTable("x", {"a", "b"}, {"TEXT"}), SqlError);
  db.CloseDB();
  ccSQL again((folder / "heroes.db").string(), 0);
  again.ConnectDB();
  EXPECT_EQ(again.ExecuteSelectNum("SELECT count(*) FROM hero"), 2);
}

TEST(LogWriterTest, WritesLinesAndDoesNotHearItself) {
  const test::TempFolder folder;
  LogWriter writer(folder / "log");
  std::vector<std::string> heard;
  const LogWatch watch([&](LogKind, const std::string& text) {
    heard.push_back(text);
    // The writer logs too, and this watch hears it. Without the check its own messages would come
    // back to it as new lines.
    if (!writer.isWriting()) writer.WriteLog("来自引擎", LogLevel::ERROR, false);
  });
  writer.WriteLog("第一行", LogLevel::ERROR, true);
  logError("别的错误");
  writer.Release();
  const auto file = std::filesystem::directory_iterator(folder / "log")->path();
  std::ifstream lines(file);
  const std::string text(std::istreambuf_iterator<char>(lines), {});
  // Either order will do, but "来自引擎" must be there just once, for the error from outside.
  EXPECT_TRUE(text == "第一行\n来自引擎\n" || text == "来自引擎\n第一行\n") << text;
  // After Release nothing more is written; the loss is logged, and a second Release does no harm.
  writer.WriteLog("太晚了", LogLevel::INFO, false);
  writer.Release();
  EXPECT_EQ(heard.back(), "日志写入失败");

  constexpr std::uintmax_t kMost = 32 << 20;
  // Brings the file to 32 MiB without writing that much. A line more must leave the size as it is.
  std::filesystem::resize_file(file, kMost);
  LogWriter next(folder / "log");
  next.WriteLog("太多了", LogLevel::INFO, false);
  next.Release();
  EXPECT_EQ(std::filesystem::file_size(file), kMost);
}

TEST(BehaviorPoolTest, AFailureEndsTheChainUnlessToldOtherwise) {
  std::string ran;
  BehaviorPool chain("BehaviorDT");
  const auto add = [&](int id, bool holds, bool stops) {
    auto behavior = std::make_shared<BehaviorDT>();
    behavior->iId(id);
    behavior->bConditionFailIsStop = stops;
    behavior->ConditionProc = [=] { return holds; };
    // The id is copied because add has returned long before the chain runs; ran is shared and
    // outlives it.
    behavior->EndProc_Suc = [&ran, id] { ran += std::to_string(id) + "+"; };
    behavior->EndProc_Fail = [&ran, id] { ran += std::to_string(id) + "-"; };
    chain.f_AddBehavior(behavior);
  };
  // 1 fails but lets the chain go on, 2 holds, so its stop flag does not matter, and 3 fails and
  // ends it before 4: "1-2+3-".
  add(1, false, false), add(2, true, true), add(3, false, true), add(4, true, true);
  chain.f_Proc();
  EXPECT_EQ(ran, "1-2+3-");
  chain.f_ClearBeharior();
  chain.f_Proc();
  EXPECT_EQ(ran, "1-2+3-");
}

TEST(ThingManagerTest, RunsEachThingUntilItIsComplete) {
  struct Thing : ccThingBase {
    explicit Thing(int steps) : steps(steps) {}
    void f_Execute() override { ++done; }
    // True at one exact count: a thing not dropped at 3 would run on to 5 in the five updates.
    bool f_CheckIsComplete() override { return done == steps; }
    int steps, done = 0;
  };
  ccThingManager things;
  const auto three = std::make_shared<Thing>(3), dropped = std::make_shared<Thing>(1);
  things.f_Reg(three);
  for (int i = 0; i < 5; ++i) things.f_Update();
  EXPECT_EQ(three->done, 3);
  things.f_Clear();
  // Registered after f_Clear, and the one update that follows does not run it.
  things.f_Reg(dropped);
  things.f_Update();
  EXPECT_EQ(dropped->done, 0);
}

TEST(ThreadTest, EndsWhenAsked) {
  struct Body : ccThread {
    // The thread must end here, while run is still that of Body; in the base destructor this part
    // would already be gone.
    ~Body() override { f_Destory(); }
    void run(std::stop_token stop) override {
      while (!stop.stop_requested()) std::this_thread::yield();
      // An exception that left a std::thread would end the program; f_Destory has to bring back
      // one logged error instead.
      throw std::runtime_error("连接断开");
    }
  };
  const LogRecorder log;
  {
    Body body;
    body.f_Start();
    // A second start has no effect: two threads would log two errors.
    body.f_Start();
  }
  EXPECT_EQ(log.errors().size(), 1u);
}

}  // namespace
