/*
 * Plays back the fights of a sweep, row after row, from the list that the pool has gathered. The
 * opening starts a timed routine, and the buttons close the page only once that routine has come
 * to its end.
 */
#include "equipment/grab/grab_sweep_result_page.h"

#include "equipment/grab_treasure_pool.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"

namespace {

// Counts from 1: 1 gives 第一次, 5 gives 第五次, and from 6 on digits are used, as in 第6次.
std::string timesText(std::size_t time) {
  constexpr const char* kNumbers[] = {"一", "二", "三", "四", "五"};
  return formatted("第{0}次",
                   time <= std::size(kNumbers) ? kNumbers[time - 1] : std::to_string(time));
}

}  // namespace

void GrabSweepResultPage::f_CustomAwake() {
  for (const char* button : {"BtnBlackBg", "BtnClose", "BtnSweepEnd"})
    f_RegClickEvent(button, this, &GrabSweepResultPage::OnClose);
}

void GrabSweepResultPage::UI_OPEN(const Arg& data) {
  GrabResultsPage::UI_OPEN(data);
  // A routine left from an earlier opening would go on adding its rows among the new ones.
  cancel(showing_);
  isShowResultEnd_ = false;
  f_GetObject("BtnSweepEnd")->active(false);
  showing_ = run(f_ShowResult(pools().m_GrabTreasurePool->m_SweepGrabs()));
}

void GrabSweepResultPage::UI_CLOSE(const Arg& data) {
  GrabResultsPage::UI_CLOSE(data);
  cancel(showing_);
}

// Who has the fragment needs no more opponents.
Routine GrabSweepResultPage::f_ShowResult(std::vector<SC_GrabTreasure> grabs) {
  bool isGetFrag = false;
  // The routine owns its copy of the grabs, so a new sweep that clears the pool's list cannot
  // disturb it between two waits.
  for (std::size_t i = 0; i < grabs.size(); ++i) {
    f_AddResult({.times = timesText(i + 1),
                 .fragment = grabs[i].treaFragId,
                 .noFragment = "将军，没有抢到，请继续努力哦~",
                 .isWon = grabs[i].star > 0,
                 .award = f_GetGrabAward(grabs[i].awardNode)});
    isGetFrag |= grabs[i].treaFragId > 0;
    co_await seconds(kShowTime);
  }
  if (isGetFrag) ccUIManage::f_Close("SelectOpponentPage");
  f_GetObject("BtnSweepEnd")->active(true);
  isShowResultEnd_ = true;
}

void GrabSweepResultPage::OnClose() {
  if (isShowResultEnd_) UI_CLOSE();
}
