// A text that pops up in a fight, floats and is gone.
#pragma once

#include <string>

#include "engine/ui/label.h"
#include "engine/ui/tween.h"
#include "framework/engine.h"

// All tweens of its object and below it play together; it hides when the one that moves it ends.
class TextControl : public Component {
 public:
  // Again from the beginning when it is still there.
  void f_Show(const std::string& text = {});

  void onCreate() override;

  Handle<Label> m_AddHpText;  // none = there is nothing to write
  Handle<Tween> m_TextTweenPosition;
  FIELDS(m_AddHpText, m_TextTweenPosition)
};
