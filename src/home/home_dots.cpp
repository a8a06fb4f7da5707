#include "home/home_dots.h"

#include <algorithm>
#include <string_view>
#include <vector>

#include "activities/daily/activity_common_data.h"
#include "activities/daily/online_award_pool.h"
#include "activities/daily/sign_pool.h"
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
#include "events/seven_activity_task_pool.h"
#include "events/skyfortune/sky_fortune_pool.h"
#include "framework/game/events.h"
#include "framework/ui/ui_base.h"
#include "home/home_buttons.h"
#include "legion/legion_infor.h"
#include "playerdata/data_pool.h"
#include "playerdata/reddot_message_pool.h"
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
#include "ui/painters.h"

// A button has a dot while any of these waits, and a touch leads to where it waits.
struct HomeDot {
  const char* button;
  std::vector<EM_ReddotMsgType> waiting;
  bool (*alsoWaits)() = nullptr;  // looked at whenever the page comes up
  std::string_view menu{};        // the button that unfolds it, and has a dot with it
};

namespace {

using enum EM_ReddotMsgType;

bool waitsInDungeon() {
  const DungeonPool& dungeon = *pools().m_DungeonPool;
  return dungeon.f_CheckMainDungeonBoxGetRedPoint() || dungeon.f_CheckEliteDungeonBoxGetRedPoint();
}

constexpr std::string_view kBackpack = "Btn_Backpack", kMore = "BtnMore";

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
    {"Btn_Legion", {LegionApplicantList, LegionChapetAward, LegionRedPacket}},
};

// Pools count by themselves what they hear of. These have to be told, or ask the server.
constexpr void (*kQueries[])() = {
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
    [] { pools().m_LegionInfor->f_CheckReddot(); },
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

bool isLit(const HomeDot& dot) {
  const bool waits = std::ranges::any_of(dot.waiting, [](EM_ReddotMsgType type) {
    return pools().m_ReddotMessagePool->f_GetNum(type) > 0;
  });
  return (waits || (dot.alsoWaits && dot.alsoWaits())) && HomeButtons::f_IsOpen(dot.button);
}

}  // namespace

void HomeDots::onStart() {
  const Handle<ccUIBase> page = node().getAbove<ccUIBase>();
  for (const HomeDot& dot : kDots)
    for (const EM_ReddotMsgType type : dot.waiting)
      pools().m_ReddotMessagePool->f_Reg(type, page->f_GetObject(dot.button),
                                         {this, [this, &dot] { show(dot); }}, true);
  const auto look = [this] {
    if (node().activeInScene()) onShow();
  };
  for (const char* news : {MessageDef::TheNextDay, MessageDef::PlayerLvUpdate})
    gameEvents().f_AddListener(news, {this, look});
}

void HomeDots::onShow() {
  for (const auto ask : kQueries) ask();
  for (const HomeDot& dot : kDots) show(dot);
}

void HomeDots::show(const HomeDot& dot) const {
  const Handle<ccUIBase> page = node().getAbove<ccUIBase>();
  const auto set = [&](std::string_view button, bool isShown) {
    UITool::f_UpdateReddot(page->f_GetObject(button), isShown ? 1 : 0);
  };
  set(dot.button, isLit(dot));
  if (dot.menu.empty()) return;
  set(dot.menu, std::ranges::any_of(kDots, [&](const HomeDot& other) {
        return other.menu == dot.menu && isLit(other);
      }));
}
