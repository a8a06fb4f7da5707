/*
 * Carries what result pages have in common: victory or defeat, stars that appear one after
 * another, pay, awards and the way out of the battle. Delayed steps go through after, which notes
 * their timers in waiting_, so that UI_CLOSE can cancel them. The level bar is set by f_ShowPay
 * and then moved by f_Update. LoseWays ties buttons to the ways of getting stronger.
 */
#include "battle/result/fight_result_page.h"

#include "battle/fight.h"
#include "framework/events/time_event.h"
#include "playerdata/data_pool.h"
#include "playerdata/player_level_info.h"
#include "playerdata/properties/game_formula.h"
#include "playerdata/user_data_unit.h"
#include "services/audio_manager.h"
#include "services/static_value.h"
#include "tables/game/game_param_const.h"
#include "tables/util/common_tools.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"

namespace {

constexpr double kStep = 0.2;  // seconds from a star to its sound, and from there to the next star

struct Improvement {
  const char* button;
  EM_BattleLoseProcess what;
};
using enum EM_BattleLoseProcess;
constexpr Improvement kImprovements[] = {{"BtnGetMoreCard", GetMoreCard},
                                         {"BtnCardIntensify", CardIntensify},
                                         {"BtnEquipIntensify", EquipIntensify},
                                         {"BtnLineupChange", LineupChange}};

}  // namespace

void FightResultPage::f_CustomAwake() {
  f_RegClickEvent(parts_.mask, this, &FightResultPage::f_Return);
}

void FightResultPage::UI_CLOSE(const Arg& data) {
  UIFramwork::UI_CLOSE(data);
  // Steps still to come must not run on a closed page; the list starts empty for the next opening.
  for (const int timer : std::exchange(waiting_, {}))
    ccTimeEvent::GetInstance().f_UnRegEvent(timer);
}

void FightResultPage::f_ShowResult(bool isWon, int stars) {
  stars_ = std::clamp(stars, 0, GameParamConst::StarNumPreTollgate);
  f_GetObject(parts_.win)->active(isWon);
  f_GetObject(parts_.lose)->active(!isWon);
  audioManager().f_PlayAudioMusic(
      isWon ? AudioMusicType::BattleVictory : AudioMusicType::BattleFail,
      !isWon && parts_.loopsDefeat);
  if (isWon) UITool::f_CreateEffect(f_GetObject(parts_.title), "zhandoushengli_baioti_01");
  for (int i = 0; i < stars_; ++i) showStar(i);
}

void FightResultPage::showStar(int index) {
  const Handle<Node> place = f_GetObject("Star" + std::to_string(index));
  // The index is added to Victory1, so the sounds of the stars must stay in sequence in the enum.
  const auto sound =
      static_cast<AudioEffectType>(static_cast<int>(AudioEffectType::Victory1) + index);
  // Star 0 appears after 0.2 seconds and sounds at 0.4, star 1 follows at 0.6 and 0.8, star 2 at
  // 1.0 and 1.2.
  after(2 * index + 1,
        {this, [place] { UITool::f_CreateEffect(place, "zhandoushengli_star_01"); }});
  after(2 * index + 2, {this, [sound] { audioManager().f_PlayAudioEffect(sound); }});
}

void FightResultPage::f_ShowPay(int exp, int money) {
  constexpr int kLevelText = 1080;  // of the translation table
  constexpr float kShineTime = 1.5F;
  levelBar_ = f_GetObject<Slider>("LvSlider");
  levelBar_->value(staticValue().m_Param<PlayerLevelInfo>().f_GetStartPercent());
  f_SetText("LvLabel", CommonTools::f_GetTransLanguage(
                           kLevelText, pools().m_UserData->f_GetProperty(eUserAttr_Level)));
  f_SetText("MoneyLabel", std::to_string(money));
  f_SetText("ExpLabel", UITool::f_GetExp(exp, GameFormula::f_Exp2AddExp(exp)));
  // Only the shine on the bar is left out; the bar and the texts have been set by now.
  if (exp == 0) return;
  f_AfterStars({this, [this] {
                  UITool::f_CreateEffect(f_GetObject("ExpEffectParent"),
                                         "zhandoushengli_jingyancao_01", {.life = kShineTime});
                }});
}

void FightResultPage::f_Update() {
  constexpr float kBarStep = 0.02F;  // with each fixed step: a whole bar takes a second
  // There is no bar before f_ShowPay. The smaller value makes it stop exactly at its goal: from
  // 0.5 to 0.63 it passes 0.62 and then takes 0.63, not 0.64.
  if (levelBar_)
    levelBar_->value(std::min(levelBar_->value() + kBarStep, pools().m_UserData->mExpPercent()));
}

void FightResultPage::f_ShowAwards(const AwardList& awards) {
  const Handle<Node> list = f_GetObject("AwardGrid");
  UITool::f_SetItems(list, awards);
  f_AfterStars({this, [list] { UITool::f_ShowItemsEffect(list); }});
}

void FightResultPage::f_Return() {
  // Closing first cancels the waiting steps before the battle is left.
  UI_CLOSE();
  f_LeaveBattle();
}

void FightResultPage::after(int steps, Callback<> step) {
  // Steps count from the moment of this call, not from the step before.
  waiting_.push_back(ccTimeEvent::GetInstance().f_RegEvent(
      steps * kStep, false, {}, {this, [step = std::move(step)] { step(); }}));
}

void LoseWays::f_CustomAwake() {
  // Each handler holds its own copy of the value.
  for (const Improvement& way : kImprovements)
    f_RegClickEvent(way.button, this, [what = way.what] { f_ProcessBattleLose(what); });
}
