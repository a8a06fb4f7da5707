/*
 * Draws once or ten times from a ring of ten slots and shows the prize after a light has run
 * round. f_Draw asks the pool; on success begin starts a timer, step moves the light until it
 * rests on the slot the pool names, and stop shows the prizes. The result is thus known before the
 * light moves, and the player may cut the run short. While isTurning_ is set UpdateGUI draws
 * nothing, so the new numbers don't give the prize away; stop clears it and draws them.
 */
#include "events/turntable/turntable_page.h"

#include "engine/ui/label.h"
#include "events/turntable/turntable_pool.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "pvp/servers.h"
#include "ui/countdown.h"
#include "ui/gained.h"
#include "ui/lists/grid_util.h"
#include "ui/money.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/score_boxes.h"
#include "ui/tell_failure.h"
#include "ui/windows/params.h"

namespace {

// At least 16 steps make more than one full round of 10, however near the prize is.
constexpr int kSlots = 10, kLeastSteps = 16;
constexpr double kStep = 0.1, kPause = 0.6;  // seconds

TurntablePool& pool() {
  return *pools().m_TurntablePool;
}

// The resource is put together only to find its name from type and id; the number is written on
// its own to get its own colour.
std::string recordText(const TurntableLotteryInfo& record) {
  const ResourceCommonDT won{static_cast<EM_ResourceType>(record.uType), record.uId, record.uNum};
  return formatted("[{0}][b3610f]{1}[-]获得:[2f7d32]{2}[-][8a3fb5]{3}[-]",
                   f_GetServerName(record.iServerId), asWritten(record.szRoleName), record.uNum,
                   won.mName());
}

}  // namespace

void TurntablePage::f_CustomAwake() {
  WindowPage::f_CustomAwake();
  f_RegClickEvent("BtnBuyOne", this, [this] { f_Draw(false); });
  f_RegClickEvent("BtnBuyTen", this, [this] { f_Draw(true); });
  // The dark ground is active only during a run, and a click on it ends the run early.
  f_RegClickEvent("BtnBlackBg", this, &TurntablePage::stop);
  f_RegClickEvent("RechangeBtn", this, [this] {
    UITool::f_GotoFromWindow(*this, ccUIManage::GetInstance().f_GetUIHandler("MainMenu"),
                             Places::kRecharge.page, Places::kRecharge.tab);
  });
  // The listeners stay while the page is closed, which is why UpdateGUI asks f_IsOpen first.
  for (const char* news :
       {UIMessageDef::UI_TurntablePage_UpdateRecord, UIMessageDef::UI_TurntablePage_UpdateBoxInfo})
    uiEvents().f_AddListener(news, {this, &TurntablePage::UpdateGUI});
  // The prizes come from a table and not from the server's answers, so filling the slots once is
  // enough.
  showPrizes();
}

void TurntablePage::UI_OPEN(const Arg& data) {
  constexpr int kHost = 1107;  // card
  UIFramwork::UI_OPEN(data);
  f_GetObject("BtnBlackBg")->active(false);
  UITool::f_CreateRole(f_GetObject("ModelParent"), kHost);
  // index_ is not reset on opening: the light stands where it last stopped, and the next run goes
  // on from there.
  light(index_);
  // Draws what the pool already holds; the answers to the two queries are shown when their news
  // arrive.
  UpdateGUI();
  pool().f_QueryTurntableInfo({});
  pool().f_QueryTurntableBoxInfo(f_Wait({}, f_TipFailure("查询失败！")));
}

void TurntablePage::UI_UNHOLD(const Arg& data) {
  UIFramwork::UI_UNHOLD(data);
  UITool::f_ShowBelow();
  UpdateGUI();
}

// Who goes while it turns has won all the same.
void TurntablePage::UI_CLOSE(const Arg& data) {
  // Has to come before the page closes, so that a prize already drawn is still shown and the timer
  // does not run on.
  if (isTurning_) stop();
  UIFramwork::UI_CLOSE(data);
}

// --- What is seen ---

void TurntablePage::showPrizes() {
  const auto& prizes = TurntablePool::f_GetPrizes();
  // Bound by both numbers: a shorter table leaves slots untouched, and a longer one does not reach
  // beyond the ring.
  for (std::size_t slot = 0; slot < kSlots && slot < prizes.size(); ++slot) {
    const TurntableLotteryDT& prize = *prizes[slot];
    const auto type = static_cast<EM_ResourceType>(prize.iAwardType);
    const Handle<Node> cell =
        f_GetObject("Slots")->child(static_cast<int>(slot))->child("AwardItem");
    // For Money iAwardNum is a percentage, not an amount. The item gets 0 so that the percentage
    // is not shown as a count, and its name tells the share: 50 becomes 返还50%.
    const bool isShare = type == EM_ResourceType::Money;  // of the pot
    UITool::f_SetItem(cell, {type, prize.iAwardId, isShare ? 0 : prize.iAwardNum});
    if (isShare) setText(cell, "Name", formatted("返还{0}%", prize.iAwardNum));
  }
}

void TurntablePage::UpdateGUI() {
  // News may arrive during a run. They are not lost, for stop draws the page again from the pool.
  if (!f_IsOpen() || isTurning_) return;
  f_SetText("CurSyceeText", std::to_string(pool().m_CurSyceeRemain()));
  f_SetText("AwardWeekName", formatted("额外奖励本周累计：{0}", pool().m_BoxCount()));
  UITool::f_SetPrice(f_GetObject("OnePrice"),
                     moneyOf(eUserAttr_Sycee, TurntablePool::f_GetPrice(false)));
  UITool::f_SetPrice(f_GetObject("TenPrice"),
                     moneyOf(eUserAttr_Sycee, TurntablePool::f_GetPrice(true)));
  const auto end = [this] { f_SetText("AwardEndTime", "活动结束"); };
  UITool::f_CountDown(f_GetObject("AwardEndTime"), pool().f_GetEnd(), "{0}", {this, end});
  f_GetObject<ScoreBoxes>("Boxes")->f_Show(pool().f_GetBoxes(), pool().m_BoxCount(), "{0}次",
                                           {this, &TurntablePage::f_GetBox});
  showRecords();
}

void TurntablePage::showRecords() {
  GridUtil::f_SetGridView(f_GetObject("RecordParent"), f_GetObject("RecordItem"),
                          pool().m_RecordList(),
                          {[](Node& line, const TurntableLotteryInfo& record) {
                            line.get<Label>()->text(recordText(record));
                          }});
}

// The only place that sets index_, so the number and the lit slot can't differ.
void TurntablePage::light(int slot) {
  index_ = slot;
  for (int i = 0; i < kSlots; ++i)
    f_GetObject("Slots")->child(i)->child("SpriteL")->active(i == slot);
}

// --- A draw ---

void TurntablePage::f_Draw(bool isTen) {
  // Checked before asking: no second draw during a run, and none without the price of the chosen
  // kind.
  if (isTurning_ || !UITool::f_IsEnough(moneyOf(eUserAttr_Sycee, TurntablePool::f_GetPrice(isTen))))
    return;
  pool().f_QueryLotteryDraw(isTen,
                            f_Wait({this, &TurntablePage::begin},
                                   f_TipFailure(isTen ? "抽奖十次失败！" : "抽奖一次失败！")));
}

// Called only when the draw has succeeded. The pool must hold the first slot and the awards by
// then, as step and stop read them. Ten draws run just like one and end at the first slot.
void TurntablePage::begin() {
  isTurning_ = true;
  steps_ = 0;
  f_GetObject("BtnBlackBg")->active(true);
  ticking_ = every(kStep, kStep, {this, &TurntablePage::step});
}

void TurntablePage::step() {
  // The remainder leads from slot 9 back to 0, so index_ stays within 0 to 9; the slot the pool
  // names has to lie there too, or the light would not find it.
  light((index_ + 1) % kSlots);
  // Both must hold, enough steps and the right slot. From slot 3 to slot 7 the light passes 7 at
  // steps 4 and 14, too early, and stops at step 24, after about 2.4 seconds. It takes 25 steps at
  // most.
  if (++steps_ < kLeastSteps || index_ != pool().f_GetFirstSlot()) return;
  cancel(ticking_);
  // The light rests on the prize for a moment before the window covers it; isTurning_ stays set,
  // so no new draw can start meanwhile.
  after(kPause, {this, &TurntablePage::stop});
}

// At the end, or when the player cannot wait; the prize is shown once.
void TurntablePage::stop() {
  // Reads and clears the flag in one go, so a call with no run under way does nothing.
  if (!std::exchange(isTurning_, false)) return;
  cancel(ticking_);
  // After an early end the light is still on its way, so it is put straight on the prize.
  light(pool().f_GetFirstSlot());
  f_GetObject("BtnBlackBg")->active(false);
  ccUIManage::f_Open(GainAwardShowParam{pool().m_TurntableAwardList()});
  // Only now, with the flag cleared, does this draw what has changed since the run began.
  UpdateGUI();
}

// index is what the Boxes widget hands over for the touched box; it goes on to the pool as it is.
void TurntablePage::f_GetBox(int index) {
  pool().f_QueryTurntableBox(
      index, UITool::f_WaitForAwards(*this, {}, f_TellFailure("宝箱领取奖励失败，失败Code:")));
}
