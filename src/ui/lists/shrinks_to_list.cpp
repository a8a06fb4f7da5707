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

// What stands above the list comes down by half of it, what stands below comes up. A hint that
// takes the place of the list stays in the middle.
void ShrinksToList::shrink(float by) {
  taken_ += by;
  const Handle<Panel> panel = list_->node().get<Panel>();
  const float reach = panel->clipSize().y / 2;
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
    const float above = part->position().y - holder->position().y;
    if (std::abs(above) > reach)
      part->position(part->position() - Vec3(0, above > 0 ? by / 2 : -by / 2, 0));
  }
  panel->clipSize({panel->clipSize().x, panel->clipSize().y - by});
  list_->reset();
}
