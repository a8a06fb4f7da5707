// Places the children of grids and tables.
#include "engine/ui/grid.h"

#include <algorithm>
#include <numeric>

#include "engine/scene/node.h"
#include "engine/ui/bounds.h"

namespace engine {

void Layout::layOut() {
  std::vector<Handle<Node>> children = node().children();
  std::erase_if(children, [](const Handle<Node>& child) { return !child->active(); });
  place(children);
}

void Layout::layOutSoon() {
  // Many requests before the callback runs give one layout. The flag falls before layOut, so a
  // request made while placing is queued anew.
  if (std::exchange(waiting_, true)) return;
  after(0, Callback<>(this, [this] {
          waiting_ = false;
          layOut();
        }));
}

void Layout::onShow() {
  if (enabled_) layOut();
}

void Grid::place(const std::vector<Handle<Node>>& children) {
  const int count = static_cast<int>(children.size());
  // At least 1, because the lines below divide by it even when there are no children.
  const int perLine = perLine_ > 0 ? perLine_ : std::max(count, 1);
  // The way from the first position to the last, not the outer size: 5 children at 3 per line with
  // cells of 200 give 400 across and 200 down.
  const Vec2 whole{cell_.x * static_cast<float>(std::min(count, perLine) - 1),
                   cell_.y * static_cast<float>((count - 1) / perLine)};
  const Vec2 share = pivotShare(pivot());
  const Vec2 first{-whole.x * share.x, whole.y * (1 - share.y)};
  for (int i = 0; i < count; ++i)
    children[static_cast<std::size_t>(i)]->position(
        Vec2{first.x + cell_.x * static_cast<float>(i % perLine),
             first.y - cell_.y * static_cast<float>(i / perLine)});
}

void Table::place(const std::vector<Handle<Node>>& children) {
  // Without children this may be 0, but then neither loop runs and nothing is divided by it.
  const std::size_t columns = columns_ > 0 ? static_cast<std::size_t>(columns_) : children.size();
  std::vector<Rect> covered;
  std::vector<float> widths(columns), heights;
  for (const Handle<Node>& child : children) {
    const std::size_t column = covered.size() % columns;
    if (column == 0) heights.push_back(0);
    // An active child that covers nothing still takes a cell, with the padding around it.
    covered.push_back(coveredInParent(*child).value_or(Rect{}));
    widths[column] = std::max(widths[column], covered.back().width() + 2 * padding_.x);
    heights.back() = std::max(heights.back(), covered.back().height() + 2 * padding_.y);
  }
  size_ = {std::accumulate(widths.begin(), widths.end(), 0.0F),
           std::accumulate(heights.begin(), heights.end(), 0.0F)};

  const Vec2 share = pivotShare(pivot());
  const Vec2 corner{-size_.x * share.x, size_.y * (1 - share.y)};
  Vec2 at = corner;
  for (std::size_t i = 0; i < children.size(); ++i) {
    const Vec2 topLeft{covered[i].left, covered[i].top};
    // Moves the child by what its covered corner is off the wanted one. Its own pivot therefore
    // does not matter, and laying out again leaves it where it is.
    children[i]->position(children[i]->position() +
                          Vec3(at + Vec2{padding_.x, -padding_.y} - topLeft));
    at.x += widths[i % columns];
    // Behind the last column it goes back to the left edge and down by the height of the row just
    // filled.
    if (i % columns == columns - 1) at = {corner.x, at.y - heights[i / columns]};
  }
}

}  // namespace engine
