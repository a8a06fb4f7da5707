// Measures objects by the widgets they carry.
#include "engine/ui/bounds.h"

#include <algorithm>

#include "engine/scene/node.h"
#include "engine/ui/panel.h"

namespace engine {

namespace {

// An absent first rectangle gives the second alone, so that an empty start does not pull the
// result towards the origin.
Rect united(const std::optional<Rect>& a, Rect b) {
  if (!a) return b;
  return {std::min(a->left, b.left), std::min(a->bottom, b.bottom), std::max(a->right, b.right),
          std::max(a->top, b.top)};
}

}  // namespace

std::optional<Rect> coveredBy(const Node& node) {
  // The window of a clipping panel is the whole answer: neither its children nor its own widget is
  // asked, so what is scrolled out of sight adds nothing.
  if (const Handle<Panel> panel = node.get<Panel>(); panel && panel->clips())
    return panel->clipRect();
  std::optional<Rect> all = coveredBelow(node);
  if (const Handle<Widget> widget = node.get<Widget>(); widget && widget->visible())
    all = united(all, widget->localRect());
  return all;
}

std::optional<Rect> coveredBelow(const Node& node) {
  std::optional<Rect> all;
  for (int i = 0; i < node.childCount(); ++i) {
    const Handle<Node> child = node.child(i);
    // Leaves out the whole branch below a hidden child. The object that was asked about is not
    // itself tested for being active.
    if (!child->active()) continue;
    if (const std::optional<Rect> part = coveredInParent(*child)) all = united(all, *part);
  }
  return all;
}

// Closes the recursion: coveredBy asks coveredBelow, which asks this for each active child, so
// every level converts by just one step.
std::optional<Rect> coveredInParent(const Node& node) {
  const std::optional<Rect> covered = coveredBy(node);
  if (!covered) return covered;
  return covered->in([&](Vec2 p) { return node.toParent(p).xy(); });
}

}  // namespace engine
