/*
 * Looks nodes up by path among what is active, works out where they stand and where a touch gets
 * through to them, and weighs what is drawn so that a cover can be judged by what it hides.
 * Nothing is kept between calls. The list from thingsInSight is what hiddenBelow sums over; its
 * texts are views, so it should be used up before the widgets change. Rectangles are compared in
 * world coordinates, except in bringInSight, which measures in the scrolling panel's own.
 */
#include "engine/app/in_sight.h"

#include <algorithm>
#include <charconv>
#include <ranges>

#include "engine/app/app.h"
#include "engine/app/touches.h"
#include "engine/draw/canvas.h"
#include "engine/ui/figure.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch.h"

namespace engine {

namespace {

bool isInSight(const Node& node) {
  if (!node.activeInScene()) return false;
  const Handle<Node> panel = node.child("Panel");
  return !panel || panel->active();
}

bool isNamed(const Node& node, std::string_view name) {
  // The full name is tried first, then the name without one copy mark, so a copy answers to the
  // name of its original.
  std::string_view own = node.name();
  if (own == name) return true;
  if (own.ends_with(kCopyMark)) own.remove_suffix(kCopyMark.size());
  return own == name;
}

// The count-th object of this name, depth first.
Handle<Node> findNamed(const Handle<Node>& below, std::string_view name, int& count) {
  for (const Handle<Node>& child : below->children()) {
    if (!child->activeInScene()) continue;
    // The count is shared by the whole search and drops with each match: for 3 it goes 2, 1, 0,
    // and the third is returned. A match that is passed over is still searched below.
    if (isNamed(*child, name) && isInSight(*child) && --count == 0) return child;
    if (const Handle<Node> found = findNamed(child, name, count)) return found;
  }
  return nullptr;
}

// A picture that is a text, as a brush writes it.
std::string_view writing(const Picture& picture) {
  constexpr std::string_view kBrush = "Ink_";
  const std::string_view name = picture.pictureName();
  return name.starts_with(kBrush) ? name.substr(kBrush.size()) : std::string_view{};
}

// A hero's head, as lists of heroes show it.
bool isPortrait(const Picture* picture) {
  return picture && picture->pictureName().starts_with("Hero_");
}

// What the windows of lists leave of it.
Rect clipped(const Node& object, Rect place) {
  for (Handle<Panel> panel = object.getAbove<Panel>(); panel;) {
    if (panel->clips())
      place =
          place.common(panel->clipRect().in([&](Vec2 p) { return panel->node().toWorld(p).xy(); }));
    // Going on from the parent makes each round climb, so the same panel is not met twice.
    const Handle<Node> above = panel->node().parent();
    panel = above ? above->getAbove<Panel>() : nullptr;
  }
  return place;
}

}  // namespace

Handle<Node> findShown(std::vector<Handle<Node>> below, std::string_view path) {
  while (true) {
    const std::size_t slash = path.find('/');
    std::string_view name = path.substr(0, slash);
    int count = 1;
    // "ShopItem:3" becomes "ShopItem" with count 3. Without digits after the colon the count stays
    // 1; with 0 nothing is found.
    if (const std::size_t colon = name.rfind(':'); colon != std::string_view::npos) {
      std::from_chars(name.data() + colon + 1, name.data() + name.size(), count);
      name = name.substr(0, colon);
    }
    Handle<Node> found;
    for (const Handle<Node>& root : below)
      if (!found) found = findNamed(root, name, count);
    if (!found || slash == std::string_view::npos) return found;
    // Only the first hit is followed. If the rest of the path is not below it, the result is none,
    // even if a later namesake has it.
    below = {found};
    path.remove_prefix(slash + 1);
  }
}

Rect shownRect(const Node& object) {
  if (const Handle<TouchArea> area = object.get<TouchArea>())
    return area->rect().in([&](Vec2 p) { return object.toWorld(p).xy(); });
  const Handle<Widget> widget = object.getBelow<Widget>(false);
  return widget ? widget->worldRect() : Rect::around(object.worldPosition().xy(), {});
}

std::optional<Vec2> touchPoint(const Node& object) {
  // In the middle, or beside what lies on it, such as the window before a mask.
  constexpr float kPlaces[] = {0.5F, 0.25F, 0.15F};
  const Rect shown = shownRect(object);
  for (const float place : kPlaces) {
    // The places run along the diagonal from the bottom left: 200 by 100 at the origin gives (100,
    // 50), (50, 25) and (30, 15).
    const Vec2 point = Vec2{shown.left, shown.bottom} + shown.size() * place;
    const Handle<Node> reached = App::get().touches().objectAt(point);
    if (reached && reached->isBelow(object)) return point;
  }
  return std::nullopt;
}

std::vector<Seen> thingsInSight(const Node& except) {
  constexpr float kGround = 0.08F;  // of the screen: what is larger lies below others
  constexpr float kPicture = 0.5F, kBody = 0.95F;  // of a text's worth
  constexpr float kIcon = 80 * 80;  // what is smaller, such as a red dot, counts less
  constexpr float kFaded = 0.1F;
  Canvas& canvas = App::get().world().canvas();
  const Rect screen = canvas.visibleArea();
  std::vector<Seen> things;
  std::vector<Rect> grounds;
  // Front to back, so the grounds gathered so far all lie before the widget at hand.
  for (const Widget* widget : canvas.order() | std::views::reverse) {
    const auto* label = dynamic_cast<const Label*>(widget);
    const auto* picture = dynamic_cast<const Picture*>(widget);
    const bool isFigure = dynamic_cast<const Figure*>(widget) != nullptr;
    const bool isDrawn =
        isFigure || (label && !label->text().empty()) || (picture && picture->hasPicture());
    if (!isDrawn || !widget->visible() || widget->alpha() < kFaded) continue;
    // This has to come before the test for a full screen, or a mask in "except" would end the
    // walk.
    if (widget->node().isBelow(except)) continue;
    const Rect written = label ? label->writtenRect() : widget->localRect();
    const Rect thing =
        clipped(widget->node(),
                written.in([&](Vec2 p) { return widget->node().toWorld(p).xy(); }).common(screen));
    if (thing == screen) break;
    if (thing.width() <= 0 || thing.height() <= 0) continue;
    const auto isAbove = [&](Rect ground) { return ground.contains(thing.centre()); };
    // The centre decides: a thing half covered still counts whole while its centre is free.
    if (std::ranges::any_of(grounds, isAbove)) continue;
    const float share = thing.width() * thing.height() / (screen.width() * screen.height());
    if (isFigure) {
      // Heads are nearly as large as all the rest, with hair or a hat above the face.
      const float chin = thing.bottom + 0.45F * thing.height(), beside = thing.width() / 4;
      const float brow = thing.bottom + 0.9F * thing.height();
      things.push_back({{thing.left + beside, chin, thing.right - beside, brow}, 1, {}});
      things.push_back(
          {{thing.left + beside, thing.bottom, thing.right - beside, chin}, kBody, {}});
    } else if (share >= kGround) {
      // A ground only hides what comes later and is not listed itself.
      grounds.push_back(thing);
    } else {
      const std::string_view text = label ? std::string_view(label->text()) : writing(*picture);
      // A picture of 40 by 40 gets 1600 / 6400 = 0.25 and so a worth of 0.125; from 80 by 80 on it
      // is 0.5.
      const float size = std::min(1.0F, thing.width() * thing.height() / kIcon);
      const float worth = isPortrait(picture) ? kBody : kPicture * size;
      things.push_back({thing, text.empty() ? worth : 1, text});
    }
  }
  return things;
}

float hiddenBelow(Rect cover, std::span<const Seen> things) {
  float hidden = 0;
  for (const Seen& thing : things) {
    const Vec2 common = cover.common(thing.place).size();
    if (common.x <= 0 || common.y <= 0) continue;
    // thingsInSight drops empty places, which keeps the divisor above zero. Half covered, a text
    // adds 1.5 and a portrait of worth 0.95 adds 0.475.
    const float share = common.x * common.y / (thing.place.width() * thing.place.height());
    // A text or a face of which a corner is covered is spoilt already.
    hidden += thing.worth * (thing.worth < 1 ? share : 1 + share);
  }
  return hidden;
}

void bringInSight(const Node& object) {
  const Handle<ScrollView> view = object.getAbove<ScrollView>();
  // The panel must sit on the scroll view's own node; without either, nothing moves.
  const Handle<Panel> window = view ? view->node().get<Panel>() : nullptr;
  if (!window) return;
  view->begin();  // the page may have been made just now
  const Rect place = shownRect(object).in([&](Vec2 p) { return window->node().toLocal(p).xy(); });
  const Vec2 offset = window->offsetToFit(place);
  if (offset != Vec2{}) view->moveBy(offset);
}

}  // namespace engine
