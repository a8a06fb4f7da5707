/*
 * Makes a button for every emoji from one pattern node; a tap appends that button's code to the
 * bound input and hides the window.
 */
#include "ui/emoji/emoji_manage.h"

#include "engine/ui/grid.h"
#include "engine/ui/sprite.h"
#include "ui/emoji/emoji.h"

void EmojiManage::f_CustomAwake() {
  f_RegClickEvent("ExitBtn", this, &EmojiManage::onExit);
  const Handle<Node> pattern = f_GetObject("Emoji");
  for (int emoji = 1; emoji <= kEmojis; ++emoji) {
    const Handle<Node> button = pattern->copyTo(*pattern->parent());
    button->get<Sprite>()->sprite(f_EmojiSprite(emoji));
    // The "@" that ends a code such as "#1@" keeps a digit typed after it from being read as part
    // of the number.
    button->get<InputEmoji>()->EmojiID = f_EmojiCode(emoji);
    button->active(true);
    f_RegClickEvent(button, this, &EmojiManage::Ui_InputEmoji);
  }
}

void EmojiManage::Ui_InputEmoji(Node& button) {
  input->append(button.get<InputEmoji>()->EmojiID);
  input->selected(true);
  onExit();
}

void EmojiManage::onExit() {
  node().active(false);
}
