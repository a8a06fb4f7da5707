/*
 * Takes a hero to his next awakening level with one button that does two things: while an owned
 * item fits a free place it places items, and otherwise it tests the costs and awakens. places()
 * is worked out anew for the drawing and for each click, so both go by the present state of the
 * card and the stock. Successful requests end in f_TellPlaced or AwakenSuc, which tell the gains
 * and have the page update the card. AwakenItemPanel reports a single placed item through
 * f_TellPlaced too.
 */
#include "cards/property/awaken_tab.h"

#include "cards/card_pool.h"
#include "cards/property/awaken_item_panel.h"
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "equipment/awaken_equip_pool.h"
#include "framework/ui/ui_manage.h"
#include "tables/cards/awaken_card.h"
#include "ui/ask_in_turn.h"
#include "ui/lists/grid_util.h"
#include "ui/needs.h"
#include "ui/ui_tool.h"

namespace {

using enum EM_ResourceType;

constexpr int kPill = 106;
constexpr int kStepsOfAStar = AwakenCardDT::kLevelsOfAStar;
constexpr int kFound = 1;  // quality of items that cannot be made

// Texts of the translation table.
constexpr int kNextHint = 139, kComplete = 140, kLevel = 141, kCanPlace = 142, kCanFind = 143,
              kCanMake = 144, kPlaceAll = 146, kAwaken = 147, kHeroTooLow = 148, kTooFewPills = 149,
              kItemsFirst = 150, kPlaced = 157, kAwakened = 158, kFailed = 159, kNoMoney = 1529,
              kTooFewCopies = 1530;

// The quotient is the star and the remainder the step within it, so a star that has just been
// filled reads as step 0.
std::string levelText(int level) {
  return CommonTools::f_GetTransLanguage(kLevel, level / kStepsOfAStar, level % kStepsOfAStar);
}

// What the next level brings that has something to tell.
std::string getNextStarLevelHint(const AwakenCardDT& from) {
  // The search includes the given row and takes the first one with a text, in the order of the
  // table. If 12 has none but 13 and 15 do, 13 is told; this is the nearest one only while the
  // rows are sorted by id. Without any, the hint is empty.
  for (const AwakenCardDT* row : tables().m_AwakenCardSC.f_GetAll()) {
    if (row->iId < from.iId || row->szDesc.empty()) continue;
    return CommonTools::f_GetTransLanguage(kNextHint, row->iId / kStepsOfAStar,
                                           row->iId % kStepsOfAStar) +
           row->szDesc;
  }
  return "";
}

}  // namespace

void AwakenTab::f_CustomAwake() {
  f_RegClickEvent("Btn_Awaken", this, &AwakenTab::Awaken_Btn);
}

void AwakenTab::f_Stop() {
  CardTab::f_Stop();
  // The item panel is closed with the tab, so that it does not come up again with an old item.
  f_GetObject("AwakenEquipInduce")->active(false);
}

// --- The next level ---

std::vector<AwakenTab::Place> AwakenTab::places() const {
  std::vector<Place> places;
  const AwakenCardDT* next = card().m_NextAwakenCardDT();
  if (!next) return places;
  // index is the number of the place and not of the entry in the result, so it rises for an id
  // without a row too. If the second id has none, the third item still has index 2, although it is
  // the second entry. isAwakenPlaced and f_Equip go by this number.
  for (int index = 0;
       const int id : {next->iEquipID1, next->iEquipID2, next->iEquipID3, next->iEquipID4}) {
    if (const AwakenEquipDT* item = tables().m_AwakenEquipSC.f_GetSC(id))
      places.push_back({index, item, card().isAwakenPlaced(index),
                        pools().m_AwakenEquipPool->f_GetHaveNumByTemplate(id) > 0});
    ++index;
  }
  return places;
}

void AwakenTab::UpdateGUI() {
  const AwakenCardDT* next = card().m_NextAwakenCardDT();
  UITool::f_UpdateStarNum(f_GetObject("Stars"), card().m_iLvAwaken / kStepsOfAStar);
  f_GetObject("Raising")->active(next != nullptr);
  // The present level is taken as the next id less one, which needs ids without gaps. AwakenSuc
  // relies on the same.
  f_SetText("StarLv", next ? levelText(next->iId - 1) : CommonTools::f_GetTransLanguage(kComplete));
  f_PlaceStep(*f_GetObject("StarLv"), *f_GetObject("StarArrow"), *f_GetObject("LastStarLv"),
              next != nullptr);
  if (next) showStep(*next);
}

void AwakenTab::showStep(const AwakenCardDT& next) {
  f_SetText("LastStarLv", levelText(next.iId));
  f_SetText("NextStar", getNextStarLevelHint(next));
  const std::vector<Place> all = places();
  GridUtil::f_SetGridView(f_GetObject("AwakenEquip"), f_GetObject("AwakenPlace"), all,
                          {[this](Node& object, const Place& place) { drawPlace(object, place); }});
  // This is the test that Awaken_Btn makes, so the caption tells what a click will do. One place
  // that can be filled is enough.
  const bool canPlace = std::ranges::any_of(all, &Place::canPlace);
  setText(f_GetObject("Btn_Awaken"), "Label",
          CommonTools::f_GetTransLanguage(canPlace ? kPlaceAll : kAwaken));
  showCosts(next);
}

void AwakenTab::drawPlace(Node& object, const Place& place) {
  const Handle<Node> cell = object.child("Item");
  UITool::f_SetItem(cell, {AwakenEquip, place.item->iId, 0});
  cell->child("Icon")->get<Sprite>()->grey(!place.isPlaced);
  const Handle<Node> plus = object.child("Plus");
  plus->active(!place.isPlaced);
  plus->get<Sprite>()->grey(!place.isOwned);
  // The order counts: a placed item gets no hint, even if the player owns more of it. 0 stands for
  // no text.
  const int hint = place.isPlaced                     ? 0
                   : place.isOwned                    ? kCanPlace
                   : place.item->iImportant == kFound ? kCanFind
                                                      : kCanMake;
  setText(object, "Hint", hint != 0 ? CommonTools::f_GetTransLanguage(hint) : "");
  f_RegClickEvent(cell, this, [this, place] { OnPlace(place); });
}

void AwakenTab::OnPlace(const Place& place) {
  const int id = place.item->iId;
  // The panel is for items that are owned or can be made. The place is passed on only for an owned
  // one; kNone makes the panel offer ways and making instead.
  if (place.isPlaced)
    ccUIManage::f_Open("ResourceCommonItemDetailPage",
                       std::make_shared<ResourceCommonDT>(AwakenEquip, id, 1));
  else if (!place.isOwned && place.item->iImportant == kFound)
    UITool::f_ShowWays(page(), AwakenEquip, id);
  else
    f_GetObject<AwakenItemPanel>("AwakenEquipInduce")
        ->Equip_Btn(*place.item, place.isOwned ? place.index : kNone);
}

// The leader takes twice the pills, and no copies.
int AwakenTab::pillsFor(const AwakenCardDT& next) const {
  return next.iNeedGoods * (card().isLeader() ? 2 : 1);
}

void AwakenTab::showCosts(const AwakenCardDT& next) {
  UITool::f_SetItem(f_GetObject("Pill"), {Good, kPill, 0});
  UITool::f_SetHaveNum(f_GetObject("GoodsNum"), {Good, kPill, pillsFor(next)});
  const int kind = card().m_iTempleteId();
  f_GetObject("Copies")->active(!card().isLeader() && next.iNeedCard > 0);
  f_GetObject<Layout>("Costs")->layOut();
  UITool::f_SetItem(f_GetObject("Copy"), {Card, kind, 0});
  UITool::f_SetHaveNum(f_GetObject("CardNum"), pools().m_CardPool->f_GetSpareNum(kind, true),
                       next.iNeedCard);
  UITool::f_SetPrice(f_GetObject("NeedMoeny"), {Money, eUserAttr_Money, next.iNeedMoeny});
}

// --- What the button does: first it places what there is ---

void AwakenTab::Awaken_Btn() {
  const AwakenCardDT* next = card().m_NextAwakenCardDT();
  if (!next) return;
  if (std::ranges::any_of(places(), &Place::canPlace))
    placeAll(*next);
  else
    awaken(*next);
}

// Each answer tells what all of them give together.
void AwakenTab::placeAll(const AwakenCardDT& next) {
  // One test does for all places, since they belong to the same next level.
  if (card().m_iLv < next.iCardNeedLv) return UITool::Ui_Trip(kHeroTooLow, next.iCardNeedLv);
  std::vector<Place> free = places();
  std::erase_if(free, [](const Place& place) { return !place.canPlace(); });
  // The sum is taken before the first request, while free still matches the state at the click.
  RoleProperty gained;
  for (const Place& place : free) addGains(gained, *place.item);
  const Callback<> tell(this, [this, gained] { f_TellPlaced(gained); });
  std::vector<RequestStep> steps;
  for (const Place& place : free) {
    // The steps may run after this method has returned, so they hold copies. [=] copies the place
    // itself, although the loop names it by reference, and the card's id is fixed now.
    steps.push_back([=, id = card().iId()](SocketCallbackDT turn) {
      // The gains are told first, and then the success is passed on to the chain. A failure goes
      // to the chain directly.
      const auto placed = [=, goOn = turn.m_ccCallbackSuc](const Arg& code) {
        tell();
        goOn(code);
      };
      pools().m_AwakenEquipPool->f_Equip(id, place.index, {placed, turn.m_ccCallbackFail});
    });
  }
  f_AskInTurn(std::move(steps), f_Wait({}));
}

void AwakenTab::f_TellPlaced(const RoleProperty& gained) {
  f_TellGains({CommonTools::f_GetTransLanguage(kPlaced)}, gainsOf(gained));
  page().UpdateCard();
}

void AwakenTab::awaken(const AwakenCardDT& next) {
  const UITool::Need pills = UITool::f_Cost({Good, kPill, pillsFor(next)}, kTooFewPills);
  const int copies = pools().m_CardPool->f_GetSpareNum(card().m_iTempleteId(), true);
  const bool isLeader = card().isLeader();
  // For the leader the pills also stand ahead of the items; for other heroes an empty need fills
  // that slot. The copies count as met for him, whatever the row asks for.
  if (!UITool::f_HasAll(
          page(), {isLeader ? pills : UITool::Need{},
                   {.isMet = std::ranges::all_of(places(), &Place::isPlaced), .tip = kItemsFirst},
                   pills,
                   UITool::f_Cost({Money, eUserAttr_Money, next.iNeedMoeny}, kNoMoney),
                   {.isMet = isLeader || copies >= next.iNeedCard, .tip = kTooFewCopies},
                   {.isMet = card().m_iLv >= next.iCardNeedLv,
                    .tip = kHeroTooLow,
                    .tipValue = next.iCardNeedLv}}))
    return;
  // The awakening is asked for only in the callback of f_SpendCopies, for which the leader spends
  // 0. next is held by reference until the answer comes, so it has to be a row that stays in the
  // table and never a local copy.
  f_SpendCopies(isLeader ? 0 : next.iNeedCard,
                {this, [this, &next] {
                   pools().m_CardPool->f_CardAwaken(
                       card().iId(), f_Wait({this, [this, &next] { AwakenSuc(next); }}, kFailed));
                 }});
}

// The row is handed over from the click, because the card may have a further next row by now. Rows
// are treated as totals: with 120 attack after 100, the gain told is 20. Where no row comes
// before, before stays empty and the whole row is told.
void AwakenTab::AwakenSuc(const AwakenCardDT& reached) {
  RoleProperty gained, before;
  addGains(gained, reached);
  if (const AwakenCardDT* last = tables().m_AwakenCardSC.f_GetSC(reached.iId - 1))
    addGains(before, *last);
  f_TellGains({CommonTools::f_GetTransLanguage(kAwakened)}, gainsOf(gained - before));
  page().UpdateCard();
}
