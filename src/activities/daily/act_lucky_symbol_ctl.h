// The lucky symbol: silver for ingots, dearer each time, and four boxes for those who like it.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "ui/tabs/data_tab.h"

class ActLuckySymbolCtl : public DataTab {
 public:
  ActLuckySymbolCtl();
  void f_Init(UIFramwork& parentUI) override;

  FIELDS_AFTER(DataTab, m_BtnLuckySymbol, BtnHelp, Price, m_LabelFree, LabelTimes,
               m_LabelGetMoneyHint, SliderProgress, Boxes)

 private:
  void f_Ask(SocketCallbackDT callbacks) override;
  void f_Draw() override;
  void OnLuckySymbolClick();
  void OnGetClick(int box);

  Handle<Node> m_BtnLuckySymbol, BtnHelp, Price, m_LabelFree;
  Handle<Label> LabelTimes, m_LabelGetMoneyHint;
  Handle<Slider> SliderProgress;
  Handle<Node> Boxes;
};
