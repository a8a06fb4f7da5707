// The names of the commands that pages understand.
#pragma once

// Templates write these strings in m_strMsgType, and ccUIManage::f_SendMsg passes them on as event
// names to the page's dispatcher.
struct BaseUIMessageDef {
  static constexpr const char* UI_OPEN = "UI_OPEN";
  static constexpr const char* UI_CLOSE = "UI_CLOSE";
  static constexpr const char* UI_HOLD = "UI_HOLD";
  static constexpr const char* UI_UNHOLD = "UI_UNHOLD";
  static constexpr const char* UI_UPDATE = "UI_UPDATE";
  static constexpr const char* UI_DESTORY = "UI_DESTORY";
  static constexpr const char* UI_DEBUGMSG = "UI_DEBUGMSG";
};
