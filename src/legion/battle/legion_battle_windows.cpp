/*
 * Shows the battle of the legions in three windows: the pairs with their results, the awards, and
 * the outcome of one attack. They read LegionBattlePool when they open and send no request from
 * here, so the pool has to be filled before. Both lists hand UIWrapComponent their data and a
 * callback that writes one row. The last window builds on FightResultPage and turns the stars of
 * the attack into victory or defeat and an award.
 */
#include "legion/battle/legion_battle_windows.h"

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "framework/util/math.h"
#include "legion/members_only.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace Rules = LegionBattleRules;

namespace {

// Texts of the translation table.
enum Text {
  Nobody = 508,
  Period = 511,
  EachWeek,
  TellsWhen,
  // Six texts in a row, 517 to 522, one for each line of awards, since f_UpdateRow adds the line's
  // index.
  FirstAward = 517,
};

LegionBattlePool& pool() {
  return *pools().m_LegionBattlePool;
}

AwardList awardsOf(int awardId) {
  return pools().m_AwardPool->f_GetAwardPoolDTByAwardId(awardId);
}

}  // namespace

// --- Who fights whom ---

void LegionBattleListPage::f_CustomAwake() {
  WindowPage::f_CustomAwake();
  f_ForMembersOnly(*this);
}

void LegionBattleListPage::UI_OPEN(const Arg& data) {
  constexpr int kLine = 86, kLines = 9;
  UIFramwork::UI_OPEN(data);
  const auto& pairs = pool().m_TableList();
  const DateTime date = ccMath::time_t2DateTime(pool().m_iListTime());
  std::string days;
  for (const int day : Rules::kWeekdays)
    days += (days.empty() ? "" : "，") + UITool::f_DayOfWeek2String(day);
  f_GetObject("NullDataTip")->active(pairs.empty());
  // A list time of 0 stands for no date, so the tip stays blank instead of naming the day made
  // from 0.
  f_SetText("TimeTip", pool().m_iListTime() == 0
                           ? ""
                           : CommonTools::f_GetTransLanguage(Period, pool().m_iPeriod(), date.month,
                                                             date.day));
  f_SetText("Desc", CommonTools::f_GetTransLanguage(EachWeek) + days +
                        CommonTools::f_GetTransLanguage(TellsWhen));
  rows_.f_Show(kLine, 1, 0, kLines, f_GetObject("BattleListParent"), f_GetObject("BattleListItem"),
               &pairs, {this, &LegionBattleListPage::f_UpdateRow});
  rows_.f_ResetView();
}

void LegionBattleListPage::f_UpdateRow(Node& row, const LegionBattleTableNode& pair) {
  const auto show = [&](const char* name, const char* seal, const std::string& legion,
                        EM_LegionTableRet victory) {
    setText(row, name,
            legion.empty() ? CommonTools::f_GetTransLanguage(Nobody) : asWritten(legion));
    // Until the fight is finished both seals are hidden, though a picture is set all the same. On
    // AWin side A gets the winner's seal, and side B, whose own victory would be BWin, the
    // loser's.
    row.child(seal)->active(pair.m_Ret != EM_LegionTableRet::NoFinished);
    row.child(seal)->get<Sprite>()->sprite(pair.m_Ret == victory ? "Icon_LegionBattleWin"
                                                                 : "Icon_LegionBattleLose");
  };
  show("NameA", "RetA", pair.m_szLegionNameA, EM_LegionTableRet::AWin);
  show("NameB", "RetB", pair.m_szLegionNameB, EM_LegionTableRet::BWin);
}

// --- What it brings ---

void LegionBattleAwardPage::f_CustomAwake() {
  WindowPage::f_CustomAwake();
  f_ForMembersOnly(*this);
}

void LegionBattleAwardPage::UI_OPEN(const Arg& data) {
  constexpr int kLine = 176, kLines = 6;
  UIFramwork::UI_OPEN(data);
  rows_.f_Show(kLine, 1, 0, kLines, f_GetObject("BattleAwardParent"),
               f_GetObject("BattleAwardItem"), std::vector{0, 1, 2, 3, 4, 5},
               {this, &LegionBattleAwardPage::f_UpdateRow});
  rows_.f_ResetView();
}

// For an attack with none to three stars, then for the whole legion.
void LegionBattleAwardPage::f_UpdateRow(Node& row, const int& index) {
  // With three stars at most, index 4 gives kAwardForVictory + 4 - 3 - 1, which is
  // kAwardForVictory itself, and index 5 the id after it.
  const int award = index <= Rules::kStars ? Rules::f_GetAwardByStar(index)
                                           : Rules::kAwardForVictory + index - Rules::kStars - 1;
  setText(row, "Name", CommonTools::f_GetTransLanguage(FirstAward + index));
  UITool::f_SetItems(row.child("Awards"), awardsOf(award));
}

// --- An attack ---

void LegionBattleFinishPage::UI_OPEN(const Arg& data) {
  FightResultPage::UI_OPEN(data);
  const int stars = pool().m_iChallengeRet;
  // One star is enough for a victory. An attack without stars still looks up its award below.
  f_ShowResult(stars > 0, stars);
  constexpr float kAboveWays = 44;  // to get stronger, which a lost fight offers
  if (stars == 0) f_GetObject("AwardGrid")->position({0, kAboveWays, 0});
  f_ShowAwards(awardsOf(Rules::f_GetAwardByStar(stars)));
}
