/*
 * Turns drags into a reordering of six places. A hero node keeps the index it had in f_Show, while
 * standing_ tells which index is at each place, and f_ShowPlaces positions the nodes from that.
 */
#include "team/arrangement/cloth_field.h"

#include <numeric>

#include "engine/ui/label.h"
#include "framework/ui/ui_event_listener.h"
#include "ui/painters.h"

namespace {

void bringToFront(Node& hero) {
  hero.siblingIndex(hero.parent()->childCount() - 1);
}

}  // namespace

void ClothField::onCreate() {
  heroes_ = mHeroes->children();
  for (int i = 0; i < std::ssize(heroes_); ++i)
    ccUIEventListener::Get(*heroes_[i]).f_RegPress({this, &ClothField::f_OnDrag}, i);
}

void ClothField::f_Show(const std::array<std::optional<ClothHero>, kPlaces>& heroes) {
  std::iota(standing_.begin(), standing_.end(), 0);
  for (std::size_t i = 0; i < heroes.size(); ++i) {
    const Node& hero = *heroes_.at(i);
    heroes_[i]->active(heroes[i].has_value());
    if (!heroes[i]) continue;
    UITool::f_CreateRole(hero.child("Point"), heroes[i]->look);
    setText(hero, "Name", heroes[i]->name);
  }
  f_ShowPlaces();
}

// Those in front hide those behind them.
void ClothField::f_ShowPlaces() {
  // Each of the places 3 to 5 comes just before the one in front of it, since the node raised last
  // lies on top.
  constexpr int kFromBehind[] = {3, 0, 4, 1, 5, 2};
  for (const int place : kFromBehind) {
    Node& hero = *heroes_.at(standing_.at(place));
    hero.position(mPlaces->child(place)->position());
    bringToFront(hero);
  }
}

void ClothField::f_OnDrag(Node& hero, const Arg& isPressed, const Arg& index) {
  if (isPressed.toBool()) return bringToFront(hero);
  // From 0, 1, 2, 3, 4, 5, hero 4 dropped at place 1 gives 0, 4, 2, 3, 1, 5.
  const std::array<int, kPlaces> before = standing_;
  // Who stood there takes the place that becomes free.
  std::swap(*std::ranges::find(standing_, index.toInt()), standing_.at(nearestPlace(hero)));
  // Needed even without a change: it snaps the hero back to its place and restores the order that
  // pressing disturbed.
  f_ShowPlaces();
  if (standing_ != before) moved_();
}

int ClothField::nearestPlace(const Node& hero) const {
  const std::vector<Handle<Node>> places = mPlaces->children();
  const auto nearest = std::ranges::min_element(places, {}, [&](const Handle<Node>& place) {
    const Vec2 way = place->position().xy() - hero.position().xy();
    return std::hypot(way.x, way.y);
  });
  return static_cast<int>(nearest - places.begin());
}
