/*
 * Fills one stage entry of a chapter map from the chapter's progress and the stage's own record.
 * Everything is derived anew in f_Init, which keeps no state besides the widgets, so it can be
 * called again whenever progress or selection changes.
 */
#include "dungeon/main/tollgate_select_item.h"

#include "ui/painters.h"

namespace {

// Of an open stage, and of a locked one.
constexpr const char* kTitles[] = {"[FCC83EFF]{0}-{1} {2}", "[E3E3E3FF]{0}-{1} {2}"};
constexpr const char* kLegendTitles[] = {"[FCC83EFF]{0}", "[E3E3E3FF]{0}"};

}  // namespace

void TollgateSelectItem::f_Init(const DungeonPoolDT& chapter, const DungeonTollgatePoolDT& stage,
                                bool isSelected) {
  const DungeonTollgateDT& row = *stage.mTollgateTemplate;
  // Indices start at 0 and mTollgatePassNum counts the stages passed. With 2 passed, stages 0 and
  // 1 are done, 2 is open and marked as new, and 3 onwards are locked.
  const bool isLocked = chapter.mTollgatePassNum < stage.mIndex;
  mTitleLabel->text(stage.isLegend() ? formatted(kLegendTitles[isLocked], row.szTollgateName)
                                     : formatted(kTitles[isLocked], chapter.mIndex + 1,
                                                 stage.mIndex + 1, row.szTollgateName));
  mIcon->sprite(UITool::f_GetIconSprite(HeroLook::ofModel(row.iModeId).icon));
  mIcon->grey(isLocked);
  mFrame->grey(isLocked);
  mLock->active(isLocked);
  mBorder_Select->active(isSelected);
  mNewTip->active(chapter.mTollgatePassNum == stage.mIndex);
  mPassTip->active(stage.mStarNum > 0);
  // The last stage has no road: of 10 stages, index 9 gives 10 < 10, which is false.
  mRoad->active(stage.mIndex + 1 < chapter.mTollgateMaxNum());
  UITool::f_UpdateStarNum(mStar, stage.mStarNum);
  UITool::f_SetBox(mBoxItem, EM_BoxType::Tollgate,
                   isLocked ? EM_BoxGetState::Invalid : stage.f_GetBoxState(), "");
}
