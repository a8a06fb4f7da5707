// A place of the training ground: a card that turns round when somebody has trained there.
#pragma once

#include "engine/ui/label.h"
#include "net/messages/goods.h"
#include "playerdata/award.h"

class TariningItem : public Component {
 public:
  void UpdateItem(const TariningInfoItem& slot);  // at once
  // As soon as the card lies still it shows what has changed: an award that is new turns up, and
  // one that was taken goes. Things fly to the goal, which shines when they are there.
  void f_Follow(const TariningInfoItem& slot, const Handle<Node>& goal);
  bool IsTween() const { return isTween_; }

  Handle<Node> ItemBg, Btn_GetAward;
  FIELDS(ItemBg, Btn_GetAward, tFree, ResourceItem, TariningLine, EffectLabel)

 private:
  Routine PlayTween(ResourceCommonDT award);
  Routine GetAwardEffect(ResourceCommonDT award, Handle<Node> goal);
  void show(const ResourceCommonDT& award);

  Handle<Node> tFree, ResourceItem, TariningLine;
  Handle<Label> EffectLabel;
  ResourceCommonDT tResourceCommonDT;  // that can be seen; of no kind when there is none
  bool isTween_ = false;
};
