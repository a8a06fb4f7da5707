/*
 * Spends stones on tries for the next sky level and replays their results one by one. ask sends
 * one try, or several in automatic mode, and the answer is kept in result_ while AnalogySkyUI adds
 * its gains to shown_ at short intervals. shown_ is what the player sees and may lag behind the
 * card until finish or a stop reads the card again. A stop raises run_, so that an answer to an
 * earlier request refreshes the page but starts no replay.
 */
#include "cards/property/sky_tab.h"

#include "cards/card_pool.h"
#include "cards/sky_destiny.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "engine/ui/touch.h"
#include "playerdata/base_goods_pool.h"
#include "tables/battle/magic.h"
#include "ui/needs.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

using enum EM_ResourceType;

constexpr double kTryShown = 0.2;  // seconds
constexpr int kBonus = 6;          // percent a level

// Texts of the translation table.
constexpr int kLevel = 160, kTop = 161, kRisen = 164;

int stonesLeft() {
  return pools().m_BaseGoodsPool->f_GetHaveNumByTemplate(SkyDestiny::kStone);
}

// Level 3 gives +18%, and level 0 a plain 0% without the sign.
std::string percentOf(int level) {
  return level > 0 ? formatted("+{0}%", level * kBonus) : "0%";
}

}  // namespace

void SkyTab::f_CustomAwake() {
  f_RegClickEvent("Sky_SkyBtn", this, &SkyTab::SendSky);
  f_RegClickEvent("AutoSkyPause", this, &SkyTab::pause);
  f_RegClickEvent("MarkBox", this, [this] { f_GetObject("SkySuc")->active(false); });
}

// --- Tries ---

const CardSkyDestinyDT& SkyTab::row() const {
  static const CardSkyDestinyDT none;
  const CardSkyDestinyDT* next = SkyDestiny::f_GetNextDT(shown_.lv);
  if (!next) next = tables().m_CardSkyDestinySC.f_GetSC(shown_.lv);
  return next ? *next : none;
}

bool SkyTab::isAuto() const {
  return f_GetObject<Toggle>("AutoSky")->on();
}

void SkyTab::setAuto(bool on) {
  f_GetObject<Toggle>("AutoSky")->on(on);
}

void SkyTab::SendSky() {
  if (!isTrying_) ask(true);
}

// waits is true for a click and false when finish goes on by itself, so automatic rounds follow
// without f_Wait.
void SkyTab::ask(bool waits) {
  const bool isTop = shown_.lv >= SkyDestiny::kTopLevel;
  // Not even one try can be paid for, or none is left to make: automatic mode must end here, or
  // its switch would stay on with nothing running.
  if (isTop || shown_.stones < row().iGoodsNum) {
    setAuto(false);
    return isTop ? UITool::Ui_Trip(kTop) : UITool::f_ShowWays(page(), Good, SkyDestiny::kStone);
  }
  // Set before draw, which shows the pause button only while an automatic try is under way.
  isTrying_ = true;
  draw();
  // An answer that comes after the player has stopped still tells how far he is.
  const auto ifStillHere = [this](auto step) {
    return ccCallback(this, [this, step, run = run_](const Arg& code) {
      if (run == run_) return (this->*step)(code);
      page().UpdateCard();
      UpdateGUI();
    });
  };
  const SocketCallbackDT callbacks = {ifStillHere(&SkyTab::AnalogySkyUp),
                                      ifStillHere(&SkyTab::SkyFail)};
  // Automatic mode sends as many tries at once as f_GetTries allows for the shown experience and
  // stones.
  const int tries = isAuto() ? SkyDestiny::f_GetTries(row(), shown_.exp, shown_.stones) : 1;
  pools().m_CardPool->f_CardSky(
      card().iId(), tries,
      waits ? f_Wait(callbacks.m_ccCallbackSuc, callbacks.m_ccCallbackFail) : callbacks);
}

void SkyTab::SkyFail(const Arg& code) {
  pause();
  UITool::Ui_Trip(UITool::f_GetError(code.toInt()));
}

void SkyTab::AnalogySkyUp(const Arg&) {
  result_ = pools().m_CardPool->m_SkyDestiny();
  // The count decides how far bExp is read, so it is kept between 0 and kMostTries.
  result_.uRealNum = std::clamp(result_.uRealNum, 0, SkyDestiny::kMostTries);
  replayed_ = 0;
  // An answer about another hero isn't replayed; the tab stops and reads its own hero again.
  if (result_.lCardid != card().iId()) return pause();
  every(kTryShown, kTryShown, {this, &SkyTab::AnalogySkyUI});
}

void SkyTab::AnalogySkyUI() {
  if (replayed_ < result_.uRealNum) {
    // With 40 stones and 5 a try, three ticks show 35, 30 and 25, each with its own gain of
    // experience.
    shown_.exp += result_.bExp.at(static_cast<std::size_t>(replayed_++));
    shown_.stones -= row().iGoodsNum;
    UpdateSkyLeg();
  }
  // Checked in the same tick as the last gain; an answer with no tries finishes on the first tick.
  if (replayed_ >= result_.uRealNum) finish();
}

void SkyTab::finish() {
  // Both answers are needed before anything is reset: UpdateGUI overwrites shown_.lv, and setAuto
  // changes what isAuto tells.
  const bool hasRisen = card().uSkyDestinyLv > shown_.lv;
  const bool goesOn = isAuto() && !hasRisen;
  // Ends the repeating tick, which would otherwise come back here.
  cancelWaits();
  // Must be cleared before UpdateGUI, which returns at once during a try.
  isTrying_ = false;
  if (hasRisen) setAuto(false);
  page().UpdateCard();
  UpdateGUI();
  if (hasRisen) UI_SkySucTrip();
  // Last, since ask reckons with the experience and stones that UpdateGUI has just read.
  if (goesOn) ask(false);
}

void SkyTab::f_Stop() {
  CardTab::f_Stop();
  ++run_;
  // He has what the tries have brought that were still to be shown.
  if (std::exchange(isTrying_, false)) page().UpdateCard();
  setAuto(false);
  f_GetObject("SkySuc")->active(false);
}

void SkyTab::pause() {
  // Stopping first clears isTrying_, so the redraw takes the real state of the card.
  f_Stop();
  UpdateGUI();
}

// --- What the player sees ---

void SkyTab::UpdateGUI() {
  if (isTrying_) return;  // the tries come one by one
  shown_ = {card().uSkyDestinyLv, card().uSkyDestinyExp, stonesLeft()};
  draw();
}

void SkyTab::draw() {
  f_GetObject("AutoSkyPause")->active(isTrying_ && isAuto());
  f_SetText("Now_SkyLabel", std::to_string(shown_.lv));
  f_SetText("Last_SkyLabel", std::to_string(shown_.lv + 1));
  const bool hasNext = shown_.lv < SkyDestiny::kTopLevel;
  f_PlaceStep(*f_GetObject("Now_SkyLabel"), *f_GetObject("Sky_Arrow"),
              *f_GetObject("Last_SkyLabel"), hasNext);
  f_ShowSteps("SkyLines", stepsFrom(shown_.lv, hasNext));
  UpdateSkyLeg();
}

void SkyTab::UpdateSkyLeg() {
  const CardSkyDestinyDT& next = row();
  const bool isTop = shown_.lv >= SkyDestiny::kTopLevel;
  // 30 of 120 fills a quarter; a need of 0 counts as full, which avoids dividing by zero.
  const float share =
      next.iNeedExp > 0 ? static_cast<float>(shown_.exp) / static_cast<float>(next.iNeedExp) : 1;
  f_GetObject<Slider>("SkyExpSlider")->value(isTop ? 1 : share);
  f_SetText("SkyExp", isTop ? "MAX" : formatted("{0}/{1}", shown_.exp, next.iNeedExp));
  UITool::f_SetItem(f_GetObject("SkyIcon"), {Good, SkyDestiny::kStone, 0});
  UITool::f_SetHaveNum(f_GetObject("Sky_ConNum"), shown_.stones, next.iGoodsNum);
  f_GetObject("Raising")->active(!isTop);
  f_SetText("Sky_ProbabilityDesc", std::string(SkyDestiny::f_GetChance(next, shown_.exp).words));
}

// From level 2 an attribute reads +12% and then +18%. Without a next level the second text is
// empty, and a missing skill is left out.
std::vector<DetailTab::Step> SkyTab::stepsFrom(int now, bool hasNext) const {
  using Role = EM_RoleProperty;
  constexpr int kSkills = 2;
  const int next = now + 1;
  std::vector<Step> steps;
  for (const int property : {Role::Atk, Role::Hp, Role::Def, Role::MDef})
    steps.push_back(
        {UITool::f_GetProName(property), percentOf(now), hasNext ? percentOf(next) : ""});
  const auto levelText = [](int level) { return CommonTools::f_GetTransLanguage(kLevel, level); };
  const auto skills = card().m_CardDT()->m_aMagicDT();
  for (int i = 0; i < kSkills; ++i)
    if (const MagicDT* skill = skills.at(static_cast<std::size_t>(i)))
      steps.push_back({skill->szName, levelText(now), hasNext ? levelText(next) : ""});
  return steps;
}

void SkyTab::UI_SkySucTrip() {
  const int level = card().uSkyDestinyLv;
  f_SetText("SkySuc_Title", CommonTools::f_GetTransLanguage(kRisen, level));
  // The card has already risen, so the step is drawn from one level below: at level 5 it goes from
  // +24% to +30%.
  f_ShowSteps("SkySuc_Lines", stepsFrom(level - 1, true));
  f_GetObject("SkySuc")->active(true);
}
