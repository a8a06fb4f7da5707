/*
 * Lets the player put the cards he was dealt on the places of his line-up. The panel works on its
 * own copy, cloth_, taken from the pool on showing; taps change only this copy and the card in
 * hand, taken_, and each change draws everything again. Nothing reaches the server until the sure
 * button sends the copy, which needs every place filled. A new deal goes through the pool and then
 * shows the panel afresh.
 */
#include "cards/hero_look.h"
#include "engine/ui/touch.h"
#include "playerdata/data_pool.h"
#include "pvp/cardbattle/card_battle_page.h"
#include "tables/cards/card.h"
#include "ui/lists/grid_util.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"

namespace {

CardBattlePool& pool() {
  return *pools().m_CardBattlePool;
}

bool isIn(const CardBattleCloth& cloth, const CardDT* card) {
  return std::ranges::find(cloth, card) != cloth.end();
}

}  // namespace

void CardBattleApplyPage::f_Init(UIFramwork& parentUI) {
  CardBattlePanel::f_Init(parentUI);
  f_RegClickEvent(mBtnDeal, this, &CardBattleApplyPage::f_OnDeal);
  f_RegClickEvent(mBtnSure, this, &CardBattleApplyPage::f_OnSure);
  for (std::size_t place = 0; place < cloth_.size(); ++place) {
    const Handle<Node> cell = mPlaces->child(static_cast<int>(place));
    for (const Handle<Node>& touched : {cell, cell->child("Hero")})  // who stands there covers it
      f_RegClickEvent(touched, this, [this, place] { f_OnPlace(place); });
  }
}

// Who has lined up already can still change it, as long as he holds the same cards.
void CardBattleApplyPage::f_Show() {
  const auto& team = pool().f_GetTeam();
  cloth_ = pool().ClothList();
  // The loop takes each place by reference, so this empties the place itself. After a new deal,
  // cards that are no longer in the team vanish from the line-up here.
  for (const CardDT*& card : cloth_)
    if (std::ranges::find(team, card) == team.end()) card = nullptr;
  taken_ = nullptr;
  f_ShowCards();
}

void CardBattleApplyPage::f_ShowCards() {
  // The whole grid is built anew because both marks of a cell, chosen and used, depend on taken_
  // and cloth_, and one tap can change several cells.
  GridUtil::f_SetGridView(mCards, mCard, pool().f_GetTeam(),
                          {this, &CardBattleApplyPage::f_UpdateCard});
  for (std::size_t place = 0; place < cloth_.size(); ++place) {
    const Handle<Node> cell = mPlaces->child(static_cast<int>(place));
    cell->child("Hero")->active(cloth_.at(place) != nullptr);
    if (cloth_.at(place))
      UITool::f_SetItem(cell->child("Hero"), {EM_ResourceType::Card, cloth_.at(place)->iId, 0});
  }
  mLeftLabel->text(formatted("今日还可重新发牌{0}次", pool().LeftRefreshTeamTimes()));
}

void CardBattleApplyPage::f_UpdateCard(Node& cell, const CardDT* const& card) {
  UITool::f_SetItem(&cell, {EM_ResourceType::Card, card->iId, 0});
  cell.child("Chosen")->active(card == taken_);
  cell.child("Used")->active(isIn(cloth_, card));
  f_RegClickEvent(&cell, this, [this, card] { f_OnCard(card); });
}

void CardBattleApplyPage::f_OnCard(const CardDT* card) {
  // A second tap on the same card puts it back. Taking up a card that already stands somewhere
  // leaves it there until a place is tapped.
  taken_ = card == taken_ ? nullptr : card;
  f_ShowCards();
}

// Without a card in his hand he takes up who stands there.
void CardBattleApplyPage::f_OnPlace(std::size_t place) {
  const CardDT* card = std::exchange(taken_, nullptr);
  if (card) {
    // Who has stood elsewhere changes places with the one who stands here.
    const auto before = std::ranges::find(cloth_, card);
    // With A on place 0 and B on place 2, taking A and tapping place 2 puts B on 0 and A on 2.
    // This has to come before the next line, which overwrites B. A card from outside the line-up
    // has no old place, so whoever stood here simply drops out.
    if (before != cloth_.end()) *before = cloth_.at(place);
    cloth_.at(place) = card;
  } else if (cloth_.at(place)) {
    taken_ = std::exchange(cloth_.at(place), nullptr);
  } else {
    return UITool::Ui_Trip("请先点选武将，再点选位置");
  }
  f_ShowCards();
}

void CardBattleApplyPage::f_OnDeal() {
  if (pool().LeftRefreshTeamTimes() < 1) return UITool::Ui_Trip("今日重新发牌的次数已用完");
  if (const int wait = pool().f_GetRefreshTeamWait())
    return UITool::Ui_Trip(formatted("刷新太频繁，{0}秒后再试", wait));
  // f_Show runs again on success and copies the line-up from the pool, so changes that were not
  // sent are lost.
  pool().f_RefreshCardTeam(mParentUI->f_Wait({this, &CardBattleApplyPage::f_Show}));
}

void CardBattleApplyPage::f_OnSure() {
  // A single empty place is enough to refuse; the pool itself would send it as card 0.
  if (std::ranges::find(cloth_, nullptr) != cloth_.end())
    return UITool::Ui_Trip("请先为六个位置都选好武将");
  if (const int wait = pool().f_GetSetClothWait())
    return UITool::Ui_Trip(formatted("操作太频繁，{0}秒后再试", wait));
  pool().f_SetClothArray(cloth_, mParentUI->f_Wait({[] { UITool::Ui_Trip("设置成功"); }}));
}

void CardBattleApplyPage::f_UpdateBySecond() {
  const int wait = pool().f_GetRefreshTeamWait();
  mWaitLabel->text(wait > 0 ? formatted("{0}秒后可重新发牌", wait) : "");
}
