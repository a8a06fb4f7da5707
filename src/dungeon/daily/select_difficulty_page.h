// The difficulties of a daily stage: what they take, what they bring, and the way into the fight.
#pragma once

#include "engine/ui/label.h"
#include "ui/window_page.h"

struct DailyPveGateDT;

// Opened with the DailyPveInfoPoolDT of the stage.
class SelectDifficultyPage : public WindowPage {
 public:
  void UI_OPEN(const Arg& data) override;

 private:
  void OnBtnCharllengeClick(const DailyPveGateDT& gate);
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
