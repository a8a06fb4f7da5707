#include "ui/wait_or_go_back.h"

SocketCallbackDT UITool::f_WaitOrGoBack(UIFramwork& page, int failText) {
  const SocketCallbackDT answer = page.f_Wait({}, failText);
  // Bound to nobody: touches come back also when the page has gone.
  const auto failed = [tell = answer.m_ccCallbackFail, self = Handle(&page)](const Arg& code) {
    tell(code);
    if (self && self->f_IsOpen()) self->f_GoBack();
  };
  return {answer.m_ccCallbackSuc, failed};
}
