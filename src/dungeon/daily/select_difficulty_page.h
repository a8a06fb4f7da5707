// The difficulties of a daily stage: what they take, what they bring, and the way into the fight.
#pragma once

#include "engine/ui/label.h"
#include "ui/window_page.h"

struct DailyPveGateDT;
struct DailyPveInfoPoolDT;

// Opened with the DailyPveInfoPoolDT of the stage. It closes when that cannot be won any more
// today.
class SelectDifficultyPage : public WindowPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void f_OnNewDay() override;

 private:
  void onNews();
  void OnBtnCharllengeClick(const DailyPveGateDT& gate);

  std::shared_ptr<DailyPveInfoPoolDT> stage_;
};

class SelectDifficultyItem : public Component {
 public:
  void InitData(const DailyPveGateDT& gate);

  Handle<Node> BtnCharllenge;
  FIELDS(BtnCharllenge, LabelName, LabelBattlePower, LabelOpenLevel, AwardParent)

 private:
  Handle<Label> LabelName, LabelBattlePower, LabelOpenLevel;
  Handle<Node> AwardParent;
};
