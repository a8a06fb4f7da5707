/*
 * Fills one scrolling list with the chapters of a single dungeon type and turns it to the chapter
 * that matters. Opening builds the list and goes to the current fight chapter, while a return
 * refreshes the view and jumps only to a chapter of this type. Clicks are handed on to the page
 * that owns the panel.
 */
#include "dungeon/main/chapter_map.h"

#include "dungeon/main/dungeon_chapter_item.h"
#include "dungeon/main/dungeon_chapter_page.h"
#include "playerdata/data_pool.h"

void ChapterMap::f_Open() {
  constexpr int kPitch = 320, kExtra = 740, kRows = 6;
  SubPanelBase::f_Open();
  list_.f_Show(
      kPitch, 1, kExtra, kRows, grid_, item_, &pools().m_DungeonPool->f_GetChapters(type()),
      {this, &ChapterMap::CommonItemUpdateByInfo}, {this, &ChapterMap::CommonItemClickHandle});
  f_Goto(pools().m_DungeonPool->f_GetFightChapterIdx(type(), 0));
}

void ChapterMap::f_Return(const DungeonPool::Ref& chapter) {
  list_.f_UpdateView();
  if (chapter && chapter->m_eType() == type()) f_Goto(chapter->mIndex);
}

void ChapterMap::f_Goto(int chapterIdx) {
  constexpr int kShown = 2;  // so many are sure to be seen
  list_.f_ViewGotoRealIdx(chapterIdx, kShown);
}

// The tutorial finds chapters by their names.
void ChapterMap::CommonItemUpdateByInfo(Node& item, const DungeonPool::Ref& chapter) {
  item.name("DungeonChapter" + std::to_string(chapter->mIndex + 1));
  item.get<DungeonChapterItem>()->f_UpdateByInfo(*chapter);
}

void ChapterMap::CommonItemClickHandle(Node&, const DungeonPool::Ref& chapter) {
  // A locked chapter has to stop here, since f_OpenChapter makes no lock check of its own.
  if (pools().m_DungeonPool->f_CheckChapterLockState(*chapter, true)) return;
  static_cast<DungeonChapterPage&>(*mParentUI).f_OpenChapter(chapter);
}
