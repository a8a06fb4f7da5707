// One chapter on the map of the dungeon: the place, and the board beside it.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "framework/engine.h"

struct DungeonPoolDT;

// The road leads from side to side, down to the next chapter.
class DungeonChapterItem : public Component {
 public:
  virtual void f_UpdateByInfo(const DungeonPoolDT& chapter);

  FIELDS(tPlace, tBoard, tRoad, tScenery, tTitle, tIndex, tSubIndex, tStarNum, tDesc, tImage,
         tRoleImage, tLockIcon, tFightItem, tBoxOpen, tChapterPassTip)

 private:
  void placeOnMap(const DungeonPoolDT& chapter);
  void write(const DungeonPoolDT& chapter, bool isLocked);

  Handle<Node> tPlace, tBoard;
  Handle<Sprite> tRoad, tScenery;
  Handle<Label> tTitle, tIndex, tSubIndex, tStarNum, tDesc;
  Handle<Sprite> tImage, tRoleImage;
  Handle<Node> tLockIcon, tFightItem, tBoxOpen, tChapterPassTip;
};

// One of the legend chapters, which may have somebody greater behind their daily stages.
class FamousGeneralItem : public DungeonChapterItem {
 public:
  void f_UpdateByInfo(const DungeonPoolDT& chapter) override;

  FIELDS_AFTER(DungeonChapterItem, tBossTip)

 private:
  Handle<Sprite> tBossTip;
};
