/*
 * Shows a text and plays its tweens from the start; when the moving tween ends, the node hides
 * itself.
 */
#include "battle/units/text_control.h"

#include "engine/scene/node.h"

void TextControl::onCreate() {
  m_TextTweenPosition->onEnd({this, [this] { node().active(false); }});
}

void TextControl::f_Show(const std::string& text) {
  // Shown first, since the end of the last run has switched the node off.
  node().active(true);
  if (m_AddHpText) m_AddHpText->text(text);
  for (const Handle<Tween>& tween : node().allBelow<Tween>()) tween->restart();
}
