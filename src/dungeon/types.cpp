#include "dungeon/types.h"

#include "dungeon/main/chapter_map.h"
#include "dungeon/main/dungeon_chapter_item.h"
#include "dungeon/main/dungeon_chapter_page.h"
#include "dungeon/main/dungeon_tollgate_page.h"
#include "dungeon/main/dungeon_windows.h"
#include "dungeon/main/tollgate_select_item.h"
#include "engine/scene/component_type.h"

void registerDungeonTypes(ComponentTypes& types) {
  types.add<ChapterMap>("ChapterMap");
  types.add<DungeonChapterItem>("DungeonChapterItem");
  types.add<DungeonChapterPage>("DungeonChapterPage");
  types.add<DungeonFirstWinPage>("DungeonFirstWinPage");
  types.add<DungeonSweepPage>("DungeonSweepPage");
  types.add<DungeonTollgatePage>("DungeonTollgatePage");
  types.add<FamousGeneralItem>("FamousGeneralItem");
  types.add<ResetLevelWindowPage>("ResetLevelWindowPage");
  types.add<TollgateSelectItem>("TollgateSelectItem");
}
