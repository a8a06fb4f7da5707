#include "ui/lists/shrinks_to_list.h"

#include "ui/screen_adaptive.h"

void ShrinksToList::onFrame() {
  const float seen = list_->node().get<Panel>()->clipSize().y;
  const float rows = list_->contentBounds().height();
  // An empty list covers what is seen of it: its rows are still to come.
  const bool mayShrink = rows != seen && std::exchange(isFresh_, false);
  const float spare = std::max(0.0F, seen + taken_ - std::max(least_, rows));
  if (spare < taken_ - 1 || (mayShrink && spare > taken_ + 1)) shrink(spare - taken_);
}

// What stands above the list comes down by half of it, what stands below comes up.
void ShrinksToList::shrink(float by) {
  taken_ += by;
  Node* holder = &list_->node();
  while (holder->parent() && holder->parent() != &node()) holder = holder->parent().get();
  const auto makeLower = [by](const Handle<Widget>& widget) {
    if (widget) widget->height(widget->height() - by);
  };
  for (const Handle<Node>& part : node().children()) {
    if (part->get<ScreenAdaptive>()) continue;  // what is dark behind it
    if (part.get() == holder || part->name() == "Frame") {
      makeLower(part->get<Widget>());
      continue;
    }
    const bool isAbove = part->position().y > holder->position().y;
    part->position(part->position() - Vec3(0, isAbove ? by / 2 : -by / 2, 0));
  }
  const Handle<Panel> panel = list_->node().get<Panel>();
  panel->clipSize({panel->clipSize().x, panel->clipSize().y - by});
  list_->reset();
}
