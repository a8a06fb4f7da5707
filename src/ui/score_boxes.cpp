/*
 * Lays out award boxes along a bar, fills the bar for a score and opens a window for the box that
 * is tapped. f_Show stores the boxes, the text and the callback first, because later taps read
 * them by index through open.
 */
#include "ui/score_boxes.h"

#include <algorithm>

#include "framework/ui/ui_event_listener.h"
#include "framework/ui/ui_manage.h"
#include "ui/lists/grid_util.h"
#include "ui/painters.h"
#include "ui/windows/params.h"

namespace {

// The boxes stand at equal distances, however many points lie between them.
float shareOf(const std::vector<ScoreBox>& boxes, int score) {
  // Each box counts for an equal part of the bar. With needs 10, 30 and 60, a score of 20 gives 1
  // + 0.5 + 0, so 1.5 / 3 fills half of it.
  float share = 0;
  for (int before = 0; const ScoreBox& box : boxes) {
    // At least 1, so that two boxes with the same need do not divide by zero.
    const int step = std::max(box.need - before, 1);
    share += std::clamp(static_cast<float>(score - before) / static_cast<float>(step), 0.0F, 1.0F);
    before = box.need;
  }
  return boxes.empty() ? 0 : share / static_cast<float>(boxes.size());
}

}  // namespace

void ScoreBoxes::f_Show(std::vector<ScoreBox> boxes, int score, std::string need,
                        Callback<int> onGet) {
  boxes_ = std::move(boxes);
  need_ = std::move(need);
  onGet_ = std::move(onGet);
  Bar->value(shareOf(boxes_, score));
  const float length = Bar->node().get<Widget>()->size().x;
  const auto step = length / static_cast<float>(std::max<std::size_t>(boxes_.size(), 1));
  GridUtil::f_SetGridView(Boxes, Box, boxes_, {}, false);
  for (int i = 0; const ScoreBox& box : boxes_) {
    const Handle<Node> object = Boxes->child(i);
    // Positions count from the middle of the bar: at length 1200 three boxes stand at -200, 200
    // and 600, the last at its end.
    object->position({step * static_cast<float>(i + 1) - length / 2, 0});
    object->name("Box" + std::to_string(i));
    // A box without an award is hidden but keeps its place.
    object->active(box.award != 0);
    UITool::f_SetBox(object, EM_BoxType::Task, box.state, formatted(need_, box.need), true);
    ccUIEventListener::Get(*object).f_RegClick({this, [this, i] { open(i); }});
    ++i;
  }
}

void ScoreBoxes::open(int index) {
  const ScoreBox& box = boxes_.at(static_cast<std::size_t>(index));
  const auto get = [this, index] {
    ccUIManage::f_Close(BoxGetSubPageParam::kPage);
    // Looked up anew, as f_Show may have replaced the boxes while the window was open.
    if (boxes_.at(static_cast<std::size_t>(index)).state == EM_BoxGetState::CanGet) onGet_(index);
  };
  ccUIManage::f_Open(BoxGetSubPageParam{.mBoxId = box.award,
                                        .mBoxIdx = index,
                                        .mExtradInfo = formatted(need_, box.need),
                                        .mBoxType = EM_BoxType::Task,
                                        .mBoxState = box.state,
                                        .mClickHandle = {this, get}});
}
