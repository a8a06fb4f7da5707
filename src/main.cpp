// Starts the client: in a window, or playing a flow.
#include <cstdlib>
#include <filesystem>
#include <iostream>
#include <optional>
#include <random>
#include <sstream>
#include <string>

#include "assembly/game_types.h"
#include "assembly/ui_profab_pool.h"
#include "engine/app/app.h"
#include "engine/app/flow.h"
#include "engine/app/touches.h"
#include "engine/draw/canvas.h"
#include "engine/service/files.h"
#include "engine/service/temp_folder.h"
#include "framework/game/events.h"
#include "framework/game/glo_data.h"
#include "framework/game/popup.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/logger.h"
#include "server/local_server.h"
#include "server/play.h"
#include "tables/util/common_tools.h"

namespace {

// Reads the command line and takes one of three ways: it plays a flow and ends with its result,
// sends a rich new player into a server whose data lasts one run, or opens the ordinary game on a
// data folder that stays. Each way changes its own copy of the options and goes through start,
// which registers the game's types before it loads the first scene. Trouble on the way travels as
// an exception to main, which prints it and, unless a flow was asked for, shows it in a window
// too.
constexpr const char* kHelpFile = "docs/options.txt";  // which ./run --help shows too
constexpr const char* kAssets = "assets";
constexpr const char* kIcon = "Seal_三国";
constexpr const char* kProgram = "three-kingdoms";
constexpr const char* kArrivalFlow = "tests/flows/arrival.flow";

struct Options {
  engine::AppOptions app;
  std::string server;  // empty = our own
  std::filesystem::path flow, shots;
  bool watched = false;
  bool traditional = false;
  bool sample = false;
  bool rich = false;
};

std::string help() {
  return engine::files::readText(kHelpFile).value_or("");
}

std::filesystem::path homeFolder() {
  // An empty XDG_DATA_HOME counts as unset. With /d there the folder is /d/three-kingdoms;
  // otherwise it lies below HOME, or below the working folder when HOME is missing too.
  if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data)
    return std::filesystem::path(data) / kProgram;
  const char* home = std::getenv("HOME");
  return std::filesystem::path(home ? home : ".") / ".local/share" / kProgram;
}

bool readSize(const std::string& text, engine::AppOptions& options) {
  return std::sscanf(text.c_str(), "%dx%d", &options.width, &options.height) == 2 &&
         options.width >= 320 && options.height >= 240 && options.width <= 7680 &&
         options.height <= 4320;
}

// None after a message when the words make no sense.
std::optional<Options> readOptions(int count, char** words) {
  Options options;
  options.app.assetFolders = {kAssets};
  const std::vector<std::string> all(words + 1, words + count);
  for (std::size_t i = 0; i < all.size(); ++i) {
    const std::string& name = all[i];
    // Moves i on, so that the loop does not take the value for an option: at "--size 800x600" i
    // goes from 0 to 1 here, and the loop goes on with 2. After the last word it gives an empty
    // text, which the checks of all options with a value turn down.
    const auto value = [&]() -> std::string { return i + 1 < all.size() ? all[++i] : ""; };
    bool fine = true;
    if (name == "--sample") {
      options.sample = true;
    } else if (name == "--traditional") {
      options.traditional = true;
    } else if (name == "--rich") {
      options.rich = true;
    } else if (name == "--watch") {
      options.watched = true;
    } else if (name == "--size") {
      fine = readSize(value(), options.app);
    } else if (name == "--server") {
      options.server = value();
      fine = !options.server.empty();
    } else if (name == "--data") {
      options.app.dataFolder = value();
      fine = !options.app.dataFolder.empty();
    } else if (name == "--shots") {
      options.shots = value();
      fine = !options.shots.empty();
    } else if (name == "--flow") {
      options.flow = value();
      fine = !options.flow.empty();
    } else {
      fine = false;
    }
    if (!fine) {
      std::cerr << "无法理解的选项：" << name << '\n' << help();
      return std::nullopt;
    }
  }
  if (!options.server.empty() && (options.rich || !options.flow.empty())) {
    std::cerr << "--flow 和 --rich 只在自带的服务器上进行，不能与 --server 同时使用\n";
    return std::nullopt;
  }
  return options;
}

// Desktops show these beside the window, and where they say which program keeps the screen awake.
void tellName() {
  // The last argument 0 keeps a value that the environment already has. All three have to be set
  // before an App exists, since SDL looks them up while it starts.
  setenv("SDL_VIDEO_X11_WMCLASS", kProgram, 0);
  setenv("SDL_APP_NAME", engine::AppOptions().title.c_str(), 0);
  setenv("SDL_SCREENSAVER_INHIBIT_ACTIVITY_NAME", "正在游戏", 0);
}

// The main component lies in the first scene of the game, and does the rest.
void start(engine::App& app, const Options& options) {
  // Only an error when a window was asked for: play switches it off for flows that nobody watches,
  // and these run without a screen.
  if (options.app.window && !app.window().isShown())
    throw std::runtime_error("无法打开窗口：没有找到可用的屏幕");
  registerGameTypes(app.types());
  app.canvas().windowIcon(kIcon);
  CommonTools::f_SetLanguage(options.traditional ? 1 : 0);
  app.world().loadScene(options.sample ? "Sample" : "LoginScene");
}

// Above everything that the game shows meanwhile.
void tell(const std::string& title, const std::string& text, ccCallback read = {}) {
  ccUIManage::f_Open(TopPopupMenuParams{title, text, "确定", std::move(read)});
}

// The return key is as good as the only button there.
struct EndsByKey : engine::Component {
  void onFrame() override {
    engine::App& app = engine::App::get();
    if (app.touches().keyPressed("Return")) app.quit();
  }
};

// A window of its own, for who has not started the game from a terminal.
void tellWhyItEnds(const std::string& reason) {
  engine::AppOptions options;
  options.width = 1280;
  options.height = 720;
  options.assetFolders = {kAssets};
  // Declared before the app, so that it is destroyed after it and the folder is there as long as
  // the app runs.
  const engine::TempFolder folder;
  options.dataFolder = folder.path();
  engine::App app(options);
  // Without a screen there is nothing to show the reason on; main has already printed it.
  if (!app.window().isShown()) return;
  registerGameTypes(app.types());
  app.canvas().windowIcon(kIcon);
  UIProfabPool::f_Init();
  // No scene is loaded here, so this child is put into the world by hand. It also carries the
  // component that listens for the key.
  app.world().root().addChild("CommonUI")->add<EndsByKey>();
  tell("无法开始游戏", reason, [&app] { app.quit(); });
  app.run();
}

int play(Options options) {
  options.app.window = options.watched;
  const bool held =
      server::playFlow(options.flow, {.app = options.app,
                                      .shots = options.shots,
                                      .watched = options.watched,
                                      .start = [&](auto& app) { start(app, options); },
                                      .onFrame = {}});
  std::cout << options.flow.filename().string() << (held ? "：通过\n" : "：失败\n");
  // Scripts can tell from the exit code whether the flow held.
  return held ? EXIT_SUCCESS : EXIT_FAILURE;
}

// The server that the player has chosen for good; empty = none.
std::string savedServer(const std::filesystem::path& folder) {
  std::string address;
  // Reading by >> takes the first word only, so a line end or blanks around the address do no
  // harm. A missing or blank file leaves it empty, and show then starts its own server.
  std::istringstream(engine::files::readText(folder / "server.txt").value_or("")) >> address;
  return address;
}

// A new player who has everything is taken into the game, and then it is the mouse's turn.
int tryOut(Options options) {
  const engine::TempFolder folder;  // never that of the player's own accounts
  // Takes the place of a folder given by --data.
  options.app.dataFolder = folder.path();
  server::LocalServer server({.seed = std::random_device()()});
  server.reset(true);
  engine::App app(options.app);
  // The server has to be connected before start loads the scene, and the flow can only play once
  // that scene is there. After the flow, run hands over to the player.
  server.connect(app);
  start(app, options);
  engine::Flow(app, {}).play(kArrivalFlow);
  return app.run();
}

int show(Options options) {
  // A reference into the options, so that the default folder filled in below also reaches the App.
  std::filesystem::path& folder = options.app.dataFolder;
  if (folder.empty()) folder = homeFolder();
  // Held until show returns, thus for the whole run, over the saved server address and the
  // players' files alike.
  const engine::files::FolderLock lock(folder);
  // An address from --server goes before the saved one; only when both are empty does the game
  // bring its own server.
  if (options.server.empty()) options.server = savedServer(folder);
  // Stands before the app, so it outlives it; the listener below keeps a reference to it as well.
  std::optional<server::LocalServer> server;
  if (options.server.empty())
    server.emplace(server::Options{.players = folder / "players", .seed = std::random_device()()});
  engine::App app(options.app);
  if (server)
    server->connect(app);
  else
    gloData() = GloData{.glo_strSvrIP = options.server};
  ccLogger::Info("客户端 " + gloData().glo_strVer(), ccLogger::Stack::Hide);
  start(app, options);
  // The trouble is known before anything can be shown, so the popup waits for the event.
  if (server && !server->trouble().empty())
    uiEvents().f_AddListener(UIMessageDef::UI_RESOURCECOMPLETE,
                             [&server] { tell("存档", server->trouble()); });
  return app.run();
}

}  // namespace

int main(int count, char** words) {
  // Only as the single word; among others --help is an unknown option, which prints the same text
  // as an error and fails.
  if (count == 2 && std::string(words[1]) == "--help") {
    std::cout << help();
    return EXIT_SUCCESS;
  }
  const std::optional<Options> options = readOptions(count, words);
  if (!options) return EXIT_FAILURE;
  // The path is relative to the working folder. This is checked before any window opens, as the
  // one that tells of errors draws from the same folder.
  if (!std::filesystem::is_directory(kAssets)) {
    std::cerr << "这个文件夹里没有游戏的图片和文字，请用 ./run 启动\n";
    return EXIT_FAILURE;
  }
  tellName();
  try {
    if (!options->flow.empty()) return play(*options);
    return options->rich ? tryOut(*options) : show(*options);
  } catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    if (options->flow.empty()) tellWhyItEnds(error.what());
    return EXIT_FAILURE;
  }
}
