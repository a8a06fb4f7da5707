/*
 * Shows the player's cards in one tab and the fragments from which they are composed in another.
 * BagPage calls OnCard and OnFragment to draw the rows; a tap on a card opens its own page, and
 * f_Synthesis passes a request to compose on to the fragment pool.
 */
#include "bags/card_bag_page.h"

#include "cards/card_box.h"
#include "cards/card_texts.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "playerdata/privileges.h"
#include "tables/cards/awaken_card.h"
#include "tables/util/common_tools.h"
#include "team/team_pool.h"
#include "ui/navigation.h"
#include "ui/painters.h"

namespace {

using enum EM_ReddotMsgType;
using enum EM_ResourceType;

constexpr int kCapacity = 211, kComposeCards = 216;
constexpr int kStarsAndSteps = 212, kStars = 218;

std::string markOf(const CardPoolDT& card) {
  const TeamPool& team = *pools().m_TeamPool;
  // The team is asked first, so its mark wins over the one for reinforcements. A card in neither
  // gets an empty name.
  if (team.f_CheckInTeamByKeyId(card.iId())) return "Icon_InField";
  return team.f_CheckInReinforce(card.iId()) ? "Icon_partner" : "";
}

void showAwakening(const Handle<Node>& part, const CardPoolDT& card) {
  constexpr int kSteps = AwakenCardDT::kLevelsOfAStar;
  // Compares the level of the card, not of the player.
  part->active(card.m_iLv >= f_GetSysOpenLevel(EM_NeedLevel::CardAwaken));
  // If a star took 10 levels, awakening level 23 would give 2 stars and 3 steps.
  const int stars = card.m_iLvAwaken / kSteps, steps = card.m_iLvAwaken % kSteps;
  // Level 0 has a text without steps. From level 1 both numbers are told, even while the stars are
  // still 0.
  setText(part, "Level",
          card.m_iLvAwaken < 1 ? CommonTools::f_GetTransLanguage(kStars, 0)
                               : CommonTools::f_GetTransLanguage(kStarsAndSteps, stars, steps));
  UITool::f_UpdateStarNum(part->child("star"), stars);
}

}  // namespace

void CardBagPage::f_CustomAwake() {
  FragmentBagPage::f_CustomAwake();
  // The order of these calls numbers the tabs: 0 opens the cards, 1 the fragments.
  f_AddTab({"Btn_CardPage", "CardDragObj", CardBagNewGoods, {}, kCapacity}, &Data_Pool::m_CardPool,
           {this, &CardBagPage::OnCard}, {this, &CardBagPage::OnCardClick});
  // Without a capacity text the line about how full the bag is gets hidden, and without a click
  // handler a tap on a row opens nothing.
  f_AddTab({"Btn_FragmentPage", "FragmentDragObj", CardFragmentBagNewGoods, {CardBag_Fragment}},
           &Data_Pool::m_CardFragmentPool, {this, &CardBagPage::OnFragment});
}

void CardBagPage::OnCard(Node& row, const CardPool::Ref& card) {
  row.name(CardTexts::f_GetRowName(*card));
  const Handle<Node> cell = row.child("Cell");
  UITool::f_SetItem(cell, {Card, card->m_iTempleteId(), 0});
  UITool::f_SetCard(cell, *card);
  row.find("LevelTitle/Level")->get<Label>()->text(std::to_string(card->m_iLv));
  row.find("QualityTitle/Quality")->get<Label>()->text(std::to_string(card->uSkyDestinyLv));
  row.child("Tab")->get<Sprite>()->sprite(markOf(*card));
  showAwakening(row.child("AwakenLv"), *card);
}

void CardBagPage::OnCardClick(Node&, const CardPool::Ref& card) {
  UITool::f_GotoPage(*this, CardBox{card});
}

void CardBagPage::OnFragment(Node& row, const CardFragmentPool::Ref& stack) {
  const CardFragmentDT& kind = *stack->m_CardFragmentDT();
  f_SetFragments(row, {.held = {CardFragment, kind.iId, stack->m_iNum},
                       .need = kind.iNeedNum,
                       .thing = {Card, kind.iNewCardId, 1},
                       .title = kComposeCards});
}

void CardBagPage::f_Synthesis(int fragmentId, int cards, SocketCallbackDT callbacks) {
  pools().m_CardFragmentPool->f_Synthesis(fragmentId, cards, std::move(callbacks));
}
