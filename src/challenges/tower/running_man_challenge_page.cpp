/*
 * Shows one stage of the tower with its three star grades and starts the fight for the grade that
 * is clicked. Opening keeps the stage record, which both the drawing and the later clicks read.
 * Each item asks the tower rules for its own money, prestige and winning condition.
 */
#include "challenges/tower/running_man_challenge_page.h"

#include "battle/fight.h"
#include "challenges/tower/tower_rules.h"
#include "framework/util/message_box.h"
#include "playerdata/data_pool.h"
#include "tables/util/common_tools.h"
#include "ui/navigation.h"
#include "ui/painters.h"

namespace {

constexpr int kNoStage = 842, kTitle = 843, kFailed = 844;  // texts of the translation table

}  // namespace

void RunningManChallengePage::f_CustomAwake() {
  f_CloseBy({"BtnClose"});
  f_RegClickEvent("BtnClothArray", this, [] { UITool::f_OpenPage("ClothArrayPage"); });
  for (int stars = 1; stars <= TowerRules::kGrades; ++stars) {
    // ChallengeItem0 is the fight for one star, ChallengeItem2 the one for three. The star count
    // is copied into the handler, so each button keeps its own.
    const auto item =
        f_GetObject<RunningManChallengeItem>("ChallengeItem" + std::to_string(stars - 1));
    f_RegClickEvent(item->mBtnChallenge, this, [=, this] { f_TollgateChallengeHandle(stars); });
  }
}

void RunningManChallengePage::UI_OPEN(const Arg& data) {
  mData_ = data.object<RunningManTollgatePoolDT>();
  // A missing stage ends the opening before the base class is called and before anything reads the
  // record.
  if (!mData_) return MessageBox::ASSERT("{0}", CommonTools::f_GetTransLanguage(kNoStage));
  UIFramwork::UI_OPEN(data);
  f_UpdateByInfo();
}

void RunningManChallengePage::f_UpdateByInfo() {
  const RunningManTollgateDT& row = *mData_->m_TollgateTemplate;
  f_SetText("TollgateName", CommonTools::f_GetTransLanguage(kTitle, row.iId, row.szName));
  // The figure comes from the pool record, since the models are listed with the chapter and not in
  // the stage's row.
  UITool::f_CreateRole(f_GetObject("RoleParent"), HeroLook::ofModel(mData_->m_iMonsterId));
  for (int stars = 1; stars <= TowerRules::kGrades; ++stars)
    f_GetObject<RunningManChallengeItem>("ChallengeItem" + std::to_string(stars - 1))
        ->f_UpdateByInfo(row, stars);
}

void RunningManChallengePage::f_TollgateChallengeHandle(int stars) {
  const BattleCommonConfig fight{EM_Fight_Enum::eFight_RunningMan, mData_->m_iChapterId,
                                 mData_->m_iTollgateId};
  // What f_Fight makes of the page, the fight and the failure text serves as the callbacks of the
  // request.
  pools().m_RunningManPool->f_RunningManChallenge(*mData_, stars, f_Fight(*this, fight, kFailed));
}

void RunningManChallengeItem::f_UpdateByInfo(const RunningManTollgateDT& stage, int stars) {
  const TowerRules::Grade grade = TowerRules::f_GetGrade(stage, stars);
  mMoneyLabel->text(std::to_string(grade.money));
  mPrestigeLabel->text(std::to_string(grade.prestige));
  mPassConditon->text(TowerRules::f_GetPassDesc(stage, stars));
}
