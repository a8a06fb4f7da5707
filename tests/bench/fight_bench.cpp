// What fights cost to paint: one of two full line-ups, and the show before a joint skill.
#include "../support/client.h"
#include "../support/fight_record.h"
#include "battle/fit_skill.h"
#include "bench.h"
#include "framework/game/events.h"
#include "game_stage.h"
#include "playerdata/lists/list_pool.h"
#include "tables/prefs/local_data_manager.h"

using namespace engine;

namespace {

struct FightStage : GameStage {
  FightStage() : GameStage(true) { test::addClient(app); }
};

// Two full line-ups whose heroes use their great skills in turns, each on all of the other side.
test::FightRecord greatFight() {
  // The first six stand on side A with ids 1 to 6, the others on side B with ids 7 to 12.
  constexpr std::array kHeroes{1201, 1202, 1200, 1204, 1203, 1205,
                               1101, 1104, 1115, 1402, 1409, 1102};
  constexpr int kHp = 1'000'000;
  test::FightRecord fight;
  test::FightRecord::Turn turn;
  for (int i = 0; i < 12; ++i) {
    fight.roles[i] = {i + 1, 1, kHeroes[i], i % 6, kHp, 0};
    auto& attack = turn.emplace_back();
    const bool isA = i < 6;
    // 1201 * 100 + 12 gives 120112, the skill in slot 2 of that hero.
    attack.head = {i + 1, kHeroes[i] * 100 + 12, isA ? eStay_BeforeAllOfB : eStay_BeforeAllOfA, 5};
    // A hit takes 10,000 points. Everybody is struck by six enemies in each of the two turns,
    // which makes 120,000 of 1,000,000, so nobody falls and the field stays full to the end.
    for (int place = 0; place < 6; ++place)
      attack.hits.push_back({place + (isA ? 7 : 1), 0, -kHp / 100, 3, 11111, eBase});
  }
  fight.turns = {turn, turn};
  return fight;
}

// Every frame of it, at triple speed.
void paintFight(benchmark::State& state) {
  FightStage stage;
  LocalDataManager::f_SetLocalData(LocalDataType::Int_BattleSpeed, 3);
  const CommandId record = SocketCommand::SC_FightRet;
  // Delivered before the scene is loaded, so that no frames are spent waiting for the record.
  socketOf(record).route(record, test::FightRecord::message(greatFight().bytes()));
  bool isOver = false;
  uiEvents().f_AddListener(UIMessageDef::UI_DIALOG_BATTLEFINISH, [&] { isOver = true; });
  stage.app.world().loadScene("BattleScene");
  std::vector<double> frames;
  for ([[maybe_unused]] const auto turn : state) {
    // The whole fight runs within one iteration, and isOver is never taken back; a second
    // iteration would paint nothing, hence the single one asked for below.
    while (!isOver) {
      const auto frame = [&] {
        gameEvents().f_Update();
        uiEvents().f_Update();
        stage.app.turn(kFrame);
      };
      frames.push_back(secondsOf(frame) * 1000);
    }
  }
  // Sorted to take the median and the frame that 99 of 100 do not exceed: of 900 frames, those at
  // 450 and 891.
  std::ranges::sort(frames);
  state.counters["ms"] = frames[frames.size() / 2];
  state.counters["ms for the slowest of a hundred"] = frames[frames.size() * 99 / 100];
}
BENCHMARK(paintFight)
    ->Name("A frame of a fight at triple speed, painted without a graphics card")
    ->Iterations(1);

void paintJointSkill(benchmark::State& state) {
  FightStage stage;
  App& app = stage.app;
  const auto page = app.world().create("UI/UIPrefab/BattleScene/FitSkillPage", app.world().root());
  MagicEffect& show = *page->get<FitSkill>()->f_GetObject<MagicEffect>("FX_skill_Item");
  show.f_SetMagicName("桃园结义");
  show.f_SetCardPoint("刘备");
  show.f_SetEffectBgColor(6);
  // Starts the show again when it reaches its end, by switching it off and on, so that it lasts
  // for as many frames as are measured.
  show.f_SetChangeAttack([&show] {  // and again
    show.node().active(false);
    show.node().active(true);
  });
  // Switched on after its texts, colour and callback are set. The frame that follows is painted
  // before the measurement, which keeps the cost of the start out of it.
  show.node().active(true);
  app.turn(kFrame);
  for ([[maybe_unused]] const auto turn : state) app.turn(kFrame);
}
BENCHMARK(paintJointSkill)
    ->Name("A frame of the show before a joint skill, painted without a graphics card")
    ->Unit(benchmark::kMillisecond);

}  // namespace
