// Awards for the time that the player has been there today, along a way that fills by the minute.
#pragma once

#include "activities/daily/online_award_pool.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "ui/tabs/data_tab.h"

class OnlineAwardCtl : public DataTab {
 public:
  OnlineAwardCtl();
  void f_Init(UIFramwork& parentUI) override;

  FIELDS_AFTER(DataTab, ItemRoot, Item, BtnGet, LabelOnlineTimeHint, LabelNext, Progress)

 private:
  void f_Ask(SocketCallbackDT callbacks) override;
  void f_Draw() override;
  void OnItem(Node& item, const OnlineAwardPoolDT& award);
  void OnGetAwardClick();
  void drawTime();
  void drawNext();

  Handle<Node> ItemRoot, Item, BtnGet;
  Handle<Label> LabelOnlineTimeHint;
  Handle<Node> LabelNext;
  Handle<Slider> Progress;
};
