// Downloads, the asset list, and what bundles make known to the engine.
#include "services/resource_manager.h"

#include "boot/update/download_manager.h"
#include "engine/draw/canvas.h"
#include "engine/service/bundle.h"
#include "engine/service/files.h"
#include "engine/ui/figure.h"
#include "framework/game/events.h"
#include "framework/game/glo_data.h"
#include "framework/util/md5.h"
#include "server/local_server.h"
#include "support/app_test.h"

namespace {

using Paths = std::vector<std::string>;

struct AssetList : ResourceSC {
  // The two heading lines stand where a real list has its own, so the tests write just the rows.
  explicit AssetList(const std::string& rows) { f_LoadSCForData("heading\r\nheading\r\n" + rows); }
};

struct ResourceTest : test::AppTest {
  const std::filesystem::path assets = ResourceTools::f_GetLocalMainPath();

  static Paths pathsOf(const std::vector<const ResourceDT*>& rows) {
    Paths paths;
    for (const ResourceDT* row : rows) paths.push_back(row->strPath);
    return paths;
  }
  // A list with this one bundle, which lies in its place.
  void offer(const std::string& path, const BundleAsset& asset) {
    files::write(assets / path, Bundle::write({&asset, 1}));
    // The new list replaces the last one as a whole, so after two calls only the second bundle is
    // listed.
    resources().m_ResourceSC(std::make_unique<AssetList>("1,1,2,0," + path + ",,"));
  }
};

TEST_F(ResourceTest, ListsKeepOnlySoundRows) {
  // Left out are a path that climbs out of the folder, an absolute path, a path listed before, a
  // row with too few fields and one whose id is no number. The id 6 comes twice with different
  // paths: both rows stay, and the id finds the first.
  const AssetList good(
      "1,5,2,0,a_png.bytes,d1,\r\n\r\n2,1,2,0,../../b,d2,\r\n3,1,2,0,/etc/c,d3,\r\n"
      "4,1,2,0,a_png.bytes,d4,\r\n5,1,2\r\nx,1,2,0,e,d5,\r\n6,1,2,0,sub/f_bytes,d6,1;2\r\n"
      "6,1,2,0,twin,d7,\r\n");
  EXPECT_EQ(pathsOf(good.f_GetAll()), (Paths{"a_png.bytes", "sub/f_bytes", "twin"}));
  EXPECT_EQ(good.f_GetSC("sub/f_bytes"), good.f_GetSC(6));
  EXPECT_TRUE(ResourceSC().f_GetAll().empty());
}

// Its package lists again what the last update has.
TEST_F(ResourceTest, AListMayComeTwice) {
  // The ids run from 1 to 1099. Loading the same rows again must leave 1099 and not 2198.
  std::string rows;
  for (int id = 1; id < 1100; ++id) rows += formatted("{0},1,2,0,asset{0},d,\r\n", id);
  AssetList list(rows);
  list.f_LoadSCForData("heading\r\nheading\r\n" + rows);
  EXPECT_EQ(list.f_GetAll().size(), 1099U);
}

TEST_F(ResourceTest, FetchesWhatIsMissingOrOld) {
  // The digests decide: "same" was saved with d and is still there, "old" was saved with c, and
  // "gone" loses its file below. The two packed assets were not downloaded and appear only in the
  // known list, one with d and one with c.
  const AssetList newest(
      "1,1,2,0,same,d,\r\n2,1,2,0,old,d,\r\n3,1,2,0,gone,d,\r\n4,1,2,0,packed,d,\r\n"
      "5,1,2,0,packedOld,d,");
  const AssetList known("4,1,2,0,packed,d,\r\n5,1,2,0,packedOld,c,");
  const AssetList before("1,1,2,0,same,d,\r\n2,1,2,0,old,c,\r\n3,1,2,0,gone,d,");
  for (const ResourceDT* row : before.f_GetAll()) {
    files::writeText(assets / std::string(row->strPath), "x");
    ResourceTools::f_SaveDownLoadSucResource(*row);
  }
  files::remove(assets / "gone");
  const auto needed = [&] {
    return pathsOf(ResourceTools::f_GetNeedUpdateFileList(newest, known));
  };
  EXPECT_EQ(needed(), (Paths{"old", "gone", "packed", "packedOld"}));
  // With this pack type the known list counts: "packed" has the right digest there and drops out,
  // while "packedOld" is still fetched.
  gloData().glo_iPackType = 1;
  EXPECT_EQ(needed(), (Paths{"old", "gone", "packedOld"}));
  // The saved digest is still d, so the change has to be seen in the file itself.
  files::writeText(assets / "same", "damaged");
  EXPECT_EQ(needed().front(), "same");
}

TEST_F(ResourceTest, AssetsMayBeNamedLikeSettings) {
  const AssetList list("1,1,2,0,ccName,d,");
  // The asset has the same name as this setting. Noting its download must not overwrite the text.
  app.settings().set("ccName", "ahu");
  files::writeText(assets / "ccName", "x");
  ResourceTools::f_SaveDownLoadSucResource(*list.f_GetSC(1));
  EXPECT_EQ(app.settings().getText("ccName"), "ahu");
}

// The next page may show him again.
TEST_F(ResourceTest, WhoHasFallenDoesNotGetUpElsewhere) {
  constexpr int kSoldier = 14011;
  const Handle<Node> soldier = resources().f_CreateRole(kSoldier);
  soldier->get<Figure>()->play("Dead", false);
  app.turn(1);
  // Gives the node back for later use. The next role with this number is the same node, so the
  // animation it last played has to be gone.
  resources().f_DestorySD(soldier);
  const Handle<Node> next = resources().f_CreateRole(kSoldier);
  EXPECT_EQ(next, soldier);
  EXPECT_EQ(next->get<Figure>()->playing(), "");
}

TEST_F(ResourceTest, BundlesMakeTheirAssetsKnown) {
  // This figure holds nothing but a size. That it lacks Skill_1 shows that the bundle has been
  // used.
  offer("SD11111_bytes", {AssetKind::Figure, "SD11111", {'s', 'i', 'z', 'e', ' ', '2'}});
  const Handle<Node> hero = resources().f_CreateRole(11111);
  EXPECT_EQ(hero->get<Figure>()->figure(), "11111");
  EXPECT_FALSE(hero->get<Figure>()->hasAnimation("Skill_1")) << "the built-in one is shown";
  resources().f_DestorySD(hero);
  EXPECT_EQ(resources().f_CreateRole(11111), hero);

  const std::string svg = "<svg xmlns='http://www.w3.org/2000/svg' width='8' height='6'/>";
  // The file name is the atlas name with _png.bytes after it, and the picture inside is named by
  // the icon's id. For 7778 the bundle has no picture, so the atlas name comes back.
  offer("Item_x_png.bytes", {AssetKind::Picture, "7777", {svg.begin(), svg.end()}});
  PngAtlasDT atlas;
  atlas.szFileName = "Item_x";
  EXPECT_EQ(resources().f_CreateIcon(atlas, 7777), "7777");
  EXPECT_EQ(app.canvas().pictureSize("7777"), Vec2(8, 6));
  EXPECT_EQ(resources().f_CreateIcon(atlas, 7778), "Item_x") << "drawn from its name";
}

TEST_F(ResourceTest, MissingAssetsGiveAStandInOrNone) {
  // An unknown role falls back to figure 14011. Magic, sprites and bundles have no such fallback
  // and give an empty result.
  EXPECT_EQ(resources().f_CreateRole(4)->get<Figure>()->figure(), "14011");
  EXPECT_FALSE(resources().f_CreateMagic(4));
  EXPECT_EQ(resources().f_CreateSprite("nothing"), "");
  EXPECT_FALSE(resources().f_Load("nothing"));
  offer("SD5_bytes", {});
  // The bundle is listed and its file exists, but it cannot be read, which has to count as not
  // loaded.
  files::writeText(assets / "SD5_bytes", "broken");
  EXPECT_FALSE(resources().f_Load("SD5_bytes"));
}

TEST_F(ResourceTest, DigestsMayBeThoseOfTheMaskedFile) {
  std::vector<uint8_t> content(150, 7);
  const std::string plain = md5(content);
  std::vector<uint8_t> masked = content;
  // Only the first 100 of the 150 bytes are masked, and the key of seven characters starts over at
  // i = 7. The last 50 bytes stay as they are.
  for (std::size_t i = 0; i < 100; ++i) masked[i] ^= static_cast<uint8_t>("Kp4mWq9"[i % 7]);
  EXPECT_FALSE(hasDigest(folder / "file", "version 7")) << "there is none yet";
  files::write(folder / "file", content);
  EXPECT_TRUE(hasDigest(folder / "file", plain));
  EXPECT_TRUE(hasDigest(folder / "file", md5(masked)));
  EXPECT_TRUE(hasDigest(folder / "file", "version 7"));
  // The last byte lies behind the masked part, so a check that stopped at 100 bytes would miss
  // this change.
  content[149] = 8;
  files::write(folder / "file", content);
  EXPECT_FALSE(hasDigest(folder / "file", plain));
}

// It has to outlive the application, whose connections it would wait for.
struct Server {
  server::LocalServer server;
};

// Server is the first base, so it exists before site asks for its address and is still there when
// the application goes.
struct DownloadTest : Server, ResourceTest {
  const std::string site = "http://" + server.httpServer() + "/x/";
  DownloadManager downloads;
  Paths done;
  int batches = 0;
  Paths failures;

  DownloadTest() {
    downloads.f_RegCompleteCallBack([this] { ++batches; });
    uiEvents().f_AddListener(UIMessageDef::UI_DOWNLOADRESERO,
                             [this](const Arg& text) { failures.push_back(text.text()); });
  }
  // The path serves as file name and as the data of the callback. The file must already lie in its
  // place when the callback runs.
  void get(const std::string& path, const std::string& digest = {}) {
    downloads.f_RegDownload(
        site + path, folder / path,
        [this](const Arg& data) {
          EXPECT_TRUE(std::filesystem::exists(folder / data.text()));
          done.push_back(data.text());
        },
        path, digest);
  }
  void fault(std::map<std::string, int> http) {
    server.with([&](server::Inside inside) { inside.faults.http = std::move(http); });
  }
  void untilBatchOrFailure() {
    // Waits until the sum of failures and finished batches grows, so one call ends with one of the
    // two. While requests are open no game time passes; otherwise steps of 0.1 let the pauses run
    // out.
    const std::size_t before = failures.size() + static_cast<std::size_t>(batches);
    while (failures.size() + static_cast<std::size_t>(batches) == before) {
      downloads.f_Update();
      app.turn(app.busy() ? 0 : 0.1);
      uiEvents().f_Update();
    }
  }
};

TEST_F(DownloadTest, FilesThatFailAreFetchedUntilTheyArrive) {
  const Paths files = {"GameService/Notice.bytes", "GameService/GMInfor.bytes"};
  fault({{"Notice", server::Faults::kCut}});
  for (const std::string& file : files) get(file);
  untilBatchOrFailure();
  untilBatchOrFailure();
  // The number in brackets is 1 both times, so it does not count the attempts.
  EXPECT_EQ(failures, (Paths(2, "下载资源失败,请重试.(1)")));
  EXPECT_EQ(done, Paths{files[1]});
  EXPECT_EQ(batches, 0);
  // Nothing is registered again: the waiting file is tried once more by itself, and the batch
  // counts as complete only when both have arrived.
  fault({});
  untilBatchOrFailure();
  EXPECT_EQ(done, (Paths{files[1], files[0]}));
  EXPECT_EQ(batches, 1);
}

TEST_F(DownloadTest, WhatCannotBeKeptHasFailed) {
  // The digest given is that of no content at all, so the file that arrives does not match it and
  // is thrown away.
  const std::string notice = "GameService/Notice.bytes";
  get(notice, md5({}));
  untilBatchOrFailure();
  EXPECT_TRUE(done.empty());
  EXPECT_FALSE(std::filesystem::exists(folder / notice)) << "a file of another digest was kept";
  std::filesystem::remove_all(folder / "GameService");
  // A file now has the name of the folder, so the folder cannot be made and the download has
  // nowhere to go.
  files::writeText(folder / "GameService", "in the way of the folder");
  get("GameService/GMInfor.bytes");
  untilBatchOrFailure();
  EXPECT_EQ(failures.back(), "无法保存下载的资源：路径上有不是文件夹的文件");
  EXPECT_TRUE(done.empty());
}

TEST_F(DownloadTest, PausesBecomeLonger) {
  fault({{"Notice", 503}});
  get("GameService/Notice.bytes");
  std::vector<double> pauses;
  for (int i = 0; i < 10; ++i) {
    // Measured on the game's clock, from one failure to the next.
    const double before = app.clock().realTime();
    untilBatchOrFailure();
    pauses.push_back(app.clock().realTime() - before);
  }
  // The pause doubles from 4 to 8 seconds. Doubling on would give 1024 for the last one, but it
  // stops at 60.
  EXPECT_NEAR(pauses[1], 4, 0.5);
  EXPECT_NEAR(pauses[2], 8, 0.5);
  EXPECT_NEAR(pauses[9], 60, 0.5);
}

}  // namespace
