// Panels, scroll views, grids and tables: what holds other widgets.
#pragma once

#include <array>
#include <vector>

#include "engine/core/callback.h"
#include "engine/ui/touch.h"
#include "engine/ui/widget.h"

namespace engine {

// Orders everything below it as one layer, and clips it when it has a clip region.
class Panel : public Component {
 public:
  int depth() const { return depth_; }
  void depth(int depth);
  int sortingOrder() const { return sortingOrder_; }   // counts before the depth
  void sortingOrder(int order);
  float alpha() const { return alpha_; }
  void alpha(float alpha);
  bool clips() const { return clipSize_.x > 0; }
  Vec2 clipSize() const { return clipSize_; }          // 0 0 = clips nothing
  void clipSize(Vec2 size);
  Vec2 clipOffset() const { return clipOffset_; }      // moves the window over its contents
  void clipOffset(Vec2 offset);                        // also calls the moved callback
  Rect clipRect() const;                               // in its own coordinates
  std::array<Vec3, 4> worldCorners() const;            // from bottom left, clockwise
  void onClipMoved(Callback<> moved) { moved_ = std::move(moved); }
  // What to add to the contents so that these bounds lie inside the clip region again.
  Vec2 offsetToFit(Rect bounds) const;

  FIELDS(depth_, sortingOrder_, alpha_, clipSize_, clipOffset_)

 private:
  int depth_ = 0;
  int sortingOrder_ = 0;
  float alpha_ = 1;
  Vec2 clipSize_, clipOffset_;
  Callback<> moved_;
};

enum class ScrollWay { Vertical, Horizontal, Free };
constexpr const char* enumNames(ScrollWay) { return "vertical horizontal free"; }

// Moves the contents of the panel on its object under the finger. Moving shifts the object and
// the panel's clip offset against each other, so the window stays where it is.
class ScrollView : public Component {
 public:
  ScrollWay way() const { return way_; }
  bool enabled() const { return enabled_; }
  void enabled(bool enabled);
  void reset();                                        // contents back to their start
  void moveBy(Vec2 offset);
  void scroll(float wheelDelta);
  void restrictToBounds(bool atOnce);                  // back inside when dragged out
  Rect contentBounds() const;                          // what the active contents cover
  void boundsChanged();                                // contents were added, moved or removed
  bool contentFits() const;
  void onDragFinished(Callback<> finished) { dragFinished_ = std::move(finished); }
  void onStoppedMoving(Callback<> stopped) { stoppedMoving_ = std::move(stopped); }

  // --- Called by the touch handling ---
  void press(bool pressed);
  void drag(Vec2 delta);
  void onStep() override;

  // pivot: which edge short contents keep to; bars are moved with the view and move it
  FIELDS(way_, enabled_, pivot_, wheelFactor_, verticalBar_, horizontalBar_)

 private:
  ScrollWay way_ = ScrollWay::Vertical;
  bool enabled_ = true;
  Pivot pivot_ = Pivot::Top;
  float wheelFactor_ = 60;
  Handle<Slider> verticalBar_, horizontalBar_;
  Vec2 speed_;
  bool pressed_ = false;
  Callback<> dragFinished_, stoppedMoving_;
};

enum class Arrange { Rows, Columns };
constexpr const char* enumNames(Arrange) { return "rows columns"; }

// Puts its children into equal cells. Hidden children take no cell.
class Grid : public Component {
 public:
  void layOut();                                       // at once
  void layOutSoon();                                   // before the next frame is drawn
  Vec2 cell() const { return cell_; }
  void cell(Vec2 size) { cell_ = size; }
  int perLine() const { return perLine_; }
  void perLine(int count) { perLine_ = count; }
  std::vector<Handle<Node>> cells() const;             // the active children, in their order
  void onShow() override;                              // lays out when switched on

  // arrange rows: left to right, then down; per-line 0 = one endless line
  FIELDS(arrange_, perLine_, cell_, pivot_, sorted_)

 private:
  Arrange arrange_ = Arrange::Rows;
  int perLine_ = 0;
  Vec2 cell_{200, 200};
  Pivot pivot_ = Pivot::TopLeft;
  bool sorted_ = false;                                // by name
};

// Puts its children one behind the other by their own sizes.
class Table : public Component {
 public:
  void layOut();
  void layOutSoon();
  Vec2 size() const;                                   // of all children after the last layout
  void onShow() override;

  FIELDS(columns_, padding_, pivot_, sorted_)

 private:
  int columns_ = 1;
  Vec2 padding_;
  Pivot pivot_ = Pivot::TopLeft;
  bool sorted_ = false;
};

}  // namespace engine
