/*
 * Plans one patrol for each of the player's lands that is free, and sends all of them out after
 * one confirmation. Opening the page builds the plans from the pool; the buttons of a row only
 * change its plan, and each change draws the whole page and its costs anew. Nothing reaches the
 * server until the player confirms. Then the plans are sent one request after another, and the
 * page closes on success as well as on failure.
 */
#include "challenges/patrol/patrol_onekey_page.h"

#include "challenges/patrol/land/patrol_pickers.h"
#include "engine/ui/panel.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "ui/ask_in_turn.h"
#include "ui/lists/grid_util.h"
#include "ui/money.h"
#include "ui/painters.h"
#include "ui/popups/params.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table.
enum Text {
  NoLand = 918,
  NoHero = 919,
  Pay = 920,
  ToSetOut = 921,
  Title = 922,
  Yes = 923,
  No = 924,
  SetOut = 925,
  SetOutFailed = 926,
};

PatrolPool& pool() {
  return *pools().m_PatrolPool;
}

}  // namespace

void PatrolOnekeyPage::f_CustomAwake() {
  WindowPage::f_CustomAwake();
  f_RegClickEvent("BtnBeginPatrol", this, &PatrolOnekeyPage::f_BtnBeginPatrol);
  // A redraw from this event keeps what the player has chosen, since UpdateGUI reads the plans and
  // only UI_OPEN builds them.
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_USERINFOR, {this, &PatrolOnekeyPage::UpdateGUI});
}

void PatrolOnekeyPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // The page can be opened again, and plans left from the last time would stand beside the new
  // ones.
  onekeyDatas_.clear();
  // Without own lands in the pool the list stays empty, and f_BtnBeginPatrol answers with NoLand.
  if (const PatrolPool::Ref patrol = pool().m_SelfPatrolDt()) {
    // The hero who patrolled there last is proposed again; a card id of 0 leaves the plan without
    // one until the player chooses.
    for (const PatrolLandNode& land : patrol->m_PatrolLands)
      if (land.m_State == EM_PatrolState::CanPatrol)
        onekeyDatas_.push_back(std::make_shared<PatrolOnekeyData>(PatrolOnekeyData{
            land.m_Template, land.m_iCardId, PatrolPool::f_GetUsualPatrolType(land)}));
  }
  UpdateGUI();
  f_GetObject<ScrollView>("OnekeyScrollView")->reset();
}

void PatrolOnekeyPage::UpdateGUI() {
  GridUtil::f_SetGridView(f_GetObject("OnekeyItemParent"), f_GetObject("OnekeyItem"), onekeyDatas_,
                          {this, &PatrolOnekeyPage::f_OnLand});
  GridUtil::f_SetGridView(
      f_GetObject("CostItemParent"), f_GetObject("CostItem"), f_GetCosts(),
      {[](Node& price, const ResourceCommonDT& cost) { UITool::f_SetPrice(&price, cost); }});
}

// --- What is planned ---

void PatrolOnekeyPage::f_OnLand(Node& row, const Land& land) {
  // The handlers hold the shared plan itself, not the row or an index, so a click changes the
  // right plan even after the rows are filled anew.
  const auto bind = [&](const char* button, void (PatrolOnekeyPage::*handler)(const Land&)) {
    f_RegClickEvent(row.child(button), this, [this, handler, land] { (this->*handler)(land); });
  };
  bind("Card", &PatrolOnekeyPage::f_BtnSelect);
  bind("BtnSelect", &PatrolOnekeyPage::f_BtnSelect);
  bind("BtnSelectTime", &PatrolOnekeyPage::f_BtnSelectTime);
  bind("BtnSelectType", &PatrolOnekeyPage::f_BtnSelectType);
  const bool hasCard = land->m_iCardId != 0;
  const PatrolTypeDT* type = land->m_PatrolTypeDT;
  setText(row, "LandName", land->m_PatrolLandDT->szName);
  row.child("Card")->active(hasCard);
  if (hasCard) UITool::f_SetItem(row.child("Card"), {EM_ResourceType::Card, land->m_iCardId, 0});
  row.child("TipDesc")->active(!hasCard);
  row.child("BtnDown")->active(hasCard);
  row.find("BtnSelectTime/Label")
      ->get<Label>()
      ->text(type ? formatted("巡逻{0}小时", type->iTime) : "");
  row.find("BtnSelectType/Label")->get<Label>()->text(type ? type->szDes : RowText());
  f_RegClickEvent(row.child("BtnDown"), this, [this, land] {
    land->m_iCardId = 0;
    UpdateGUI();
  });
}

void PatrolOnekeyPage::f_BtnSelect(const Land& land) {
  // Heroes in lands that are not free count by the land, those in free lands by the plan. If a
  // free land remembers card 7 but its plan now says 9, then 9 is taken and 7 can be chosen again,
  // unless another land or plan has him.
  std::set<int> away;
  for (const PatrolLandNode& one : pool().m_SelfPatrolDt()->m_PatrolLands)
    if (one.m_State != EM_PatrolState::CanPatrol) away.insert(one.m_iCardId);
  for (const auto& one : onekeyDatas_) away.insert(one->m_iCardId);
  const auto choose = [this, land](int card) {
    land->m_iCardId = card;
    UpdateGUI();
  };
  ccUIManage::f_Open(PatrolSelectCardParam{away, {this, choose}});
}

void PatrolOnekeyPage::f_BtnSelectType(const Land& land) {
  const auto choose = [this, land](EM_PatrolType type) {
    // The hours are kept if the new type has a row with them; otherwise the last row of that type
    // is taken. Without a type so far, 0 hours are looked for. The table needs at least one row
    // for each type on offer.
    const int hours = land->m_PatrolTypeDT ? land->m_PatrolTypeDT->iTime : 0;
    const PatrolTypeDT* row = PatrolPool::f_GetPatrolTypeByTypeAndTime(type, hours);
    land->m_PatrolTypeDT = row ? row : PatrolPool::f_GetPatrolTypeByType(type).back();
    UpdateGUI();
  };
  ccUIManage::f_Open(PatrolSelectTypeParam{{this, choose}});
}

void PatrolOnekeyPage::f_BtnSelectTime(const Land& land) {
  if (!land->m_PatrolTypeDT) return;
  const EM_PatrolType type{land->m_PatrolTypeDT->iType};
  const auto choose = [this, land, type](int hours) {
    // No row for these hours gives null: the labels go empty, the plan costs nothing, and
    // f_BtnBeginPatrol refuses to start.
    land->m_PatrolTypeDT = PatrolPool::f_GetPatrolTypeByTypeAndTime(type, hours);
    UpdateGUI();
  };
  ccUIManage::f_Open(PatrolSelectTimeParam{type, {this, choose}});
}

AwardList PatrolOnekeyPage::f_GetCosts() const {
  AwardList costs;
  for (const auto& land : onekeyDatas_) {
    // A plan without a type has no price yet. One without a hero is counted all the same, so the
    // sum shows what the full plan will cost.
    if (!land->m_PatrolTypeDT) continue;
    const ResourceCommonDT cost =
        moneyOf(land->m_PatrolTypeDT->iCoinId, land->m_PatrolTypeDT->iCoinNum);
    addAward(costs, cost.mResourceType, cost.mResourceId, cost.mResourceNum);
  }
  return costs;
}

// --- Off they go ---

void PatrolOnekeyPage::f_BtnBeginPatrol() {
  if (onekeyDatas_.empty()) {
    UI_CLOSE();
    return UITool::Ui_Trip(NoLand);
  }
  // One incomplete plan holds back all of them. f_BeginPatrol relies on this check, as it
  // dereferences the type of each plan.
  for (const auto& land : onekeyDatas_)
    if (land->m_iCardId == 0 || !land->m_PatrolTypeDT) return UITool::Ui_Trip(NoHero);
  const AwardList costs = f_GetCosts();
  if (!UITool::f_IsEnough(costs)) return;

  const auto text = [](int id) { return CommonTools::f_GetTransLanguage(id); };
  // The address tells the first cost from the others, so only later ones get the joining word: 10
  // of A and 5 of B read "AX10和BX5", between the texts Pay and ToSetOut.
  std::string question = text(Pay);
  for (const ResourceCommonDT& cost : costs)
    question += formatted("{0}{1}X{2}", &cost == &costs.front() ? "" : "和", cost.mName(),
                          cost.mResourceNum);
  ccUIManage::f_Open(PopupMenuParams{.mTitle = text(Title),
                                     .mContent = question + text(ToSetOut),
                                     .mBtn1Label = text(Yes),
                                     .mBtn1ClickHandle = {this, &PatrolOnekeyPage::f_BeginPatrol},
                                     .mBtn2Label = text(No)});
}

// Those who set out before one is refused are on their way.
void PatrolOnekeyPage::f_BeginPatrol() {
  // Shared by the steps and the failure handler: each step writes its land id before it asks, so
  // on failure this names the land that was refused.
  const auto asked = std::make_shared<int>(0);
  std::vector<RequestStep> steps;
  for (const auto& land : onekeyDatas_)
    steps.push_back([land, asked](SocketCallbackDT callbacks) {
      *asked = land->m_PatrolLandDT->iId;
      pool().f_PatrolBegin(*asked, land->m_iCardId, *land->m_PatrolTypeDT, std::move(callbacks));
    });
  const auto succeed = [this] {
    UITool::Ui_Trip(SetOut);
    UI_CLOSE();
  };
  const auto fail = [this, asked](const Arg& code) {
    UITool::UI_ShowFailContent(
        CommonTools::f_GetTransLanguage(SetOutFailed, *asked, UITool::f_GetReason(code.toInt())));
    UI_CLOSE();
  };
  f_AskInTurn(std::move(steps), f_Wait({this, succeed}, {this, fail}));
}
