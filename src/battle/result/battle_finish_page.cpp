/*
 * Fills the result page from a BattleFinishParam: stars, awards, and the experience and silver
 * earned by the vigor or energy spent. On return it leads to the first-win page if the param asks
 * for that and the page exists, otherwise it takes the usual way out.
 */
#include "battle/result/battle_finish_page.h"

#include "framework/ui/ui_manage.h"
#include "framework/util/message_box.h"
#include "playerdata/player_level_info.h"
#include "playerdata/properties/game_formula.h"
#include "services/static_value.h"
#include "tables/util/common_tools.h"

namespace {

constexpr int kFirstStarText = 1076;  // of the translation table
constexpr const char* kFirstWinPage = "DungeonFirstWinPage";

}  // namespace

void BattleFinishPage::UI_OPEN(const Arg& data) {
  FightResultPage::UI_OPEN(data);
  const auto result = data.object<BattleFinishParam>();
  if (!result) return MessageBox::ASSERT("BattleFinishPage 必须传入 BattleFinishParam");
  const int stars = std::clamp(result->StarNum, 0, 3);
  const bool isWon = stars > 0;
  needShowFirstWin_ = result->NeedShowFirstWin;
  // The four texts follow each other: no star takes 1076, three stars take 1079.
  f_SetText("StarDesc", CommonTools::f_GetTransLanguage(kFirstStarText + stars));
  f_ShowResult(isWon, stars);
  f_ShowAwards(isWon ? result->listAward : AwardList{});
  // A lost fight brings no awards, but it still pays when it has cost vigor; lost with energy
  // alone, it pays nothing.
  if (isWon || result->VigorCost > 0)
    showPay(*result);
  else
    f_ShowPay(0, 0);
}

// The server pays by the level at which the fight began.
void BattleFinishPage::showPay(const BattleFinishParam& result) {
  using namespace GameFormula;
  const int level = staticValue().m_Param<PlayerLevelInfo>().m_iLv();
  if (result.VigorCost > 0)
    f_ShowPay(f_VigorCost2Exp(level, result.VigorCost), f_VigorCost2Money(level, result.VigorCost));
  else
    f_ShowPay(f_EnergyCost2Exp(level, result.EnergyCost),
              f_EnergyCost2Money(level, result.EnergyCost));
}

void BattleFinishPage::f_Return() {
  if (!needShowFirstWin_ || !ccUIManage::GetInstance().f_CheckHave(kFirstWinPage))
    return FightResultPage::f_Return();
  ccUIManage::f_Open(kFirstWinPage);
  UI_CLOSE();
}
