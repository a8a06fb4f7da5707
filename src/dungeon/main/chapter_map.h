// The chapters of one kind, as a map with the road from one to the next.
#pragma once

#include "dungeon/dungeon_pool.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/ui_framwork.h"

class ChapterMap : public SubPanelBase {
 public:
  void f_Open() override;
  void f_Renew() override { f_Return(nullptr); }
  // Draws it anew; around this chapter, when the player comes from there.
  void f_Return(const DungeonPool::Ref& chapter);

  FIELDS_AFTER(SubPanelBase, type_, grid_, item_)

 private:
  void f_Goto(int chapterIdx);
  void CommonItemUpdateByInfo(Node& item, const DungeonPool::Ref& chapter);
  void CommonItemClickHandle(Node& item, const DungeonPool::Ref& chapter);

  EM_DungeonType type() const { return static_cast<EM_DungeonType>(type_); }

  int type_ = 0;
  Handle<Node> grid_, item_;
  UIWrapComponent list_;
};
