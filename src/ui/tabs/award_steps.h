// A list of awards, each with what it takes and a button: not yet, take, taken, or the way to where
// it can be earned. Most tabs of activities and festivals are one.
#pragma once

#include <string>
#include <vector>

#include "playerdata/award.h"
#include "ui/lists/ui_wrap_component.h"

struct AwardStep {
  enum State { Locked, Ready, Taken, Way };
  static State f_GetState(bool isTaken, bool isReached) {
    return isTaken ? Taken : isReached ? Ready : Locked;
  }

  int id = 0;
  std::string title{}, note{};  // "累计充值30元", "12/30"
  AwardList awards{};
  State state = Locked;
  std::string icon{};    // a sprite, where the template has room for it
  std::string button{};  // what it says instead of the usual "未达成", "领取" or "前往"
};

//   <include path="UI/Common/AwardSteps" field="Steps" size="1380 700"/>
//   Steps->f_Show(steps, {this, &MonthCardCtl::OnStep});
class AwardSteps : public Component {
 public:
  // What has been taken comes last. The tap is on a button that is ready, or on one that leads
  // somewhere.
  void f_Show(std::vector<AwardStep> steps, Callback<const AwardStep&> onTap);
  void f_ToStart() { rows_.f_ResetView(); }

  FIELDS(Grid, Row)

 private:
  void onRow(Node& row, const AwardStep& step);

  Handle<Node> Grid, Row;
  UIWrapComponent rows_;
  Callback<const AwardStep&> onTap_;
};
