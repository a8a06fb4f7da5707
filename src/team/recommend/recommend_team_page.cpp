/*
 * Shows recommended teams of one camp, a team at a time. A tab fills listTeamDT_ with the table
 * rows of its camp and starts at the first; the arrows move indexListReamDT_ through that list.
 * Both ways end in f_ShowTeam, which draws the texts, the arrows and the six places. The heroes
 * are cards made for display from their table ids, except the leader, who is the player's own.
 */
#include "team/recommend/recommend_team_page.h"

#include "cards/card_box.h"
#include "engine/ui/label.h"
#include "engine/ui/touch.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/resource_info.h"
#include "team/team_pool.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"

namespace {

constexpr int kLeader = 1000;  // stands for the player's own

// In the order of their numbers, from 1.
constexpr const char* kCamps[] = {"BtnWei", "BtnShu", "BtnWu", "BtnGroupHero"};

// Null for an empty place.
CardPool::Ref heroOf(int cardId) {
  if (cardId == kLeader) return pools().m_TeamPool->f_GetFormationPosCardPoolDT(eFormationPos_Main);
  // This card belongs to no pool; it gets nothing but its template id. An id that is not known
  // gives null, which hides the place.
  auto hero = std::make_shared<CardPoolDT>();
  hero->m_iTempleteId(cardId);
  return hero->isKnown() ? hero : nullptr;
}

}  // namespace

void RecommendTeamPage::f_CustomAwake() {
  f_CloseBy({"BtnBlack", "BtnClose"});
  for (int camp = 1; const char* tab : kCamps) {
    f_GetObject<Toggle>(tab)->onChange({this, [this, camp](bool on) {
                                          // A toggle reports being switched off as well; without
                                          // the test the camp that is left could be loaded too.
                                          if (on) OnTapItemClick(camp);
                                        }});
    ++camp;
  }
  f_RegClickEvent("BtnLeftDir", this, [this] { f_ShowTeam(indexListReamDT_ - 1); });
  f_RegClickEvent("BtnRightDir", this, [this] { f_ShowTeam(indexListReamDT_ + 1); });
}

// Later it goes on with the team that was seen last.
void RecommendTeamPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // The first opening relies on the toggle's handler from f_CustomAwake to fill the list and show
  // its first team.
  if (listTeamDT_.empty())
    f_GetObject<Toggle>(kCamps[0])->on(true);
  else
    f_ShowTeam(indexListReamDT_);
}

void RecommendTeamPage::OnTapItemClick(int camp) {
  listTeamDT_.clear();
  std::ranges::copy_if(tables().m_RecommendTeamSC.f_GetAll(), std::back_inserter(listTeamDT_),
                       [camp](const RecommendTeamDT* team) { return team->iCardCamp == camp; });
  f_ShowTeam(0);
}

void RecommendTeamPage::f_ShowTeam(int index) {
  static const RecommendTeamDT kNone;
  indexListReamDT_ = index;
  // Signed on purpose: an empty list gives -1, so index 0 lies beyond it, kNone is shown and both
  // arrows are hidden.
  const int last = static_cast<int>(std::ssize(listTeamDT_)) - 1;
  const RecommendTeamDT& team = index > last ? kNone : *listTeamDT_[index];
  f_SetText("LabelTitle", std::string(team.szName));
  f_SetText("LabelDesc", std::string(team.szDesc));
  // Hiding the arrows at the ends is what keeps the index in range; a negative one is not caught
  // above.
  f_GetObject("BtnLeftDir")->active(index > 0);
  f_GetObject("BtnRightDir")->active(index < last);
  const Handle<Node> heroes = f_GetObject("Heroes");
  for (int place = 0;
       const int cardId : {team.iPos1, team.iPos2, team.iPos3, team.iPos4, team.iPos5, team.iPos6})
    showHero(heroes->child(place++), heroOf(cardId));
}

void RecommendTeamPage::showHero(const Handle<Node>& place, const CardPool::Ref& hero) {
  place->active(hero != nullptr);
  if (!hero) return;
  UITool::f_CreateRole(place->child("Point"), *hero);
  const ResourceInfo info = f_GetResourceInfo(EM_ResourceType::Card, hero->m_iTempleteId());
  place->child("NameRoot")
      ->getBelow<Label>()
      ->text(UITool::f_GetImporentForName(info.quality, info.name));
  // The handler holds the shared pointer, which keeps a card made by heroOf alive for the handbook
  // after this call.
  f_RegClickEvent(place, this, [this, hero] {
    if (!hero->isLeader())
      UITool::f_GotoFromWindow(*this, ccUIManage::GetInstance().f_GetUIHandler("MainMenu"),
                               CardBox{hero, CardBox::OpenType::handbook});
  });
}
