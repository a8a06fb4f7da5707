#include "ui/window_page.h"

void WindowPage::f_CustomAwake() {
  for (const char* button : {"BtnClose", "CloseMask"})
    f_RegClickEvent(button, this, [this] { UI_CLOSE(); });
}
