// The music of a scene. It begins when the scene does, and ends the silence of the loading page.
#pragma once

#include "services/audio_manager.h"

constexpr const char* enumNames(AudioMusicType) {
  return "login home battle challenge defeat victory";
}

// For a scene that chooses its music itself. SceneMusic does it for the others.
void f_PlaySceneMusic(AudioMusicType music);

//   <node name="Music" class="SceneMusic" music="home"/>
class SceneMusic : public Component {
 public:
  void onStart() override;

  FIELDS(music_)

 private:
  AudioMusicType music_{};
};
