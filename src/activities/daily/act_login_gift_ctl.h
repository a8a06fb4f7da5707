// Gifts for logging in, a day after the other: those for everybody, and those of a new server.
#pragma once

#include "activities/daily/activity_common_data.h"
#include "engine/ui/label.h"
#include "ui/tabs/award_steps.h"
#include "ui/tabs/data_tab.h"

class ActLoginGiftCtl : public DataTab {
 public:
  ActLoginGiftCtl() : ActLoginGiftCtl(ActivityCommonData::kForAll) {}

  FIELDS_AFTER(DataTab, Steps, LabelActTime)

 protected:
  explicit ActLoginGiftCtl(ActivityCommonData::GiftKind kind);

 private:
  void f_Ask(SocketCallbackDT callbacks) override;
  void f_Draw() override;
  void OnGetClick();
  std::string endText() const;

  Handle<AwardSteps> Steps;
  Handle<Label> LabelActTime;
  const ActivityCommonData::GiftKind kind_;
};

class ActLoginGiftNewServCtl : public ActLoginGiftCtl {
 public:
  ActLoginGiftNewServCtl() : ActLoginGiftCtl(ActivityCommonData::kNewServer) {}
};
