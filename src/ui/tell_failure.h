// Tells why the server has refused what a page asked for.
#pragma once

#include "ui/ui_tool.h"

// A window with this text and the server's code.
//   pool().f_PatrolInit(id, f_Wait({this, &PatrolPage::OnLands}, f_TellFailure(LandsFailed)));
inline ccCallback f_TellFailure(std::string text) {
  return [text = std::move(text)](const Arg& code) {
    UITool::UI_ShowFailContent(text + std::to_string(code.toInt()));
  };
}
// The same with a text of the translation table.
inline ccCallback f_TellFailure(int text) {
  return f_TellFailure(CommonTools::f_GetTransLanguage(text));
}

// A tip instead of the window.
inline ccCallback f_TipFailure(std::string text) {
  return [text = std::move(text)](const Arg& code) {
    UITool::Ui_Trip(text + std::to_string(code.toInt()));
  };
}
