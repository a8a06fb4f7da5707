// Panels and the scroll views that move their contents.
#pragma once

#include <array>
#include <optional>

#include "engine/core/callback.h"
#include "engine/ui/slider.h"
#include "engine/ui/widget.h"

namespace engine {

// Orders everything below it as one layer, and clips it when it has a size.
class Panel : public Component {
 public:
  int depth() const { return depth_; }
  void depth(int depth);
  int sortingOrder() const { return sortingOrder_; }  // counts before the depth
  void sortingOrder(int order);
  float alpha() const { return alpha_; }
  void alpha(float alpha);

  // --- The clip region ---
  bool clips() const { return size_.x > 0; }
  Vec2 clipSize() const { return size_; }  // 0 0 = clips nothing
  void clipSize(Vec2 size);
  Vec2 clipOffset() const { return clipOffset_; }  // moves the window over its contents
  void clipOffset(Vec2 offset);
  Rect clipRect() const { return Rect::around(clipOffset_, size_); }  // in its own coordinates
  std::array<Vec3, 4> worldCorners() const;                           // from bottom left, clockwise
  // Whenever the clip offset is set, by a finger or by code.
  void onClipMoved(Callback<> moved) { moved_ = std::move(moved); }
  // What to add to the contents so that these bounds lie inside the clip region again, or fill it
  // when they are larger.
  Vec2 offsetToFit(Rect bounds) const;

  FIELDS(depth_, sortingOrder_, alpha_, size_, clipOffset_)

 private:
  int depth_ = 0;
  int sortingOrder_ = 0;
  float alpha_ = 1;
  Vec2 size_, clipOffset_;
  Callback<> moved_;
};

enum class ScrollWay { Vertical, Horizontal, Free };
constexpr const char* enumNames(ScrollWay) {
  return "vertical horizontal free";
}

// Moves the contents of the panel on its object under the finger. Moving shifts the object and
// the panel's clip offset against each other, so the window stays where it is.
class ScrollView : public Component {
 public:
  ScrollWay way() const { return way_; }
  Pivot pivot() const { return pivot_; }  // which edges the contents start at
  void pivot(Pivot pivot) { pivot_ = pivot; }
  bool enabled() const { return enabled_; }  // off: a finger does not move it
  void enabled(bool enabled);
  void reset();                   // contents back to their start
  void begin();                   // there, unless they have been moved already
  void moveBy(Vec2 offset);       // of the contents, in their coordinates
  void scroll(float wheelDelta);  // up or left for positive ones
  void restrictAtOnce();          // contents that were moved out come back by themselves, but later
  Rect contentBounds() const;     // what the shown contents cover
  // What all rows of a recycled list would cover; none = as measured.
  void contentBounds(std::optional<Rect> whole);
  bool contentFits() const;  // then there is nothing to move
  bool atEnd() const;        // the last of the contents can be seen
  void updateBars();         // after contents were added or removed
  void onDragFinished(Callback<> finished) { dragFinished_ = std::move(finished); }
  void onStoppedMoving(Callback<> stopped) { stoppedMoving_ = std::move(stopped); }

  // --- Called by the touch handling ---
  bool movesAlong(Vec2 delta) const;  // a drag this way is one for this view
  void press();
  void drag(Vec2 worldDelta);
  void release();
  void onCreate() override;
  void onStart() override;
  void onFrame() override;

  // the bars are moved with the view and move it; they hide while all of it can be seen
  FIELDS(way_, enabled_, pivot_, verticalBar_, horizontalBar_)

 private:
  Panel& panel() const;
  Vec2 alongWay(Vec2 offset) const;
  Vec2 wayBack() const;  // to where the contents are inside again
  void followVerticalBar(float value);
  void followHorizontalBar(float value);
  void followBar(Vec2 offset, float hidden);
  float speedKept();
  float timePassed();  // since it was last asked

  ScrollWay way_ = ScrollWay::Vertical;
  bool enabled_ = true;
  Pivot pivot_ = Pivot::TopLeft;
  Handle<Slider> verticalBar_, horizontalBar_;
  std::optional<Rect> whole_;
  bool placed_ = false;  // has been moved or reset
  bool pressed_ = false, dragged_ = false, moving_ = false;
  bool linked_ = false;  // view or bar follows the other right now
  Vec2 speed_;           // per second
  double lastTime_ = 0;
  Callback<> dragFinished_, stoppedMoving_;
};

}  // namespace engine
