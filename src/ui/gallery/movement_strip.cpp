/*
 * Lets copies of one figure play the same movement at different speeds for a second, then freezes
 * them all.
 */
#include "ui/gallery/movement_strip.h"

#include "engine/scene/world.h"

void MovementStrip::onShow() {
  node().destroyChildren();
  copies_.clear();
  left_ = 1;
  for (int moment = 1; moment <= m_moments; ++moment) {
    Node& place = *node().addChild("Moment");
    place.position({m_distance * static_cast<float>(moment - 1), 0});
    auto& copy = place.add<Figure>();
    copy.figure(m_figure);
    copy.play(m_movement, false);
    // For a movement of 2 seconds and 10 moments, copy 5 runs at speed 1 and copy 10 at speed 2.
    copy.speed(copy.animationLength(m_movement) * static_cast<float>(moment) /
               static_cast<float>(m_moments));
    copies_.push_back(&copy);
  }
}

void MovementStrip::onFrame() {
  left_ -= world().clock().frameTime();
  if (left_ > 0) return;
  for (const Handle<Figure>& copy : copies_) copy->speed(0);
}
