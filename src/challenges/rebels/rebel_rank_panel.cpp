/*
 * Shows two rankings, the player's own place in them and a preview of the awards. Choosing a
 * ranking sets m_RankType_, asks the server for the player's state and then for the entries, and
 * draws once both are there. The rows and the player's own part read m_RankType_ to pick their
 * numbers and texts. Players missing from the local pool are requested while rows are filled, and
 * each answer fills the rows again.
 */
#include "challenges/rebels/rebel_rank_panel.h"

#include "challenges/rebels/rebel_rules.h"
#include "playerdata/data_pool.h"
#include "playerdata/general_player_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/challenges/rebel_army_rank_award.h"
#include "tables/util/common_tools.h"
#include "ui/ask_in_turn.h"
#include "ui/painters.h"

namespace {

// Texts of the translation table.
enum Text {
  OwnRank = 972,
  Aim = 973,
  Feats = 974,
  Exploits = 975,
  Damage = 976,
  TenThousand = 977,
  Power = 978,
};

constexpr const char* kFarBelow = "200+";  // a place that the ranking does not tell

RebelArmyPool& pool() {
  return *pools().m_RebelArmyPool;
}

std::string text(Text id) {
  return CommonTools::f_GetTransLanguage(id);
}

// Below 10,000 the number is written in full; above, the remainder is dropped, so 25,900 becomes 2
// with the unit.
std::string writePower(int power) {
  constexpr int kUnit = 10'000;
  return text(Power) + (power < kUnit ? std::to_string(power)
                                      : std::to_string(power / kUnit) + text(TenThousand));
}

}  // namespace

void RebelRankPanel::f_Init(UIFramwork& parentUI) {
  SubPanelBase::f_Init(parentUI);
  for (const char* button : {"CloseRank", "CloseRank2"})
    f_RegClickEvent(parentUI.f_GetObject(button), this, [this] { f_Close(); });
  f_RegClickEvent(&ExploitRank_Btn->node(), this,
                  [this] { UpdateExploitRank(EM_RebelRank::Exploit); });
  f_RegClickEvent(DPSRank_Btn, this, [this] { UpdateExploitRank(EM_RebelRank::DPS); });
  f_RegClickEvent(RankAwad_Btn, this, &RebelRankPanel::AwardPreview);
}

// The base is not called here: draw() opens the panel once the answers are in.
void RebelRankPanel::f_Open() {
  UpdateExploitRank(EM_RebelRank::Exploit);
}

// The player's own places come with how far he is.
void RebelRankPanel::UpdateExploitRank(EM_RebelRank rank) {
  m_RankType_ = rank;
  // An open panel switches at once to what the pool holds and is drawn again after the answers. A
  // closed one stays closed until then.
  if (mPanel->active()) draw();
  // The rank is captured by value, since another click may change m_RankType_ before the second
  // request goes out.
  f_AskInTurn(
      {[](SocketCallbackDT answer) { pool().f_CrusadeRebelInit(std::move(answer)); },
       [rank](SocketCallbackDT answer) { pool().f_CrusadeRebelRank(rank, std::move(answer)); }},
      mParentUI->f_Wait({this, &RebelRankPanel::draw}));
}

void RebelRankPanel::draw() {
  // Only on opening, when the exploits come first. Doing it on every draw would throw the player
  // back from the damage ranking. It must precede f_Open(), after which the panel counts as
  // active.
  if (!mPanel->active()) ExploitRank_Btn->on(true);
  SubPanelBase::f_Open();
  RankAward->active(false);
  Ranking->active(true);
  UpdateRank();
  UpdateLeg();
}

void RebelRankPanel::UpdateRank() {
  const auto& entries = pool().f_GetRank(m_RankType_).Info;
  for (int place = 0; const CrusadeRebelRank& entry : entries) {
    // The increment makes place count from one for f_SetRank(): the first entry fills child 0 and
    // gets rank 1. Entries without a user hide their row. PlayerParent needs a child for every
    // entry.
    Node& row = *PlayerParent->child(place++);
    row.active(entry.userId != 0);
    if (entry.userId == 0) continue;
    UITool::f_SetRank(&row, place);
    UpdateItem(row, entry);
  }
}

// Whoever is not known yet has an empty row until the server has told of him.
void RebelRankPanel::UpdateItem(Node& row, const CrusadeRebelRank& entry) {
  GeneralPlayerPool& players = *pools().m_GeneralPlayerPool;
  // The player himself comes from f_GetSelf(), not from the search by id.
  GeneralPlayerPool::Ref player =
      entry.userId == session().m_iUserId ? players.f_GetSelf() : players.f_GetForId(entry.userId);
  if (!player || player->m_eReadPlayerStep() < EM_ReadPlayerStep::Extend1) {
    players.f_ReadInfor(entry.userId, EM_ReadPlayerStep::Extend1,
                        {this, &RebelRankPanel::UpdateRank});
  }
  // An empty player stands in, so the row loses what it showed before; his power of 0 leaves the
  // note blank.
  if (!player) player = std::make_shared<BasePlayerPoolDT>();
  UITool::f_SetPlayer(&row, *player);
  setText(row, "Note", player->m_iBattlePower > 0 ? writePower(player->m_iBattlePower) : "");
  const bool isDamage = m_RankType_ == EM_RebelRank::DPS;
  setText(row, "RankPro", text(isDamage ? Damage : Exploits));
  // uDmg carries the number of whichever ranking is shown, exploits included. Only damage gets the
  // unit of ten thousand.
  setText(row, "RankProNum", std::to_string(entry.uDmg) + (isDamage ? text(TenThousand) : ""));
}

// What the player's place brings, and which one would bring more.
void RebelRankPanel::UpdateLeg() {
  const bool isDamage = m_RankType_ == EM_RebelRank::DPS;
  const SC_CrusadeRebelInit& state = pool().tRebelInit();
  const int rank = isDamage ? state.rankDmg : state.rankExploit;
  // An unranked player has rank 0: own is null and counts as 0 feats, while next is the last band,
  // the easiest to enter.
  const auto [own, next] = RebelRules::f_GetRankAwards(rank);
  const auto feats = [isDamage](const RebelArmyRankAwardDT* band) {
    const int num = !band ? 0 : isDamage ? band->iDmgNum : band->iExploitNum;
    return CommonTools::f_GetTransLanguage(Feats, num);
  };
  MyRank->text(
      CommonTools::f_GetTransLanguage(OwnRank, rank == 0 ? kFarBelow : std::to_string(rank)));
  RankAwardNum->text(feats(own));
  const bool hasAim = next && next->iExploitNum != 0;
  AimRank->node().active(hasAim);
  if (!hasAim) return;
  // iRankUp is the largest place number of the band, thus the nearest goal. With bands 2-3 and
  // 4-10, a player at 7 is told to aim for 3.
  AimRank->text(CommonTools::f_GetTransLanguage(Aim, next->iRankUp));
  RankAwardNum2->text(feats(next));
}

void RebelRankPanel::AwardPreview() {
  Ranking->active(false);
  RankAward->active(true);
  std::string places, exploits, damage;
  for (const RebelArmyRankAwardDT* band : tables().m_RebelArmyRankAwardSC.f_GetAll()) {
    // Decided before places grows, and used for all three columns, so that each band stands on the
    // same line in every label.
    const char* end = places.empty() ? "" : "\n";
    // A band of a single place is written as 1, a wider one as 4-10.
    places += end + (band->iRankDown == band->iRankUp
                         ? std::to_string(band->iRankUp)
                         : formatted("{0}-{1}", band->iRankDown, band->iRankUp));
    exploits += end + CommonTools::f_GetTransLanguage(Feats, band->iExploitNum);
    damage += end + CommonTools::f_GetTransLanguage(Feats, band->iDmgNum);
  }
  Body1->text(places);
  Body2->text(exploits);
  Body3->text(damage);
}
