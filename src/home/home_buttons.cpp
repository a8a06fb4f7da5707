#include "home/home_buttons.h"

#include <algorithm>

#include "activities/discount/time_discount_pool.h"
#include "activities/gifts/rank_gift_pool.h"
#include "engine/ui/grid.h"
#include "engine/ui/sprite.h"
#include "events/festival/festivals.h"
#include "events/festival/new_year_activity_pool.h"
#include "events/goddress/god_dress_pool.h"
#include "events/seven_activity_task_pool.h"
#include "framework/game/events.h"
#include "home/guidance/guidance_pool.h"
#include "home/main_menu.h"
#include "legion/battle/legion_battle_pool.h"
#include "legion/legion_infor.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/privileges.h"
#include "pvp/cardbattle/card_battle_pool.h"
#include "shop/pay/first_recharge_pool.h"
#include "ui/money.h"
#include "ui/navigation.h"

// What a touch does beside opening the page.
enum Step {
  Hold = 1,   // the home page gives way to one that fills the screen
  Menus = 2,  // those that are unfolded are folded up
};

struct HomeButton {
  const char* name;
  const char* page;
  int steps = 0;
  int tab = kNone;
  // Of those that come and go; the others are always there.
  bool (*isThere)() = nullptr;
};

namespace {

// Tabs of the pages.
constexpr int kProps = 2;               // ShopPage
constexpr int kVip = 1, kRecharge = 2;  // ShowVip
constexpr int kFirstRecharge = 17;      // ActivityPage

bool isNewServer() {
  return pools().m_SevenActivityTaskPool->f_IsOpen();
}
bool hasRechargeAwards() {
  return pools().m_FirstRechargePool->f_CheckIsOpen();
}
bool hasAwards() {
  return pools().m_AwardPool->f_Count() > 0;
}
bool fightsForLegion() {
  return pools().m_LegionInfor->f_IsMember() && pools().m_LegionBattlePool->f_IsInBattleTime();
}
bool hasGodHunt() {
  return pools().m_GodDressPool->f_GetEvent() != nullptr;
}
bool hasDiscounts() {
  return pools().m_TimeDiscountPool->f_CheckOpenTimeLimitActTime();
}
bool hasLevelGifts() {
  return pools().m_RankGiftPool->f_HasOffers();
}
bool canTrain() {
  return f_GetIsOpensystem(EM_NeedLevel::TariningLevel);
}

bool canFightCards() {
  return pools().m_CardBattlePool->f_GetState() != CardBattlePool::EM_CardBattleState::Invalid;
}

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

}  // namespace

bool HomeButtons::f_IsOpen(std::string_view button) {
  const auto found = std::ranges::find(kButtons, button, &HomeButton::name);
  return found == std::end(kButtons) || UITool::f_IsOpenPage(found->page, found->tab);
}

void HomeButtons::onStart() {
  for (const HomeButton& button : kButtons)
    page().f_RegClickEvent(button.name, this, [this, &button] { open(button); });
  page().f_RegClickEvent("BtnAddMoney", this, [] { UITool::f_GetMore(eUserAttr_Money); });
  page().f_RegClickEvent("BtnAddEnergy", this, [] { UITool::f_GetMore(eUserAttr_Energy); });
  uiEvents().f_AddListener(UIMessageDef::UI_UpdateSevenBtn, {this, &HomeButtons::showEvents});
  uiEvents().f_AddListener(UIMessageDef::UI_UpdateSevenBtn, {this, &HomeButtons::greet});
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_USERINFOR, {this, &HomeButtons::showEvents});
  for (const char* news : {MessageDef::TheNextDay, MessageDef::PlayerLvUpdate})
    gameEvents().f_AddListener(news, {this, &HomeButtons::showEvents});
  pools().m_SevenActivityTaskPool->f_GetOpenTime();
}

// The god of wealth comes by himself, once in a game.
void HomeButtons::greet() {
  constexpr int kGodOfWealth = 10;  // tab
  NewYearActivityPool& festival = *pools().m_NewYearActivityPool;
  const bool hasJustCome = pools().m_SevenActivityTaskPool->f_GetDay() < 2;  // he has enough to see
  if (hasJustCome || festival.m_bIsShowOnePage || festival.m_bMammonSendGiftIsGet() ||
      !festival.f_GetGift() || !page().f_IsOpen() || pools().m_GuidancePool->IsEnter())
    return;
  festival.m_bIsShowOnePage = true;  // also when the page fails
  UITool::f_GotoPage(page(), "NewYearActPage", kGodOfWealth);
}

void HomeButtons::onShow() {
  pools().m_NewYearActivityPool->f_MammonSendGiftNewInfo({{this, &HomeButtons::greet}, {}});
  pools().m_AwardPool->f_AwardCenter({this, &HomeButtons::showEvents});
  showEvents();
}

void HomeButtons::showEvents() {
  for (const HomeButton& button : kButtons) {
    if (const Handle<Node> lock = page().f_GetObject(button.name)->child("Locked")) {
      UITool::f_SetLock(*lock, button.page, button.tab);
      lock->parent()->get<Picture>()->grey(lock->active());
    }
    if (!button.isThere) continue;
    const Handle<Node> object = page().f_GetObject(button.name);
    object->active(button.isThere());
    if (const Handle<Layout> row = object->parent()->get<Layout>()) row->layOutSoon();
  }
}

void HomeButtons::open(const HomeButton& button) const {
  if (button.steps & Menus) page().OnContentReverseFinish();
  if (button.steps & Hold)
    UITool::f_GotoPage(page(), button.page, button.tab);
  else
    UITool::f_OpenPage(button.page, button.tab);
}

MainMenu& HomeButtons::page() const {
  return *node().getAbove<MainMenu>();
}
