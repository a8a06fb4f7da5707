/*
 * Draws the board from the counters in the New Year pool and asks for a step when the button is
 * touched; the tab keeps no counters itself, so f_Draw can run again at any time.
 */
#include "events/festival/step_board.h"

#include "events/festival/new_year_activity_pool.h"
#include "playerdata/data_pool.h"
#include "ui/gained.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

constexpr int kInfoFailed = 1477;  // text

NewYearActivityPool& pool() {
  return *pools().m_NewYearActivityPool;
}

}  // namespace

StepBoard::StepBoard() : DataTab(kInfoFailed) {}

void StepBoard::f_Init(UIFramwork& parentUI) {
  DataTab::f_Init(parentUI);
  f_RegClickEvent(StepBtn, this, &StepBoard::Step);
}

void StepBoard::f_Ask(SocketCallbackDT callbacks) {
  pool().f_SendDogNewYearInfo(std::move(callbacks));
}

void StepBoard::f_Draw() {
  // The remainder wraps the count round the board: with ten houses, step 23 stands on child 3, the
  // fourth house. House needs at least one child, or this divides by zero.
  const int house = pool().m_DogNewYearStepNum() % House->childCount();
  Dog->position(House->child(house)->position());
  Score->text(formatted("[fffc24]日常积分: [-][ff734a]{0}/{1}[-]",
                        pool().m_DogNewYearResidueIntegral(), pool().m_DogNewYearIntegral()));
}

void StepBoard::Step() {
  if (pool().m_DogNewYearResidueIntegral() < NewYearActivityPool::kStepCost)
    return UITool::Ui_Trip("目前积分不足,无法往前走");
  const auto fail = [](const Arg& code) {
    UITool::Ui_Trip(UITool::f_GetFailure("前进失败：", code.toInt()));
  };
  pool().f_SendDogNewYearStep(
      UITool::f_WaitForAwards(*mParentUI, {this, &StepBoard::f_Draw}, {this, fail}));
}
