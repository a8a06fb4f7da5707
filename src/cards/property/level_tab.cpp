/*
 * Raises the hero with stones of experience and shows which ones a raise takes. UI_CardUp limits
 * the levels, has the stones planned, shows the plan and checks the silver before SendUp asks for
 * it. While isBusy_ is set, further clicks are ignored and a redraw leaves the stones in their
 * places, because UpSucceed still needs them for its effect. The level and attributes from before
 * the request are kept to tell the gains.
 */
#include "cards/property/level_tab.h"

#include "playerdata/user_data_unit.h"
#include "tables/game/base_goods.h"
#include "ui/needs.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

using enum EM_ResourceType;

constexpr int kStone = 116;  // the plainest of them
constexpr float kEffectLife = 3;

// Texts of the translation table.
constexpr int kTeaches = 108, kPlayerTooLow = 109, kTop = 123, kRaised = 130, kLevels = 131,
              kFailed = 136, kNoMoney = 137;

}  // namespace

void LevelTab::f_CustomAwake() {
  constexpr int kOne = 1, kFive = 5;
  // Both buttons share one handler; the number registered here reaches it as the wanted levels.
  f_RegClickEvent("AddExp", this, &LevelTab::UI_CardUp, kOne);
  f_RegClickEvent("Up5", this, &LevelTab::UI_CardUp, kFive);
  for (const Handle<Node>& place : f_GetObject("Food")->children())
    f_RegClickEvent(place->child("Touch"), this, &LevelTab::UI_ShowStones);
  f_RegClickEvent("ExitSeleBtn", this, [this] { f_GetObject("Select")->active(false); });
}

void LevelTab::UpdateGUI() {
  // A need of 0 marks the highest level, where the means of raising give way to the text.
  const bool canRise = card().CountNeedExp(card().m_iLv) > 0;
  f_GetObject("Raising")->active(canRise);
  f_GetObject("Top")->active(!canRise);
  f_SetText("Top", CommonTools::f_GetTransLanguage(kTop));
  // During a raise the places must stay filled, since CreateUpGoodsEffect looks at them to know
  // where to put light.
  if (!isBusy_) UI_Empty();
}

void LevelTab::f_Stop() {
  CardTab::f_Stop();
  f_GetObject("Select")->active(false);
}

// --- The stones ---

void LevelTab::UI_Empty() {
  showFood({});
  for (const char* label : {"NeedGold", "Last_Lv", "Learns"}) f_SetText(label, "");
}

// Also when he can't pay for it: he sees how much it is.
void LevelTab::showPlan(const CardFoodPlan& plan) {
  showFood(plan);
  const int levels = f_GetLevelsGained(card(), plan.exp);
  // Stones that don't suffice for a whole level leave this empty instead of showing +0.
  f_SetText("Last_Lv", levels > 0 ? formatted("+{0}", levels) : "");
  f_SetText("Learns", CommonTools::f_GetTransLanguage(kTeaches) + std::to_string(plan.exp));
  // Each point of experience costs one silver, so the same number serves as price here and in the
  // check of UI_CardUp.
  f_SetText("NeedGold", f_GetSilverCost(plan.exp));
}

void LevelTab::showFood(const CardFoodPlan& plan) {
  const Handle<Node> places = f_GetObject("Food");
  // Goes over the places, not the stacks: with two stacks the first two places are filled and the
  // others are hidden.
  for (int i = 0; i < places->childCount(); ++i) {
    const Handle<Node> cell = places->child(i)->child("Item");
    const bool isTaken = i < std::ssize(plan.stacks);
    cell->active(isTaken);
    if (!isTaken) continue;
    const auto& [goods, num] = plan.stacks[static_cast<std::size_t>(i)];
    UITool::f_SetItem(cell, {Good, goods->m_iTempleteId(), num});
  }
}

// Where they lay there is light for a moment.
void LevelTab::CreateUpGoodsEffect() {
  // Has to run before UI_Empty, which hides the items that mark the used places.
  for (const Handle<Node>& place : f_GetObject("Food")->children())
    if (place->child("Item")->active())
      UITool::f_CreateEffect(place, "kapai_kpsj_02", {.life = kEffectLife});
  UI_Empty();
}

// What the player has of them.
void LevelTab::UI_ShowStones() {
  AwardList stones;
  for (const auto& goods : f_GetCardFood())
    stones.emplace_back(Good, goods->m_iTempleteId(), goods->m_iNum);
  // With nothing to choose from, the player is shown where to find stones instead of an empty
  // list.
  if (stones.empty()) return UITool::f_ShowWays(page(), Good, kStone);
  UITool::f_SetItems(f_GetObject("Stones"), stones);
  f_GetObject("Select")->active(true);
}

// --- Raising him ---

// Nobody gets above the player.
void LevelTab::UI_CardUp(Node&, const Arg& wanted) {
  if (isBusy_) return;
  // For a player at 30 and a hero at 27, the button for five plans 3 levels; at 30 nothing is left
  // and only the tip appears.
  const int levelsLeft = pools().m_UserData->f_GetProperty(eUserAttr_Level) - card().m_iLv;
  const int levels = std::min(wanted.toInt(), levelsLeft);
  if (levels <= 0) return UITool::Ui_Trip(kPlayerTooLow);
  f_GetObject("Select")->active(false);  // the places below it show what is used
  // He may know enough already.
  if (card().m_iExp >= card().CountNeedExp(card().m_iLv)) return SendUp({});
  const CardFoodPlan plan = f_PlanCardFood(card(), levels);
  // An empty plan means that no stone can be used, so the ways to get some are shown.
  if (plan.stacks.empty()) return UITool::f_ShowWays(page(), Good, kStone);
  showPlan(plan);
  if (!UITool::f_HasAll(page(), {UITool::f_Cost({Money, eUserAttr_Money, plan.exp}, kNoMoney)}))
    return;
  SendUp(plan);
}

// Also called with an empty plan, when his experience is already enough for the next level.
void LevelTab::SendUp(const CardFoodPlan& plan) {
  isBusy_ = true;
  levelBefore_ = card().m_iLv;
  // Copied before the request, because UpSucceed refreshes the page before it compares.
  before_ = page().Pro();
  pools().m_CardPool->f_LevelUp(
      card().iId(), plan.f_GetFoods(),
      f_Wait({this, &LevelTab::UpSucceed}, {this, [this](const Arg& code) {
                                              isBusy_ = false;
                                              UITool::Ui_Trip(kFailed,
                                                              UITool::f_GetReason(code.toInt()));
                                            }}));
}

void LevelTab::UpSucceed() {
  constexpr double kStonesGo = 0.21, kOver = 2;  // seconds
  page().f_Celebrate("kapai_kpsj_01", AudioEffectType::CardUpLevel);
  page().UpdateCard();
  // The light comes while isBusy_ is still set, which is released only at 2 seconds; until then
  // UI_CardUp does nothing.
  after(kStonesGo, {this, &LevelTab::CreateUpGoodsEffect});
  after(kOver, {this, [this] { isBusy_ = false; }});
  const int gained = card().m_iLv - levelBefore_;
  // Experience may have grown without a level, and then there are no gains to tell. From 10 to 12
  // the message names 2.
  if (gained <= 0) return;
  f_TellGains({CommonTools::f_GetTransLanguage(kRaised) + std::to_string(gained) +
               CommonTools::f_GetTransLanguage(kLevels)},
              f_GetGrowth(before_, page().Pro()));
}
