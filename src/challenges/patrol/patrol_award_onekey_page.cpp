/*
 * Gathers the lands whose heroes are back, shows what they bring, and requests each land's award
 * on a click. UI_OPEN builds both the list of lands and the total; f_BtnGetAward makes one request
 * per land from the first and shows the second when they succeed.
 */
#include "challenges/patrol/patrol_award_onekey_page.h"

#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "ui/ask_in_turn.h"
#include "ui/painters.h"
#include "ui/tell_failure.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

void PatrolAwardOnekeyPage::f_CustomAwake() {
  WindowPage::f_CustomAwake();
  f_RegClickEvent("BtnGetAward", this, &PatrolAwardOnekeyPage::f_BtnGetAward);
}

// What is owed to the skills of the lands stands by itself.
void PatrolAwardOnekeyPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // Emptied before the early return below, so a window opened again neither adds to old sums nor
  // asks for old lands.
  lands_.clear();
  totalAwardList_.clear();
  AwardList normal, bySkill;
  const auto add = [](AwardList& to, const ResourceCommonDT& award, int num) {
    // Drops amounts of 0: an award that comes wholly from the skill leaves no empty item among the
    // normal ones.
    if (num > 0) addAward(to, award.mResourceType, award.mResourceId, num);
  };
  const PatrolPool::Ref patrol = pools().m_PatrolPool->m_SelfPatrolDt();
  if (!patrol) return;
  for (const PatrolLandNode& land : patrol->m_PatrolLands) {
    if (land.m_State != EM_PatrolState::GetAward) continue;
    lands_.push_back(land.m_iTemplateId());
    for (const PatrolEventNode& event : land.m_EventList) {
      if (!event.m_AwardDt) continue;
      // Of 30 pieces with 10 from the skill, the total gets 30, the normal list 20 and the skill's
      // list 10.
      const int all = event.m_AwardDt->mResourceNum, skillNum = event.f_GetSkillAward();
      add(totalAwardList_, *event.m_AwardDt, all);
      add(normal, *event.m_AwardDt, all - skillNum);
      add(bySkill, *event.m_AwardDt, skillNum);
    }
  }
  const bool hasSkill = !bySkill.empty();
  f_GetObject("OnlyRoot")->active(!hasSkill);
  f_GetObject("NormalSkillRoot")->active(hasSkill);
  UITool::f_SetItems(f_GetObject(hasSkill ? "NormalAwardGrid" : "OnlyNormalAwardGrid"), normal);
  UITool::f_SetItems(f_GetObject("SkillAwardGrid"), bySkill);
}

void PatrolAwardOnekeyPage::f_BtnGetAward() {
  if (lands_.empty()) {
    UI_CLOSE();
    return UITool::Ui_Trip("无奖励领取");
  }
  std::vector<RequestStep> steps;
  for (const int land : lands_)
    steps.push_back([land](SocketCallbackDT callbacks) {
      pools().m_PatrolPool->f_PatrolAward(land, std::move(callbacks));
    });
  const auto succeed = [this] {
    UI_CLOSE();
    ccUIManage::f_Open(GainAwardShowParam{totalAwardList_});
  };
  // Closes the window too, since some lands may already be collected; opening it again reads their
  // states anew.
  const auto fail = [this](const Arg& code) {
    f_TellFailure("领地巡逻领取奖励出错,code:")(code);
    UI_CLOSE();
  };
  f_AskInTurn(std::move(steps), f_Wait({this, succeed}, {this, fail}));
}
