// Tells why the server has refused what a page asked for.
#pragma once

#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

// A window with this text and the reason, or the server's code where there are no words for it.
//   pool().f_PatrolInit(id, f_Wait({this, &PatrolPage::OnLands}, f_TellFailure(LandsFailed)));
inline ccCallback f_TellFailure(std::string text) {
  return [text = std::move(text)](const Arg& code) {
    UITool::UI_ShowFailContent(UITool::f_GetFailure(text, code.toInt()));
  };
}
// The same with a text of the translation table.
inline ccCallback f_TellFailure(int text) {
  return f_TellFailure(CommonTools::f_GetTransLanguage(text));
}

// A tip instead of the window.
inline ccCallback f_TipFailure(std::string text) {
  return [text = std::move(text)](const Arg& code) {
    UITool::Ui_Trip(UITool::f_GetFailure(text, code.toInt()));
  };
}
inline ccCallback f_TipFailure(int text) {
  return [text](const Arg& code) { UITool::Ui_Trip(UITool::f_GetFailure(text, code.toInt())); };
}
