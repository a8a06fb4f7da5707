/*
 * Shows the wheel on a tab of the activities and lets it turn on a page of its own. A click checks
 * time, turns left and money, marks the page as turning and asks the pool for a spin; the answer
 * starts the animation in turn, and stop ends it and has ShowResult tell the prize. isTurning_
 * holds from the click to the result, stake_ only while an animation has a prize to tell. If the
 * line breaks before the answer, lost_ keeps the stake until the list of records can tell what
 * came of it.
 */
#include "events/skyfortune/sky_fortune_page.h"

#include <algorithm>

#include "engine/app/app.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tween.h"
#include "events/skyfortune/sky_fortune_pool.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "tables/base/sc_pool.h"
#include "ui/countdown.h"
#include "ui/lists/grid_util.h"
#include "ui/money.h"
#include "ui/tell_failure.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

// Eight sectors of 45 degrees each; the nodes Item1 to Item8 are their labels.
constexpr int kSectors = 8;
constexpr float kRound = 360;

SkyFortunePool& pool() {
  return *pools().m_SkyFortunePool;
}

// Multipliers are whole hundredths. Dividing by 100.0 keeps the fraction: 150 becomes 1.5, where a
// whole division would leave 1.
std::string timesText(int hundredths) {
  return formatted("{0}倍", hundredths / 100.0);
}

// UI/Activities/FortuneWheel. Who has no turn left sees what the last one could bring.
void showMultipliers(Node& wheel) {
  const auto& spins = tables().m_DescendFortuneSC.f_GetAll();
  if (spins.empty()) return;
  const DescendFortuneDT* next = pool().f_GetNext();
  const std::vector<int> multipliers =
      SkyFortunePool::f_GetMultipliers(next ? *next : *spins.back());
  // A row with fewer multipliers than sectors blanks the remaining labels, so that none keeps the
  // text of an earlier row.
  for (std::size_t i = 0; i < kSectors; ++i)
    setText(wheel, "Item" + std::to_string(i + 1),
            i < multipliers.size() ? timesText(multipliers[i]) : "");
}

}  // namespace

// --- The tab ---

void SkyFortuneCtl::f_Init(UIFramwork& parentUI) {
  SubPanelBase::f_Init(parentUI);
  f_RegClickEvent(BtnSeeAct, this, &SkyFortuneCtl::OnBtnSeeActClick);
}

void SkyFortuneCtl::f_Open() {
  SubPanelBase::f_Open();
  UITool::f_CountDown(LabelTimeLeft, pool().f_GetEnd(), "剩余时间：{0}");
  showMultipliers(*Wheel);
}

void SkyFortuneCtl::OnBtnSeeActClick() {
  constexpr int kOver = 1367;  // text
  if (pool().f_GetEnd() == 0) return UITool::Ui_Trip(kOver);
  ccUIManage::f_Open("SkyFortunePage");
}

// --- The wheel ---

void SkyFortunePage::f_CustomAwake() {
  WindowPage::f_CustomAwake();
  f_RegClickEvent("BtnSkyFortune", this, &SkyFortunePage::OnBtnSkyFortuneClick);
  // Registered once and not taken off in UI_CLOSE, so a lost spin can be settled after the page
  // was closed too.
  gameEvents().f_AddListener(MessageDef::TheLineIsBack, {this, &SkyFortunePage::onLineBack});
}

void SkyFortunePage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // First shows what the pool already knows, so the page need not wait for the two requests below.
  UpdateGUI();
  pool().f_QueryInfo({});
  pool().f_QueryRecord(f_Wait({}, f_TipFailure("查询失败！")));
}

// Who goes while it turns has won all the same.
void SkyFortunePage::UI_CLOSE(const Arg& data) {
  stop();
  // stop does nothing while the answer is still awaited, so the flag and the hidden money are put
  // right here in any case.
  f_SetTurning(false);
  UIFramwork::UI_CLOSE(data);
}

// Meanwhile the money above would tell too early what has been won.
void SkyFortunePage::f_SetTurning(bool isTurning) {
  isTurning_ = isTurning;
  const Handle<ccUIBase> activities = ccUIManage::GetInstance().f_GetUIHandler("ActivityPage");
  // The page below may not exist, hence the test. Each true has to be followed by a false, or the
  // money would stay hidden.
  if (activities) activities->f_GetObject("TopMoney")->active(!isTurning);
}

// A wheel that turns shows what it turned for.
void SkyFortunePage::UpdateGUI() {
  UITool::f_CountDown(f_GetObject("LabelTimeLeft"), pool().f_GetEnd(), "剩余时间：{0}");
  if (isTurning_) return;
  // The count of spins may exceed the allowance; the label then shows 0 instead of a negative
  // number.
  const int left = std::max(pool().f_GetAllowance() - pool().mTimes(), 0);
  f_SetText("LabelTimes", formatted("剩余次数：{0}", left));
  f_GetObject<Sprite>("BtnSkyFortune")->grey(left == 0);
  showRecords();
  const DescendFortuneDT* next = pool().f_GetNext();
  // Behind the last spin there is no next price, so the price and multipliers already shown stay.
  if (!next) return;
  f_SetText("LabelFortunePrice", UITool::f_CountToChineseStr(next->iParam));
  showMultipliers(*f_GetObject("Wheel"));
}

void SkyFortunePage::showRecords() {
  GridUtil::f_SetGridView(
      f_GetObject("RecordParent"), f_GetObject("RecordItem"), pool().listRecordFortune(),
      {[](Node& line, const std::string& text) { line.get<Label>()->text(text); }});
}

void SkyFortunePage::OnBtnSkyFortuneClick() {
  if (isTurning_) return;
  if (pool().f_GetEnd() == 0) return UITool::Ui_Trip("活动已结束");
  const DescendFortuneDT* next = pool().f_GetNext();
  // Two limits, told apart by their texts: here the table has no further spin for anyone, below it
  // has one that needs a higher VIP level.
  if (!next) return UITool::Ui_Trip("次数已用完");
  if (pool().mTimes() >= pool().f_GetAllowance())
    return UITool::Ui_Trip("次数已用完，提升vip可得到更多祈福次数");
  if (!UITool::f_IsEnough(moneyOf(eUserAttr_Sycee, next->iParam))) return;
  // Set before the request goes out, so that a second click during the wait is turned away at the
  // top.
  f_SetTurning(true);
  // The row is kept from before the request: once the answer has been counted, f_GetNext gives the
  // following spin with another stake.
  const auto won = [this, next] { turn(SkyFortunePool::f_GetMultipliers(*next), next->iParam); };
  const auto fail = [this, next](const Arg& code) {
    f_SetTurning(false);
    if (code.toInt() == OR_Error_Disconnect) {
      // The spin has not been counted here, for its answer never came, so this is the number that
      // a later count has to exceed.
      lost_ = {next->iParam, pool().mTimes()};
      pools().m_AwardPool->f_TakeLost();  // what it has brought is told here, also when it is less
    }
    UITool::Ui_Trip(UITool::f_GetFailure("祈福失败！", code.toInt()));
  };
  pool().f_Fortune(f_Wait({this, won}, {this, fail}));
}

// Seven times round, and on to the sector; not always to its middle.
void SkyFortunePage::turn(std::vector<int> multipliers, int stake) {
  constexpr int kRounds = 7;
  constexpr float kSecondsARound = 0.25F, kJitter = 18;
  constexpr double kLook = 0.6;  // seconds, at where it has stopped
  // The pool must have taken in the answer by now, as the sector is found by its multiplier. One
  // that is not on the wheel is reported and the pointer goes to the first sector; the prize still
  // follows the pool.
  const auto won = std::ranges::find(multipliers, pool().m_GetSyceeTime());
  if (won == multipliers.end()) UITool::Ui_Trip("服务器返回的倍数有误");
  const auto sector =
      won == multipliers.end() ? 0.0F : static_cast<float>(won - multipliers.begin());
  Node& pointer = *f_GetObject("RotateDir");
  const float start = std::fmod(pointer.rotation().z, kRound);
  const float target = -kRound / kSectors * sector;
  // The way is measured downwards from the present angle. From -90 to sector 1 at -45 it is -45,
  // made 315 by one more round; with seven rounds that is 2835 degrees, ending at -2925, which is
  // again -45.
  float way = start - target;
  if (way < 0) way += kRound;
  // The jitter of up to 18 degrees is less than half a sector, 22.5, so the pointer can't stop in
  // the neighbouring one.
  way += kRounds * kRound + App::get().random().range(-kJitter, kJitter);
  Tween& tween = Tween::begin(pointer, TweenKind::Rotation, way / kRound * kSecondsARound,
                              {0, 0, start - way});
  tween.easing = *Curve::named("out");
  tween.onEnd({this, [this] { after(kLook, {this, &SkyFortunePage::stop}); }});
  // From here on stop has something to tell; before, it returns at once.
  stake_ = stake;
}

// At the end, or when the player does not wait for it: what it has brought is shown once.
void SkyFortunePage::stop() {
  // Drops the pause after the turn, which would otherwise call stop again after the player has
  // closed the page.
  cancelWaits();
  if (stake_ == 0) return;
  const Handle<Tween> turning = Tween::of(*f_GetObject("RotateDir"), TweenKind::Rotation);
  turning->progress(1);
  turning->stop();
  // The exchange clears stake_ before the result is shown, so a further call finds 0 and no prize
  // is told twice.
  ShowResult(std::exchange(stake_, 0));
}

// The list of the winners knows what came of a stake whose answer was lost.
void SkyFortunePage::onLineBack() {
  if (lost_.stake > 0) pool().f_QueryRecord({{this, &SkyFortunePage::showLost}, {}});
}

void SkyFortunePage::showLost() {
  // Cleared whether or not there is something to tell, so a later break of the line does not bring
  // it up again. With 3 spins before, only a count of 4 or more and a known multiplier show a
  // result.
  const auto [stake, timesBefore] = std::exchange(lost_, {});
  if (pool().mTimes() > timesBefore && pool().m_GetSyceeTime() > 0) ShowResult(stake);
}

void SkyFortunePage::ShowResult(int stake) {
  // The flag has to fall first, or UpdateGUI below would return before drawing the new count and
  // price.
  f_SetTurning(false);
  const int times = pool().m_GetSyceeTime();
  UITool::Ui_Trip(formatted("恭喜获得{0}倍元宝", times / 100.0));
  // Multiplied before it is divided, so the fraction counts: 88 at 150 hundredths give 132. A
  // remainder below one is dropped.
  ccUIManage::f_Open(GainAwardShowParam{{moneyOf(eUserAttr_Sycee, stake * times / 100)}});
  UpdateGUI();
}
