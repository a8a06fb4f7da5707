// What pages of all features tell the player. More of UITool: painters.h, texts.h, navigation.h.
#pragma once

#include <string>

#include "net/conn/base_socket.h"
#include "tables/util/common_tools.h"

namespace UITool {

// A short text that floats up and fades.
void Ui_Trip(const std::string& text);
// The same with a text of the translation table, and the values in it.
template <class... Values>
void Ui_Trip(int text, const Values&... values) {
  Ui_Trip(CommonTools::f_GetTransLanguage(text, values...));
}
// A longer text in a box, with a button to close it.
void UI_ShowFailContent(const std::string& content);
// Nothing can be touched while the server works: until it was closed as often as opened, since
// nobody should ask for something again meanwhile. What tells so comes after a second, or at once.
void f_OpenOrCloseWaitTip(bool isOpen, bool isForce = false);
// The same for one request, until its answer is there. Pages have their own: UIFramwork::f_Wait.
// When the line breaks before, nobody knows whether it was done: the player is told of the line,
// and nothing that the step for failures has to say.
SocketCallbackDT f_Wait(ccCallback onSuccess, ccCallback onFail);

}  // namespace UITool
