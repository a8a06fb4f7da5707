/*
 * Shows the awards behind an award id as floating tips, spaced out when they come in quick
 * succession. UI_OPEN looks them up and calls f_ShowNow at once or after a delay.
 */
#include "ui/windows/award_tip_page.h"

#include "engine/scene/world.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "ui/painters.h"

void AwardTipItem::f_Show(const std::string& title, const AwardList& awards) {
  mTitleLabel_->text(title);
  UITool::f_SetItems(mAwardItemGrid_, awards);
}

void AwardTipPage::UI_OPEN(const Arg& data) {
  constexpr double kShowTimespan = 0.5;  // from one tip to the next
  UIFramwork::UI_OPEN(data);
  const auto tip = data.object<AwardTipPageParam>();
  if (!tip) return;
  const AwardList awards = pools().m_AwardPool->f_GetAwardPoolDTByAwardId(tip->m_iAwardId);
  // Leaves before lastShowTime_ is touched, so a tip without awards delays no other.
  if (awards.empty()) return;
  const double now = world().clock().realTime();
  const bool mustWait = now - lastShowTime_ <= kShowTimespan;
  lastShowTime_ = now;
  if (!mustWait) return f_ShowNow(tip->m_szTitle, awards);
  // Three openings at the same moment show after 0, 0.5 and 1 seconds: the first at once, the
  // others with waiting_ at 1 and 2.
  after(++waiting_ * kShowTimespan, {this, [=, this] {
                                       --waiting_;
                                       f_ShowNow(tip->m_szTitle, awards);
                                     }});
}

void AwardTipPage::f_ShowNow(const std::string& title, const AwardList& awards) {
  f_Tell("AwardTipItem", [&](AwardTipItem& tip) { tip.f_Show(title, awards); });
}
