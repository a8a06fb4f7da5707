/*
 * Fills a window that shows what the chest of one chapter holds at each star grade. Opening it
 * takes the chapter from the argument, writes the stars of the current run and the span of stage
 * ids, then fills one row per grade with awards from the award pool.
 */
#include "challenges/tower/running_man_award_page.h"

#include "challenges/tower/running_man_pool.h"
#include "challenges/tower/tower_rules.h"
#include "engine/ui/label.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "tables/util/common_tools.h"
#include "ui/painters.h"

namespace {

constexpr int kStars = 833, kStages = 834, kForStars = 836;  // texts of the translation table

}  // namespace

void RunningManAwardPage::f_CustomAwake() {
  f_CloseBy({"CloseMask"});
}

void RunningManAwardPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  const auto chapter = data.object<RunningManPoolDT>();
  if (!chapter) return MessageBox::ASSERT("RunningManAwardPage 必须传入 RunningManPoolDT");
  const auto& stages = chapter->m_TollgatePoolDTs;
  f_SetText("CurStar",
            CommonTools::f_GetTransLanguage(kStars, pools().m_RunningManPool->m_iCurStarNum()));
  // The span is read from both ends of the stage list, so the chapter needs at least one stage.
  f_SetText("Desc", CommonTools::f_GetTransLanguage(kStages, stages.front()->m_iTollgateId,
                                                    stages.back()->m_iTollgateId));
  for (int i = 0; i < TowerRules::kGrades; ++i) {
    // With three stages to a chapter, rows 0, 1 and 2 stand for 3, 6 and 9 stars.
    const int stars = (i + 1) * TowerRules::kStages;
    const Handle<Node> item = f_GetObject("RunningManAwardItem" + std::to_string(i));
    setText(item, "Title", CommonTools::f_GetTransLanguage(kForStars, stars));
    UITool::f_SetItems(item->child("Awards"),
                       pools().m_AwardPool->f_GetAwardPoolDTByAwardId(
                           TowerRules::f_GetBoxAward(*chapter->m_ChapterTemplate, stars)));
  }
}
