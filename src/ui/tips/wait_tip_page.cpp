/*
 * Shows DelayShowItem at once when opened with true, otherwise after kDelayTime, and picks its
 * text anew in each f_Update from the state of the two sockets.
 */
#include "ui/tips/wait_tip_page.h"

#include "framework/events/time_event.h"
#include "net/conn/chat_socket.h"
#include "net/conn/game_socket.h"

namespace {

constexpr double kDelayTime = 1;  // seconds until it is worth a word

}  // namespace

void WaitTipPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  showItem(data.toBool());
  if (!data.toBool())
    delayEventId_ = ccTimeEvent::GetInstance().f_RegEvent(kDelayTime, false, true,
                                                          {this, [this] { showItem(true); }});
}

void WaitTipPage::UI_CLOSE(const Arg& data) {
  UIFramwork::UI_CLOSE(data);
  showItem(false);
}

void WaitTipPage::f_Update() {
  const bool isLost = GameSocket::GetInstance().f_IsLost() || ChatSocket::GetInstance().f_IsLost();
  f_SetText("Text", isLost ? "网络异常，正在重新连接……" : "请稍候……");
}

void WaitTipPage::showItem(bool show) {
  // Whatever shows or hides the item also cancels the pending event, so a page closed within the
  // second does not show it afterwards.
  ccTimeEvent::GetInstance().f_UnRegEvent(std::exchange(delayEventId_, kNone));
  f_GetObject("DelayShowItem")->active(show);
}
