/*
 * Fades the dark layer by its alpha; the node is switched on before it darkens and switched off
 * only when the fade back has ended.
 */
#include "battle/replay/battle_mask_bg.h"

#include "engine/scene/node.h"
#include "engine/ui/tween.h"

namespace {

constexpr float kDark = 0.78F;
constexpr float kSeconds = 0.167F;

}  // namespace

void BattleMaskBG::f_Open() {
  node().active(true);
  Tween::begin(node(), TweenKind::Alpha, kSeconds, {kDark, 0}).onEnd({});
}

void BattleMaskBG::f_Close() {
  Tween::begin(node(), TweenKind::Alpha, kSeconds, {}).onEnd({this, [this] {
                                                                node().active(false);
                                                              }});
}
