/*
 * Lets the player fill places with other treasures, previews the level they lead to, and feeds
 * them to the treasure of the page. tmpTrea_ holds the choice; it is filled one place at a time
 * through the list, or all at once by the automatic choice, and every change goes through
 * UpdateGUI. The button checks the needs, asks once more if something precious is among the food,
 * and sends the ids. When the reply comes, OnFed compares the level with the one noted before
 * sending and tells the gains.
 */
#include "equipment/manage/treasure_inten_tab.h"

#include "engine/ui/label.h"
#include "equipment/gear_levels.h"
#include "framework/ui/ui_manage.h"
#include "ui/needs.h"
#include "ui/painters.h"
#include "ui/popups/params.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

using enum EM_ResourceType;

// Texts of the translation table.
constexpr int kNumber = 1786, kNothingToAdd = 1787, kNothingToFeed = 1788;
constexpr int kTop = 1794, kNoMoney = 1795, kNothingChosen = 1796;
constexpr int kHint = 1797, kIsPrecious = 1798, kYes = 1799, kNo = 1800, kRisen = 1801,
              kFailed = 1802;

}  // namespace

void TreasureIntenTab::f_CustomAwake() {
  const std::vector<Handle<Node>> places = f_GetObject("Intensify_Item")->children();
  // The index of the child is the index into tmpTrea_ that OnPlace remembers, so the scene must
  // not hold more places than FoodPlaces does: OnChoose would throw on a larger one.
  for (int i = 0; i < std::ssize(places); ++i)
    f_RegClickEvent(places[i]->child("Touch"), this, &TreasureIntenTab::OnPlace, i);
  f_RegClickEvent("Intensify_AutoAdd", this, &TreasureIntenTab::Intensify_AutoAdd);
  f_RegClickEvent("Intensify_Butten", this, &TreasureIntenTab::Intensify_Butten);
  f_RegClickEvent("UpSelection_Close", this, [this] { f_GetObject("UpSelection")->active(false); });
}

void TreasureIntenTab::f_Stop() {
  TreasureTab::f_Stop();
  // Food is chosen for one treasure, so the choice is not kept when the tab stops.
  tmpTrea_ = {};
  f_GetObject("UpSelection")->active(false);
}

// Where the chosen ones lead, or the next level while there are none.
void TreasureIntenTab::UpdateGUI() {
  const TreasureDT& row = *treasure().m_TreasureDT();
  const LevelNeed need = f_GetTreasureIntenNeed(row.iImportant);
  const int level = treasure().m_lvIntensify;
  const LevelReached reached =
      f_WalkUp({level, treasure().m_ExpIntensify}, f_GetFoodExp(tmpTrea_), need);
  // A need of 0 marks the highest level; the steps then show no next value.
  const bool isTop = need(level) == 0;
  // With food chosen this can still be the present level, if the food does not fill it. At level
  // 5, food that reaches 8 shows three times the gain per level; without food, next is 6 and the
  // gain is shown once.
  const int next = tmpTrea_ == FoodPlaces{} ? level + 1 : reached.level;
  const auto [first, second] = treasure().f_GetTreasurePro();
  std::vector<Step> steps = {
      {"强化等级", std::to_string(level), isTop ? "" : std::to_string(next)},
      f_GetStep(row.iIntenProId1, first, row.iAddPro1 * (next - level), !isTop)};
  if (row.iIntenProId2 != 0)
    steps.push_back(f_GetStep(row.iIntenProId2, second, row.iAddPro2 * (next - level), !isTop));
  f_ShowSteps("Intensify_Steps", steps);
  f_ShowProgress("Intensify_Exp", reached, need);
  showFood();
}

// --- The places ---

void TreasureIntenTab::showFood() {
  const Handle<Node> places = f_GetObject("Intensify_Item");
  for (std::size_t i = 0; i < tmpTrea_.size(); ++i) {
    const Handle<Node> cell = places->child(static_cast<int>(i))->child("Item");
    cell->active(tmpTrea_[i] != nullptr);
    if (tmpTrea_[i]) UITool::f_SetItem(cell, {Treasure, tmpTrea_[i]->m_iTempleteId(), 0});
  }
  // Feeding costs as much money as it brings experience: food worth 500 costs 500.
  UITool::f_SetPrice(f_GetObject("Intensify_Consume"),
                     {Money, eUserAttr_Money, f_GetFoodExp(tmpTrea_)});
}

void TreasureIntenTab::OnPlace(Node&, const Arg& place) {
  constexpr int kLine = 150, kInLine = 1, kColumn = 800, kLines = 6;
  place_ = place.toInt();
  std::vector<TreasurePool::Ref> food = f_GetTreasureFood(treasure(), tmpTrea_);
  if (food.empty()) return UITool::Ui_Trip(kNothingToFeed);
  f_GetObject("UpSelection")->active(true);
  foods_.f_Show(kLine, kInLine, kColumn, kLines, f_GetObject("DogFoodParent"),
                f_GetObject("DogFoodItem"), std::move(food), {this, &TreasureIntenTab::OnFood},
                {this, &TreasureIntenTab::OnChoose});
  foods_.f_ResetView();
}

void TreasureIntenTab::OnFood(Node& row, const TreasurePool::Ref& food) {
  // What already lies in the places is taken off, so one stack is not counted twice.
  const int left = f_GetFoodLeft(food, tmpTrea_);
  UITool::f_SetItem(row.child("Cell"), {Treasure, food->m_iTempleteId(), 0});
  setText(row, "DogFoodNum", left > 1 ? CommonTools::f_GetTransLanguage(kNumber, left) : "");
  setText(row, "DogFoodExp", std::to_string(food->m_TreasureDT()->iExp));
}

void TreasureIntenTab::OnChoose(Node&, const TreasurePool::Ref& food) {
  tmpTrea_.at(place_) = food;
  f_GetObject("UpSelection")->active(false);
  UpdateGUI();
}

void TreasureIntenTab::Intensify_AutoAdd() {
  tmpTrea_ = f_ChooseTreasureFood(treasure());
  // Only the first place is looked at, which relies on the automatic choice filling the places
  // from the front.
  if (!tmpTrea_.front()) UITool::Ui_Trip(kNothingToAdd);
  UpdateGUI();
}

// --- Feeding ---

void TreasureIntenTab::Intensify_Butten() {
  const bool isTop =
      f_GetTreasureIntenNeed(treasure().m_TreasureDT()->iImportant)(treasure().m_lvIntensify) == 0;
  const int exp = f_GetFoodExp(tmpTrea_);
  // With empty places exp is 0 and the price is 0 as well, so money cannot stop the feeding; the
  // last need does.
  if (!UITool::f_HasAll(page(), {{.isMet = !isTop, .tip = kTop},
                                 UITool::f_Cost({Money, eUserAttr_Money, exp}, kNoMoney),
                                 {.isMet = exp > 0, .tip = kNothingChosen}}))
    return;
  // Places may be null, so each is tested before it is looked into.
  const bool isPrecious = std::ranges::any_of(
      tmpTrea_, [](const TreasurePool::Ref& food) { return food && f_IsPrecious(*food); });
  if (!isPrecious) return f_Feed();
  const auto text = [](int id) { return CommonTools::f_GetTransLanguage(id); };
  ccUIManage::f_Open(PopupMenuParams{.mTitle = text(kHint),
                                     .mContent = text(kIsPrecious),
                                     .mBtn1Label = text(kYes),
                                     .mBtn1ClickHandle = {this, &TreasureIntenTab::f_Feed},
                                     .mBtn2Label = text(kNo)});
}

void TreasureIntenTab::f_Feed() {
  TreasureFood food;
  // Each id keeps the index of its place, and an empty place leaves the entry at its default.
  for (std::size_t i = 0; i < tmpTrea_.size(); ++i)
    if (tmpTrea_[i]) food.ids[i] = tmpTrea_[i]->iId();
  // Emptied only after the ids are copied, and before the reply: after a refusal the player has to
  // choose again.
  tmpTrea_ = {};
  const auto refused = [](const Arg& code) {
    UITool::Ui_Trip(kFailed, UITool::f_GetError(code.toInt()));
  };
  // The level is captured now, because the treasure will already have the new one when OnFed runs.
  pools().m_TreasurePool->f_Intensify(
      treasure().iId(), food,
      f_Wait({this, [this, level = treasure().m_lvIntensify] { OnFed(level); }}, {this, refused}));
}

void TreasureIntenTab::OnFed(int levelBefore) {
  const TreasureDT& row = *treasure().m_TreasureDT();
  // Can be 0 when the food filled only part of a level; the gains are then 0 too. From 5 to 8 it
  // is 3, and each property gains three times its step.
  const int levels = treasure().m_lvIntensify - levelBefore;
  page().f_Celebrate("zr_fabaoqianghua_01", AudioEffectType::TreasureInten);
  page().UpdateHead();
  f_TellGains(
      {CommonTools::f_GetTransLanguage(kRisen)},
      {{row.iIntenProId1, row.iAddPro1 * levels}, {row.iIntenProId2, row.iAddPro2 * levels}});
}
