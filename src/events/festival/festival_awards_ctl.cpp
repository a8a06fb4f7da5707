/*
 * Shows the awards of a festival pool as a list of steps, with the end date and a total above
 * them. FestivalAwardsCtl does the work, and its subclasses name the pool and may replace the
 * list, the total, the end or the text for a failure. Drawing first has the pool renew its
 * progress, then turns each shown award into a step. A click on a step leads either to the page
 * where the award is earned or to a request for it.
 */
#include "events/festival/festival_awards_ctl.h"

#include "engine/ui/label.h"
#include "events/festival/consumption_pools.h"
#include "events/festival/new_year_sign_pool.h"
#include "events/festival/recharge_award_pools.h"
#include "events/festival/red_packet_task_pool.h"
#include "framework/util/math.h"
#include "playerdata/data_pool.h"
#include "ui/navigation.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table.
enum Text {
  RechargedSoFar = 1380,
  Over = 1472,
  Ends,
  TooLate,
  InfoFailed = 1477,
  Refused,
  NotTaken = 1480,
  SpentSoFar = 1491,
};

// The first state that fits wins: taken, then ready, then a way to earn it, else locked. An award
// that must wait for others has neither a note nor a way, so it ends up locked. One that stands at
// 300 of 500 has the note "300/500", and is a way only if it names a page.
AwardStep stepOf(const FestivalAwardDT& award) {
  const bool isOpen = !award.isTaken() && !award.isLater;
  const bool hasWay = isOpen && !award.szUIName.empty();
  return {.id = ccMath::f_ToInt(award.iId()),
          .title = award.szTitle,
          .note = isOpen ? formatted("{0}/{1}", award.mProgress, award.iCondition) : "",
          .awards = award.awards,
          .state = award.isTaken()   ? AwardStep::Taken
                   : award.isReady() ? AwardStep::Ready
                   : hasWay          ? AwardStep::Way
                                     : AwardStep::Locked};
}

// That of the first award, which they all share.
int sumSoFar(const FestivalAwardPool& pool) {
  // Awards whose days are not open are passed over, as their progress belongs to other days.
  for (const auto& award : pool.f_GetAll())
    if (award->window().isOpen()) return award->mProgress;
  return 0;
}

}  // namespace

std::string f_GetFestivalEnd(int64_t end) {
  if (end == 0) return CommonTools::f_GetTransLanguage(Over);
  // The end is the first moment after the festival, so one second less falls on its last day:
  // midnight of 1 February gives 31 January.
  const DateTime day = ccMath::time_t2DateTime(end - 1);  // the last one
  return CommonTools::f_GetTransLanguage(Ends, day.year, day.month, day.day);
}

FestivalAwardsCtl::FestivalAwardsCtl() : DataTab(InfoFailed) {}

void FestivalAwardsCtl::f_Ask(SocketCallbackDT callbacks) {
  f_GetPool().f_QueryInfo(std::move(callbacks));
}

FestivalAwardsCtl::Awards FestivalAwardsCtl::f_GetShown() const {
  // This is a copy of the list, so erasing from it leaves the pool whole.
  Awards shown = f_GetPool().f_GetAll();
  std::erase_if(shown, [](const auto& award) { return !award->window().isOpen(); });
  return shown;
}

int64_t FestivalAwardsCtl::f_GetEnd() const {
  const Awards shown = f_GetShown();
  // The first shown award speaks for the tab; 0 stands for none and makes the label say that it is
  // over.
  return shown.empty() ? 0 : shown.front()->window().end;
}

int FestivalAwardsCtl::f_GetFailText() const {
  return NotTaken;
}

// What was recharged may be told of only now.
void FestivalAwardsCtl::f_Draw() {
  // Must come before the total and the steps, since both read the progress that it stores in the
  // awards.
  f_GetPool().f_CheckRedPoint();
  LabelTimeLeft->text(f_GetFestivalEnd(f_GetEnd()));
  TotalNum->text(f_GetTotal());
  std::vector<AwardStep> steps;
  for (const auto& award : f_GetShown()) steps.push_back(stepOf(*award));
  Steps->f_Show(std::move(steps), {this, &FestivalAwardsCtl::OnStep});
}

void FestivalAwardsCtl::OnStep(const AwardStep& step) {
  // The step carries no window or page, so the award is looked up again by its id.
  const FestivalAwardPool::Ref award = f_GetPool().f_GetForId(step.id);
  // The days may have run out since the steps were drawn.
  if (!award->window().isOpen()) return UITool::Ui_Trip(TooLate);
  if (step.state == AwardStep::Way) {
    UITool::f_GotoPage(*mParentUI, award->szUIName, award->iUIParam);
    return;
  }
  f_GetPool().f_GetAward(step.id, f_Gain(f_GetFailText()));
}

// --- What each of them lists ---

FestivalAwardPool& SingleRechargeCtl::f_GetPool() const {
  return *pools().m_SingleRechargePool;
}

FestivalAwardPool& MutiRechargeCtl::f_GetPool() const {
  return *pools().m_MutiRechargePool;
}
std::string MutiRechargeCtl::f_GetTotal() const {
  // Here the number is appended to the text, while TotalConsumptionPage has it filled in.
  return CommonTools::f_GetTransLanguage(RechargedSoFar) + std::to_string(sumSoFar(f_GetPool()));
}
int MutiRechargeCtl::f_GetFailText() const {
  return Refused;
}

FestivalAwardPool& TotalConsumptionPage::f_GetPool() const {
  return *pools().m_TotalConsumptionPool;
}
std::string TotalConsumptionPage::f_GetTotal() const {
  return CommonTools::f_GetTransLanguage(SpentSoFar, sumSoFar(f_GetPool()));
}
int TotalConsumptionPage::f_GetFailText() const {
  return Refused;
}

FestivalAwardPool& RedPacketTaskCtl::f_GetPool() const {
  return *pools().m_RedPacketTaskPool;
}
// This tab and NewYearRecruitGiftCtl share one pool and differ in which of its awards they list.
// Recounting for one therefore renews the other's awards too.
FestivalAwardsCtl::Awards RedPacketTaskCtl::f_GetShown() const {
  return pools().m_RedPacketTaskPool->f_GetTasks();
}

FestivalAwardPool& NewYearRecruitGiftCtl::f_GetPool() const {
  return *pools().m_RedPacketTaskPool;
}
FestivalAwardsCtl::Awards NewYearRecruitGiftCtl::f_GetShown() const {
  return pools().m_RedPacketTaskPool->f_GetRecruitGifts();
}

void NewYearSignCtl::f_Open() {
  // The tab is opened first and marked as seen afterwards.
  FestivalAwardsCtl::f_Open();
  pools().m_NewYearSignPool->f_SetSeen();
}
FestivalAwardPool& NewYearSignCtl::f_GetPool() const {
  return *pools().m_NewYearSignPool;
}
// The label follows the cycle of the sign pool, not the window of the first award.
int64_t NewYearSignCtl::f_GetEnd() const {
  return pools().m_NewYearSignPool->f_GetCycleEnd();
}
