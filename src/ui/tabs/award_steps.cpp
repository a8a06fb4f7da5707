/*
 * Sorts award steps, gives them to a wrapped list and fills a row for each step it is asked to
 * draw. The button's caption, colour and whether it can be tapped follow from the step's state,
 * and a tap passes the step to the callback kept by f_Show.
 */
#include "ui/tabs/award_steps.h"

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "framework/ui/ui_event_listener.h"
#include "ui/painters.h"

namespace {

constexpr int kGap = 12, kMoreRows = 3;
// Indexed by AwardStep::State, so both must keep the same order.
constexpr const char* kCaptions[] = {"未达成", "领取", "已领取", "前往"};

}  // namespace

void AwardSteps::f_Show(std::vector<AwardStep> steps, Callback<const AwardStep&> onTap) {
  onTap_ = std::move(onTap);
  // Stable, so that within both groups the caller's order remains.
  std::ranges::stable_partition(
      steps, [](const AwardStep& step) { return step.state != AwardStep::Taken; });
  const int pitch = static_cast<int>(Row->get<Widget>()->size().y) + kGap;
  // Whole rows that fit: a row 88 high has a pitch of 100, so a list 700 high gives 7, and 10 with
  // the extra rows.
  const int seen = static_cast<int>(node().get<Widget>()->size().y) / pitch;
  rows_.f_Show(pitch, 1, 0, seen + kMoreRows, Grid, Row, std::move(steps),
               {this, &AwardSteps::onRow});
}

void AwardSteps::onRow(Node& row, const AwardStep& step) {
  const Handle<Sprite> icon = row.child("Icon")->get<Sprite>();
  icon->node().active(!step.icon.empty());
  icon->sprite(step.icon);
  setText(row, "Title", step.title);
  setText(row, "Note", step.note);
  const Handle<Node> awards = row.child("Awards");
  UITool::f_SetItems(awards, step.awards);
  awards->get<ScrollView>()->pivot(Pivot::Left);  // one below the other
  awards->get<ScrollView>()->reset();
  const Handle<Node> button = row.child("BtnGet");
  setText(button, "Label", step.button.empty() ? kCaptions[step.state] : step.button);
  button->get<Sprite>()->sprite(step.state == AwardStep::Way ? "Btn_Blue" : "Btn_Green");
  button->get<Button>()->enabled(step.state == AwardStep::Ready || step.state == AwardStep::Way);
  ccUIEventListener::Get(*button).f_RegClick({this, [this, step] { onTap_(step); }});
}
