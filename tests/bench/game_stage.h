// The game for measurements: its pages and tables, and a player who owns nothing yet.
#pragma once

#include <filesystem>

#include "assembly/game_types.h"
#include "assembly/ui_profab_pool.h"
#include "engine/app/app.h"
#include "engine/service/files.h"
#include "playerdata/data_pool.h"
#include "server/game_data.h"
#include "tables/base/sc_pool.h"

// Sets up an App with the game's types, tables, data pools and two root nodes, so that benchmarks
// which derive from it can open windows without a login.
struct GameStage {
  explicit GameStage(bool isPainted = false)
      : app({.window = isPainted,
             .draws = isPainted,
             .simulatedClock = true,
             .seed = 1,
             .dataFolder = std::filesystem::temp_directory_path(),
             .assetFolders = {"assets"}}) {
    registerGameTypes(app.types());
    UIProfabPool::f_Init();
    // Tables that are loaded already stay, so a later stage in the same process skips reading the
    // file.
    if (!tables().f_CheckLoadSuc())
      tables().f_LoadSC(engine::files::read(server::kTableFile).value());
    Data_Pool::f_InitPool();
    for (const char* root : {"GameMain", "CommonUI"}) app.world().root().addChild(root);
  }

  engine::App app;
};
