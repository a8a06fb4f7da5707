/*
 * Lists the legion's skills, lets those with the right raise a skill's limit for the legion, and
 * lets the player learn up to that limit. The two are paid differently: the limit from the
 * legion's experience, the learning from the player's contribution. Rows are built from the skill
 * pool and the tables, and redrawn when news of the legion or the player is broadcast. f_Open and
 * f_Learn check the price, ask for consent and only then send the request, whose success is told
 * by a text prepared beforehand.
 */
#include "legion/skills/legion_skill_page.h"

#include "cards/details/skill_pages.h"
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "legion/legion_dialogs.h"
#include "legion/legion_infor.h"
#include "legion/members_only.h"
#include "legion/skills/legion_skill_limits.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/legion/legion_skill.h"
#include "team/team_pool.h"
#include "ui/texts/texts.h"
#include "ui/tips/add_pro_trip_page.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table.
enum Text {
  // Numbers run on from the last explicit one, so Opened is 624 and LimitRaised 630. A name
  // inserted between them would shift the following ones to other texts.
  Header = 601,
  Help,
  QueryFailed,
  Failed,
  IsHighest,
  NeedsLegionLevel,
  Level,
  EffectIs,
  NotLearned,
  InFights,
  ForAll,
  NextEffect,
  NoNextEffect,
  Cost,
  Contribution,
  NoExperience,
  OfExperience,
  SureToOpen,
  SureToOpenFor,
  SureToOpenForExperience,
  Title,
  Yes,
  No,
  Opened,
  LimitIsHighest = 626,
  LimitNeedsLevel,
  SureToRaiseLimit,
  LimitIsAtItsEnd,
  LimitRaised,
  SureToLearn = 632,
  Learned,
  NoContribution,
  SureToRaise,
  Raised,
};

constexpr int kMoreExperience = 31;  // the effect of a skill that is none of a hero

template <class... Values>
std::string text(int id, const Values&... values) {
  return CommonTools::f_GetTransLanguage(id, values...);
}

LegionInfor& legions() {
  return *pools().m_LegionInfor;
}

// For a skill at level 0 this is the row of level 1. Past the last level there is no row, and
// callers take null as the end.
const LegionSkillDT* nextOf(const LegionSkillPoolDT& skill) {
  return LegionSkillPool::f_GetLegionSkillDT(static_cast<int>(skill.iId()), skill.m_SkillLevel + 1);
}

// Starts from the limit the legion has now, not from the player's level. For a skill not yet
// opened, with limit 0, it finds the step that opens it.
std::optional<LegionSkillLimit> nextLimitOf(const LegionSkillPoolDT& skill) {
  return f_GetNextSkillLimit(static_cast<int>(skill.iId()), skill.m_SkillLevelMax);
}

// That of its level, or of the first one.
std::string nameOf(const LegionSkillPoolDT& skill) {
  const LegionSkillDT* row = skill.m_LegionSkillDT ? skill.m_LegionSkillDT : nextOf(skill);
  return row ? UITool::f_GetProName(row->iBuffID) : "";
}

// The second argument is the text for a missing row, so the same method can say that a skill is
// not learned or that nothing follows.
std::string effectOf(const LegionSkillDT* row, int none) {
  if (!row) return text(none);
  return text(row->iBuffID == kMoreExperience ? InFights : ForAll) +
         UITool::f_GetProName(row->iBuffID) + "+" +
         UITool::f_GetAddProperty(row->iBuffID, row->iBuffCount);
}

// What keeps its limit from rising, behind its name.
std::string boundOf(const LegionSkillPoolDT& skill) {
  // If the next limit needs legion level 6, a legion of level 4 sees that 6 here; from level 6 on
  // it sees nothing, and without a higher limit the text IsHighest.
  const auto next = nextLimitOf(skill);
  if (!next) return text(IsHighest);
  if (legions().f_getUserLegion()->Lv >= next->iLegionLv) return "";
  return text(NeedsLegionLevel) + std::to_string(next->iLegionLv) + "）";
}

std::string levelOf(const LegionSkillPoolDT& skill) {
  return formatted("{0}{1}/{2}", text(Level), skill.m_SkillLevel, skill.m_SkillLevelMax);
}

// Empty at the last level.
std::string costOf(const LegionSkillPoolDT& skill) {
  const LegionSkillDT* next = nextOf(skill);
  return next ? formatted("{0}{1}{2}", text(Cost), text(Contribution), next->iLevelUpCost) : "";
}

// What it has brought to all heroes together.
void tellOfPower(int more) {
  // Says nothing when the power has not grown.
  if (more > 0) ccUIManage::f_Open(AddProTripPageParam{.lines = {formatted("战斗力 +{0}", more)}});
}

}  // namespace

void LegionSkillPage::f_CustomAwake() {
  WindowPage::f_CustomAwake();
  f_ForMembersOnly(*this);
  f_RegClickEvent("BtnHelp", this, [] { ccUIManage::f_Open("CommonHelpPage", text(Help)); });
  // The header and the buttons depend on both sides: the legion's level and experience, and the
  // player's own contribution.
  for (const char* event :
       {UIMessageDef::UI_SELF_LEGION_INFO_UPDATE, UIMessageDef::UI_UPDATE_USERINFOR})
    uiEvents().f_AddListener(event, {this, &LegionSkillPage::UpdateGUI});
}

void LegionSkillPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  UpdateGUI();
  skills_.f_ResetView();
  pools().m_LegionSkillPool->f_QueryInfo(f_Wait({}, QueryFailed));
}

void LegionSkillPage::UpdateGUI() {
  constexpr int kLine = 176, kLines = 6;
  const LegionInfoPoolDT& legion = *legions().f_getUserLegion();
  f_SetText("LegionInfo",
            text(Header, asWritten(legion.LegionName), legion.Lv,
                 pools().m_UserData->f_GetProperty(eUserAttr_LegionContribution), legion.Exp));
  skills_.f_Show(kLine, 1, 0, kLines, f_GetObject("LegionSkillParent"),
                 f_GetObject("LegionSkillItem"), pools().m_LegionSkillPool->f_GetAll(),
                 {this, &LegionSkillPage::f_UpdateByInfo});
}

void LegionSkillPage::f_UpdateByInfo(Node& row, const Ref& skill) {
  // A limit of 0 means the legion has not opened the skill, a level of 0 that the player has not
  // learned it. At 0/0 only BtnOpen can appear, at 0/5 BtnLearn, at 3/5 BtnUpLevel, and at 5/5
  // neither of the learning buttons.
  const bool isOpen = skill->m_SkillLevelMax > 0, isLearned = skill->m_SkillLevel > 0;
  const bool canLearn = isOpen && skill->m_SkillLevel < skill->m_SkillLevelMax;
  const bool isLeader =
      LegionTool::f_IsEnoughPermission(EM_LegionOperateType::OpenOrUpSkill, false);
  row.child("Icon")->get<Sprite>()->sprite(std::to_string(skill->iId()));
  setText(row, "Name", nameOf(*skill));
  setText(row, "Bound", boundOf(*skill));
  setText(row, "Level", levelOf(*skill));
  setText(row, "Effect", text(EffectIs) + effectOf(skill->m_LegionSkillDT, NotLearned));
  setText(row, "NextEffect", text(NextEffect) + effectOf(nextOf(*skill), NoNextEffect));
  setText(row, "Cost", costOf(*skill));

  const Handle<Node> buttons = row.child("BtnGrid");
  // The outer function borrows its surroundings, as it is used only within this call. The click
  // handler outlives the call and therefore copies the skill and the method.
  const auto offer = [&](const char* name, bool isThere, auto act) {
    buttons->child(name)->active(isThere);
    f_RegClickEvent(buttons->child(name), this, [this, skill, act] { (this->*act)(*skill); });
  };
  // BtnOpen and BtnUpgrade exclude each other and lead to the same method, which tells the cases
  // apart itself. BtnLearn and BtnUpLevel do the same with f_Learn.
  offer("BtnOpen", !isOpen && isLeader, &LegionSkillPage::f_Open);
  offer("BtnUpgrade", isOpen && isLeader && nextLimitOf(*skill), &LegionSkillPage::f_Open);
  offer("BtnLearn", canLearn && !isLearned, &LegionSkillPage::f_Learn);
  offer("BtnUpLevel", canLearn && isLearned, &LegionSkillPage::f_Learn);
  // Comes after the four buttons have been switched, so that the grid is arranged for those now
  // active.
  buttons->get<Layout>()->layOut();
  f_RegClickEvent(row.child("Icon"), this, [this, skill] { f_ShowDetails(*skill); });
}

void LegionSkillPage::f_ShowDetails(const LegionSkillPoolDT& skill) {
  ccUIManage::f_Open(SkillInfoPageParam{
      .iconId = static_cast<int>(skill.iId()),
      .mSkillName = nameOf(skill),
      .mCurLevelName = levelOf(skill),
      .mContent = text(EffectIs) + effectOf(skill.m_LegionSkillDT, NotLearned) + "\n" +
                  text(NextEffect) + effectOf(nextOf(skill), NoNextEffect) + "\n" + costOf(skill)});
}

// --- For the legion ---

void LegionSkillPage::f_Open(const LegionSkillPoolDT& skill) {
  // Checked again at the click, since the row may have been drawn before the player's rights
  // changed.
  if (!LegionTool::f_IsEnoughPermission(EM_LegionOperateType::OpenOrUpSkill, true)) return;
  const LegionInfoPoolDT& legion = *legions().f_getUserLegion();
  const auto next = nextLimitOf(skill);
  if (!next) return UITool::Ui_Trip(LimitIsHighest);
  // Experience is checked before the level, so a legion short of both is told about the
  // experience.
  if (legion.Exp < next->iSkillCost)
    return UITool::Ui_Trip(
        formatted("{0}{1}{2}", text(NoExperience), next->iSkillCost, text(OfExperience)));
  if (legion.Lv < next->iLegionLv) return UITool::Ui_Trip(LimitNeedsLevel, next->iLegionLv);

  const bool isNew = skill.m_SkillLevelMax == 0;
  // The question for raising is the default; the two conditions below replace it when the skill is
  // opened for the first time, free or for experience.
  std::string question = text(SureToRaiseLimit, next->iSkillCost), done;
  if (isNew && next->iSkillCost == 0) question = text(SureToOpen);
  if (isNew && next->iSkillCost > 0)
    question = formatted("{0}{1}{2}", text(SureToOpenFor), next->iSkillCost,
                         text(SureToOpenForExperience));
  const int type = static_cast<int>(skill.iId());
  // For a raise it looks one step beyond the new limit. With 5 and 10 as the last steps, reaching
  // 5 names the new limit, while reaching 10 says that this was the end.
  if (isNew)
    done = text(Opened);
  else
    done = f_GetNextSkillLimit(type, next->iSkillLimit) ? text(LimitRaised, next->iSkillLimit, "！")
                                                        : text(LimitIsAtItsEnd);
  // Takes the type and the finished text by value, because the player answers after this method
  // has returned.
  const auto open = [this, type, done] {
    pools().m_LegionSkillPool->f_OpenSkill(
        type, f_Wait({this, [done] { UITool::Ui_Trip(done); }}, Failed));
  };
  f_AskInLegion({Title, question, Yes, No}, {this, open});
}

// --- For himself ---

void LegionSkillPage::f_Learn(const LegionSkillPoolDT& skill) {
  // The limit is not checked here: f_UpdateByInfo offers the buttons only while the level is below
  // it. Without a next row the click does nothing.
  const LegionSkillDT* next = nextOf(skill);
  if (!next) return;
  if (pools().m_UserData->f_GetProperty(eUserAttr_LegionContribution) < next->iLevelUpCost)
    return UITool::Ui_Trip(NoContribution, next->iLevelUpCost);
  const bool isNew = skill.m_SkillLevel == 0;
  const std::string done = isNew ? text(Learned) : text(Raised, next->iLevel);
  const auto learn = [this, type = static_cast<int>(skill.iId()), done] {
    // The power is read when the player has agreed and before the request goes out, so the
    // difference on success is what the skill brought: 12000 before and 12350 after shows +350.
    // The new level must already count when this runs.
    const auto tell = [done, before = pools().m_TeamPool->f_GetTotalBattlePower()] {
      UITool::Ui_Trip(done);
      tellOfPower(pools().m_TeamPool->f_GetTotalBattlePower() - before);
    };
    pools().m_LegionSkillPool->f_UpSkill(type, f_Wait({this, tell}, Failed));
  };
  f_AskInLegion({Title, text(isNew ? SureToLearn : SureToRaise, next->iLevelUpCost), Yes, No},
                {this, learn});
}
