// Tabs of festivals that list awards with what each takes.
#pragma once

#include "events/festival/festival_award_pool.h"
#include "ui/tabs/award_steps.h"
#include "ui/tabs/data_tab.h"

// The template is UI/Festival/Awards, or GuestAwards.
class FestivalAwardsCtl : public DataTab {
 public:
  FestivalAwardsCtl();

  FIELDS_AFTER(DataTab, LabelTimeLeft, TotalNum, Steps)

 protected:
  using Awards = FestivalAwardPool::List;

  virtual FestivalAwardPool& f_GetPool() const = 0;
  virtual Awards f_GetShown() const;  // else all whose days have come
  virtual int64_t f_GetEnd() const;
  virtual std::string f_GetTotal() const { return ""; }
  virtual int f_GetFailText() const;  // when nothing was given

 private:
  void f_Ask(SocketCallbackDT callbacks) override;
  void f_Draw() override;
  void OnStep(const AwardStep& step);

  Handle<Label> LabelTimeLeft, TotalNum;
  Handle<AwardSteps> Steps;
};

// "活动截止：2027年1月31日", the last day before the end; 0 = it is over.
std::string f_GetFestivalEnd(int64_t end);

class SingleRechargeCtl : public FestivalAwardsCtl {
  FestivalAwardPool& f_GetPool() const override;
};

class MutiRechargeCtl : public FestivalAwardsCtl {
  FestivalAwardPool& f_GetPool() const override;
  std::string f_GetTotal() const override;
  int f_GetFailText() const override;
};

class TotalConsumptionPage : public FestivalAwardsCtl {
  FestivalAwardPool& f_GetPool() const override;
  std::string f_GetTotal() const override;
  int f_GetFailText() const override;
};

class RedPacketTaskCtl : public FestivalAwardsCtl {
  FestivalAwardPool& f_GetPool() const override;
  Awards f_GetShown() const override;
};

class NewYearRecruitGiftCtl : public FestivalAwardsCtl {
  FestivalAwardPool& f_GetPool() const override;
  Awards f_GetShown() const override;
};

class NewYearSignCtl : public FestivalAwardsCtl {
 public:
  void f_Open() override;

 private:
  FestivalAwardPool& f_GetPool() const override;
  int64_t f_GetEnd() const override;
};
