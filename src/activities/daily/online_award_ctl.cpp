/*
 * Shows today's online awards with their state and sends the requests to take them. The tab holds
 * no award data itself: f_Draw reads the pool afresh and sets the grid, the button, the time and
 * the countdown to the next award. Between those drawings drawTime refreshes just the label and
 * the bar, as the pool's seconds go on by themselves. When the countdown ends, f_Draw runs again,
 * so that an award just reached gets its click and its effect.
 */
#include "activities/daily/online_award_ctl.h"

#include "engine/ui/sprite.h"
#include "playerdata/data_pool.h"
#include "tables/util/common_tools.h"
#include "ui/countdown.h"
#include "ui/lists/grid_util.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table.
enum Text { Today = 1363, NotTaken, NoInfo, Minutes = 1395 };

constexpr int kMinute = 60;

OnlineAwardPool& pool() {
  return *pools().m_OnlineAwardPool;
}

// The shared test behind the grey button, the clicks, the effect and the choice of what to take,
// so these agree with each other.
bool isReady(const OnlineAwardPoolDT& award) {
  return !award.m_isGet && pool().f_IsReached(award);
}

// The awards stand at equal distances, whatever the time between them.
float progress() {
  // Each award owns an equal share of the bar, filled by the part of its own stretch that has
  // passed. With awards at 10, 30 and 60 minutes and 20 minutes online, the shares are 1, 0.5 and
  // 0, so the bar stands at 1.5 / 3 = 0.5.
  const OnlineAwardPool::Awards& awards = pool().f_GetAll();
  const auto seconds = static_cast<float>(pool().m_timeSecondToday());
  float passed = 0, before = 0;
  for (const OnlineAwardPoolDT& award : awards) {
    const auto until = static_cast<float>(award.mTime() * kMinute);
    // The clamp keeps stretches not yet begun at 0 and finished ones at 1. A stretch of no length
    // is skipped, as it would divide by zero.
    if (until > before) passed += std::clamp((seconds - before) / (until - before), 0.f, 1.f);
    before = until;
  }
  return awards.empty() ? 0 : passed / static_cast<float>(awards.size());
}

}  // namespace

// NoInfo is 1365, since the enum counts on from Today = 1363; an entry put between them would
// shift it.
OnlineAwardCtl::OnlineAwardCtl() : DataTab(NoInfo) {}

void OnlineAwardCtl::f_Init(UIFramwork& parentUI) {
  DataTab::f_Init(parentUI);
  f_RegClickEvent(BtnGet, this, &OnlineAwardCtl::OnGetAwardClick);
  every(1, 1, {this, &OnlineAwardCtl::drawTime});
}

void OnlineAwardCtl::f_Ask(SocketCallbackDT callbacks) {
  pool().f_QueryInfo(std::move(callbacks));
}

void OnlineAwardCtl::f_Draw() {
  const OnlineAwardPool::Awards& awards = pool().f_GetAll();
  GridUtil::f_SetGridView(ItemRoot, Item, awards, {this, &OnlineAwardCtl::OnItem});
  BtnGet->get<Sprite>()->grey(std::ranges::none_of(awards, isReady));
  drawTime();
  drawNext();
}

void OnlineAwardCtl::drawTime() {
  LabelOnlineTimeHint->text(
      CommonTools::f_GetTransLanguage(Today, pool().m_timeSecondToday() / kMinute));
  Progress->value(progress());
}

void OnlineAwardCtl::drawNext() {
  // Finds the first award not reached yet, which is the nearest one because the pool lists the
  // earliest first.
  const auto next = std::ranges::find_if(
      pool().f_GetAll(), [](const OnlineAwardPoolDT& award) { return !pool().f_IsReached(award); });
  const bool hasNext = next != pool().f_GetAll().end();
  LabelNext->active(hasNext);
  // The countdown takes a moment of server time, not a length. For an award at 30 minutes and 1500
  // seconds online, 300 seconds are left and are added to the server's time.
  const int left = hasNext ? next->mTime() * kMinute - pool().m_timeSecondToday() : 0;
  UITool::f_CountDown(LabelNext, hasNext ? BaseSocket::f_GetServerTime() + left : 0,
                      "下一份奖励：{0}", {this, &OnlineAwardCtl::f_Draw});
}

void OnlineAwardCtl::OnItem(Node& item, const OnlineAwardPoolDT& award) {
  const AwardList things = readAwards(award.m_OnlineAwardDT->szAward);
  const Handle<Node> cell = item.child("Cell");
  // A click is registered below just for a ready award, so one from an earlier drawing must go
  // first, or a cell whose award has been taken since would still ask for it.
  mParentUI->f_UnRegClickEvent(cell);
  cell->active(!things.empty());
  if (!things.empty()) UITool::f_SetItem(cell, things.front());
  // The click keeps the id by value, because the pool empties its list when the weekday changes
  // and a reference to the award would then dangle.
  if (isReady(award))
    f_RegClickEvent(cell, this, [this, id = award.m_OnlineAwardDT->iId] {
      pool().f_GetAward(id, f_Gain(NotTaken));
    });
  UITool::f_SetEquipEffect(cell,
                           isReady(award) && !things.empty() ? things.front().mImportant() : 0);
  setText(item, "Hint", CommonTools::f_GetTransLanguage(Minutes, award.mTime()));
  item.child("HasGet")->active(award.m_isGet);
}

// The earliest one that waits.
void OnlineAwardCtl::OnGetAwardClick() {
  const auto ready = std::ranges::find_if(pool().f_GetAll(), isReady);
  if (ready == pool().f_GetAll().end()) {
    const bool areTaken = std::ranges::all_of(pool().f_GetAll(), &OnlineAwardPoolDT::m_isGet);
    return UITool::Ui_Trip(areTaken ? "今日奖励已全部领取" : "在线时间还不够");
  }
  pool().f_GetAward(ready->m_OnlineAwardDT->iId, f_Gain(NotTaken));
}
