// The game's sounds: music, buttons and blows, and longer effects. It stands on the main object.
#pragma once

#include <string>

#include "engine/scene/component.h"
#include "engine/service/sound.h"
#include "framework/engine.h"

enum class AudioButtle { ButtonNormal };

enum class AudioMusicType { LoginBg, MainBg, BattleMusic, challenge, BattleFail, BattleVictory };

enum class AudioEffectType {
  TreasureRfine = 1,
  TreasureInten,
  Recycle_01,
  Recycle_02,
  FitMagic,
  CardRefine,
  CardUpLevel,
  TenRaffle,
  Gain_Whith,
  Gain_Orange,
  Gain_Red,
  Gain_Purple,
  Victory1,
  Victory2,
  Victory3,
  BattleFormLight,
  EquipRefine,
  EquipInten,
  EquipStar
};

//   audioManager().f_PlayAudioEffect(AudioEffectType::CardUpLevel);
//
// The volumes are the player's local settings. staticValue().m_isPlayMusic and m_isPlaySound tell
// whether they are on; who plays something long asks them first. What has no sound stays silent.
class AudioManager : public Component {
 public:
  void f_PlayAudioMusic(AudioMusicType type, bool isLoop);
  // Paused music is not heard, also when other music is played meanwhile.
  void f_PauseAudioMusic();
  void f_UnPauseAudioMusic();

  // Each of these takes the place of the last one of its kind.
  void f_PlayAudioButtle(AudioButtle type);
  void f_PlayAudioEffect(AudioEffectType type);
  void f_PlayAudioMagic(const std::string& name, float pitch);  // of a skill
  void f_PauseAudioButtle();                                    // none of them is heard from now on
  void f_UnPauseAudioButtle();

  void onCreate() override;

 private:
  void play(SoundId& last, const std::string& clip, float pitch = 1);

  bool musicEnabled_ = true, effectsEnabled_ = true;
  SoundId buttle_ = 0, effect_ = 0;
};

// That of the running client.
AudioManager& audioManager();
