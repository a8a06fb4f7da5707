/*
 * Shows another player's team, fetched anew at each opening. UI_OPEN keeps the parameter and ask()
 * clears the window and sends the query; on success showTeam takes the team from the pool and
 * draws the heads, and UpdateModelData draws the hero chosen among them. On failure the window
 * stays empty and "NoTeam" appears.
 */
#include "team/visit/view_player_line_up_page.h"

#include "engine/ui/label.h"
#include "framework/game/events.h"
#include "tables/cards/awaken_card.h"
#include "team/lineup/gear_places.h"
#include "team/lineup/team_heads.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

void ViewPlayerLineUpPage::f_CustomAwake() {
  f_CloseBy({"BtnBlackBg"});
  // The array has its full size before any team has come, so all heads can be registered once,
  // here.
  for (int position = 0; position < std::ssize(team_); ++position)
    f_RegClickEvent(kTeamHeads[position], this,
                    [this, position] { UpdateModelData(static_cast<EM_FormationPos>(position)); });
}

void ViewPlayerLineUpPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  const auto param = data.object<ViewPlayerLineUpPageParam>();
  // Without a parameter the defaults replace what an earlier opening left.
  param_ = param ? *param : ViewPlayerLineUpPageParam{};
  f_SetText("LabelTitle", formatted("{0}的阵容", asWritten(param_.szName)));
  ask();
}

void ViewPlayerLineUpPage::UI_UPDATE(const Arg& data) {
  UIFramwork::UI_UPDATE(data);
  // The visible "NoTeam" doubles as the mark of a failed query: only then does a restored
  // connection ask again.
  if (data == Arg(MessageDef::TheLineIsBack) && f_GetObject("NoTeam")->active()) ask();
}

void ViewPlayerLineUpPage::ask() {
  f_GetObject("NoTeam")->active(false);
  // A team of null entries takes the previous player's heroes away while the answer is awaited.
  showTeam({});
  ViewPlayerLineUpPool& pool = *pools().m_ViewPlayerLineUpPool;
  const auto succeed = [this, &pool] { showTeam(pool.mDicTeamPoolDT()); };
  const auto fail = [this] {
    UITool::Ui_Trip("查询失败！");
    f_GetObject("NoTeam")->active(true);
  };
  pool.f_QueryPlayerTeam(param_.userId, f_Wait({this, succeed}, ccCallback(this, fail)));
}

void ViewPlayerLineUpPage::showTeam(const ViewPlayerLineUpPool::Team& team) {
  // The copy shares the entries, so they live on here when the pool clears its own team for the
  // next answer.
  team_ = team;
  for (std::size_t position = 0; position < team_.size(); ++position) {
    const Handle<Node> head = f_GetObject(kTeamHeads[position]);
    head->active(team_[position] != nullptr);
    if (team_[position]) UITool::f_SetCard(head, *team_[position]->m_CardPoolDT);
  }
  UpdateModelData(eFormationPos_Main);
}

void ViewPlayerLineUpPage::UpdateModelData(EM_FormationPos position) {
  const auto& entry = team_.at(position);
  for (int head = 0; head < std::ssize(team_); ++head)
    f_GetObject(kTeamHeads[head])->child("SelectEffect")->active(head == position);
  f_GetObject("Stage")->active(entry != nullptr);
  // An empty place, or a team not yet there, ends here with the stage hidden.
  if (!entry) return;
  for (const GearPlace& place : kGearPlaces) {
    const Handle<Node> cell = f_GetObject(place.button);
    cell->active(f_ShowGear(cell, place, entry.get()));
  }
  const CardPoolDT& card = *entry->m_CardPoolDT;
  const CardDT& row = *card.m_CardDT();
  UITool::f_CreateRole(f_GetObject("ModelPoint"), card);
  f_SetText("LabelCardName", nameOf(card));
  f_SetText("LabelGetCardType", UITool::f_GetCardFightType(row.iCardFightType));
  f_SetText("LabelCardCamp", UITool::f_GetCardCamp(row.iCardCamp));
  // Whole division: a star that is only begun is not shown.
  UITool::f_UpdateStarNum(f_GetObject("AwakenStar"),
                          card.m_iLvAwaken / AwakenCardDT::kLevelsOfAStar);
}

// The leader is called like the player to whom he belongs.
std::string ViewPlayerLineUpPage::nameOf(const CardPoolDT& card) const {
  if (!card.isLeader()) return UITool::f_GetCardName(card);
  // With 3 steps a leader called Ann reads "Ann+3"; with 0 the bare name stands.
  const int steps = card.m_iEvolveLv();
  const std::string name = asWritten(param_.szName);
  return UITool::f_GetImporentForName(card.m_CardDT()->iImportant,
                                      steps > 0 ? formatted("{0}+{1}", name, steps) : name);
}
