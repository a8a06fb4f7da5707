// The start of the client, from the version text to the point where somebody can log in.
#include "boot/update/load_resource.h"

#include "engine/service/files.h"
#include "framework/game/events.h"
#include "framework/game/glo_data.h"
#include "server/local_server.h"
#include "services/resource_manager.h"
#include "support/app_test.h"
#include "tables/base/sc_pool.h"
#include "tables/cards/card.h"
#include "tables/game/server_infor.h"

namespace {

// It has to outlive the application, whose connections it would wait for.
struct Server {
  server::LocalServer server;
  // The map replaces the last one as a whole, so fault({}) lets every request succeed again.
  void fault(std::map<std::string, int> http) {
    server.with([&](server::Inside inside) { inside.faults.http = std::move(http); });
  }
};

struct LoadTest : Server, test::AppTest {
  const std::filesystem::path home = ResourceTools::f_GetLocalMainPath();
  const std::filesystem::path tableFile = home / "ccData.xlscc";
  std::unique_ptr<LoadResource> load;
  bool isLoaded = false;
  int complaints = 0;

  LoadTest() {
    server.connect(app);
    // Counts the message boxes the client asks for, which is how these tests see that a failure
    // was reported.
    gameEvents().f_AddListener(MessageDef::GAMEMESSAGEBOX, [this] { ++complaints; });
  }
  // One tick of the client, once all answers are here.
  void turn() {
    while (app.busy()) app.turn(0);
    // The fixture adds no glo_Main, so the two event queues are emptied by hand after each step.
    app.turn(0.1);
    gameEvents().f_Update();
    uiEvents().f_Update();
  }
  // Whether the client gets so far within this time.
  bool loads(int ticks = 50) {
    // A new LoadResource is a new start of the client, while files and settings stay from the last
    // one. The default of 50 ticks is 5 seconds of game time.
    load = std::make_unique<LoadResource>();
    isLoaded = false;
    load->f_StartLoad([this] { isLoaded = true; });
    return goesOn(ticks);
  }
  // Carries on with the same LoadResource, so a test can clear a fault and see the waiting start
  // recover by itself.
  bool goesOn(int ticks = 50) {
    for (int i = 0; i < ticks && !isLoaded; ++i) turn();
    return isLoaded;
  }
  std::string setting(const char* key) { return app.settings().getText(key); }
};

TEST_F(LoadTest, BringsEverythingTheFirstTimeAndNothingTheNext) {
  std::vector<std::string> progress;
  uiEvents().f_AddListener(UIMessageDef::UI_RESOURCELOADPROGRESS,
                           [&](const Arg& text) { progress.push_back(text.text()); });
  ASSERT_TRUE(loads());
  EXPECT_TRUE(tables().m_CardSC.f_GetSC(1101));
  // The port is that of the server in this test, so the list must have come from there.
  EXPECT_EQ(tables().m_ServerInforSC.f_GetAll().back()->iPort, server.gamePort());
  const auto assets = resources().m_ResourceSC().f_GetAll();
  ASSERT_GT(assets.size(), 3U);
  EXPECT_EQ(progress.size(), assets.size());
  // The text is "left;total", so the last one has to say that 0 are left.
  EXPECT_EQ(progress.back(), formatted("0;{0}", assets.size()));
  for (const ResourceDT* asset : assets) EXPECT_TRUE(resources().f_Load(asset->strPath));
  int icons = 0;
  // An icon found in its bundle is named by its id; otherwise another name comes back. The
  // comparison adds 1 or 0.
  for (const PngAtlasDT* atlas : tables().m_PngAtlasSC.f_GetAll())
    icons += resources().f_CreateIcon(*atlas, atlas->iStartId) == std::to_string(atlas->iStartId);
  EXPECT_EQ(icons, 3) << "bundles that hold an icon of the game";

  progress.clear();
  // With both addresses failing, a second start can only succeed without complaint if it asks for
  // neither.
  fault({{"ccData", 404}, {"assetbundles", 404}});
  EXPECT_TRUE(loads(8));
  EXPECT_TRUE(progress.empty());
  EXPECT_EQ(resources().m_ResourceSC().f_GetAll().size(), assets.size());
  EXPECT_EQ(complaints, 0);
}

TEST_F(LoadTest, OnlyAGoodTableFileReplacesTheLastOne) {
  ASSERT_TRUE(loads());
  const auto good = files::read(tableFile);
  const std::string version = setting("Ver");
  for (const int fault : {503, server::Faults::kCut}) {
    // A version unlike the server's makes the client fetch the table file again.
    app.settings().set("Ver", "an older one");
    this->fault({{"ccData", fault}});
    EXPECT_FALSE(loads(10));
    EXPECT_GT(std::exchange(complaints, 0), 0);
    EXPECT_EQ(files::read(tableFile), good);
    // The version must not run ahead of the file: the next start would take the old table for the
    // new one and skip the download.
    EXPECT_EQ(setting("Ver"), "an older one");
    this->fault({});
    EXPECT_TRUE(goesOn());
    EXPECT_EQ(setting("Ver"), version);
  }
  // The version still matches here, so the damage has to be noticed from the file itself.
  files::writeText(tableFile, "damaged");
  EXPECT_TRUE(loads());
  EXPECT_EQ(files::read(tableFile), good);
}

TEST_F(LoadTest, FetchesWhatIsDamagedOrGone) {
  ASSERT_TRUE(loads());
  const std::filesystem::path list = home / "Resource.csv", hero = home / "SD14011_bytes",
                              sound = home / "buttonnormal_wav.bytes";
  const auto good = std::tuple(files::read(list), files::read(hero), files::read(sound));
  // Reads the three files anew at each call, to compare them with the copy taken before the
  // damage.
  const auto now = [&] {
    return std::tuple(files::read(list), files::read(hero), files::read(sound));
  };
  // The list is still good at this point, so the missing and the damaged file have to be found by
  // looking at the files on disk.
  files::remove(hero);
  files::writeText(sound, "damaged");
  // The rest of a download that broke off. A start has to clear it away.
  const std::filesystem::path cutOff = home / "figures/SD1_bytes.part";
  files::writeText(cutOff, "half");
  EXPECT_TRUE(loads());
  EXPECT_EQ(now(), good);
  EXPECT_FALSE(std::filesystem::exists(cutOff));
  // Now the list itself is wrong by a few bytes at its end and must come back exactly as it was.
  files::append(list, "damaged");
  EXPECT_TRUE(loads());
  EXPECT_EQ(now(), good);
}

TEST_F(LoadTest, AnErrorPageIsNoAssetList) {
  ASSERT_TRUE(loads());
  const auto good = files::read(home / "Resource.csv");
  // An unknown digest forces a new request for the list. When it fails, both the file and the
  // digest have to stay, or they would no longer belong together.
  app.settings().set("ResMD5", "an older one");
  fault({{"Resource.csv", 500}});
  EXPECT_FALSE(loads(10));
  EXPECT_EQ(files::read(home / "Resource.csv"), good);
  EXPECT_EQ(setting("ResMD5"), "an older one");
}

TEST_F(LoadTest, WaitsForTheNetworkAndForAnAnswer) {
  struct Offline : Device {
    Network network() const override { return Network::None; }
  };
  app.device(std::make_unique<Offline>());
  EXPECT_FALSE(loads(10));
  // More than 5 in 10 ticks: the client repeats itself while it is offline. The exchange sets the
  // count to 0, so the next check sees new complaints only.
  EXPECT_GT(std::exchange(complaints, 0), 5);
  server.connect(app);
  fault({{"LoadVer", 502}});
  EXPECT_FALSE(goesOn(10));
  EXPECT_GT(complaints, 0);
  fault({});
  EXPECT_TRUE(goesOn());
}

TEST_F(LoadTest, ANewerClientComesFirst) {
  // The start ends before the asset list is fetched, which is why there must be no Resource.csv.
  server.with([](server::Inside inside) { inside.web.site.newestVersion = 200014; });
  EXPECT_FALSE(loads());
  EXPECT_EQ(gloData().glo_iHaveNewApk, 1) << "an older number is another client too";
  EXPECT_FALSE(std::filesystem::exists(home / "Resource.csv"));
}

}  // namespace
