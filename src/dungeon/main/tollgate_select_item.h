// One stage on the way through a chapter: who waits there, its stars and its chest.
#pragma once

#include "dungeon/dungeon_pool.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "framework/engine.h"

class TollgateSelectItem : public Component {
 public:
  void f_Init(const DungeonPoolDT& chapter, const DungeonTollgatePoolDT& stage, bool isSelected);
  Handle<Node> f_GetBox() const { return mBoxItem; }

  FIELDS(mBorder_Select, mTitleLabel, mIcon, mFrame, mLock, mStar, mBoxItem, mPassTip, mNewTip,
         mRoad)

 private:
  Handle<Node> mBorder_Select, mLock, mStar, mBoxItem, mPassTip, mNewTip;
  Handle<Label> mTitleLabel;
  Handle<Sprite> mIcon, mFrame;
  Handle<Node> mRoad;  // to the next stage
};
