// A value from 0 to 1 on the screen: progress bar, slider or scroll bar.
#pragma once

#include "engine/core/callback.h"
#include "engine/ui/touch.h"
#include "engine/ui/widget.h"

namespace engine {

// The object's child "Bar", a picture, is filled up to the value; its child "Thumb" stands at the
// value and can be dragged. A slider without a thumb takes no touch.
class Slider : public TouchTaker {
 public:
  float value() const { return value_; }  // as set; drawn between 0 and 1
  void value(float value);
  void thumbShare(float share);  // makes the thumb so long, of the whole way
  // On every change, whoever makes it.
  void onChange(Callback<float> changed) { change_ = std::move(changed); }
  // The scroll view that moves with it. It hears of a change first.
  void moves(Callback<float> scroll) { scroll_ = std::move(scroll); }

  void onCreate() override;
  void onPress(bool pressed) override;
  void onDrag(Vec2 delta) override;
  bool passesDrags() const override { return false; }

  FIELDS(value_, vertical_)  // vertical ones run from the top down

 private:
  Handle<Widget> thumb() const;
  Rect thumbWay(const Widget& thumb) const;  // of its middle
  void show();
  void followPointer();

  float value_ = 0;
  bool vertical_ = false;
  Callback<float> change_, scroll_;
};

}  // namespace engine
