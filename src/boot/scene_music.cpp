/*
 * Starts the music of a scene, after lifting the pauses on music and sound that the settings allow
 * to be lifted.
 */
#include "boot/scene_music.h"

#include "boot/glo_main.h"

void f_PlaySceneMusic(AudioMusicType music) {
  AudioManager& audio = glo_Main::GetInstance().m_AdudioManager();
  if (staticValue().m_isPlayMusic) audio.f_UnPauseAudioMusic();
  if (staticValue().m_isPlaySound) audio.f_UnPauseAudioButtle();
  audio.f_PlayAudioMusic(music, true);
}

void SceneMusic::onStart() {
  f_PlaySceneMusic(music_);
}
