/*
 * Closes the window by BtnClose or CloseMask; an override has to call this too.
 */
#include "ui/window_page.h"

void WindowPage::f_CustomAwake() {
  f_CloseBy({"BtnClose", "CloseMask"});
}
