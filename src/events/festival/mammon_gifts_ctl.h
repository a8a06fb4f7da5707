// The god of wealth, who brings something each day of a festival.
#pragma once

#include "playerdata/award.h"
#include "ui/tabs/data_tab.h"

// The template is UI/Festival/Mammon.
class MammonGiftsCtl : public DataTab {
 public:
  MammonGiftsCtl();
  void f_Init(UIFramwork& parentUI) override;
  void f_Open() override;

  FIELDS_AFTER(DataTab, OverTime, Gift, GetGoodsBtn, GetGood)

 protected:
  virtual AwardList f_GetAwards() const = 0;
  virtual bool f_IsGot() const = 0;
  virtual bool f_CanGet() const { return true; }  // at this hour
  virtual std::string f_GetEnd() const { return ""; }
  virtual void f_Get(SocketCallbackDT callbacks) const = 0;

 private:
  void f_Draw() override;
  void OnGetGoods();

  Handle<Label> OverTime;
  Handle<Node> Gift, GetGoodsBtn, GetGood;  // GetGood tells that it was taken
};

// Another one each day.
class MammonSendGiftsPage2 : public MammonGiftsCtl {
  AwardList f_GetAwards() const override;
  bool f_IsGot() const override;
  std::string f_GetEnd() const override;
  void f_Ask(SocketCallbackDT callbacks) override;
  void f_Get(SocketCallbackDT callbacks) const override;
};

// Always the same, in the afternoon.
class MammonSendGiftsPage : public MammonGiftsCtl {
  AwardList f_GetAwards() const override;
  bool f_IsGot() const override;
  bool f_CanGet() const override;
  void f_Ask(SocketCallbackDT callbacks) override;
  void f_Get(SocketCallbackDT callbacks) const override;
};
