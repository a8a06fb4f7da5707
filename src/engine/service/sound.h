// Music and sound effects. Without a sound device everything works, silently.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>

namespace engine {

using SoundId = int;

class Sound {
 public:
  explicit Sound(bool withDevice);
  ~Sound();
  // Makes a sound known under a name: a file's content (WAV, OGG or MP3).
  bool add(std::string name, std::span<const uint8_t> content);
  bool has(std::string_view name) const;
  void playMusic(std::string_view name, bool loop = true);
  void stopMusic();
  const std::string& music() const;
  void musicVolume(float volume);       // 0 to 1
  SoundId play(std::string_view name, float volume = 1, float pitch = 1, bool loop = false);
  void stop(SoundId sound);
  bool playing(SoundId sound) const;
  void effectVolume(float volume);

 private:
  struct Mixer;
  std::unique_ptr<Mixer> mixer_;
};

}  // namespace engine
