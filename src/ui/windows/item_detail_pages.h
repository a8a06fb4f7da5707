// One thing in full: what it is for and how many of it the player has.
#pragma once

#include "playerdata/award.h"
#include "ui/ui_framwork.h"

// Opens with a ResourceCommonDT, as a tap on an item cell does. A box of which the player takes one
// thing shows what there is to choose from.
class ResourceCommonItemDetailPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void OnUpdateItem(Node& cell, const ResourceCommonDT& content);
  void OnContentClick(Node& cell, const Arg& content);
};

// The same for what lies in such a box, above the other one.
class ResourceCommonItemDetail2Page : public ResourceCommonItemDetailPage {};
