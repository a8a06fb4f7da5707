/*
 * Runs three small dungeon pages: a list of sweep results, the award of a first win, and the
 * question whether to pay for more fights. UI_OPEN of the sweep page starts a routine that reveals
 * the rows one by one and moves a target value, while f_Update lets the scroll bar glide after
 * that target. Level-up news is held back from the opening of that page until it closes. The other
 * two pages fill themselves in UI_OPEN and act on one click, closing before they leave the battle
 * or call back.
 */
#include "dungeon/main/dungeon_windows.h"

#include "battle/fight.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "framework/util/message_box.h"
#include "playerdata/data_pool.h"
#include "playerdata/level_up.h"
#include "services/moments.h"
#include "services/static_value.h"
#include "tables/base/sc_pool.h"
#include "tables/util/common_tools.h"
#include "ui/lists/grid_util.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"

namespace {

constexpr int kNoResults = 1085, kSweepNumber = 1090;  // texts of the translation table
constexpr int kRowsShown = 3;                          // of the sweeps, at once

}  // namespace

// --- Sweeps ---

void DungeonSweepPage::f_CustomAwake() {
  f_CloseBy({"BtnFinish"});
}

// Without a parameter the page reports it and goes on with an empty list, so the routine comes
// straight to the finish button. A routine from an earlier opening is cancelled first, or two of
// them would fill the same rows.
void DungeonSweepPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  const auto param = data.object<DungeonSweepPageParam>();
  if (!param) MessageBox::ASSERT("{0}", CommonTools::f_GetTransLanguage(kNoResults));
  f_HoldLevelUp(*this);
  f_GetObject("BtnFinish")->active(false);
  cancel(showing_);
  showing_ = run(f_ShowResult(param ? param->results : std::vector<DungeonSweepResult>{}));
}

void DungeonSweepPage::UI_CLOSE(const Arg& data) {
  UIFramwork::UI_CLOSE(data);
  cancel(showing_);
  f_ShowLevelUp();
}

// The list is as long as it will be from the start, so that it can follow the newest row.
Routine DungeonSweepPage::f_ShowResult(std::vector<DungeonSweepResult> results) {
  // The results are taken by value because the routine outlives the call that started it and reads
  // them after each wait.
  constexpr double kShowTimeDis = 0.3;
  const auto view = f_GetObject<ScrollView>("ScrollView");
  const Handle<Node> grid = f_GetObject("ItemGrid");
  GridUtil::f_SetGridView(grid, f_GetObject("SourceItem"), results);
  // The bounds are taken here while the rows are still active, and the value read back is stored.
  // The loop below then hides the rows; measured after it, the list would have no length to scroll
  // through.
  view->contentBounds(std::nullopt);
  view->contentBounds(view->contentBounds());
  view->reset();
  curValue_ = targetValue_ = 0;
  for (const Handle<Node>& row : grid->children()) row->active(false);

  const int count = static_cast<int>(results.size());
  for (int i = 0; i < count; ++i) {
    f_UpdateByInfo(*grid->child(i), i, results[i]);
    co_await seconds(kShowTimeDis);
    // The first three rows need no scrolling. With five results the target becomes 1/2 after the
    // fourth row and 2/2 after the fifth. The divisor cannot be zero, as this branch needs more
    // than three results.
    if (i >= kRowsShown)
      targetValue_ =
          static_cast<float>(i + 1 - kRowsShown) / static_cast<float>(count - kRowsShown);
  }
  f_GetObject("BtnFinish")->active(true);
  Moments::call(moments().dungeonShown);
}

void DungeonSweepPage::f_UpdateByInfo(Node& row, int idx, const DungeonSweepResult& result) {
  const auto write = [&row](const char* label, const std::string& text) {
    setText(row, label, text);
  };
  row.active(true);
  write("Idx", CommonTools::f_GetTransLanguage(kSweepNumber, idx + 1));
  write("ExpLabel", UITool::f_GetExp(result.m_iExp, result.m_AddExp));
  write("MoneyLabel", std::to_string(result.m_iMoney));
  UITool::f_SetItems(row.child("AwardGird"), result.m_AwardList);
}

// Once the newest row is in sight, the player scrolls as he likes.
void DungeonSweepPage::f_Update() {
  constexpr float kSpeed = 0.1F, kThere = 0.01F;
  const float way = targetValue_ - curValue_;
  if (way == 0) return;
  // Each update covers a tenth of the way that is left: from 0 towards 0.5 the bar goes to 0.05,
  // then to 0.095. Such steps would never quite arrive, so from 0.01 on the value is set equal to
  // the target, which also ends the updates.
  curValue_ = way > kThere ? curValue_ + way * kSpeed : targetValue_;
  f_GetObject<Slider>("ScrollBar")->value(curValue_);
}

// --- The first win ---

void DungeonFirstWinPage::f_CustomAwake() {
  f_RegClickEvent("MaskClose", this, &DungeonFirstWinPage::f_MaskClose);
}

void DungeonFirstWinPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  DungeonFinishInfo& finish = pools().m_DungeonPool->mDungeonFinishInfo;
  finish.NeedShowFirstWin = false;
  UITool::f_SetItem(f_GetObject("Award"),
                    {EM_ResourceType::Money, eUserAttr_Sycee, finish.AwardSyceeNum});
  const int id = staticValue().m_Param<BattleCommonConfig>().m_iTollgateId;
  // A stage id without a row leaves the model out; the award is shown all the same.
  if (const DungeonTollgateDT* stage = tables().m_DungeonTollgateSC.f_GetSC(id))
    UITool::f_CreateRole(f_GetObject("ModelPoint"), HeroLook::ofModel(stage->iModeId));
}

void DungeonFirstWinPage::f_MaskClose() {
  UI_CLOSE();
  f_LeaveBattle();
}

// --- More fights ---

void ResetLevelWindowPage::f_CustomAwake() {
  f_RegClickEvent("BtnConfirm", this, &ResetLevelWindowPage::confirm);
  f_CloseBy({"BtnCancel"});
}

void ResetLevelWindowPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  const auto param = data.object<ResetLevelWindowParam>();
  if (!param) return MessageBox::ASSERT("参数错误");
  // The parameter is copied because the callback and its argument are needed later, when the
  // player confirms.
  param_ = *param;
  f_SetText("LabelHint", formatted("今日还可重置{0}次", param_.m_LeftFreshTimes));
  f_SetText("LabelPrice", formatted("{0}重置副本？", param_.m_WasteSyceeCount));
}

void ResetLevelWindowPage::confirm() {
  UI_CLOSE();
  param_.m_OnConfirmCallback(param_.obj);
}
