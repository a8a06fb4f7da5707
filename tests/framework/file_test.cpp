// Files, the daily log, and what the corner of the screen and problem reports show.
#include "framework/util/file.h"
#include "engine/service/files.h"
#include "framework/events/dispatcher_mono.h"
#include "framework/ui/game_static.h"
#include "framework/util/logger.h"
#include "framework/util/mobile_tools.h"
#include "framework/util/zip_tools.h"
#include "support/app_test.h"

namespace {

struct FileTest : test::AppTest {
  // The slash at the end belongs to the path, since names are simply appended to it.
  std::string path = folder.path().string() + "/save/";
};

TEST_F(FileTest, KeepsBytesAndLines) {
  ccFile::f_CreateFile(path, "data");
  EXPECT_TRUE(ccFile::f_ExistsFile(path + "data"));
  ccFile::f_SaveFileForByte(path, "data", ZipTools::Bytes{1, 2, 3});
  ccFile::f_CreateFile(path, "data");  // changes nothing
  EXPECT_EQ(ccFile::f_ReadFileForByte(path, "data"), (ZipTools::Bytes{1, 2, 3}));
  // The ways of reading differ for a missing file: bytes throw, while lines give an empty
  // optional.
  EXPECT_THROW(ccFile::f_ReadFileForByte(path, "nothing"), std::runtime_error);

  EXPECT_EQ(ccFile::LoadFile(path, "lines"), std::nullopt);
  ccFile::f_SaveFileForString(path, "lines", "一");
  // Each call adds a line at the end, whereas saving bytes replaces the content.
  ccFile::f_SaveFileForString(path, "lines", "二");
  EXPECT_EQ(ccFile::LoadFile(path, "lines"), (std::vector<std::string>{"一", "二"}));
  ccFile::f_DeleteFile(path, "lines");
  EXPECT_FALSE(ccFile::f_ExistsFile(path + "lines"));
  EXPECT_THROW(ccFile::f_ReadResData("DungeonData/none"), std::runtime_error);

  // Writing nothing is a success too, and it must leave no failure text behind for the check at
  // the end.
  EXPECT_TRUE(ccFile::f_SaveFileForByte(path, "data", {}));
  EXPECT_EQ(engine::files::takeFailure(), "");
  // "data" is a file, so nothing can lie below it. The three ways of writing report this with
  // false and do not throw, and the reason can be fetched afterwards.
  EXPECT_FALSE(ccFile::f_SaveFileForByte(path + "data/", "below", {}));
  EXPECT_FALSE(ccFile::f_CreateFile(path + "data/", "below"));
  EXPECT_FALSE(ccFile::f_SaveFileForString(path + "data", "below", "三"));
  EXPECT_EQ(engine::files::takeFailure(), "路径上有不是文件夹的文件");
}

// One test, because the log goes into the folder of the application that first wrote to it.
TEST_F(FileTest, LogsByLevelAndFilter) {
  ccLogger::Info("开始", ccLogger::Stack::Hide);
  ccLogger::Debug("一");
  logWarning("来自引擎");
  ccLogger::debugFilter("战斗");
  // With a filter set, a debug line without the matching tag is dropped. The next one carries the
  // tag and is written, but without the tag in its text.
  ccLogger::Debug("没有");
  ccLogger::Debug("战斗", "攻击", ccLogger::Stack::Hide);
  // Level 0 silences errors as well, both from the logger and from the engine. The next level lets
  // only exceptions through.
  ccLogger::levels(0);
  ccLogger::Error("没有");
  logError("没有");
  ccLogger::levels(static_cast<int>(LogLevel::EXCEPT));
  ccLogger::Except(std::runtime_error("坏了"), "读取");
  // The log is released before the test reads the file back.
  ccLogger::Release();
  ccLogger::levels(0);

  // The first entry is taken without a search, which works as long as the folder holds a single
  // log.
  const auto file = std::filesystem::directory_iterator(folder / "log")->path();
  const auto lines = *ccFile::LoadFile(file.parent_path().string(), file.filename().string());
  const char* const expected[] = {" [INFO]: 开始",
                                  "LogsByLevelAndFilter_Test.TestBody(): 一 Index = 0",
                                  " [SYS_WARNING]: 来自引擎",
                                  " [DEBUG]: 攻击",
                                  " [EXCEPT]: 读取",
                                  "坏了"};
  // The size is checked first, or a short log would be read past its end. More lines are allowed,
  // and only the ends are compared because the text in front of them is not fixed.
  ASSERT_GE(lines.size(), std::size(expected));
  for (std::size_t i = 0; i < std::size(expected); ++i)
    EXPECT_TRUE(lines[i].ends_with(expected[i])) << lines[i];
}

TEST_F(FileTest, ShowsWhatRunsHere) {
  app.types().add<ccGameStatic>("ccGameStatic");
  const auto shown =
      make("<label class='ccGameStatic' isMeshesShown='true' text='x'/>")->get<ccGameStatic>();
  // After one second of turns the text from the markup is gone and the measured numbers stand in
  // its place.
  app.turns(1);
  EXPECT_EQ(shown->text(), "FPS: 30.00\n\n\n\nmeshes: 2\n");
  const std::string device = MobileTools::GetMobileInfo();
  EXPECT_NE(device.find("\nPC: "), std::string::npos) << device;
}

TEST_F(FileTest, MessagesReachAWholeTree) {
  const Handle<Node> top = app.world().root().addChild("top");
  int heard = 0;
  // Both nodes count into the same number. Sent to the top alone it rises to 1; sent to the tree
  // it rises by two more, to 3.
  for (Node* node : {top.get(), top->addChild("below").get()})
    node->add<FLEventDispatcherMono>().AddEventListener("E", ccCallback([&] { ++heard; }));
  EXPECT_TRUE(ccMessage::SendMessage(top, "E", false));
  EXPECT_EQ(heard, 1);
  EXPECT_TRUE(ccMessage::SendMessage(top, "E", true));
  EXPECT_EQ(heard, 3);
  // A missing target gives false and does not throw.
  EXPECT_FALSE(ccMessage::SendMessage(nullptr, "E", true));
}

}  // namespace
