/*
 * Shows the event, its ranking and its boxes, and sends draws and box requests through the pool.
 * f_FindEvent sets event_ on opening and on each update, and all drawing and buying reads it, so
 * it has to run first. UpdateGUI then redraws everything from event_ and the pool's last messages;
 * it asks for nothing itself. The requests go out from UI_OPEN, UI_UPDATE and the touched buttons.
 */
#include "events/goddress/limit_god_equip_act_page.h"

#include "engine/ui/label.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/math.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "ui/countdown.h"
#include "ui/gained.h"
#include "ui/lists/grid_util.h"
#include "ui/money.h"
#include "ui/painters.h"
#include "ui/score_boxes.h"
#include "ui/tell_failure.h"
#include "ui/windows/params.h"

namespace {

// Texts of the translation table.
enum Text {
  InfoFailed = 15,
  // Entries without a number go on from the one before: Day is 1501, Over 1502, Places 1507 and
  // BoxFailed 1508. A new entry in between would shift those after it to other texts.
  Month = 1500,
  Day,
  Over,
  Place = 1506,
  Places,
  BoxFailed,
  NoMoreToday = 1510,
  DrawFailed,
  NotTenToday = 1513,
  NoTenToday,
  TenFailed,
};

constexpr int kDay = 24 * 3600;
constexpr int kBand = 176, kBands = 5;

GodDressPool& pool() {
  return *pools().m_GodDressPool;
}

std::string dayText(int64_t time) {
  const DateTime day = ccMath::time_t2DateTime(time);
  return std::to_string(day.month) + CommonTools::f_GetTransLanguage(Month) +
         std::to_string(day.day) + CommonTools::f_GetTransLanguage(Day);
}

// A band that begins and ends at the same place gets the text with one number, the others the text
// with both.
void drawBand(Node& row, const GodRankData& band) {
  const bool isOne = band.m_BeginRank == band.m_End_Rank;
  setText(row, "RankText",
          isOne ? CommonTools::f_GetTransLanguage(Place, band.m_BeginRank)
                : CommonTools::f_GetTransLanguage(Places, band.m_BeginRank, band.m_End_Rank));
  UITool::f_SetItems(row.child("Awards"), band.m_ResourceCommonDTList);
}

void drawHunter(Node& row, const RankUserInfo& hunter) {
  setText(row, "Name", formatted("[b3610f]{0}[-].", int{hunter.idx}));
  setText(row, "NameRole", asWritten(hunter.szRoleName));
  setText(row, "Point", std::to_string(hunter.uScore));
}

}  // namespace

void LimitGodEquipActPage::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_Energy});
  f_RegClickEvent("BackBtn", this, &LimitGodEquipActPage::f_GoBack);
  f_RegClickEvent("BtnBuyOne", this, [this] { f_Buy(false); });
  f_RegClickEvent("BtnBuyTen", this, [this] { f_Buy(true); });
}

void LimitGodEquipActPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  if (!f_FindEvent()) return;
  // Draws at once what the pool already holds, so that the page is filled before the answer comes.
  // The list's view is reset after that, and only on opening, not with later redraws.
  UpdateGUI();
  bands_.f_ResetView();
  pool().f_QueryGodDressInfo(f_WaitOrGoBack(InfoFailed));
}

// False when it is over, and the player goes back.
bool LimitGodEquipActPage::f_FindEvent() {
  event_ = pool().f_GetEvent();
  if (event_) return true;
  UITool::Ui_Trip(Over);
  f_GoBack();
  return false;
}

void LimitGodEquipActPage::UI_UNHOLD(const Arg& data) {
  UIFramwork::UI_UNHOLD(data);
  UpdateGUI();
}

void LimitGodEquipActPage::UI_UPDATE(const Arg& data) {
  // Looked up again because the event may have ended, or another one begun, since the page was
  // opened.
  if (!f_FindEvent()) return;
  UIFramwork::UI_UPDATE(data);
  // The second callback is empty, so a failed refresh does not send the player back as it does on
  // opening.
  pool().f_QueryGodDressInfo({{this, &LimitGodEquipActPage::UpdateGUI}, {}});
}

// --- What is seen ---

void LimitGodEquipActPage::UpdateGUI() {
  // UI_UNHOLD and late callbacks come here without looking for the event, and f_FindEvent may have
  // left null.
  if (!event_) return;
  constexpr std::size_t kShown = 3;
  showTimes();
  showRanking();
  const AwardList prize = readAwards(event_->szAward);
  // Just the first award stands for the prize, with 0 in place of its own number.
  if (!prize.empty())
    UITool::f_SetItem(f_GetObject("Prize"), {prize[0].mResourceType, prize[0].mResourceId, 0});
  AwardList drawn = pools().m_AwardPool->f_GetAwardPoolDTByAwardId(event_->iBuyAward);
  // Cuts the local list; a shorter one stays as it is, since resize would otherwise fill it up
  // with blank entries.
  if (drawn.size() > kShown) drawn.resize(kShown);
  UITool::f_SetItems(f_GetObject("AwardParent"), drawn);
  f_GetObject<ScoreBoxes>("Boxes")->f_Show(pool().f_GetBoxes(*event_), pool().m_CurAccumIntegral(),
                                           "{0}积分", {this, &LimitGodEquipActPage::f_GetBox});
  f_SetText("ScoreLabel", std::to_string(pool().m_CurAccumIntegral()));
  f_SetText("ActCountNameText", formatted("{0}/{1}", pool().m_TodayCurCount(), event_->iBuyTimes));
  UITool::f_SetPrice(f_GetObject("OnePrice"),
                     moneyOf(eUserAttr_Sycee, pool().f_GetPrice(*event_, false)));
  UITool::f_SetPrice(f_GetObject("TenPrice"),
                     moneyOf(eUserAttr_Sycee, pool().f_GetPrice(*event_, true)));
  // On the extra day event_ is still set although drawing is closed, so the window has to be asked
  // separately. The draw buttons then give way to DrawsOver.
  const bool canDraw = GodDressPool::f_GetDrawDays(*event_).isOpen();
  f_GetObject("Draws")->active(canDraw);
  f_GetObject("DrawsOver")->active(!canDraw);
  f_GetObject("SprDiscount")->active(canDraw && pool().m_TodayCurCount() == 0);
}

// When nobody can draw any more, there is a day left for the chests.
void LimitGodEquipActPage::showTimes() {
  const TimeWindow days = GodDressPool::f_GetDrawDays(*event_);
  // The window ends a day after the start of its last day, so that day is taken off for display:
  // an end on the 8th at 0:00 is shown as the 7th.
  f_SetText("ActTimeText", dayText(days.begin) + "-" + dayText(days.end - kDay));
  const Handle<Node> label = f_GetObject("EndActTimeText");
  // When this countdown runs out, UpdateGUI comes back here, finds the window closed and starts
  // the second countdown, which runs one day longer.
  if (days.isOpen())
    return UITool::f_CountDown(label, days.end, "剩余时间：{0}",
                               {this, &LimitGodEquipActPage::UpdateGUI});
  const auto end = [this] { f_SetText("EndActTimeText", CommonTools::f_GetTransLanguage(Over)); };
  UITool::f_CountDown(label, days.end + kDay, "领奖剩余：{0}", {this, end});
}

void LimitGodEquipActPage::showRanking() {
  const SC_GodDressRankInfo& ranking = pool().m_GodDressRankInfo();
  std::vector<RankUserInfo> best;
  // The filtered copy serves twice: it fills the grid, and when nothing is left in it the sign for
  // an empty ranking appears.
  std::ranges::copy_if(ranking.m_RankUserInfo, std::back_inserter(best),
                       [](const RankUserInfo& hunter) { return hunter.idx != 0; });
  f_GetObject("ActIntegralRankSign")->active(best.empty());
  GridUtil::f_SetGridView(f_GetObject("RankIntegralGrid"), f_GetObject("RankIntegralItem"), best,
                          {[](Node& row, const RankUserInfo& hunter) { drawHunter(row, hunter); }});
  f_SetText("RankText", ranking.idx > 0 ? std::to_string(ranking.idx) : "未上榜");
  f_SetText("IntegralText", std::to_string(ranking.uScore));
  bands_.f_Show(kBand, 1, 0, kBands, f_GetObject("GridContentParent"), f_GetObject("ContentItem"),
                GodDressPool::f_GetRankAwards(*event_),
                {[](Node& row, const GodRankData& band) { drawBand(row, band); }});
}

// --- What is touched ---

void LimitGodEquipActPage::f_Buy(bool isTen) {
  constexpr int kTen = 10;
  if (!UITool::f_IsEnough(moneyOf(eUserAttr_Sycee, pool().f_GetPrice(*event_, isTen)))) return;
  // With iBuyTimes at 50 and 43 draws made, 7 are left: a single draw goes through, ten at once
  // are turned down with a text of their own. Money is checked before this, so a player short of
  // both does not get here.
  const int left = event_->iBuyTimes - pool().m_TodayCurCount();
  if (left <= 0) return UITool::Ui_Trip(isTen ? NoTenToday : NoMoreToday);
  if (isTen && left < kTen) return UITool::Ui_Trip(NotTenToday);
  // Reads the list when it runs, not when the request is sent, so the awards of SC_GodDressBuy
  // must have reached the pool by then.
  const auto show = [] { ccUIManage::f_Open(GainAwardShowParam{pool().m_GodAwardList()}); };
  pool().f_QueryGodDressBuy(*event_, isTen, f_Wait({this, show}, isTen ? TenFailed : DrawFailed));
}

void LimitGodEquipActPage::f_GetBox(int index) {
  pool().f_QueryGodDressBox(index, UITool::f_WaitForAwards(*this, {}, f_TellFailure(BoxFailed)));
}
