/*
 * Starts a scene's looping music, first lifting the pause from whatever the player has switched
 * on.
 */
#include "services/scene_music.h"

#include "services/static_value.h"

void f_PlaySceneMusic(AudioMusicType music) {
  AudioManager& audio = audioManager();
  if (staticValue().m_isPlayMusic) audio.f_UnPauseAudioMusic();
  if (staticValue().m_isPlaySound) audio.f_UnPauseAudioButtle();
  audio.f_PlayAudioMusic(music, true);
}

void SceneMusic::onStart() {
  f_PlaySceneMusic(music_);
}
