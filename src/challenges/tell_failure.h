// Tells why the server has refused what a challenge mode asked for.
#pragma once

#include "ui/ui_tool.h"

// A window with this text of the translation table and the server's code.
//   pool().f_PatrolInit(id, f_Wait({this, &PatrolPage::OnLands}, f_TellFailure(LandsFailed)));
inline ccCallback f_TellFailure(int text) {
  return [text](const Arg& code) {
    UITool::UI_ShowFailContent(CommonTools::f_GetTransLanguage(text) +
                               std::to_string(code.toInt()));
  };
}
