/*
 * Describes the activity tabs as rows of constant data and hands them, with one shared prefab
 * folder, to two pages built on TabsPage. A row's check is a function pointer that reads the
 * player's pools only when it is called, so the tables can be built at program start without
 * touching any pool.
 */
#include "activities/activity_page.h"

#include "activities/daily/activity_common_data.h"
#include "activities/funds/ten_sycee_pool.h"
#include "activities/funds/week_fund_pool.h"
#include "events/skyfortune/sky_fortune_pool.h"
#include "net/messages/values.h"
#include "playerdata/data_pool.h"
#include "shop/pay/first_recharge_pool.h"

namespace {

using Type = EM_ActivityType;
using Dot = EM_ReddotMsgType;

// The type is stored as its plain number, so WeekFund becomes 18. Since isThere is a bare function
// pointer, a check can't capture anything and has to reach its data through pools(). A row without
// a dot, such as ExchangeCode, keeps an empty optional.
constexpr TabKind tab(EM_ActivityType type, int name, const char* view,
                      std::optional<EM_ReddotMsgType> dot = {}, bool (*isThere)() = nullptr) {
  return {static_cast<int>(type), name, view, dot, isThere};
}

bool hasLoginGifts() {
  return !ActivityCommonData::f_GetGifts(ActivityCommonData::kForAll).empty();
}
// Both ends count: day 1 and day kNewServerDays are inside, while zero or a negative day hides
// nothing but gives false.
bool isNewServer() {
  const int day = pools().m_ActivityCommonData->LoginGiftOpenSevDayNewServ();
  return day >= 1 && day <= ActivityCommonData::kNewServerDays;
}
bool isWeekFundOpen() {
  return pools().m_WeekFundPool->f_CheckWeekFundOpen();
}
// Any end above zero counts as open; it is not compared with the present time here.
bool isWheelOpen() {
  return pools().m_SkyFortunePool->f_GetEnd() > 0;
}
bool isTenSyceeOpen() {
  return pools().m_TenSyceePool->f_CheckOpen();
}

// In the order of their buttons.
const std::vector<TabKind> kActivities = {
    tab(Type::FirstRecharge, 1291, "FirstRechargeExample", Dot::FirstRecharge,
        [] { return pools().m_FirstRechargePool->f_CheckIsOpen(); }),
    tab(Type::VipGift, 1290, "VipGiftExample", Dot::VipGift),
    tab(Type::MonthCard, 1287, "MonthCardExample", Dot::MonthCardGet),
    tab(Type::OpenServFund, 1285, "OpenServFundExample", Dot::ActOpenServFund),
    tab(Type::OpenWelfare, 1286, "OpenWelfareExample", Dot::ActOpenWelfare),
    tab(Type::SkyFortune, 1279, "SkyFortuneExample", Dot::SkyFortune, isWheelOpen),
    tab(Type::TenSycee, 1289, "TenSyceeExample", Dot::TenSycee, isTenSyceeOpen),
    tab(Type::WealthMan, 1282, "WealthManExample", Dot::WealthMan),
    tab(Type::DaySignIn, 1276, "UserSignExample", Dot::UserSign),
    tab(Type::OnlineAward, 1278, "OnlineAwardExample", Dot::OnlineAward),
    tab(Type::Banquet, 1280, "ContentBanQuetObjExample", Dot::BanQuet),
    tab(Type::LuckySymbol, 1281, "ActLuckySymbolExample", Dot::LuckySymbolFree),
    tab(Type::ExchangeCode, 1288, "ExchangeCodeExample"),
    tab(Type::LoginGift, 1283, "LoginGiftExample", Dot::LoginGift, hasLoginGifts),
    tab(Type::LoginGiftNewServ, 1284, "LoginGiftNewServExample", Dot::LoginGiftNewServ,
        isNewServer),
    tab(Type::WeekFund, 1292, "WeekFundExample", Dot::WeekFund, isWeekFundOpen),
};

// Kept out of kActivities, so type 2 gets no button among the regular activities.
const std::vector<TabKind> kNowhere = {tab(Type::GrandSignIn, 1277, "GrandSignExample")};

constexpr const char* kFolder = "UI/UIPrefab/GameMain/Activity";

}  // namespace

ActivityPage::ActivityPage() : TabsPage(kFolder, kActivities) {}

void ActivityPage::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_Energy});
  f_RegClickEvent("BtnReturn", this, &ActivityPage::f_GoBack);
}

ActivityGallery::ActivityGallery() : TabsPage(kFolder, kNowhere) {}

void ActivityGallery::f_CustomAwake() {
  f_CloseBy({"BtnReturn"});
}
