// Clicks and presses, on their way past the page manager.
#include "framework/ui/ui_event_listener.h"

#include "framework/ui/ui_manage.h"

ccUIEventListener& ccUIEventListener::Get(Node& object) {
  return object.getOrAdd<ccUIEventListener>();
}

void ccUIEventListener::f_RegClick(VoidDelegateV2 callback, Arg data1, Arg data2) {
  click_ = {std::move(callback), std::move(data1), std::move(data2)};
}

void ccUIEventListener::f_RegPress(VoidDelegateV2 callback, Arg data1) {
  press_ = {std::move(callback), std::move(data1), {}};
}

void ccUIEventListener::onClick() {
  ccUIManage& pages = ccUIManage::GetInstance();
  if (!pages.touched(node())) return;
  const bool isAwaited = pages.isAwaited(node());
  const Handler handler = click_;  // it may register another one
  if (handler.callback)
    handler.callback(node(), handler.data1, handler.data2);
  else
    pages.f_SendMsg(m_strRecvMonoName, m_strMsgType, m_oData);
  pages.clicked(isAwaited);
}

void ccUIEventListener::onPress(bool pressed) {
  const bool isFree = ccUIManage::GetInstance().touched(node());
  // The guard may have come meanwhile: what was pressed is let go all the same.
  if (pressed) isPressed_ = isFree;
  if (!isPressed_) return;
  const Handler handler = press_;
  handler.callback(node(), pressed, handler.data1);
}
