// How long taps on the pages of the line-up, of its heroes and of what they wear take a player who
// owns a lot.
#include "bench.h"
#include "cards/card_box.h"
#include "cards/card_pool.h"
#include "equipment/equip_pool.h"
#include "equipment/gear_boxes.h"
#include "equipment/treasure_pool.h"
#include "framework/ui/ui_manage.h"
#include "game_stage.h"
#include "playerdata/user_data_unit.h"
#include "team/team_red_points.h"

namespace {

// Fills the pools of a player with 500 cards, 800 pieces of equipment and 200 treasures, then
// times red points, a relinked line-up and the pages that show these things. fillPools writes
// straight into the pools through own, with no server involved. The page benchmarks go through
// detailPage, which either makes the page anew in each round or keeps it and shows something else.
// It hands a rising number to a callback, which picks what to open.
constexpr int kLevel = 100;
constexpr int kHeroes = 4;  // two places are free
// Kinds count up from the first ones: heroes 1200 to 1203, equipment 3032 to 3035.
constexpr int kFirstHero = 1200, kFirstPiece = 3032, kTreasures[] = {5016, 5017};

template <class Pool>
int64_t own(Pool& pool, int kind, int level) {
  // The pointer type of the pool names the class to create, so one template serves cards,
  // equipment and treasures.
  auto one = std::make_shared<typename Pool::Ref::element_type>();
  // The count plus one is a free id only while a pool is filled from empty by this function and
  // nothing is taken out.
  one->iId(pool.f_Count() + 1);
  one->m_iTempleteId(kind);
  // Chosen at compile time: a type without m_iLv keeps its level in m_lvIntensify, and the branch
  // that does not fit is never compiled for it.
  if constexpr (requires { one->m_iLv; })
    one->m_iLv = level;
  else
    one->m_lvIntensify = level;
  pool.f_Save(one);
  return one->iId();
}

// 500 cards and 1,000 pieces, none of which is any use: so everything has to be looked at.
void fillPools() {
  pools().m_UserData->f_UpdateLeader(kLevel, 0);
  for (int place = 0; place < kHeroes; ++place) {
    auto entry = std::make_shared<TeamPoolDT>();
    entry->iId(place);
    entry->m_iCardId = own(*pools().m_CardPool, kFirstHero + place, kLevel);
    // Slots 0 to 3 get one piece of each kind, at level 200.
    for (int part = 0; part < 4; ++part)
      entry->m_aEqupId[part] = own(*pools().m_EquipPool, kFirstPiece + part, 2 * kLevel);
    // Treasures follow the equipment in the same array, in slots 4 and 5.
    for (int part = 0; part < 2; ++part)
      entry->m_aEqupId[4 + part] = own(*pools().m_TreasurePool, kTreasures[part], 1);
    pools().m_TeamPool->f_Save(entry);
  }
  while (pools().m_CardPool->f_Count() < 500) own(*pools().m_CardPool, kFirstHero, 1);
  // From empty pools, the heroes wear 16 pieces by now, so 784 more come. The count picks the kind
  // in turn: 16 gives 3032, 17 gives 3033.
  while (pools().m_EquipPool->f_Count() < 800)
    own(*pools().m_EquipPool, kFirstPiece + pools().m_EquipPool->f_Count() % 4, 1);
  while (pools().m_TreasurePool->f_Count() < 200)
    own(*pools().m_TreasurePool, kTreasures[pools().m_TreasurePool->f_Count() % 2], 1);
  // Comes last, because the entries were saved with nothing but ids, and what these stand for has
  // to be in the pools.
  pools().m_TeamPool->f_Relink();
}

// The base class has set up the tables and pools by the time this constructor fills them.
struct RichPlayer : GameStage {
  RichPlayer() { fillPools(); }
};

void redPoints(benchmark::State& state) {
  const RichPlayer player;
  for ([[maybe_unused]] const auto turn : state) {
    int shown = 0;
    for (int position = 0; position < eFormationPos_INVALID; ++position)
      shown += f_CheckTeamRedPoint(static_cast<EM_FormationPos>(position)) ? 1 : 0;
    // A check that finds something may return before it has gone through all things, and its time
    // would be too short to compare.
    if (shown != 0) state.SkipWithError("a check ended early");
  }
}
BENCHMARK(redPoints)
    ->Name("Red points of the line-up page with 500 cards and 1,000 pieces")
    ->Unit(benchmark::kMillisecond);

void changeLineUp(benchmark::State& state) {
  const RichPlayer player;
  for ([[maybe_unused]] const auto turn : state) {
    pools().m_TeamPool->f_Relink();
    // The result is handed to the library so that the compiler cannot drop a calculation nobody
    // reads.
    benchmark::DoNotOptimize(pools().m_TeamPool->f_GetTotalBattlePower());
  }
}
BENCHMARK(changeLineUp)
    ->Name("A change of the line-up, with its battle power")
    ->Unit(benchmark::kMillisecond);

// What comes next is opened with the frame that follows, without its pixels.
template <class Open>
void detailPage(benchmark::State& state, const char* name, bool isMade, Open openNext) {
  RichPlayer player;
  // Counts the openings off the clock too, so the timed one gets a number other than the one
  // before it.
  std::size_t opened = 0;
  const auto open = [&] {
    openNext(++opened);
    player.app.turn(kFrame);
  };
  for ([[maybe_unused]] const auto turn : state) {
    state.PauseTiming();
    const Handle<ccUIBase> page = ccUIManage::GetInstance().f_GetUIHandler(name);
    // Off the clock, the old page goes, so that the timed opening has to make it again. In the
    // first round there may be none.
    if (page && !isMade) page->node().destroy();
    // A page that is to be there already gets made here, usually just in the first round, and the
    // timed opening then only changes what it shows.
    if (!page && isMade) open();
    state.ResumeTiming();
    open();
  }
  // Without this check, a page that failed to open would pass for a very fast one.
  if (!ccUIManage::GetInstance().f_CheckUIIsOpen(name)) state.SkipWithError("no page");
}

void heroPage(benchmark::State& state, CardBox::BoxType tab, bool isMade) {
  detailPage(state, CardBox::kPage, isMade, [tab](std::size_t opened) {
    // The remainder goes round the cards of the line-up, so a page that stays is given another
    // hero each time.
    const auto& heroes = pools().m_TeamPool->f_GetCards();
    ccUIManage::f_Open(CardBox{heroes[opened % heroes.size()], CardBox::OpenType::Bag, tab});
  });
}
BENCHMARK_CAPTURE(heroPage, first, CardBox::BoxType::Intro, false)
    ->Name("The page of a hero, made and opened")
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(heroPage, intro, CardBox::BoxType::Intro, true)
    ->Name("The introduction of another hero")
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(heroPage, evolve, CardBox::BoxType::Refine, true)
    ->Name("The breakthroughs of a hero, with 500 cards")
    ->Unit(benchmark::kMillisecond);

void equipPage(benchmark::State& state, EquipBox::BoxTye tab, bool isMade) {
  detailPage(state, EquipBox::kPage, isMade, [tab](std::size_t opened) {
    const auto& equips = pools().m_EquipPool->f_GetAll();
    // Number 1 opens the piece at index 1; after 799 comes index 0 again.
    ccUIManage::f_Open(EquipBox{.tEquipPoolDT = equips[opened % equips.size()], .tType = tab});
  });
}
BENCHMARK_CAPTURE(equipPage, first, EquipBox::BoxTye::Intro, false)
    ->Name("The page of a piece of equipment, made and opened")
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(equipPage, refine, EquipBox::BoxTye::Refine, true)
    ->Name("Refining another piece of equipment, with 800 of them")
    ->Unit(benchmark::kMillisecond);

void treasureRefining(benchmark::State& state) {
  detailPage(state, TreasureBox::kPage, true, [](std::size_t opened) {
    const auto& treasures = pools().m_TreasurePool->f_GetAll();
    ccUIManage::f_Open(TreasureBox{.tTreasurePoolDT = treasures[opened % treasures.size()],
                                   .tType = TreasureBox::BoxType::Refine});
  });
}
BENCHMARK(treasureRefining)
    ->Name("Refining another treasure, with 200 of them")
    ->Unit(benchmark::kMillisecond);

// A hero after the other, or the reinforcements.
void lineUpPage(benchmark::State& state, int first, int places, bool isMade) {
  detailPage(state, "LineUpPage", isMade, [=](std::size_t opened) {
    // With four places the openings go to first + 1, + 2, + 3 and then first itself. With one
    // place the remainder is 0, so the reinforcements are opened again each time.
    ccUIManage::f_Open("LineUpPage", first + static_cast<int>(opened) % places);
  });
}
BENCHMARK_CAPTURE(lineUpPage, first, eFormationPos_Main, kHeroes, false)
    ->Name("The line-up page, made and opened")
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(lineUpPage, hero, eFormationPos_Main, kHeroes, true)
    ->Name("Another hero of the line-up, with 500 cards and 1,000 pieces")
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(lineUpPage, reinforcements, eFormationPos_Reinforce, 1, true)
    ->Name("The reinforcements of the line-up")
    ->Unit(benchmark::kMillisecond);

void openPage(benchmark::State& state, const char* page) {
  // These pages are opened by name alone, so the number goes unused, and each round makes them
  // anew.
  detailPage(state, page, false, [page](std::size_t) { ccUIManage::f_Open(page); });
}
BENCHMARK_CAPTURE(openPage, places, "ClothArrayPage")
    ->Name("The places of the line-up in a fight, made and opened")
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(openPage, teams, "RecommendTeamPage")
    ->Name("The recommended teams, made and opened")
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(openPage, formations, "BattleFormPage")
    ->Name("The battle formations, made and opened")
    ->Unit(benchmark::kMillisecond);

}  // namespace
