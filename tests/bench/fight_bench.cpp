// What a fight costs to paint: two full line-ups that all strike at once, and the show before a
// joint skill.
#include "battle/fit_skill.h"
#include "bench.h"
#include "boot/game_types.h"
#include "engine/app/app.h"
#include "engine/ui/figure.h"

using namespace engine;

namespace {

constexpr double kFrame = 1.0 / 30;
constexpr const char* kFighters[] = {"关羽", "张飞", "刘备", "诸葛亮", "赵云", "马超",
                                     "曹操", "许褚", "典韦", "吕布",   "貂蝉", "司马懿"};
constexpr const char* kEffects[] = {"fire",   "slash",  "thunder", "heal", "ice",     "hit",
                                    "burn", "shield", "stun",    "star", "buff-up", "level-up"};

// Three columns of two for each side.
std::string fight() {
  std::string text = "<node><texture path='battlebg1' size='1920 1080'/>";
  for (int i = 0; i < 12; ++i) {
    const int side = i < 6 ? -1 : 1;
    const std::string place =
        std::to_string(side * (220 + i % 3 * 250)) + " " + std::to_string(i / 3 % 2 * 240 - 330);
    text += "<node pos='" + place + "'><figure figure='" + kFighters[i] +
            "' playing='Skill_1' scale='125 125'/><effect pos='0 120' effect='" + kEffects[i] +
            "'/></node>";
  }
  return text + "</node>";
}

struct Stage {
  App app{{.simulatedClock = true,
           .seed = 1,
           .dataFolder = std::filesystem::temp_directory_path(),
           .assetFolders = {"assets"}}};
  Stage() { registerGameTypes(app.types()); }
};

void paintFight(benchmark::State& state) {
  Stage stage;
  App& app = stage.app;
  app.templates().add("Fight", fight());
  const Handle<Node> scene = app.world().create("Fight", app.world().root());
  app.turn(kFrame);
  for ([[maybe_unused]] const auto turn : state) app.turn(kFrame);
}
BENCHMARK(paintFight)
    ->Name("A frame of a fight, painted without a graphics card")
    ->Unit(benchmark::kMillisecond);

void paintJointSkill(benchmark::State& state) {
  Stage stage;
  App& app = stage.app;
  const auto page = app.world().create("UI/UIPrefab/BattleScene/FitSkillPage", app.world().root());
  MagicEffect& show = *page->get<FitSkill>()->f_GetObject<MagicEffect>("FX_skill_Item");
  show.f_SetMagicName("桃园结义");
  show.f_SetCardPoint("刘备");
  show.f_SetEffectBgColor(6);
  show.f_SetChangeAttack([&show] {  // and again
    show.node().active(false);
    show.node().active(true);
  });
  show.node().active(true);
  app.turn(kFrame);
  for ([[maybe_unused]] const auto turn : state) app.turn(kFrame);
}
BENCHMARK(paintJointSkill)
    ->Name("A frame of the show before a joint skill, painted without a graphics card")
    ->Unit(benchmark::kMillisecond);

}  // namespace
