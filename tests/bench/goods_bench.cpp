// What it costs to show many goods.
#include "bench.h"
#include "boot/game_types.h"
#include "engine/app/app.h"
#include "engine/service/files.h"
#include "engine/ui/panel.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "server/game_data.h"
#include "tables/base/sc_pool.h"
#include "tables/game/base_goods.h"
#include "ui/ui_profab_pool.h"
#include "ui/windows/params.h"

namespace {

constexpr double kFrame = 1.0 / 30;
constexpr std::size_t kGoods = 500;
constexpr float kRow = 166;

struct Stage {
  App app{{.simulatedClock = true,
           .seed = 1,
           .dataFolder = std::filesystem::temp_directory_path(),
           .assetFolders = {"assets"}}};
  ItemShowPageParam goods{.m_title = "物品一览"};

  Stage() {
    registerGameTypes(app.types());
    UIProfabPool::f_Init();
    tables().f_LoadSC(files::read(server::kTableFile).value());
    Data_Pool::f_InitPool();
    app.world().root().addChild("CommonUI");
    const auto& rows = tables().m_BaseGoodsSC.f_GetAll();
    for (std::size_t i = 0; i < kGoods; ++i)
      goods.m_listItem.emplace_back(EM_ResourceType::Good, rows[i % rows.size()]->iId, 99);
  }
  void open() {
    ccUIManage::f_Open(goods);
    app.turn(kFrame);
  }
};

void openGoods(benchmark::State& state) {
  Stage stage;
  for ([[maybe_unused]] const auto turn : state) {
    stage.open();
    state.PauseTiming();
    ccUIManage::GetInstance().f_GetUIHandler("ItemsShowPage")->node().destroy();
    ccUIManage::GetInstance().f_Clear();
    stage.app.turn(kFrame);
    state.ResumeTiming();
  }
}
BENCHMARK(openGoods)
    ->Name("Open the window of 500 goods, painted without a graphics card")
    ->Unit(benchmark::kMillisecond);

void scrollGoods(benchmark::State& state) {
  Stage stage;
  stage.open();
  const Handle<ScrollView> view = ccUIManage::GetInstance()
                                      .f_GetUIHandler("ItemsShowPage")
                                      ->f_GetObject<ScrollView>("ScrollView");
  float way = 0;
  for ([[maybe_unused]] const auto turn : state) {
    way += kRow;
    if (way > kRow * (kGoods - 10)) way = 0, view->reset();
    view->moveBy({0, kRow});
    stage.app.turn(kFrame);
  }
}
BENCHMARK(scrollGoods)
    ->Name("One scroll step of 500 goods, painted without a graphics card")
    ->Unit(benchmark::kMillisecond);

}  // namespace
