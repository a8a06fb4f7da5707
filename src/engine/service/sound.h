// Music and sound effects. Without a sound device everything works, silently, and an effect that
// is not looped is over at once.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

using SoundId = int;

class Sound {
 public:
  // Sounds that come with the program lie in these folders, below "Audio"; they may be tunes.
  explicit Sound(bool withDevice, std::vector<std::string> folders = {});
  ~Sound();
  // Makes a sound known under a name: a file's content (WAV, OGG or MP3). False when it is none.
  bool add(std::string name, std::span<const uint8_t> content);
  bool has(std::string_view name) const;
  void playMusic(std::string_view name, bool loop = true);
  void stopMusic();
  void pauseMusic();
  void resumeMusic();
  const std::string& music() const;  // the name last played and not stopped since
  // Starts the music that was still being worked out; call it in each frame.
  void frame();
  void musicVolume(float volume);  // 0 to 1
  // 0 when it cannot be played.
  SoundId play(std::string_view name, float volume = 1, float pitch = 1, bool loop = false);
  void stop(SoundId sound);
  bool playing(SoundId sound) const;

 private:
  struct Mixer;
  std::unique_ptr<Mixer> mixer_;
};

}  // namespace engine
