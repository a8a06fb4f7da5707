#include "ui/tips/floating_tip.h"

#include "engine/scene/world.h"
#include "ui/tips/tip_animation.h"

void FloatingTip::f_Float() {
  showTime_ = world().clock().realTime();
  node().position({});
  node().siblingIndex(node().parent()->childCount() - 1);
  node().active(true);
  TipUIAniTemplate::AddAni(*node().child(0)).f_PlayAni(animation_, {this, [this] {
                                                                      node().active(false);
                                                                    }});
}

void FloatingTip::f_Rise(float way) {
  node().position(node().position() + Vec3(0, way));
}
