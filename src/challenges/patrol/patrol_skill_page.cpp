/*
 * Lists the player's lands with the skill of each and lets him raise it. UpdateGUI hands the lands
 * of the pool's record to the grid, which calls f_OnLand for a row; that builds a PatrolSkillNode,
 * has the row draw it and ties the button to the same node. A click is checked against hours and
 * sycee here before the pool asks the server. The new level is drawn when the pool's update event
 * runs UpdateGUI again.
 */
#include "challenges/patrol/patrol_skill_page.h"

#include "challenges/patrol/patrol_pool.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "ui/lists/grid_util.h"
#include "ui/painters.h"
#include "ui/tell_failure.h"

namespace {

// Texts of the translation table.
enum Text {
  TotalTime = 901,
  ConquerFirst = 902,
  IsHighest = 903,
  NeedsTime = 904,
  NoSycee = 905,
  Raised = 906,
  RaisingFailed = 907,
  Help = 908,
  Level = 909,
  LandTime = 910,
  Locked = 911,
  NoLevel = 912,
  NextTime = 913,
};

PatrolPool& pool() {
  return *pools().m_PatrolPool;
}

}  // namespace

void PatrolSkillPage::f_CustomAwake() {
  WindowPage::f_CustomAwake();
  f_RegClickEvent("BtnHelp", this, [] {
    ccUIManage::f_Open("CommonHelpPage", CommonTools::f_GetTransLanguage(Help));
  });
  uiEvents().f_AddListener(UIMessageDef::UI_PATROLEVENT_UPDATE,
                           {this, &PatrolSkillPage::UpdateGUI});
}

void PatrolSkillPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  UpdateGUI();
}

void PatrolSkillPage::UpdateGUI() {
  const PatrolPool::Ref patrol = pool().m_SelfPatrolDt();
  // Without a record the page stays as it is; the listener from f_CustomAwake draws it once there
  // is news.
  if (!patrol) return;
  int hours = 0;
  for (const PatrolLandNode& land : patrol->m_PatrolLands) hours += land.m_iTotalHours;
  f_SetText("TotalTime", CommonTools::f_GetTransLanguage(TotalTime, hours));
  GridUtil::f_SetGridView(f_GetObject("SkillGrid"), f_GetObject("SkillItem"), patrol->m_PatrolLands,
                          {this, &PatrolSkillPage::f_OnLand});
}

void PatrolSkillPage::f_OnLand(Node& item, const PatrolLandNode& land) {
  const PatrolSkillNode skill(land);
  const auto view = item.get<PatrolSkillItem>();
  view->f_UpdateInfo(skill, land.f_GetIcon());
  // The click holds its own copy of the node, as the local one is gone by then.
  f_RegClickEvent(view->m_BtnLvUp, this, [this, skill] { f_BtnLvUp(skill); });
}

void PatrolSkillItem::f_UpdateInfo(const PatrolSkillNode& skill, const std::string& icon) {
  const auto text = [](auto... values) { return CommonTools::f_GetTransLanguage(values...); };
  const bool isHighest = skill.m_iLv >= skill.m_iLvMax;
  // Guards the uses of m_LvUpTemplate below. The button shows only when this is true, and
  // f_BtnLvUp relies on that.
  const bool canRise = !skill.m_bIsLock && !isHighest && skill.m_LvUpTemplate;
  m_LandName->text(skill.m_LandTemplate->szName);
  m_LandLv->text(skill.m_bIsLock ? text(NoLevel) : text(Level, skill.m_iLv));
  m_LandIcon->sprite(icon);
  m_LandIcon->grey(skill.m_bIsLock);
  m_SkillDesc->text(skill.m_Template ? skill.m_Template->szDesc : RowText());
  m_LandTime->text(text(LandTime, skill.m_iTotalTime));
  m_StateDesc->text(skill.m_bIsLock ? text(Locked)
                    : canRise       ? text(NextTime, skill.m_LvUpTemplate->iNeedTime)
                                    : "");
  m_BtnLvUp->active(canRise);
  m_LvUpCost->active(canRise);
  if (canRise)
    UITool::f_SetPrice(m_LvUpCost, moneyOf(eUserAttr_Sycee, skill.m_LvUpTemplate->iCostSycee));
  // Being locked wins over being at the highest level, so the two tips never show together.
  m_LockTip->active(skill.m_bIsLock);
  m_LvMaxTip->active(!skill.m_bIsLock && isHighest);
}

// Needs a skill with m_LvUpTemplate set, since it is read without a test.
void PatrolSkillPage::f_BtnLvUp(const PatrolSkillNode& skill) {
  const PatrolLandSkillDT& next = *skill.m_LvUpTemplate;
  // Hours come before money, so who lacks both hears of the hours. With 30 needed, 29 stops here
  // and 30 goes on.
  if (skill.m_iTotalTime < next.iNeedTime) return UITool::Ui_Trip(NeedsTime, next.iNeedTime);
  if (pools().m_UserData->f_GetProperty(eUserAttr_Sycee) < next.iCostSycee)
    return UITool::Ui_Trip(NoSycee);
  pool().f_PatrolUpgrade(skill.m_LandTemplate->iId, f_Wait({this, [] { UITool::Ui_Trip(Raised); }},
                                                           f_TellFailure(RaisingFailed)));
}
