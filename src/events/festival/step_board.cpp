#include "events/festival/step_board.h"

#include "events/festival/new_year_activity_pool.h"
#include "playerdata/data_pool.h"
#include "ui/gained.h"
#include "ui/ui_tool.h"

namespace {

NewYearActivityPool& pool() {
  return *pools().m_NewYearActivityPool;
}

ccCallback tell(std::string text) {
  return [text = std::move(text)](const Arg& code) {
    UITool::Ui_Trip(text + std::to_string(code.toInt()));
  };
}

}  // namespace

void StepBoard::f_Init(UIFramwork& parentUI) {
  SubPanelBase::f_Init(parentUI);
  f_RegClickEvent(StepBtn, this, &StepBoard::Step);
}

void StepBoard::f_Open() {
  SubPanelBase::f_Open();
  UpdateMain();
  pool().f_SendDogNewYearInfo(
      mParentUI->f_Wait({this, &StepBoard::UpdateMain}, tell("初始化失败")));
}

void StepBoard::UpdateMain() {
  const int house = pool().m_DogNewYearStepNum() % House->childCount();
  Dog->position(House->child(house)->position());
  Score->text(formatted("[fffc24]日常积分: [-][ff734a]{0}/{1}[-]",
                        pool().m_DogNewYearResidueIntegral(), pool().m_DogNewYearIntegral()));
}

void StepBoard::Step() {
  if (pool().m_DogNewYearResidueIntegral() < NewYearActivityPool::kStepCost)
    return UITool::Ui_Trip("目前积分不足,无法往前走");
  pool().f_SendDogNewYearStep(
      UITool::f_WaitForAwards(*mParentUI, {this, &StepBoard::UpdateMain}, tell("前进失败")));
}
