/*
 * Gives the picker windows their closing button and the common answer to a request: success closes
 * the window and then runs the follow-up, failure shows the reason.
 */
#include "team/lineup/picker_page.h"

#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

void PickerPage::f_CustomAwake() {
  f_CloseBy({"BtnBlack"});
}

SocketCallbackDT PickerPage::f_Change(std::string done, std::string failed, Callback<> then) {
  const auto succeed = [this, done = std::move(done), then = std::move(then)] {
    UITool::Ui_Trip(done);
    UI_CLOSE();
    then();
  };
  const auto fail = [failed = std::move(failed)](const Arg& code) {
    UITool::Ui_Trip(failed + UITool::f_GetReason(code.toInt()));
  };
  return f_Wait({this, succeed}, {this, fail});
}
