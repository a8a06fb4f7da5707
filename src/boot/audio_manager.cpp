/*
 * Plays music, button clicks and effects by enum or by clip name, at the volumes stored in the
 * preferences. Music and effects have separate switches: paused music can be resumed, while
 * effects that were stopped are not brought back. A click and an effect can sound together, but a
 * new one stops the last of its own kind.
 */
#include "boot/audio_manager.h"

#include <array>

#include "boot/static_value.h"
#include "engine/app/app.h"
#include "framework/util/message_box.h"
#include "tables/prefs/local_data_manager.h"

namespace {

constexpr std::array kButtleNames{"ButtonNormal"};
// The order is that of AudioEffectType, whose values count from 1: value 1 is "TreasureRfine". A
// new name must be put in the same place in both.
constexpr std::array kEffectNames{
    "TreasureRfine",   "TreasureInten", "Recycle_01", "Recycle_02", "FitMagic",
    "CardRefine",      "CardUpLevel",   "TenRaffle",  "Gain_Whith", "Gain_Orange",
    "Gain_Red",        "Gain_Purple",   "Victory1",   "Victory2",   "Victory3",
    "BattleFormLight", "EquipRefine",   "EquipInten", "EquipStar"};

// Some fights have a choice of music.
std::string withChoice(std::string name) {
  // A number is appended to the name, as in "BattleMusic2", so a clip has to exist for every
  // number that can be drawn.
  return name + std::to_string(App::get().random().range(1, 3));
}

std::string clipName(AudioMusicType type) {
  switch (type) {
    case AudioMusicType::LoginBg:
      return "LoginBgMusic";
    case AudioMusicType::MainBg:
      return "MainMusic";
    case AudioMusicType::BattleMusic:
      return withChoice("BattleMusic");
    case AudioMusicType::challenge:
      return withChoice("challenge");
    case AudioMusicType::BattleFail:
      return "BattleFail";
    case AudioMusicType::BattleVictory:
      return "BattleVictory";
  }
  return {};
}

// The volume of this preference; 1 when the player has never changed it.
float volume(LocalDataType type) {
  return LocalDataManager::f_GetLocalDataIfNotExitSetData(type, 1.0F);
}

bool isThere(const std::string& clip) {
  const bool found = App::get().sound().has(clip);
  if (!found) MessageBox::ASSERT("未能加载此音效！{0}", clip);
  return found;
}

}  // namespace

void AudioManager::onCreate() {
  // Any other volume than the full one counts as off for those who ask.
  staticValue().m_isPlayMusic = volume(LocalDataType::Float_MusicVolumn) == 1;
  staticValue().m_isPlaySound = volume(LocalDataType::Float_EffectVolumn) == 1;
}

void AudioManager::f_PlayAudioMusic(AudioMusicType type, bool isLoop) {
  const std::string clip = clipName(type);
  Sound& sound = App::get().sound();
  // The old music stops even if the new clip turns out to be missing; then there is silence.
  sound.stopMusic();
  if (!isThere(clip)) return;
  sound.musicVolume(volume(LocalDataType::Float_MusicVolumn));
  sound.playMusic(clip, isLoop);
  // The piece is started although music is off, so that f_UnPauseAudioMusic has the right one to
  // resume.
  if (!musicEnabled_) sound.pauseMusic();
}

void AudioManager::f_PauseAudioMusic() {
  musicEnabled_ = false;
  App::get().sound().pauseMusic();
}

void AudioManager::f_UnPauseAudioMusic() {
  musicEnabled_ = true;
  // Read again, because the preference may have changed during the pause.
  App::get().sound().musicVolume(volume(LocalDataType::Float_MusicVolumn));
  App::get().sound().resumeMusic();
}

void AudioManager::f_PlayAudioButtle(AudioButtle type) {
  play(buttle_, kButtleNames.at(static_cast<std::size_t>(type)));
}

void AudioManager::f_PlayAudioEffect(AudioEffectType type, float PlayTime) {
  // A value of 0 would wrap round to a huge index, and at() throws instead of reading past the
  // names.
  play(effect_, kEffectNames.at(static_cast<std::size_t>(type) - 1), 1, PlayTime);
}

void AudioManager::f_PlayAudioMagic(const std::string& name, float pitch) {
  play(effect_, name, pitch);
}

// The id is taken by reference: it names the sound to stop and then receives the new one. Effects
// and the sounds of magic share effect_, so they cut each other off.
void AudioManager::play(SoundId& last, const std::string& clip, float pitch, float share) {
  if (!effectsEnabled_ || !isThere(clip)) return;
  Sound& sound = App::get().sound();
  sound.stop(last);
  last = sound.play(clip, volume(LocalDataType::Float_EffectVolumn), pitch, false, share);
}

void AudioManager::f_PauseAudioButtle() {
  effectsEnabled_ = false;
  App::get().sound().stop(buttle_);
  App::get().sound().stop(effect_);
}

void AudioManager::f_UnPauseAudioButtle() {
  effectsEnabled_ = true;
}
