// The wealth man: he gives something three times a day, and six visits fill his bowl.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "ui/tabs/data_tab.h"

class ActWealthManCtl : public DataTab {
 public:
  ActWealthManCtl();
  void f_Init(UIFramwork& parentUI) override;

  FIELDS_AFTER(DataTab, BtnWealth, BtnTreasureBowl, IconSycee, LabelWealthTimes, Waiting, LabelHint,
               SliderBowl)

 private:
  void f_Ask(SocketCallbackDT callbacks) override;
  void f_Draw() override;
  std::string hint() const;
  static bool isBowlTaken();
  void OnWelcomeMoneyClick();
  void OnBtnTreasureBowlClick();

  Handle<Node> BtnWealth, BtnTreasureBowl, IconSycee;
  Handle<Label> LabelWealthTimes;
  Handle<Node> Waiting;
  Handle<Label> LabelHint;
  Handle<Slider> SliderBowl;
};
