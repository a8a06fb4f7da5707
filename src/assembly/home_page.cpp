// What the home page leads to: its buttons, what lights their red dots, and what is asked for them.
#include "activities/daily/activity_common_data.h"
#include "activities/daily/online_award_pool.h"
#include "activities/daily/sign_pool.h"
#include "activities/discount/time_discount_pool.h"
#include "activities/funds/open_serv_fund_pool.h"
#include "activities/funds/ten_sycee_pool.h"
#include "activities/funds/week_fund_pool.h"
#include "activities/gifts/rank_gift_pool.h"
#include "cards/card_fragment_pool.h"
#include "challenges/patrol/patrol_pool.h"
#include "challenges/rebels/rebel_army_pool.h"
#include "challenges/tower/running_man_pool.h"
#include "dungeon/daily/daily_pve_info_pool.h"
#include "dungeon/dungeon_pool.h"
#include "dungeon/training/tarining_and_tactical_pool.h"
#include "equipment/equip_fragment_pool.h"
#include "equipment/treasure_fragment_pool.h"
#include "events/festival/festivals.h"
#include "events/festival/new_year_activity_pool.h"
#include "events/goddress/god_dress_pool.h"
#include "events/seven_activity_task_pool.h"
#include "events/skyfortune/sky_fortune_pool.h"
#include "home/home_buttons.h"
#include "home/home_dots.h"
#include "legion/battle/legion_battle_pool.h"
#include "legion/legion_infor.h"
#include "legion/offering/legion_boxes.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/privileges.h"
#include "playerdata/reddot_message_pool.h"
#include "pvp/cardbattle/card_battle_pool.h"
#include "shop/pay/first_recharge_pool.h"
#include "shop/pay/payments.h"
#include "shop/shop_lottery_pool.h"
#include "shop/vip/shop_gift_pool.h"
#include "shop/vip/vip_gift_pool.h"
#include "social/chat/chat_pool.h"
#include "social/friends/friend_pool.h"
#include "social/tasks/task_achv_pool.h"
#include "social/tasks/task_daily_pool.h"
#include "team/battle_form_pool.h"
#include "team/team_red_points.h"

namespace {

// --- Buttons ---

using enum HomeButton::Step;

// Tabs of the pages.
constexpr int kProps = 2;               // ShopPage
// These count tabs within their own page, so kRecharge and kProps are both 2 yet can't stand in
// for each other. BtnVip opens ShowVip at 1, BtnRecharge and BtnAddSycee at 2.
constexpr int kVip = 1, kRecharge = 2;  // ShowVip
// BtnFirstRecharge goes straight to this tab, while BtnActivity opens the same page with no tab
// given.
constexpr int kFirstRecharge = 17;      // ActivityPage

// This and the tests that follow are conditions for rows of kButtons. They ask the pools anew when
// called, so a button can follow an event that starts or ends.
bool isNewServer() {
  return pools().m_SevenActivityTaskPool->f_IsOpen();
}
bool hasRechargeAwards() {
  return pools().m_FirstRechargePool->f_CheckIsOpen();
}
// The red dot of BtnAwardCenter has a test that is true at all times and relies on this one, so
// loosening it would light a dot with no award waiting.
bool hasAwards() {
  return pools().m_AwardPool->f_Count() > 0;
}
// Both must hold. For a player without a legion the battle time isn't even asked.
bool fightsForLegion() {
  return pools().m_LegionInfor->f_IsMember() && pools().m_LegionBattlePool->f_IsInBattleTime();
}
bool hasGodHunt() {
  return pools().m_GodDressPool->f_GetEvent() != nullptr;
}
bool hasDiscounts() {
  return pools().m_TimeDiscountPool->f_CheckOpenTimeLimitActTime();
}
// f_HasOffers is also true before the lowest gift level is reached, so the button can show with
// its red dot dark. After that it follows the offers: between two gift levels, with nothing left
// to buy, the condition is false.
bool hasLevelGifts() {
  return pools().m_RankGiftPool->f_HasOffers();
}
bool canTrain() {
  return f_GetIsOpensystem(EM_NeedLevel::TariningLevel);
}

// Only Invalid rules the button out, so a state added to that enum would show it too.
bool canFightCards() {
  return pools().m_CardBattlePool->f_GetState() != CardBattlePool::EM_CardBattleState::Invalid;
}

// A row gives the button, its page, the steps taken on opening, a tab and a condition. Trailing
// fields may be left out and take the struct's defaults, but a condition needs the tab written
// before it, as 0 or kNone. Steps are flags joined with |, and 0, as for BtnAwardCenter, asks for
// none. Conditions are functions called later, which lets the table be constexpr while the pools
// change.
constexpr HomeButton kButtons[] = {
    // --- The player, and what he pays with ---
    {"BtnSprHead", "UserInfoPage"},
    {"BtnVip", "ShowVip", Hold | Menus, kVip},
    {"BtnRecharge", "ShowVip", Hold | Menus, kRecharge},
    {"BtnAddSycee", "ShowVip", Hold, kRecharge},

    // --- Heroes and what he owns ---
    {"BtnClothArray", "LineUpPage", Hold},
    {"Btn_CardBag", "CardBagPage", Hold},
    {"Btn_EquipBag", "EquipBagPage", Hold | Menus},
    {"Btn_TreasureBag", "TreasureBagPage", Hold | Menus},
    {"Btn_AwakeBag", "AwakenEquipBagPage", Hold | Menus},
    {"Btn_GoodsBag", "GoodsBagPage", Hold | Menus},
    {"Btn_Recycling", "Recycle", Hold},
    {"Btn_Destiny", "BattleFormPage", Hold},
    {"Btn_Tarining", "TariningPage", Hold, 0, canTrain},
    {"BtnCardShow", "CardShowPage", Menus},
    {"BtnChangeCard", "CardChangePage", Hold | Menus},
    {"BtnRecommendTeam", "RecommendTeamPage", Menus},

    // --- Fights and company ---
    {"Btn_Dungeon", "DungeonChapterPage", Hold},
    {"Btn_Challenge", "ChallengeMenuPage", Hold},
    {"Btn_Legion", "LegionListPage", Hold},
    {"BtnFriend", "FriendPage", Hold | Menus},
    {"BtnChat", "ChatManage", Menus},
    {"BtnTask", "TaskPage", Hold | Menus},
    {"BtnRankList", "RankListPage", Hold | Menus},

    // --- Shops ---
    {"BtnShop", "ShopPage", Hold | Menus, kProps},
    {"BtnRecruitCard", "ShopPage", Hold | Menus},
    {"BtnStore", "ShopStorePage", Menus},

    // --- Events ---
    {"BtnActivity", "ActivityPage", Hold | Menus},
    {"BtnFirstRecharge", "ActivityPage", Hold | Menus, kFirstRecharge, hasRechargeAwards},
    {"BtnRankGift", "RankGiftPage", Menus, kNone, hasLevelGifts},
    {"BtnTimeDiscount", "TimeDiscountPage", Menus, 0, hasDiscounts},
    {"BtnAwardCenter", "Award", 0, kNone, hasAwards},
    {"Seven", "SevenDayActivityPage", Menus, 0, isNewServer},
    {"CardBattleBtn", "CardBattlePage", Hold, 0, canFightCards},
    {"BtnNewYear", "NewYearActPage", Hold | Menus, kNone, f_IsOpenNewYearAct},
    {"LimitGodBtn", "LimitGodEquipActPage", Hold | Menus, kNone, hasGodHunt},
    {"ValentinesDay", "ValentinesDayPage", Hold, 0, f_IsValentine},
    {"LegionBattleBtn", "LegionBattlePage", Hold, kNone, fightsForLegion},
};

// --- Their red dots ---

using enum EM_ReddotMsgType;

// The Btn_Dungeon row lists no message kind for these boxes, so the pool is asked directly. One
// waiting box of either sort is enough.
bool waitsInDungeon() {
  const DungeonPool& dungeon = *pools().m_DungeonPool;
  return dungeon.f_CheckMainDungeonBoxGetRedPoint() || dungeon.f_CheckEliteDungeonBoxGetRedPoint();
}

// Buttons that sit in one of these two menus name it in their row of kDots; sharing a constant
// keeps the rows from drifting apart.
constexpr std::string_view kBackpack = "Btn_Backpack", kMore = "BtnMore";

// A row joins a button with the message kinds that light it; a test can replace them, as for
// BtnClothArray, or add to them, as for Btn_Dungeon. One kind may serve several rows:
// FirstRecharge belongs to both BtnFirstRecharge and BtnActivity. The values come from the pools:
// RankGiftPool sets RankGiftBuy to 1 while some gift can be bought and to 0 otherwise. Rows with a
// menu but no test name their fields, which lets them skip the test.
const std::vector<HomeDot> kDots = {
    {"BtnTask", {TaskPage_Daily, TaskPage_Achievement}},
    {.button = "Btn_EquipBag",
     .waiting = {EquipBag_Fragment, EquipBagNewGoods, EquipFragmentBagNewGoods},
     .menu = kBackpack},
    {.button = "Btn_TreasureBag",
     .waiting = {TreasureBagNewGoods, TreasureFragmentBagNewGoods},
     .menu = kBackpack},
    {.button = "Btn_GoodsBag", .waiting = {GoodsBagNewGoods}, .menu = kBackpack},
    {.button = "Btn_AwakeBag", .waiting = {AwakenBagNewGoods}, .menu = kBackpack},
    {"Btn_CardBag", {CardBag_Fragment, CardFragmentBagNewGoods, CardBagNewGoods}},
    {"BtnClothArray", {}, f_CheckRedPoint},
    {"Btn_Destiny", {BattleForm_CanAct}},
    {"BtnRecruitCard", {NorAdmiralFree, GenAdmiralFree}},
    {.button = "BtnShop", .waiting = {NorAdmiralFree, GenAdmiralFree}, .menu = kMore},
    {"BtnVip", {ShopGiftBuy}},
    {"BtnFirstRecharge", {FirstRecharge}},
    {"BtnRankGift", {RankGiftBuy}},
    {"BtnAwardCenter", {}, [] { return true; }},  // it is only there while something waits
    {.button = "BtnChat",
     .waiting = {ChatWordNewMsg, ChatLegionNewMsg, ChatTeamNewMsg, ChatPrivateNewMsg},
     .menu = kMore},
    {.button = "BtnFriend", .waiting = {FriendVigor, FriendApply}, .menu = kMore},
    {"Btn_Challenge", {RunningManEliteLeftTimes, TreasureCanFix, PatrolGetAward, RebelArmy}},
    {"Btn_Dungeon", {DailyPve, LegendHavaTimes}, waitsInDungeon},
    {"BtnActivity",
     {UserSign, BanQuet, LuckySymbolFree, WealthMan, LoginGift, LoginGiftNewServ, MonthCardGet,
      ActOpenServFund, ActOpenWelfare, OnlineAward, SkyFortune, TenSycee, VipGift, FirstRecharge,
      WeekFund}},
    {"Btn_Tarining", {TariningGetAward, TacticalStdySkill}},
    {"Seven", {SevenDayTask}},
    {"BtnNewYear",
     {SingleRecharge, MutiRecharge, RedPacketTask, RecruitGift, RedPacketExchange, TotalConst,
      NewYearSelling, MammonSendGifts, NewYearSign}},
    {"Btn_Legion", {LegionApplicantList, LegionChapetAward, LegionRedPacket}, f_IsLegionBoxWaiting},
};

// Pools count by themselves what they hear of. These have to be told, or ask the server.
constexpr HomeQuery kQueries[] = {
    [] { pools().m_BattleFormPool->f_QueryBattleForm({}); },
    [] { pools().m_EquipFragmentPool->f_ReCheckRedPoint(); },
    [] { pools().m_CardFragmentPool->f_ReCheckRedPoint(); },
    [] { pools().m_TreasureFragmentPool->f_CheckCanFixTreasure(); },
    [] { pools().m_DungeonPool->f_CheckLegionRedDot(); },
    [] { pools().m_DungeonPool->f_DungeonLegend(); },
    [] { pools().m_ShopLotteryPool->f_GetLotteryShopInfo({}); },
    [] { pools().m_DailyPveInfoPool->f_DailyPveInfo({}); },
    [] { pools().m_TariningAndTacticalPool->f_CheckRedPoint(); },
    [] { pools().m_FriendPool->f_Load(); },
    [] { pools().m_ChatPool->f_CheckRedPoint(); },
    [] { pools().m_TaskDailyPool->f_ExecuteAfterInit({}); },
    [] { pools().m_TaskAchvPool->f_ExecuteAfterInit({}); },
    [] { pools().m_PatrolPool->f_CheckPatrolReddot(); },
    [] { pools().m_RebelArmyPool->f_CheckRedPoint(); },
    [] {
      // The dot check runs for players without a legion too; only the request after it depends on
      // membership.
      LegionInfor& legion = *pools().m_LegionInfor;
      legion.f_CheckReddot();
      // The callbacks are empty, so nothing here learns when the answer comes or whether it fails.
      if (legion.f_IsMember()) legion.f_SendSacrificeInfo({});
    },
    [] { pools().m_ShopGiftPool->f_GetNewShop({}); },
    [] { pools().m_VipGiftPool->f_RequestInfo({}); },
    [] { pools().m_FirstRechargePool->f_QueryInfo({}); },
    Payments::f_SettleListed,
    [] { pools().m_RunningManPool->f_ExecuteAfterRunningManInit({}); },
    [] { pools().m_SevenActivityTaskPool->f_GetTaskInfo({}); },
    [] { pools().m_SkyFortunePool->f_QueryInfo({}); },
    f_QueryFestivals,
    [] { pools().m_ActivityCommonData->f_QueryAll(); },
    [] { pools().m_SignPool->f_RequestIsSignToday({}); },
    [] { pools().m_OnlineAwardPool->f_QueryInfo({}); },
    [] { pools().m_OpenServFundPool->f_Load({}); },
    [] { pools().m_TenSyceePool->f_RequestSyceeInfo({}); },
    [] { pools().m_WeekFundPool->f_QueryWeekFundInfo({}); },
    [] { pools().m_RankGiftPool->f_RequestRankGiftInfo({}); },
};

}  // namespace

// kButtons is constexpr, so the span is valid from the start of the program to its end.
std::span<const HomeButton> homeButtons() {
  return kButtons;
}

// Unlike kButtons, this table is a vector filled at start-up, so a static initialiser in another
// file could find it still empty. After that it doesn't change, and the span stays valid.
std::span<const HomeDot> homeDots() {
  return kDots;
}

// Hands out the queries without running them. The lambdas return nothing, so the outcome shows in
// the pools and their red dots. One query may do two things: that of RankGiftPool first refreshes
// its dot from known data and then asks the server.
std::span<const HomeQuery> homeQueries() {
  return kQueries;
}
