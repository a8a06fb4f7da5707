/*
 * Runs an exchange of copies for one thing: a list for one side, a window for the other, and the
 * two choices with their price. Derived pages supply the list and the terms through f_GetList and
 * f_GetTerms. Picks from list or window go through f_Choose, which stores them, works out the
 * number to spend and redraws by UpdateGUI. OnExchange checks both sides and the price before it
 * sends, and OnExchanged prepares the choices for another round.
 */
#include "cards/exchange/exchange_page.h"

#include "engine/ui/label.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/have_num.h"
#include "tables/base/sc_pool.h"
#include "tables/equipment/treasure.h"
#include "tables/equipment/treasure_fragments.h"
#include "ui/lists/grid_util.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

using enum EM_ResourceType;

constexpr int kHave = 1194, kDestiny = 1203;
constexpr int kTooLittleOfBoth = 1198, kTooLittleSycee = 1199, kTooFewSouls = 1200;
constexpr int kLine = 164;  // of both lists, from one to the next

bool isRare(const ResourceCommonDT& thing) {
  constexpr int kRare[] = {1105, 1108, 1203, 1210, 1307, 1309, 1402, 1408};
  return thing.mResourceType == Card &&
         std::ranges::find(kRare, thing.mResourceId) != std::end(kRare);
}

// A new hero starts at the bottom; of a fragment one wants to know what its treasure gives.
std::string describe(const ResourceCommonDT& thing) {
  if (thing.mResourceType == Card)
    return formatted("Lv：1   {0}：0", CommonTools::f_GetTransLanguage(kDestiny));
  // A fragment leads to its treasure and that to its two starting attributes; a gap on the way
  // gives an empty note.
  const TreasureFragmentsDT* fragment = tables().m_TreasureFragmentsSC.f_GetSC(thing.mResourceId);
  const TreasureDT* treasure =
      fragment ? tables().m_TreasureSC.f_GetSC(fragment->iTreasureId) : nullptr;
  if (!treasure) return "";
  const auto property = [](int id, int value) {
    return formatted("{0}+{1}", UITool::f_GetProName(id), UITool::f_GetPercentagePro(id, value));
  };
  return property(treasure->iIntenProId1, treasure->iStartPro1) + "   " +
         property(treasure->iIntenProId2, treasure->iStartPro2);
}

void drawRow(Node& row, const ResourceCommonDT& thing, const std::string& note) {
  // The number is passed as 0, since the rows of the spent side write it in their note.
  UITool::f_SetItem(&row, {thing.mResourceType, thing.mResourceId, 0});
  setText(row, "Note", note);
  row.child("XiYouSprite")->active(isRare(thing));
}

// Heroes stand there themselves.
void drawSide(const Handle<Node>& side, const ResourceCommonDT& thing) {
  const bool isThere = thing.mResourceId != 0, isHero = thing.mResourceType == Card;
  const Handle<Node> point = side->child("Model"), cell = side->child("Cell");
  side->child("Nobody")->active(!isThere);
  cell->active(isThere && !isHero);
  // Goes before any new model, so that a changed choice does not leave two heroes on one spot and
  // a cleared one leaves none.
  UITool::f_DestroyRole(point);
  if (isThere && isHero) UITool::f_CreateRole(point, thing.mResourceId);
  if (isThere && !isHero) UITool::f_SetItem(cell, thing, UITool::EM_CommonItemShowType::Icon);
  const std::string count = thing.mResourceNum > 1 ? formatted(" x{0}", thing.mResourceNum) : "";
  setText(side, "Name",
          isThere ? UITool::f_GetImporentForName(thing.mImportant(), thing.mName()) + count : "");
}

bool canPay(const AwardList& costs) {
  const auto isShort = [&](EM_UserAttr money) {
    return std::ranges::any_of(costs, [&](const ResourceCommonDT& cost) {
      return cost.isSame(Money, money) && f_GetResourceHaveNum(Money, money) < cost.mResourceNum;
    });
  };
  const bool lacksSycee = isShort(eUserAttr_Sycee), lacksSouls = isShort(eUserAttr_GeneralSoul);
  if (!lacksSycee && !lacksSouls) return true;
  // By here at least one is lacking: no lack of souls means Sycee, and else Sycee decides between
  // the text for both and that for souls alone.
  UITool::Ui_Trip(!lacksSouls ? kTooLittleSycee : lacksSycee ? kTooLittleOfBoth : kTooFewSouls);
  return false;
}

}  // namespace

void ExchangePage::f_CustomAwake() {
  f_RegClickEvent("CardAlphe", this, [this] { f_GetObject("ChangeCardItem")->active(false); });
  f_RegClickEvent("BtnChange", this, &ExchangePage::OnExchange);
}

void ExchangePage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  UI_UPDATE({});
  // The view is reset on opening alone; UI_UPDATE and a new choice do not ask for it.
  list_.f_ResetView();
}

void ExchangePage::UI_UPDATE(const Arg& data) {
  f_GetObject("ChangeCardItem")->active(false);
  // Cleared before the base class has its turn, so that a redraw from there on finds no old
  // choices.
  sides_ = {};
  UIFramwork::UI_UPDATE(data);
}

void ExchangePage::UpdateGUI() {
  constexpr int kLines = 7;
  AwardList list = f_GetList();
  f_GetObject("NothingToGive")->active(list.empty());
  list_.f_Show(kLine, 1, 0, kLines, f_GetObject("ListParent"), f_GetObject("ExchangeItem"),
               std::move(list), rowOf(listed_),
               {this, [this](Node&, const ResourceCommonDT& thing) { f_Choose(listed_, thing); }});
  drawSide(f_GetObject("Spent"), chosen(Side::Spent));
  drawSide(f_GetObject("Gained"), chosen(Side::Gained));
  GridUtil::f_SetGridView(
      f_GetObject("Costs"), f_GetObject("Cost"), f_GetTerms().szCost,
      {[](Node& price, const ResourceCommonDT& cost) { UITool::f_SetPrice(&price, cost); }});
}

Callback<Node&, const ResourceCommonDT&> ExchangePage::rowOf(Side side) {
  if (side == Side::Gained)
    return {[](Node& row, const ResourceCommonDT& thing) { drawRow(row, thing, describe(thing)); }};
  return {[](Node& row, const ResourceCommonDT& thing) {
    drawRow(row, thing,
            CommonTools::f_GetTransLanguage(kHave) + std::to_string(thing.mResourceNum));
  }};
}

// What has been chosen for the other side may not go with something else from the list.
void ExchangePage::f_Choose(Side side, const ResourceCommonDT& thing) {
  if (side == listed_) sides_ = {};
  sides_[static_cast<std::size_t>(side)] = thing;
  ResourceCommonDT& spent = sides_[static_cast<std::size_t>(Side::Spent)];
  // The terms are asked for after the choice is stored, because a derived page may look them up by
  // the chosen thing, as CardChangePage does. The number of owned copies is replaced by the price:
  // 7 spare ones at a cost of 3 become 3, which is both shown and sent.
  if (spent.mResourceId != 0) spent.mResourceNum = f_GetTerms().iCost;
  UpdateGUI();
}

void ExchangePage::f_OpenWindow(AwardList others) {
  constexpr int kLines = 6, kColumn = 500;
  f_GetObject("ChangeCardItem")->active(true);
  window_.f_Show(kLine, 2, kColumn, kLines, f_GetObject("WindowParent"),
                 f_GetObject("ExchangeItem"), std::move(others), rowOf(other()),
                 {this, [this](Node&, const ResourceCommonDT& thing) {
                    f_GetObject("ChangeCardItem")->active(false);
                    f_Choose(other(), thing);
                  }});
  window_.f_ResetView();
}

void ExchangePage::OnExchange() {
  if (!isChosen(Side::Spent) || !isChosen(Side::Gained)) return UITool::Ui_Trip(nothingChosen_);
  if (!canPay(f_GetTerms().szCost)) return;
  Exchange::f_Send(chosen(Side::Spent), chosen(Side::Gained).mResourceId,
                   f_Wait({this, &ExchangePage::OnExchanged}));
}

void ExchangePage::OnExchanged() {
  // A copy, because f_Choose empties sides_ before it stores anything.
  const ResourceCommonDT gained = chosen(Side::Gained);
  // Choosing anew from the listed side drops both choices. A listed gain is put back so that it
  // can be had again, while the spent copies are gone; a listed source is replaced by an empty
  // thing, whose id 0 draws an empty side.
  f_Choose(listed_, listed_ == Side::Gained ? gained : ResourceCommonDT());
  if (gained.mResourceType == Card)
    UITool::f_GotoPage(*this, EquipSythesis{.things = {gained}});
  else
    ccUIManage::f_Open(GainAwardShowParam{{gained}});
}
