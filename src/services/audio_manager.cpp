/*
 * Plays the game's sounds by turning an enum value or a skill's sound name into a clip name and a
 * bundle path. A clip is loaded from its bundle when the engine does not have it yet, and one that
 * cannot be found is logged and skipped. Music has one channel of its own, while buttons and
 * effects each remember their last sound in a SoundId, which play() stops before it starts the
 * next.
 */
#include "services/audio_manager.h"

#include <algorithm>
#include <array>
#include <cctype>

#include "engine/app/app.h"
#include "framework/util/message_box.h"
#include "services/main_object.h"
#include "services/resource_manager.h"
#include "services/static_value.h"
#include "tables/prefs/local_data_manager.h"

namespace {

constexpr std::array kButtleNames{"ButtonNormal"};
// In the order of AudioEffectType, which begins at 1: TreasureRfine is 1 and stands at index 0. A
// new effect needs the same place in both lists.
constexpr std::array kEffectNames{
    "TreasureRfine",   "TreasureInten", "Recycle_01", "Recycle_02", "FitMagic",
    "CardRefine",      "CardUpLevel",   "TenRaffle",  "Gain_Whith", "Gain_Orange",
    "Gain_Red",        "Gain_Purple",   "Victory1",   "Victory2",   "Victory3",
    "BattleFormLight", "EquipRefine",   "EquipInten", "EquipStar"};

// Some fights have a choice of music.
std::string withChoice(std::string name) {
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

// Music lies below the sounds of what happens.
float musicVolume() {
  constexpr float kBesideEffects = 0.6F;
  // A preference of 1 gives 0.6, one of 0.5 gives 0.3.
  return kBesideEffects * volume(LocalDataType::Float_MusicVolumn);
}

std::string bundleOf(std::string clip) {
  // Bundle names are lower case while clip names keep their capitals: "MainMusic" lies in
  // "mainmusic_wav.bytes". The unsigned char matters, since tolower is undefined for negative
  // values.
  std::ranges::transform(clip, clip.begin(), [](unsigned char c) { return std::tolower(c); });
  return clip + "_wav.bytes";
}

// Sounds that came with the client go before downloaded ones.
bool isThere(const std::string& clip, const std::string& bundle) {
  const Sound& sound = App::get().sound();
  // The second has() is needed because a bundle can load without holding a sound of this name.
  const bool found = sound.has(clip) || (resources().f_Load(bundle) && sound.has(clip));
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
  // Stopped before the search, so a missing clip leaves silence and not the music of the page
  // before.
  sound.stopMusic();
  if (!isThere(clip, bundleOf(clip))) return;
  sound.musicVolume(musicVolume());
  sound.playMusic(clip, isLoop);
  // Started and then paused, so that f_UnPauseAudioMusic has something to resume.
  if (!musicEnabled_) sound.pauseMusic();
}

void AudioManager::f_PauseAudioMusic() {
  musicEnabled_ = false;
  App::get().sound().pauseMusic();
}

void AudioManager::f_UnPauseAudioMusic() {
  musicEnabled_ = true;
  App::get().sound().musicVolume(musicVolume());
  App::get().sound().resumeMusic();
}

void AudioManager::f_PlayAudioButtle(AudioButtle type) {
  const std::string clip = kButtleNames.at(static_cast<std::size_t>(type));
  if (isThere(clip, bundleOf(clip))) play(buttle_, clip);
}

void AudioManager::f_PlayAudioEffect(AudioEffectType type) {
  // The enum begins at 1, the array at 0. A value outside the list makes at() raise.
  const std::string clip = kEffectNames.at(static_cast<std::size_t>(type) - 1);
  if (isThere(clip, bundleOf(clip))) play(effect_, clip);
}

void AudioManager::f_PlayAudioMagic(const std::string& name, float pitch) {
  // It comes with the effect, whose sounds differ in their last letter.
  const std::string effect = name.substr(0, name.size() - std::min<std::size_t>(name.size(), 1));
  // A name such as "2001a" leads to the bundle "SD2001_bytes". It shares effect_ with
  // f_PlayAudioEffect, so each of the two cuts the other off.
  if (isThere(name, "SD" + effect + "_bytes")) play(effect_, name, pitch);
}

void AudioManager::play(SoundId& last, const std::string& clip, float pitch) {
  if (!effectsEnabled_) return;
  Sound& sound = App::get().sound();
  sound.stop(last);
  last = sound.play(clip, volume(LocalDataType::Float_EffectVolumn), pitch);
}

void AudioManager::f_PauseAudioButtle() {
  effectsEnabled_ = false;
  App::get().sound().stop(buttle_);
  App::get().sound().stop(effect_);
}

void AudioManager::f_UnPauseAudioButtle() {
  // What was stopped does not come back; only later sounds are heard again.
  effectsEnabled_ = true;
}

AudioManager& audioManager() {
  return mainObject()->getOrAdd<AudioManager>();
}
