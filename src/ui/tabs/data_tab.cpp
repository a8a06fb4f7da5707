#include "ui/tabs/data_tab.h"

#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "ui/windows/params.h"

void DataTab::f_Open() {
  SubPanelBase::f_Open();
  f_Draw();
  f_Ask(mParentUI->f_Wait({this, &DataTab::f_Draw}, failText_));
}

void DataTab::f_RegEvent() {
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_USERINFOR, {this, &DataTab::f_Draw});
}

void DataTab::f_UnregEvent() {
  uiEvents().f_RemoveListener(UIMessageDef::UI_UPDATE_USERINFOR, {this, &DataTab::f_Draw});
}

SocketCallbackDT DataTab::f_Gain(int failText, AwardList first) {
  pools().m_AwardPool->m_GetLoginAward.clear();
  const auto show = [first = std::move(first)] {
    AwardList gained = first;
    std::ranges::copy(pools().m_AwardPool->m_GetLoginAward, std::back_inserter(gained));
    if (!gained.empty()) ccUIManage::f_Open(GainAwardShowParam{gained});
  };
  return mParentUI->f_Wait({this, show}, failText);
}
