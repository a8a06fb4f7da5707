// A window that is only as high as the list in it needs when it opens. While the player is there it
// grows with its list but does not shrink, so that buttons stay below his finger.
#pragma once

#include "engine/ui/panel.h"
#include "framework/engine.h"

// Of an UI/Common/Window, whose template gives it the height for a long list:
//   <include path="UI/Common/Window" class="ShrinksToList" list="View" least="300"> ...
class ShrinksToList : public Component {
 public:
  void onShow() override { isFresh_ = true; }
  void onFrame() override;

  FIELDS(list_, least_)  // the scroll view, and its height when it is empty

 private:
  void shrink(float by);

  Handle<ScrollView> list_;
  float least_ = 300;
  float taken_ = 0;  // from the full height
  bool isFresh_ = true;
};
