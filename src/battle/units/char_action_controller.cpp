/*
 * Starts the animations of a figure and translates what the figure reports. Events go to the
 * owner, to the sound or to the whole field. For skills and effects a flag remembers that the
 * owner still waits for the completion, which is told by the animation's own event or, failing
 * that, by its end. f_Init has to come first, since everything but f_PlaySound works on the figure
 * it stores.
 */
#include "battle/units/char_action_controller.h"

#include <algorithm>

#include "engine/app/app.h"
#include "engine/scene/world.h"
#include "framework/game/events.h"
#include "framework/util/message_box.h"
#include "services/audio_manager.h"

namespace {

constexpr const char* kComplete = "Skill_Complete";

constexpr std::string_view kEventsOfOwner[] = {"OnPlaySound", "OnCreateMagicBall",
                                               "OnCreateMagicHarm", "OnOpenBg", "OnCloseBg"};

// Animations can shake the field.
constexpr std::pair<std::string_view, const char*> kEventsOfField[] = {
    {"PopOpenW", UIMessageDef::UI_BattlePopOpenW},
    {"PopCloseW", UIMessageDef::UI_BattlePopCloseW},
    {"PopOpenH", UIMessageDef::UI_BattlePopOpenH},
    {"PopCloseH", UIMessageDef::UI_BattlePopCloseH},
};

}  // namespace

void CharActionController::f_Init(const Handle<Figure>& figure, Event Callback_Event) {
  figure_ = figure;
  event_ = std::move(Callback_Event);
  figure_->onEvent({this, &CharActionController::onFigureEvent});
  // Standing, dying and flinching do not set the flag, so their ends are not reported by
  // themselves.
  figure_->onEnded({this, [this] {
                      if (isUnderWay_) complete();
                    }});
  f_SetDepthForOther(0);
}

void CharActionController::play(const std::string& animation, bool loop) {
  // An animation that already plays is left to go on; starting it again would make a standing
  // figure jerk.
  if (figure_->playing() != animation) figure_->play(animation, loop);
}

void CharActionController::f_PlayBeAttack() {
  // Stand is queued only if Behit has really started.
  if (figure_->play("Behit", false)) figure_->then("Stand", true);
}

void CharActionController::f_PlaySkill(int iMagicIndex) {
  // The animations count from 1: index 0 plays "Skill_1", index 3 "Skill_4".
  if (iMagicIndex >= 0 && iMagicIndex <= 3)
    return playToItsEnd(formatted("Skill_{0}", iMagicIndex + 1));
  MessageBox::ASSERT("无效的技能序号 {0}", iMagicIndex);
  // Nothing will be played, so the completion is told at once and the owner can go on.
  complete();
}

void CharActionController::playToItsEnd(const std::string& animation) {
  isUnderWay_ = true;
  if (!figure_->play(animation, false)) complete();
}

void CharActionController::complete() {
  // Cleared before the owner is told, because the owner may start the next skill from inside this
  // call, and that sets the flag again. It also keeps the animation's end from reporting a second
  // time.
  isUnderWay_ = false;
  event_(kComplete);
}

void CharActionController::onFigureEvent(const FigureEvent& event) {
  if (event.name == kComplete) return complete();
  // A sound event that names its sound is dealt with here; without a text it falls through to the
  // owner.
  if (event.name == "OnPlaySound" && !event.text.empty()) {
    std::string sound = event.text;
    // Line breaks in the event's text would make it a different clip name.
    std::erase(sound, '\n');
    return f_PlaySound(sound, 1);
  }
  if (std::ranges::find(kEventsOfOwner, event.name) != std::end(kEventsOfOwner))
    return event_(event.name);
  for (const auto& [name, broadcast] : kEventsOfField)
    if (event.name == name) uiEvents().f_Broadcast(broadcast, Handle<Node>(&figure_->node()));
}

void CharActionController::f_PlaySound(const std::string& name, float pitch) {
  if (const Handle<AudioManager> audio = App::get().world().findFirst<AudioManager>())
    audio->f_PlayAudioMagic(name, pitch);
}
