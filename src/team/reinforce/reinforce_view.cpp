/*
 * Runs the panel that shows the fighters, the six reinforcement places and, in their stead, a list
 * of fates. f_Init binds the buttons once; f_Open goes back to the fighters and redraws them from
 * the team pool, so it serves as refresh too. A tap on a place leaves its position in the team
 * pool, where SelectCardPage looks for it, and then opens the hero, the choice or a tip.
 */
#include "team/reinforce/reinforce_view.h"

#include "cards/card_box.h"
#include "cards/card_texts.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "playerdata/user_data_unit.h"
#include "team/cloth_array_data.h"
#include "team/lineup/team_heads.h"
#include "team/team_pool.h"
#include "team/team_red_points.h"
#include "ui/lists/grid_util.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

constexpr int kFates = 91, kFulfilled = 92, kNobodyLeft = 93;  // texts

// By EM_ReinforcePos.
constexpr const char* kButtons[] = {"BtnForceB1", "BtnForceB2", "BtnForceB3",
                                    "BtnForceB4", "BtnForceB5", "BtnForceB6"};

TeamPool& team() {
  return *pools().m_TeamPool;
}

bool isOpen(EM_ReinforcePos position) {
  return pools().m_UserData->f_GetProperty(eUserAttr_Level) >= f_GetReinforcePosOpenLevel(position);
}

}  // namespace

void ReinforceView::f_Init(UIFramwork& parentUI) {
  SubPanelBase::f_Init(parentUI);
  // The index of a button is cast to its position, so kButtons must keep the order of
  // EM_ReinforcePos. It is captured by value, because the loop variable is gone when a tap comes.
  for (int place = 0; place < std::ssize(kButtons); ++place)
    f_RegClickEvent(parentUI.f_GetObject(kButtons[place]), this,
                    [this, place] { OnForceItemClick(static_cast<EM_ReinforcePos>(place)); });
  parentUI.f_GetObject<Label>("LabelFateCount")->text(CommonTools::f_GetTransLanguage(kFulfilled));
  f_RegClickEvent(parentUI.f_GetObject("BtnViewFateEffect"), this,
                  &ReinforceView::OnViewFateEffectClick);
  f_RegClickEvent(parentUI.f_GetObject("BtnShowFateReturn"), this, [this] { showFates(false); });
}

void ReinforceView::f_Open() {
  SubPanelBase::f_Open();
  showFates(false);
  ShowForceModelContent();
}

void ReinforceView::showFates(bool areShown) {
  mParentUI->f_GetObject("ObjForceRoleContent")->active(!areShown);
  mParentUI->f_GetObject("ObjForceShowFate")->active(areShown);
}

// --- Who fights, and who stands by ---

void ReinforceView::ShowForceModelContent() {
  const Handle<Node> field = mParentUI->f_GetObject("ForceField");
  // Children of the field follow the cloth array, not the places of the line-up: the first child
  // shows whoever stands at the position that the array names first.
  for (int place = 0; const auto position : pools().m_ClosethArrayData->m_aClothArrayTeamPoolID())
    showFighter(field->child(place++), team().f_GetFormationPosCardPoolDT(position));
  // Asked once, since the answer is the same for all six buttons.
  const bool hasCardLeft = pools().m_CardPool->f_CheckHasCardLeft();
  for (int place = 0; place < std::ssize(kButtons); ++place)
    SetForceItemLockState(static_cast<EM_ReinforcePos>(place), hasCardLeft);
}

void ReinforceView::showFighter(const Handle<Node>& place, const CardPool::Ref& card) {
  place->active(card != nullptr);
  if (!card) return;
  UITool::f_CreateRole(place->child("Point"), *card);
  setText(place, "Name", UITool::f_GetCardName(*card));
  // Counts the fulfilled fates only: with 2 of 5 fulfilled, the note begins with 2.
  const auto fates = std::ranges::count(card->m_aFateList, true, &CardFate::isOk);
  setText(place, "Note", std::to_string(fates) + CommonTools::f_GetTransLanguage(kFates));
}

void ReinforceView::SetForceItemLockState(EM_ReinforcePos position, bool hasCardLeft) {
  const Handle<Node> button = mParentUI->f_GetObject(kButtons[position]);
  const auto& card = team().dicReinforceCardId().at(position);
  f_ShowHead(button, card.get(), f_GetReinforcePosOpenLevel(position));
  // The dot calls for action, so it needs all three: a hero to spare, nobody at the place, and a
  // level that opens it.
  UITool::f_UpdateReddot(button, hasCardLeft && !card && isOpen(position));
}

void ReinforceView::OnForceItemClick(EM_ReinforcePos position) {
  // Must be set before SelectCardPage opens, which sends it with the request. That page treats the
  // choice as a reinforcement only while CurrentSelectCardPos is eFormationPos_Reinforce, which is
  // not set here.
  team().CurrentSelectReinforcePos = position;
  if (!isOpen(position)) return;
  if (const auto& card = team().dicReinforceCardId().at(position))
    UITool::f_GotoPage(*mParentUI, CardBox{card, CardBox::OpenType::battleArray});
  else if (pools().m_CardPool->f_CheckHasCardLeft())
    UITool::f_OpenPage("SelectCardPage");
  else
    UITool::Ui_Trip(kNobodyLeft);
}

// --- The fates of all who fight ---

void ReinforceView::OnViewFateEffectClick() {
  const Handle<Node> line = mParentUI->f_GetObject("Introduce_Fate");
  // Runs for each hero and fills a grid inside his entry, with a copy of the line for each fate.
  // The line is captured by value, so it stays valid even if the grid calls back after this method
  // has ended.
  const auto showHero = [line](Node& hero, const CardPool::Ref& card) {
    hero.child("Name")->getBelow<Label>()->text(UITool::f_GetCardName(*card));
    GridUtil::f_SetGridView(hero.child("Ability1"), line, card->m_aFateList,
                            {[](Node& text, const CardFate& fate) {
                              text.get<Label>()->text(CardTexts::f_GetFate(fate));
                            }});
  };
  showFates(true);
  GridUtil::f_SetGridView(mParentUI->f_GetObject("FateGrid"), mParentUI->f_GetObject("Intro_Fate"),
                          team().f_GetCards(), {showHero});
  // Otherwise the list could appear where it was last scrolled to.
  mParentUI->f_GetObject<ScrollView>("FateView")->reset();
}
