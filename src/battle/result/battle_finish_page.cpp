#include "battle/result/battle_finish_page.h"

#include "boot/static_value.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/message_box.h"
#include "playerdata/data_pool.h"
#include "playerdata/player_level_info.h"
#include "playerdata/properties/game_formula.h"
#include "playerdata/user_data_unit.h"
#include "ui/painters.h"
#include "ui/texts/common_tools.h"
#include "ui/texts/texts.h"

namespace {

constexpr int kFirstStarText = 1076, kLevelText = 1080;  // of the translation table
constexpr const char* kFirstWinPage = "DungeonFirstWinPage";

constexpr float kBarStep = 0.02F;  // with each fixed step: a whole bar takes a second
constexpr float kShineTime = 1.5F;

}  // namespace

void BattleFinishPage::UI_OPEN(const Arg& data) {
  FightResultPage::UI_OPEN(data);
  const auto result = data.object<BattleFinishParam>();
  if (!result) return MessageBox::ASSERT("BattleFinishPage 必须传入 BattleFinishParam");
  const int stars = std::clamp(result->StarNum, 0, 3);
  const bool isWon = stars > 0;
  needShowFirstWin_ = result->NeedShowFirstWin;
  f_SetText("StarDesc", CommonTools::f_GetTransLanguage(kFirstStarText + stars));
  f_SetText("LvLabel", CommonTools::f_GetTransLanguage(
                           kLevelText, pools().m_UserData->f_GetProperty(eUserAttr_Level)));
  f_GetObject<Slider>("LvSlider")
      ->value(staticValue().m_Param<PlayerLevelInfo>().f_GetStartPercent());
  f_SetText("MoneyLabel", "0");
  f_SetText("ExpLabel", "0");
  f_ShowResult(isWon, stars);
  f_ShowAwards(isWon ? result->listAward : AwardList{});
  if (isWon || result->VigorCost > 0) showPay(*result);
}

// The server pays by the level at which the fight began.
void BattleFinishPage::showPay(const BattleFinishParam& result) {
  using namespace GameFormula;
  const int level = staticValue().m_Param<PlayerLevelInfo>().m_iLv();
  const bool isVigor = result.VigorCost > 0;
  const int exp = isVigor ? f_VigorCost2Exp(level, result.VigorCost)
                          : f_EnergyCost2Exp(level, result.EnergyCost);
  const int money = isVigor ? f_VigorCost2Money(level, result.VigorCost)
                            : f_EnergyCost2Money(level, result.EnergyCost);
  f_SetText("MoneyLabel", std::to_string(money));
  f_SetText("ExpLabel", UITool::f_GetExp(exp, f_Exp2AddExp(exp)));
  f_AfterStars({this, [this] {
                  UITool::f_CreateEffect(f_GetObject("ExpEffectParent"),
                                         "zhandoushengli_jingyancao_01", {.life = kShineTime});
                }});
}

// The bar goes from the experience before the fight to that of now.
void BattleFinishPage::f_Update() {
  const Handle<Slider> bar = f_GetObject<Slider>("LvSlider");
  bar->value(std::min(bar->value() + kBarStep, pools().m_UserData->mExpPercent()));
}

void BattleFinishPage::f_Return() {
  if (!needShowFirstWin_ || !ccUIManage::GetInstance().f_CheckHave(kFirstWinPage))
    return FightResultPage::f_Return();
  ccUIManage::f_Open(kFirstWinPage);
  UI_CLOSE();
}
