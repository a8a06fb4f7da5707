/*
 * Lists the dresses and lets the leader, the hero in the main formation position, put one on or
 * take it off. A click on a row stores its id and rebuilds the list, and the row painter derives
 * from that id which buttons to show. Putting on goes out as a chain of requests, first the
 * unequips and then the equip. The answer brings a tip and a page with the change in properties.
 * The model is created again when the leader's figure has changed.
 */
#include "player/dress_panel.h"

#include "cards/card_pool.h"
#include "engine/ui/label.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "team/team_pool.h"
#include "ui/ask_in_turn.h"
#include "ui/lists/grid_util.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/tips/add_pro_trip_page.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table.
constexpr int kIsOn = 1243, kPutOnFailed = 1244, kIsOff = 1245, kTakeOffFailed = 1246;

// The result may be empty, so callers test it before they use it.
CardPool::Ref leader() {
  return pools().m_TeamPool->f_GetFormationPosCardPoolDT(eFormationPos_Main);
}

// A dress carries the id of the hero who wears it. One worn by some other hero counts as not worn
// here, and so does each dress while there is no leader.
bool isWorn(const FanshionableDressPoolDT& dress) {
  const CardPool::Ref hero = leader();
  return hero && dress.m_iCaridId == hero->iId();
}

// What it does for its hero.
RoleProperty bonusOf(const FashionableDressDT& dress) {
  RoleProperty property;
  addGains(property,
           {{dress.iPropertyId1, dress.iPropertyNum1}, {dress.iPropertyId2, dress.iPropertyNum2}});
  return property;
}

// The line break goes before each gain but the first, so the text neither starts nor ends with
// one. No gains give an empty string.
std::string textOf(const std::vector<PropertyGain>& gains) {
  std::string text;
  for (const auto& [property, value] : gains)
    text += formatted("{0}{1}+{2}", text.empty() ? "" : "\n", UITool::f_GetProName(property),
                      UITool::f_GetPercentagePro(property, value));
  return text;
}

// With what the hero has gained, and what he has lost.
void tell(int text, const RoleProperty& before, const RoleProperty& after) {
  UITool::Ui_Trip(text);
  // The difference is taken both ways, and the second one is negated so that losses show as minus.
  // With 50 of a property before and 30 after, before - after holds 20, which is stored as -20.
  std::vector<PropertyGain> changes = gainsOf(after - before);
  for (const auto& [property, value] : gainsOf(before - after))
    changes.push_back({property, -value});
  constexpr Vec2 kOverTheFigure{-356, -80};
  ccUIManage::f_Open(AddProTripPageParam{std::move(changes), kOverTheFigure});
}

}  // namespace

void DressPanel::f_Init(UIFramwork& parentUI) {
  SubPanelBase::f_Init(parentUI);
  // RenamePage broadcasts this event too, so the list is also rebuilt after a new name.
  uiEvents().f_AddListener(UIMessageDef::UI_UPDATE_MODELINFOR, {this, &DressPanel::InitFashion});
}

void DressPanel::f_Open() {
  SubPanelBase::f_Open();
  // Drops an earlier choice by going back to 0, the starting value of selectFashionId_, and fills
  // the list through InitFashion.
  OnFashionClick(0);
}

void DressPanel::InitFashion() {
  const auto& dresses = pools().m_FanshionableDressPool->f_GetAll();
  GridUtil::f_SetGridView(mParentUI->f_GetObject("FashionItemParent"),
                          mParentUI->f_GetObject("FashionItem"), dresses,
                          {this, &DressPanel::OnFashionUpdate});
  mParentUI->f_GetObject("LabelNoFashion")->active(dresses.empty());
  showHero();
}

void DressPanel::showHero() {
  const CardPool::Ref hero = leader();
  const HeroLook look = hero ? HeroLook(*hero) : HeroLook();
  // Stores the new figure and compares the old one in a single step, so a rebuild of the list
  // alone does not create the model again.
  if (std::exchange(figure_, look.figure) != look.figure)
    UITool::f_CreateRole(mParentUI->f_GetObject("FashionModel"), look);
}

void DressPanel::OnFashionUpdate(Node& row, const Dress& dress) {
  const FashionableDressDT& kind = *dress->m_FashionableDressDT();
  const bool isChosen = dress->iId() == selectFashionId_;
  UITool::f_SetItem(row.child("Cell"), {EM_ResourceType::Fashion, kind.iId, 1},
                    UITool::EM_CommonItemShowType::Icon);
  setText(row, "Name", UITool::f_GetImporentForName(kind.iImportant, kind.szName));
  setText(row, "Gains", textOf(gainsOf(bonusOf(kind))));
  row.child("Chosen")->active(isChosen);
  // At most one of these three shows: a chosen row gets the button that fits its state, a worn row
  // that is not chosen gets the mark, and other rows get nothing.
  row.child("HasEquip")->active(!isChosen && isWorn(*dress));
  row.child("BtnEquip")->active(isChosen && !isWorn(*dress));
  row.child("BtnUnload")->active(isChosen && isWorn(*dress));
  // The handlers capture dress by value, so they hold a Ref of their own and do not depend on the
  // painter's parameter.
  f_RegClickEvent(row.child("Touch"), this, [=, this] { OnFashionClick(dress->iId()); });
  f_RegClickEvent(row.child("BtnEquip"), this, [=, this] { OnFashionEquipClick(*dress); });
  f_RegClickEvent(row.child("BtnUnload"), this, [=, this] { OnFashionUnloadClick(*dress); });
}

void DressPanel::OnFashionClick(int64_t dressId) {
  selectFashionId_ = dressId;
  InitFashion();
}

// What he wears has to be off first.
void DressPanel::OnFashionEquipClick(const FanshionableDressPoolDT& dress) {
  const CardPool::Ref hero = leader();
  if (!hero) return;
  std::vector<RequestStep> steps;
  RoleProperty before;
  for (const Dress& worn : pools().m_FanshionableDressPool->f_GetAll()) {
    if (!isWorn(*worn)) continue;
    // Sums what comes off, to be compared with the new dress. If 10 comes off and the new one
    // gives 25 of the same property, the change told is +15.
    before += bonusOf(*worn->m_FashionableDressDT());
    steps.push_back([id = worn->iId()](SocketCallbackDT callbacks) {
      pools().m_FanshionableDressPool->f_UnEquip(id, std::move(callbacks));
    });
  }
  // Pushed after the unequip steps, because the order of the vector is the order of the requests.
  steps.push_back([heroId = hero->iId(), id = dress.iId()](SocketCallbackDT callbacks) {
    pools().m_FanshionableDressPool->f_Equip(heroId, id, std::move(callbacks));
  });
  // Both bonuses are worked out now and captured by value, so the callback need not read the dress
  // when the answer comes.
  const auto onEquip = [before, after = bonusOf(*dress.m_FashionableDressDT())] {
    tell(kIsOn, before, after);
  };
  f_AskInTurn(std::move(steps), mParentUI->f_Wait({this, onEquip}, kPutOnFailed));
}

void DressPanel::OnFashionUnloadClick(const FanshionableDressPoolDT& dress) {
  // An empty RoleProperty is passed as the state after, so the whole bonus of the dress is told as
  // a loss.
  const auto onUnload = [before = bonusOf(*dress.m_FashionableDressDT())] {
    tell(kIsOff, before, {});
  };
  pools().m_FanshionableDressPool->f_UnEquip(dress.iId(),
                                             mParentUI->f_Wait({this, onUnload}, kTakeOffFailed));
}
