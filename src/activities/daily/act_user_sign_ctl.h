// The daily sign: a calendar of awards, of which one can be taken each day.
#pragma once

#include "activities/daily/sign_pool.h"
#include "engine/ui/label.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/tabs/data_tab.h"

class ActUserSignCtl : public DataTab {
 public:
  ActUserSignCtl();
  void f_Init(UIFramwork& parentUI) override;
  void f_Open() override;

  FIELDS_AFTER(DataTab, GridContentParent, ContentSignItem, BtnSign, LabelCount)

 private:
  void f_Ask(SocketCallbackDT callbacks) override;
  void f_Draw() override;
  void OnContentItemUpdate(Node& item, const int& day);
  void OnUserSignClick();

  Handle<Node> GridContentParent, ContentSignItem, BtnSign;
  Handle<Label> LabelCount;
  SignPool::Days days_;
  UIWrapComponent list_;
};
