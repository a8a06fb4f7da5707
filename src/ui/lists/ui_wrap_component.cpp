/*
 * Lays out a fixed block of row objects and reuses them while the view scrolls. Which record an
 * object shows is stored nowhere but in its position: positionOf turns an index into a place and
 * GetRealIndex turns it back, so drawing, clicks and recycling agree. f_InitData has to come
 * first, as it makes the objects and has WrapContent called whenever the clip moves.
 */
#include "ui/lists/ui_wrap_component.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/grid.h"
#include "framework/ui/ui_event_listener.h"

namespace {

float dot(Vec2 a, Vec2 b) {
  return a.x * b.x + a.y * b.y;
}

}  // namespace

void UIWrapBase::f_InitData(const WrapLayout& layout, const Node& itemTemplate,
                            std::shared_ptr<WrapRows> rows) {
  if (!CacheScrollView()) return;
  layout_ = layout;
  rows_ = std::move(rows);
  if (const auto grid = node().get<Grid>()) grid->enabled(false);  // the rows are placed here
  for (int i = 0; i < layout_.itemNum * layout_.rowColNum; ++i) {
    const Handle<Node> item = itemTemplate.copyTo(node(), std::to_string(i));
    if (rows_->isClickable())
      ccUIEventListener::Get(*item).f_RegClick({this, &UIWrapBase::GOClickHandle});
    mChildren_.push_back(item);
  }
  // Names compare as text, so "10" stands before "2". The records do not depend on it: they follow
  // the place in mChildren_, not the name.
  std::ranges::sort(mChildren_, {}, [](const Handle<Node>& item) { return item->name(); });
  f_ResetView();
  mScroll_->node().get<Panel>()->onClipMoved({this, &UIWrapBase::WrapContent});
}

bool UIWrapBase::CacheScrollView() {
  mScroll_ = node().getAbove<ScrollView>();
  if (!mScroll_ || mScroll_->way() == ScrollWay::Free) {
    logError("UIWrapBase Exist Error!");
    mScroll_ = nullptr;
    return false;
  }
  const bool isHorizontal = mScroll_->way() == ScrollWay::Horizontal;
  // Turns both directions round: a vertical list then runs upwards, and its lines fill from right
  // to left.
  const float sign = mScroll_->pivot() == Pivot::BottomRight ? -1 : 1;
  along_ = (isHorizontal ? Vec2{1, 0} : Vec2{0, -1}) * sign;
  across_ = (isHorizontal ? Vec2{0, -1} : Vec2{1, 0}) * sign;
  return true;
}

Vec2 UIWrapBase::positionOf(int index) const {
  const auto line = static_cast<float>(index / layout_.itemNum * layout_.itemSize);
  const auto slot = static_cast<float>(index % layout_.itemNum * layout_.itemExtraSize);
  return along_ * line + across_ * slot;
}

// The inverse of positionOf; rounding to the nearest place absorbs small float errors.
int UIWrapBase::GetRealIndex(Vec2 position) const {
  const auto places = [](float way, int size) {
    return static_cast<int>(std::lrint(way / static_cast<float>(size)));
  };
  const int line = places(dot(position, along_), layout_.itemSize);
  if (layout_.itemNum == 1) return line;  // then there may be no distance within it
  return line * layout_.itemNum + places(dot(position, across_), layout_.itemExtraSize);
}

void UIWrapBase::ResetChildPositions() {
  for (int i = 0; i < static_cast<int>(mChildren_.size()); ++i) {
    mChildren_[i]->position(positionOf(i));
    UpdateItem(*mChildren_[i]);
  }
}

void UIWrapBase::UpdateItem(Node& item) {
  const int index = GetRealIndex(item.position().xy());
  // A hidden object keeps its place, so a later redraw can show it once the list has grown that
  // far.
  item.active(isIndex(index));
  if (isIndex(index)) rows_->fill(item, index);
}

void UIWrapBase::GOClickHandle(Node& item) {
  const int index = GetRealIndex(item.position().xy());
  if (isIndex(index)) rows_->click(item, index);
}

// An item that is further than half the block of items from the middle of the view is moved by as
// many blocks as bring it back. One for which there is no record there stays where it is.
void UIWrapBase::WrapContent() {
  const float block = static_cast<float>(layout_.itemSize * layout_.rowColNum);
  const Panel& panel = *mScroll_->node().get<Panel>();
  const Vec2 middle = node().toLocal(mScroll_->node().toWorld(panel.clipRect().centre())).xy();
  for (const Handle<Node>& item : mChildren_) {
    const Vec2 place = item->position().xy();
    const float off = dot(place - middle, along_);
    if (std::abs(off) <= block / 2) continue;
    // With a block of 800, an object 450 behind the middle rounds to -1 block and lands 350 ahead
    // of it. Whole blocks keep it in its slot of the line and off the places of the others.
    const Vec2 wanted = place - along_ * (std::round(off / block) * block);
    if (!isIndex(GetRealIndex(wanted))) continue;
    item->position(wanted);
    UpdateItem(*item);
  }
}

// The scroll view sees a few rows only, and has to know how long the way is.
void UIWrapBase::tellLength() {
  if (rows_->count() == 0) return mScroll_->contentBounds(std::nullopt);
  const Vec2 half = (along_ * static_cast<float>(layout_.itemSize) +
                     across_ * static_cast<float>(layout_.itemExtraSize)) *
                    0.5F;
  // The index that starts the last line. With 10 records and itemNum 3 it is 9, and the corner is
  // taken at 11, so a partly filled line counts in full.
  const int lastLine = (rows_->count() - 1) / layout_.itemNum * layout_.itemNum;
  std::array corners{Vec2{} - half, positionOf(lastLine + layout_.itemNum - 1) + half};
  for (Vec2& corner : corners) corner = mScroll_->node().toLocal(node().toWorld(corner)).xy();
  mScroll_->contentBounds(Rect::enclosing(corners));
}

void UIWrapBase::f_UpdateView() {
  if (!mScroll_) return;
  tellLength();
  for (const Handle<Node>& item : mChildren_) UpdateItem(*item);
  constexpr float kNudge = 0.001F;  // brings a list that became shorter back into view
  mScroll_->scroll(kNudge);
}

void UIWrapBase::f_ResetView() {
  if (!CacheScrollView()) return;
  tellLength();
  ResetChildPositions();
  mScroll_->reset();
}

void UIWrapBase::f_ViewGotoRealIdx(int realIdx, int showNumPrePage) {
  f_ResetView();
  if (!mScroll_) return;
  const int linesAbove = std::max(showNumPrePage / layout_.itemNum - 1, 0);
  const int firstLine = std::max(realIdx / layout_.itemNum - linesAbove, 0);
  mScroll_->moveBy(along_ * static_cast<float>(-firstLine * layout_.itemSize));
  mScroll_->restrictAtOnce();
}
