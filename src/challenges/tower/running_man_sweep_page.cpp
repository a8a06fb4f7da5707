/*
 * Plays a sweep back as a list that grows line by line. UI_OPEN starts a routine that copies a
 * template for each result, places it below the one before and waits; the finish button appears
 * after the last. The id of the routine stays in showing_, so that opening again or closing can
 * cancel it.
 */
#include "challenges/tower/running_man_sweep_page.h"

#include "challenges/tower/buff_list.h"
#include "challenges/tower/tower_rules.h"
#include "engine/ui/panel.h"
#include "playerdata/data_pool.h"
#include "tables/util/common_tools.h"
#include "ui/painters.h"

namespace {

constexpr int kStageNumber = 864, kStarsSpent = 865;  // texts of the translation table

// A kind of line, and the way from it to the next one.
struct Line {
  const char* item;
  float height;
};
Line lineOf(EM_RunningManSweepResultType type) {
  using enum EM_RunningManSweepResultType;
  switch (type) {
    case Tollgate:
      return {"TollgateItem", 170};
    case Buff:
      return {"BuffItem", 218};
    case ChapBox:
      return {"ChapBoxItem", 218};
    // Total ends up here, and so would a kind that has no case of its own.
    default:
      return {"TotalItem", 232};
  }
}

}  // namespace

void RunningManSweepPage::f_CustomAwake() {
  f_CloseBy({"BtnSweepFinish"});
}

void RunningManSweepPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  f_GetObject("BtnSweepFinish")->active(false);
  // An earlier playback would otherwise go on adding its lines among the new ones.
  cancel(showing_);
  showing_ = run(f_ShowResult(pools().m_RunningManPool->f_GetSweepResult()));
}

void RunningManSweepPage::UI_CLOSE(const Arg& data) {
  UIFramwork::UI_CLOSE(data);
  // Cancelled before the lines are removed, or the routine could add more to the emptied root.
  cancel(showing_);
  f_GetObject("ItemRoot")->destroyChildren();
}

// Takes the results by value: the copy lives in the routine across its waits, even if the pool's
// list changes meanwhile.
Routine RunningManSweepPage::f_ShowResult(std::vector<RunningManSweepResult> results) {
  constexpr double kShowTimeDis = 0.4;
  constexpr int kSeenAtOnce = 4;  // from then on the view follows the newest line
  const Handle<Node> root = f_GetObject("ItemRoot");
  const auto view = f_GetObject<ScrollView>("ScrollView");
  root->destroyChildren();
  view->reset();
  float y = 0;
  for (int count = 0; const RunningManSweepResult& result : results) {
    const Line line = lineOf(result.m_eResultType);
    const Handle<Node> item = f_GetObject(line.item)->copyTo(*root);
    item->active(true);
    // y sums the heights so far: after a stage (170) and a buff (218) the third line stands at
    // -388.
    item->position(Vec2{0, -y});
    item->get<RunningManSweepItem>()->f_UpdateByInfo(result);
    y += line.height;
    view->updateBars();
    // Counted before comparing, so the fifth line is the first to move the bar.
    if (++count > kSeenAtOnce) f_GetObject<Slider>("ScrollViewBar")->value(1);
    co_await seconds(kShowTimeDis);
  }
  f_GetObject("BtnSweepFinish")->active(true);
}

void RunningManSweepItem::f_UpdateByInfo(const RunningManSweepResult& result) {
  const auto write = [](const Handle<Label>& label, const std::string& text) {
    // Parts that a template doesn't bind are null and skipped, so one method serves each kind of
    // line.
    if (label) label->text(text);
  };
  write(mTollgateName, CommonTools::f_GetTransLanguage(kStageNumber, result.m_iTollgateId));
  write(mMoneyLabel, std::to_string(result.m_iMoney) + result.m_szMoneyDesc);
  write(mPrestigeLabel, std::to_string(result.m_iPrestige) + result.m_szPrestigeDesc);
  write(mBuffDesc, f_GetBuffText(result.m_BuffProperty));
  write(mStarCost,
        CommonTools::f_GetTransLanguage(kStarsSpent, TowerRules::f_GetBuffCost(result.m_iBuffIdx)));
  if (mAwardGrid) UITool::f_SetItems(mAwardGrid, result.m_ChapBoxAward);
}
