/*
 * Makes the dungeon's components known to the engine's type registry, each under a text name that
 * equals its class name. Code can then refer to them by text, as TariningPage does when it goes to
 * "TacticalPage".
 */
#include "dungeon/types.h"

#include "dungeon/daily/daily_pve_panel.h"
#include "dungeon/daily/select_difficulty_page.h"
#include "dungeon/main/chapter_map.h"
#include "dungeon/main/dungeon_chapter_item.h"
#include "dungeon/main/dungeon_chapter_page.h"
#include "dungeon/main/dungeon_tollgate_page.h"
#include "dungeon/main/dungeon_windows.h"
#include "dungeon/main/tollgate_select_item.h"
#include "dungeon/training/tactical_page.h"
#include "dungeon/training/tarining_page.h"
#include "engine/scene/component_type.h"

// A new component needs its header above and a line here. The names are plain strings that the
// compiler does not compare with the classes, so renaming a class means changing its string and
// the places that use it too.
void registerDungeonTypes(ComponentTypes& types) {
  types.add<ChapterMap>("ChapterMap");
  types.add<DailyPveItem>("DailyPveItem");
  types.add<DailyPvePanel>("DailyPvePanel");
  types.add<DungeonChapterItem>("DungeonChapterItem");
  types.add<DungeonChapterPage>("DungeonChapterPage");
  types.add<DungeonFirstWinPage>("DungeonFirstWinPage");
  types.add<DungeonSweepPage>("DungeonSweepPage");
  types.add<DungeonTollgatePage>("DungeonTollgatePage");
  types.add<FamousGeneralItem>("FamousGeneralItem");
  types.add<ResetLevelWindowPage>("ResetLevelWindowPage");
  types.add<SelectDifficultyItem>("SelectDifficultyItem");
  types.add<SelectDifficultyPage>("SelectDifficultyPage");
  types.add<TacticalItem>("TacticalItem");
  types.add<TacticalPage>("TacticalPage");
  types.add<TariningItem>("TariningItem");
  types.add<TariningPage>("TariningPage");
  types.add<TollgateSelectItem>("TollgateSelectItem");
}
