// The little window from which pictures are put into a chat line.
#pragma once

#include <string>

#include "engine/ui/touch.h"
#include "ui/ui_framwork.h"

// On the button of an emoji: the code that a tap adds to the line.
class InputEmoji : public Component {
 public:
  std::string EmojiID;
  FIELDS(EmojiID)
};

// Its template is UI/Common/EmojiPicker. Whoever includes it shows it, and names the field that is
// written in:
//   <include path="UI/Common/EmojiPicker" input="ChatInput" hidden="true"/>
class EmojiManage : public UIFramwork {
 public:
  Handle<Input> input;
  FIELDS(input)

  void f_CustomAwake() override;

 private:
  void Ui_InputEmoji(Node& button);
  void onExit();
};
