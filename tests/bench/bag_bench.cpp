// What it costs to own a lot: at the login, and in bags.
#include "bags/bag_page.h"

#include "bench.h"
#include "cards/card_pool.h"
#include "engine/ui/panel.h"
#include "engine/ui/touch.h"
#include "equipment/equip_pool.h"
#include "framework/ui/ui_manage.h"
#include "game_stage.h"
#include "net/conn/chat_socket.h"
#include "net/conn/game_socket.h"
#include "net/messages/goods.h"
#include "playerdata/lists/list_pool.h"
#include "services/static_value.h"
#include "tables/game/base_goods.h"

namespace {

constexpr float kRow = 188;  // from one line to the next

// A stage whose player owns plenty. The constructor fills the pools with messages that take the
// same way as those of the server, and bag names the page that open() then shows and page() finds.
struct FullBag : GameStage {
  const char* const bag;

  explicit FullBag(const char* bag) : bag(bag) {
    own<SC_CardInit>(SocketCommand::SC_CardInit, tables().m_CardSC.f_GetAll(), 500);
    own<SC_CardFragmentInfo>(SocketCommand::SC_CardFragmentInfo, tables().m_CardSC.f_GetAll(), 60);
    own<SC_EquipInfo>(SocketCommand::SC_EquipInfo, tables().m_EquipSC.f_GetAll(), 1000);
    own<SC_ItemInit>(SocketCommand::SC_ItemInfo, tables().m_BaseGoodsSC.f_GetAll(), 500);
  }
  // So many things of all kinds in turns.
  template <SockBaseDT Message>
  static void own(CommandId command, const auto& kinds, int count) {
    // Each thing has an id of its own, from 1 up, while the kinds repeat: with three kinds the
    // fourth thing is of the first kind again. The list of kinds must not be empty, because its
    // size is the divisor.
    std::vector<Message> things(static_cast<std::size_t>(count));
    for (int i = 0; i < count; ++i) {
      things[i].id = i + 1;
      things[i].tempId = static_cast<decltype(Message::tempId)>(kinds[i % kinds.size()]->iId);
    }
    socketOf(command).route(command, messageBody(command, std::span<const Message>(things),
                                                 {.values = {0}, .text = {}}));
  }
  void open() {
    ccUIManage::f_Open(bag);
    // One frame, so that the time to open includes the first drawing of the page.
    app.turn(kFrame);
  }
  Handle<ccUIBase> page() const { return ccUIManage::GetInstance().f_GetUIHandler(bag); }
};

// What the server tells of them should take ten times as long as a tenth of it.
void logIn(benchmark::State& state) {
  constexpr int kHeroes = 10'000;
  const FullBag stage("CardBagPage");
  const auto loginWith = [](int heroes) {
    return [heroes] {
      // Sockets and pools are made anew, so that each run begins with an empty account and not
      // with the heroes of the run before.
      GameSocket::Destroy();
      ChatSocket::Destroy();
      Data_Pool::f_InitPool();
      FullBag::own<SC_CardInit>(SocketCommand::SC_CardInit, tables().m_CardSC.f_GetAll(), heroes);
      FullBag::own<SC_EquipInfo>(SocketCommand::SC_EquipInfo, tables().m_EquipSC.f_GetAll(),
                                 2 * heroes);
    };
  };
  // If the cost grows with the number of things, the result is near 10; if each new thing were
  // compared with all earlier ones, it would move towards 100.
  compare(state, loginWith(kHeroes), "one with a tenth of it", loginWith(kHeroes / 10));
  // Run once more for the absolute time, and because compare() ends with the small login: the
  // counts checked below need the full one to be the last.
  auto whole = loginWith(kHeroes);
  state.counters["ms"] = secondsOf(whole) * 1000;
  if (pools().m_CardPool->f_Count() != kHeroes || pools().m_EquipPool->f_Count() != 2 * kHeroes)
    state.SkipWithError("not everything has arrived");
}
BENCHMARK(logIn)->Name("A login with 10,000 heroes and 20,000 pieces")->Iterations(5);

void openBag(benchmark::State& state, const char* bag) {
  FullBag stage(bag);
  for ([[maybe_unused]] const auto turn : state) {
    stage.open();
    state.PauseTiming();
    // Closing is kept out of the measured time. The page is destroyed, the manager cleared and a
    // frame passed, so that the next turn builds the page again instead of finding it open.
    stage.page()->node().destroy();
    ccUIManage::GetInstance().f_Clear();
    stage.app.turn(kFrame);
    state.ResumeTiming();
  }
}
BENCHMARK_CAPTURE(openBag, heroes, "CardBagPage")
    ->Name("Open the bag of 500 heroes")
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(openBag, equips, "EquipBagPage")
    ->Name("Open the bag of 1,000 pieces of equipment")
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(openBag, goods, "GoodsBagPage")
    ->Name("Open the bag of 500 stacks of goods")
    ->Unit(benchmark::kMillisecond);

void scrollBag(benchmark::State& state) {
  FullBag stage("GoodsBagPage");
  stage.open();
  const Handle<ScrollView> view = stage.page()->node().getBelow<ScrollView>();
  for ([[maybe_unused]] const auto turn : state) {
    // Back to the start when the end is reached, since the following turns would otherwise measure
    // a list that no longer moves.
    if (view->atEnd()) view->reset();
    view->moveBy({0, kRow});
    stage.app.turn(kFrame);
  }
}
BENCHMARK(scrollBag)->Name("Scroll that of the goods")->Unit(benchmark::kMillisecond);

void changeTab(benchmark::State& state) {
  FullBag stage("CardBagPage");
  stage.open();
  bool fragments = false;
  for ([[maybe_unused]] const auto turn : state) {
    // Changes before it is used, so the first turn goes to the fragments and each later one to the
    // other tab; asking for the same tab twice would measure nothing.
    fragments = !fragments;
    stage.page()->f_GetObject<Toggle>(fragments ? "Btn_FragmentPage" : "Btn_CardPage")->on(true);
    stage.app.turn(kFrame);
  }
}
BENCHMARK(changeTab)->Name("Change the tab of that of the heroes")->Unit(benchmark::kMillisecond);

}  // namespace
