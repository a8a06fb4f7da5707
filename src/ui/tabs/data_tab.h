// A tab that shows what the server tells of the player: it asks for that whenever it is opened,
// with its lists at their start, and is drawn anew with all news.
#pragma once

#include "playerdata/award.h"
#include "ui/ui_framwork.h"

//   class ActLoginGiftCtl : public DataTab {
//    public:
//     ActLoginGiftCtl() : DataTab(NoInfo) {}
//
//    private:
//     void f_Ask(SocketCallbackDT callbacks) override { pool().f_QueryLoginGift(callbacks); }
//     void f_Draw() override;
//     void OnGetClick() { pool().f_GetLoginGift(f_Gain(NotTaken)); }
//   };
class DataTab : public SubPanelBase {
 public:
  void f_Open() override;
  void f_RegEvent() override;
  void f_UnregEvent() override;

 protected:
  // The text tells that the server has not answered what the tab asks.
  explicit DataTab(int failText) : failText_(failText) {}

  virtual void f_Ask(SocketCallbackDT callbacks) = 0;
  // Also before the answer is there, and whenever UIMessageDef::UI_UPDATE_USERINFOR tells of news.
  virtual void f_Draw() = 0;

  // For a request that brings something: what has come is shown with the answer, behind these,
  // which come without a message that tells so.
  SocketCallbackDT f_Gain(int failText, AwardList first = {});

 private:
  const int failText_;
};
