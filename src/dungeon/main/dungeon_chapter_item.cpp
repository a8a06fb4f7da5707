/*
 * Draws one chapter of the map from its pool data: place, road, texts, pictures and marks. The
 * lock state is asked once per update and handed to the helpers, which choose colours, texts and
 * greyness by it. The legend variant runs the common update first and then adds its boss tip.
 */
#include "dungeon/main/dungeon_chapter_item.h"

#include "dungeon/dungeon_pool.h"
#include "playerdata/data_pool.h"
#include "tables/game/game_param_const.h"
#include "tables/util/common_tools.h"
#include "ui/painters.h"

namespace {

constexpr int kSceneries = 4;  // "Map_Land0" and so on

// Texts of the translation table: of an open chapter, and of a locked one.
constexpr int kIndexTexts[] = {1052, 1050}, kSubIndexTexts[] = {1053, 1051};
// The bool isLocked is the index into these pairs: false reads entry 0, true reads entry 1. The
// open variant must therefore stay first.
constexpr const char* kTitles[] = {"[FFD571FF]{0}", "[C4BDAAFF]{0}"};
constexpr const char* kDescs[] = {"[F4E0B2FF]{0}", "[D6D6CCFF]{0}"};
constexpr const char* kStars = "[ff0000]{0}[-][F4E0B2]/{1}[-]";
constexpr const char* kAllStars = "[F4E0B2FF]{0}/{1}";
constexpr const char* kLockedStars = "[D6D6CCFF]{0}/{1}";

void setPicture(const Handle<Sprite>& sprite, int picture, bool isLocked) {
  sprite->sprite(UITool::f_GetDungeonSprite(picture));
  sprite->grey(isLocked);
}

// Chapters lie to the left (-1) and to the right (1) in turns.
float sideOf(const DungeonPoolDT& chapter) {
  return chapter.mIndex % 2 == 0 ? -1 : 1;
}
// Takes the distance from the middle without its sign, so an item can be drawn again for another
// chapter: x = -120 with side 1 gives 120, and a second call changes nothing.
void toSide(Node& object, float side) {
  object.position(Vec2{side * std::abs(object.position().x), object.position().y});
}

}  // namespace

void DungeonChapterItem::f_UpdateByInfo(const DungeonPoolDT& chapter) {
  const DungeonPool& dungeon = *pools().m_DungeonPool;
  const bool isLocked = dungeon.f_CheckChapterLockState(chapter);
  placeOnMap(chapter);
  write(chapter, isLocked);
  setPicture(tImage, chapter.m_ChapterTemplate->iChapterImage, isLocked);
  setPicture(tRoleImage, chapter.m_ChapterTemplate->iRoleImage, isLocked);
  tLockIcon->active(isLocked);
  tFightItem->active(dungeon.f_CheckIsFightChapter(chapter));
  tBoxOpen->active(!isLocked && chapter.f_CheckHasBoxCanGet());
  tChapterPassTip->active(chapter.mTollgatePassNum >= chapter.mTollgateMaxNum());
}

// The road to the next one is there once it has been walked.
void DungeonChapterItem::placeOnMap(const DungeonPoolDT& chapter) {
  constexpr float kUnknown = 0.35F;
  const float side = sideOf(chapter);
  toSide(*tPlace, side);
  toSide(*tBoard, -side);
  toSide(tScenery->node(), -side);
  // The pictures repeat after kSceneries chapters: index 5 gives "Map_Land1" again.
  tScenery->sprite("Map_Land" + std::to_string(chapter.mIndex % kSceneries));

  const auto& sameKind = pools().m_DungeonPool->f_GetChapters(chapter.m_eType());
  // The last chapter has no road: of 10 chapters, index 9 fails 9 + 1 < 10.
  tRoad->node().active(chapter.mIndex + 1 < static_cast<int>(sameKind.size()));
  // Half a turn about the y axis mirrors the road, so one picture serves both directions.
  tRoad->node().rotation({0, side < 0 ? 0.0F : 180.0F, 0});
  tRoad->alpha(chapter.isPassed() ? 1 : kUnknown);
}

void DungeonChapterItem::write(const DungeonPoolDT& chapter, bool isLocked) {
  const DungeonChapterDT& row = *chapter.m_ChapterTemplate;
  const int stars = chapter.mStarNum, allStars = chapter.f_GetMaxStarNum();
  tTitle->text(formatted(kTitles[isLocked], row.szChapterName));
  tDesc->text(formatted(kDescs[isLocked], row.szChapterDesc));
  tIndex->text(CommonTools::f_GetTransLanguage(kIndexTexts[isLocked], chapter.mIndex + 1));
  tSubIndex->text(CommonTools::f_GetTransLanguage(
      kSubIndexTexts[isLocked], chapter.mTollgatePassNum, chapter.mTollgateMaxNum()));
  // The lock is asked first, so a locked chapter is dimmed whatever its stars. An open one shows
  // 10 of 12 with a red 10, and 12 of 12 in one colour.
  tStarNum->text(formatted(isLocked            ? kLockedStars
                           : stars == allStars ? kAllStars
                                               : kStars,
                           stars, allStars));
}

void FamousGeneralItem::f_UpdateByInfo(const DungeonPoolDT& chapter) {
  DungeonChapterItem::f_UpdateByInfo(chapter);
  // The same side as tPlace, opposite the board.
  toSide(tBossTip->node(), sideOf(chapter));
  tBossTip->node().active(chapter.mTollgateMaxNum() > GameParamConst::LegendDungeonRestIdx);
  tBossTip->grey(pools().m_DungeonPool->f_CheckChapterLockState(chapter));
}
