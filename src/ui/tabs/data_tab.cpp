/*
 * Draws a tab with what is known already, then puts its lists at their start and asks the server.
 * f_Draw is also handed to the request and to the user event.
 */
#include "ui/tabs/data_tab.h"

#include "framework/game/events.h"
#include "ui/gained.h"
#include "ui/lists/ui_wrap_component.h"

void DataTab::f_Open() {
  SubPanelBase::f_Open();
  f_Draw();
  for (const Handle<UIWrapBase>& list : mPanel->allBelow<UIWrapBase>()) list->f_ResetView();
  f_Ask(mParentUI->f_Wait({this, &DataTab::f_Draw}, failText_));
}

void DataTab::f_RegEvent() {
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_USERINFOR, {this, &DataTab::f_Draw});
}

// Has to name the same event and method as f_RegEvent.
void DataTab::f_UnregEvent() {
  uiEvents().f_RemoveListener(UIMessageDef::UI_UPDATE_USERINFOR, {this, &DataTab::f_Draw});
}

SocketCallbackDT DataTab::f_Gain(int failText, AwardList first) {
  return UITool::f_WaitForAwards(*mParentUI, {this, &DataTab::f_Draw}, failText, std::move(first));
}
