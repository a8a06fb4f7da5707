/*
 * Shows one army, counts down to its flight and starts attacks on it. UpdateParticylars() is the
 * way in: it fetches the army into tRebelArmy_, draws it and opens the panel. Drawing, the timer
 * and both attack buttons then read that same army without a null check, so it has to be found
 * first. Prices and remaining time are refreshed by the timer, the rest by draw().
 */
#include "challenges/rebels/rebel_details_panel.h"

#include "battle/fight.h"
#include "challenges/rebels/rebel_rules.h"
#include "dungeon/dungeon_pool.h"
#include "framework/game/events.h"
#include "framework/util/math.h"
#include "framework/util/message_box.h"
#include "playerdata/data_pool.h"
#include "playerdata/general_player_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/util/common_tools.h"
#include "ui/money.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table.
enum Text {
  FoundBy = 966,
  IsGone = 969,
  Hp = 970,
  HasFled = 971,
  Fled = 980,
  TooLate = 981,
  IsKilled = 984,
  AttackFailed = 990,
};

RebelArmyPool& pool() {
  return *pools().m_RebelArmyPool;
}

// Reads the server's clock on every call, so the price checked at a click is that of the moment,
// not the one last drawn.
ResourceCommonDT costOf(bool isAllOut) {
  return moneyOf(eUserAttr_CrusadeToken,
                 RebelRules::f_GetCost(isAllOut, BaseSocket::f_GetServerTime()));
}

// In tens of thousands, what is left and all of it; the first one in the precision of old.
std::string writeHp(const RebelArmyPoolDT& rebel) {
  // hpPercent is a whole number up to a hundred, and both results lose their fraction. With
  // 1,234,567 in all and 50 percent left, the text gets 61 and 123.
  constexpr float kPercent = 0.01F, kUnit = 0.0001F;
  const int64_t full = RebelRules::f_GetHp(rebel.m_Color, rebel.m_RevelLv);
  const float left =
      static_cast<float>(full) * (static_cast<float>(rebel.hpPercent) * kPercent) * kUnit;
  return CommonTools::f_GetTransLanguage(Hp, static_cast<int64_t>(left), full / 10'000);
}

}  // namespace

void RebelDetailsPanel::f_Init(UIFramwork& parentUI) {
  SubPanelBase::f_Init(parentUI);
  for (const char* button : {"Btn_ClosePar", "Btn_ClosePar2"})
    f_RegClickEvent(parentUI.f_GetObject(button), this, [this] { f_Close(); });
  f_RegClickEvent(Btn_Common, this, [this] { CrusadeRebel(false); });
  f_RegClickEvent(Btn_AllOut, this, [this] { CrusadeRebel(true); });
  f_RegClickEvent(Btn_Share, this, &RebelDetailsPanel::Share);
  f_RegClickEvent(CresadeAdd, this, [] { UITool::f_GetMore(eUserAttr_CrusadeToken); });
}

void RebelDetailsPanel::f_RegEvent() {
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_USERINFOR, {this, &RebelDetailsPanel::draw});
  // The id is kept so that f_UnregEvent() can stop the timer, which would otherwise go on updating
  // a closed panel.
  countdown_ = every(1, 1, {this, &RebelDetailsPanel::f_UpdateTime});
}

void RebelDetailsPanel::f_UnregEvent() {
  uiEvents().f_RemoveListener(UIMessageDef::UI_UPDATE_USERINFOR, {this, &RebelDetailsPanel::draw});
  cancel(countdown_);
}

// An army is looked up by the player who discovered it. One that is gone leaves the panel
// unopened, whereas one that has fled is announced and still shown.
void RebelDetailsPanel::UpdateParticylars(int64_t discovererId) {
  tRebelArmy_ = pool().f_GetForId(discovererId);
  if (!tRebelArmy_) return UITool::Ui_Trip(IsGone);
  if (tRebelArmy_->hasFled()) UITool::Ui_Trip(HasFled);
  // Without a hero in the tables an empty look is used.
  const CardDT* hero = RebelRules::f_GetHero(tRebelArmy_->ITempleteId);
  UITool::f_CreateRole(ArmyPos, hero ? HeroLook::ofCard(*hero) : HeroLook());
  draw();
  f_Open();
}

void RebelDetailsPanel::draw() {
  const RebelArmyPoolDT& rebel = *tRebelArmy_;
  ArmyName->text(RebelRules::f_GetName(rebel.ITempleteId, rebel.m_Color));
  Particulars_Lv->text(std::to_string(rebel.m_RevelLv));
  Finder->text(CommonTools::f_GetTransLanguage(
      FoundBy, pools().m_GeneralPlayerPool->f_GetName(rebel.iId())));
  Particulars_Hp->text(writeHp(rebel));
  HpSlider->value(static_cast<float>(rebel.hpPercent) / 100);
  const int tokens = pools().m_UserData->f_GetProperty(eUserAttr_CrusadeToken);
  // Red from zero tokens on, as even the cheapest attack costs one.
  CresadeNum->text(
      formatted(tokens < 1 ? "[ff0000]{0}/{1}[-]" : "{0}/{1}", tokens, RebelArmyPool::kMostTokens));
  // Only the discoverer can call for help, and only while the state says he has not done so.
  Btn_Share->active(rebel.iId() == session().m_iUserId && pool().tRebelInit().isShare == 0);
  f_UpdateTime();
}

// The price of going all out depends on the hour.
void RebelDetailsPanel::f_UpdateTime() {
  const RebelArmyPoolDT& rebel = *tRebelArmy_;
  UITool::f_SetPrice(CommonNum, costOf(false));
  UITool::f_SetPrice(AllOutNum, costOf(true));
  // Seconds until the army flees; at zero it already counts as fled.
  const int64_t left = rebel.m_EndTime - BaseSocket::f_GetServerTime();
  Particulars_Time->text(left > 0 ? ccMath::f_Time_Int2String(ccMath::f_ToInt(left), true)
                                  : CommonTools::f_GetTransLanguage(Fled));
  // The timer keeps running after the flight, so the parent is redrawn only when f_Delete()
  // reports true. The panel itself goes on showing the army through tRebelArmy_.
  if (left <= 0 && pool().f_Delete(rebel.iId())) mParentUI->UpdateGUI();
}

// Nothing is said of a refusal, but what has led to it is shown: others fight him too.
void RebelDetailsPanel::CrusadeRebel(bool isAllOut) {
  // Only the first obstacle ends the attempt: flight comes before the price, and the price before
  // the army's death. The army may have changed since the panel was drawn, so the buttons alone
  // decide nothing.
  if (tRebelArmy_->hasFled()) return UITool::Ui_Trip(TooLate);
  if (!UITool::f_IsEnough(costOf(isAllOut))) return;
  if (tRebelArmy_->isKilled()) return UITool::Ui_Trip(IsKilled);
  const auto onFail = [](const Arg& code) {
    MessageBox::DEBUG("{0}{1}", CommonTools::f_GetTransLanguage(AttackFailed), code.toInt());
    pool().f_CrusadeRebelList({});
  };
  const DungeonTollgatePoolDT* stage =
      pools().m_DungeonPool->f_GetTollgatePoolDTByType(EM_Fight_Enum::eFight_CrusadeRebel);
  // Without a stage for this kind of fight, a configuration holding just the kind is used.
  const BattleCommonConfig fight =
      stage ? stage->f_GetFight() : BattleCommonConfig{EM_Fight_Enum::eFight_CrusadeRebel};
  pool().CR_CrusadeRebel(tRebelArmy_->iId(), isAllOut, f_Fight(*mParentUI, fight, {this, onFail}));
}

// The message waits for the server's answer. The button disappears at the next draw() that finds
// isShare set.
void RebelDetailsPanel::Share() {
  const auto tell = [] { UITool::Ui_Trip("已分享，好友会前来助战"); };
  pool().f_CrusadeRebelShare(mParentUI->f_Wait({this, tell}));
}
