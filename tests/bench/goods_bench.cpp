// What it costs to show many goods.
#include "bench.h"
#include "engine/ui/panel.h"
#include "framework/ui/ui_manage.h"
#include "game_stage.h"
#include "tables/game/base_goods.h"
#include "ui/windows/params.h"

namespace {

// Measures a window of 500 goods in two ways: opening it from nothing, and moving its list one row
// at a time. Both benchmarks use GoodsOnStage, which fills the window's parameter once and opens
// it with one turn of the app. The first destroys the window after every round with the timer
// stopped, the second keeps one window throughout.
constexpr std::size_t kGoods = 500;
constexpr float kRow = 166;

struct GoodsOnStage : GameStage {
  ItemShowPageParam goods{.m_title = "物品一览"};

  GoodsOnStage() : GameStage(true) {
    const auto& rows = tables().m_BaseGoodsSC.f_GetAll();
    // The remainder starts the rows over when the table has fewer than 500, so it needs at least
    // one.
    for (std::size_t i = 0; i < kGoods; ++i)
      goods.m_listItem.emplace_back(EM_ResourceType::Good, rows[i % rows.size()]->iId, 99);
  }
  void open() {
    ccUIManage::f_Open(goods);
    app.turn(kFrame);
  }
};

void openGoods(benchmark::State& state) {
  GoodsOnStage stage;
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
  GoodsOnStage stage;
  stage.open();
  const Handle<ScrollView> view = ccUIManage::GetInstance()
                                      .f_GetUIHandler("ItemsShowPage")
                                      ->f_GetObject<ScrollView>("ScrollView");
  float way = 0;
  for ([[maybe_unused]] const auto turn : state) {
    way += kRow;
    // The 491st step passes 490 * 166 = 81,340, so the view is reset before it moves on.
    if (way > kRow * (kGoods - 10)) way = 0, view->reset();
    view->moveBy({0, kRow});
    stage.app.turn(kFrame);
  }
}
BENCHMARK(scrollGoods)
    ->Name("One scroll step of 500 goods, painted without a graphics card")
    ->Unit(benchmark::kMillisecond);

}  // namespace
