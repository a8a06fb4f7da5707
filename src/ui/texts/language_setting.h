// Gives a label of a template its text from the translation table, in the player's language.
#pragma once

#include "engine/scene/component.h"
#include "framework/engine.h"

//   <label class="LanguageSetting" textId="1847"/>
class LanguageSetting : public Component {
 public:
  void SetText();
  void onStart() override { SetText(); }

  FIELDS(textId_)

 private:
  int textId_ = 0;
};
