// Sound through SDL_mixer. Music fades before other music begins, or silence; what goes round goes
// on where it was when it was heard last.
#include "engine/service/sound.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <future>
#include <map>
#include <vector>

#include "engine/core/log.h"
#include "engine/service/files.h"
#include "engine/service/tune.h"

namespace engine {

namespace {

constexpr int kRate = 44100;
constexpr int kSpeakers = 2;
constexpr int kBufferFrames = 1024;
constexpr std::size_t kMostEffects = 32;  // that can be heard at once
constexpr float kLowestPitch = 0.1f, kHighestPitch = 10;
constexpr int kMusicFades = 200, kEffectFades = 30;  // milliseconds; what ends at once clicks

const std::vector<uint8_t> kSilence;  // takes the place of tunes that nobody can hear

using Content = std::shared_ptr<const std::vector<uint8_t>>;
using Coming = std::shared_future<Content>;  // tunes are worked out beside the game
using Chunk = std::shared_ptr<Mix_Chunk>;
using Music = std::unique_ptr<Mix_Music, decltype(&Mix_FreeMusic)>;

// Looks only at the first bytes. An MP3 without an ID3 tag starts with a frame, whose first eleven
// bits are set: 0xFF, then at least 0xE0.
bool looksLikeSound(std::span<const uint8_t> content) {
  const std::string_view text(reinterpret_cast<const char*>(content.data()), content.size());
  const bool isMp3Frame = content.size() > 1 && content[0] == 0xFF && content[1] >= 0xE0;
  return text.starts_with("RIFF") || text.starts_with("OggS") || text.starts_with("ID3") ||
         isMp3Frame;
}

int mixerVolume(float volume) {
  return static_cast<int>(std::lround(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME));
}

// Wraps finished bytes in a future that is ready at once, so files and tunes take the same path.
Coming arrived(std::vector<uint8_t> bytes) {
  std::promise<Content> promise;
  promise.set_value(std::make_shared<std::vector<uint8_t>>(std::move(bytes)));
  return promise.get_future().share();
}

// The last copy of this future waits for the thread when it is destroyed, so replacing a tune that
// is still being worked out, or destroying the mixer, blocks until it is done.
Coming workedOut(std::string tune) {
  return std::async(std::launch::async,
                    [tune = std::move(tune)]() -> Content {
                      return std::make_shared<std::vector<uint8_t>>(playTune(tune));
                    })
      .share();
}

// Nothing is copied: the content must outlive the reader and whatever still reads through it.
SDL_RWops* reader(const Content& content) {
  return SDL_RWFromConstMem(content->data(), static_cast<int>(content->size()));
}

// The same samples, taken for ones of another rate: faster and higher, or slower and lower.
Chunk withPitch(const Chunk& chunk, float pitch) {
  const int rate = static_cast<int>(kRate * std::clamp(pitch, kLowestPitch, kHighestPitch));
  // At pitch 2 the samples pass for 88200 a second; brought to 44100, half as many remain, so they
  // sound twice as fast and an octave higher.
  const std::unique_ptr<SDL_AudioStream, decltype(&SDL_FreeAudioStream)> stream(
      SDL_NewAudioStream(AUDIO_S16SYS, kSpeakers, rate, AUDIO_S16SYS, kSpeakers, kRate),
      &SDL_FreeAudioStream);
  if (!stream || SDL_AudioStreamPut(stream.get(), chunk->abuf, static_cast<int>(chunk->alen)) != 0)
    return chunk;
  SDL_AudioStreamFlush(stream.get());
  const int size = SDL_AudioStreamAvailable(stream.get());
  auto* const samples = static_cast<Uint8*>(SDL_malloc(static_cast<std::size_t>(size)));
  SDL_AudioStreamGet(stream.get(), samples, size);
  const Chunk changed(Mix_QuickLoad_RAW(samples, static_cast<Uint32>(size)), &Mix_FreeChunk);
  changed->allocated = 1;  // the samples go with it
  return changed;
}

}  // namespace

struct Sound::Mixer {
  // Holds on to its chunk because Mix_FreeChunk stops the channels that play it, and add may drop
  // the chunk from chunks while it is heard.
  struct Effect {
    SoundId id = 0;
    bool loop = false;
    Chunk chunk;
  };

  Mixer(bool withDevice, std::vector<std::string> withFolders) : folders(std::move(withFolders)) {
    if (!withDevice) return;
    // The last 0 lets the device change nothing, so decoded chunks have the rate, format and
    // speakers that withPitch assumes.
    hasDevice = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 &&
                Mix_OpenAudioDevice(kRate, AUDIO_S16SYS, kSpeakers, kBufferFrames, nullptr, 0) == 0;
    if (hasDevice) {
      Mix_AllocateChannels(kMostEffects);
    } else {
      logInfo(std::string("没有可用的声音设备: ") + SDL_GetError());
    }
  }

  ~Mixer() {
    if (!hasDevice) return;
    Mix_HaltChannel(-1);
    Mix_HaltMusic();  // nobody waits for it to fade
    // Chunks and music are freed here rather than with the members, as they must go before the
    // mixer closes.
    effects = {};
    chunks.clear();
    music.reset();
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
  }
  Mixer(const Mixer&) = delete;
  Mixer& operator=(const Mixer&) = delete;

  // Not valid when there is no such sound.
  const Coming& content(std::string_view name) {
    if (const auto found = contents.find(name); found != contents.end()) return found->second;
    return contents.emplace(name, load(name)).first->second;
  }

  // An earlier folder wins over a later one, whatever the ending; within a folder the order is
  // .ogg, .wav, then a tune.
  Coming load(std::string_view name) const {
    for (const std::string& folder : folders) {
      const std::string file = folder + "/Audio/" + std::string(name);
      for (const char* ending : {".ogg", ".wav"})
        if (auto bytes = files::read(file + ending)) return arrived(std::move(*bytes));
      if (auto tune = files::readText(file + ".txt"))
        return hasDevice ? workedOut(std::move(*tune)) : arrived(kSilence);
    }
    return {};
  }

  // The decoded sound, or null.
  Chunk chunk(std::string_view name) {
    if (const auto found = chunks.find(name); found != chunks.end()) return found->second;
    // Waits here while a tune is still being worked out. The name must be known already, since get
    // needs a valid future; play asks has first.
    const Chunk chunk(Mix_LoadWAV_RW(reader(content(name).get()), 1), [](Mix_Chunk* old) {
      if (old) Mix_FreeChunk(old);
    });
    if (!chunk) logWarning("无法播放声音 " + std::string(name) + ": " + Mix_GetError());
    return chunks.emplace(name, chunk).first->second;
  }

  // Also while it fades, and has no id any more.
  bool isPlaying(std::size_t channel) const {
    const Effect& effect = effects[channel];
    return hasDevice ? Mix_Playing(static_cast<int>(channel)) != 0 : effect.id != 0 && effect.loop;
  }

  // The channel that plays this sound, or kMostEffects.
  std::size_t channelOf(SoundId id) const {
    // Places that are free or stopped have the id 0, and a stopped one may still be fading, so 0
    // must not match.
    if (id == 0) return kMostEffects;
    std::size_t channel = 0;
    while (channel < kMostEffects && !(effects[channel].id == id && isPlaying(channel))) ++channel;
    return channel;
  }

  // What is heard fades, and the place is remembered. False when there is silence.
  bool fadeMusic() {
    // Music already fading is left alone: its place was noted when the fade began.
    if (!hasDevice || Mix_PlayingMusic() == 0 || Mix_FadingMusic() == MIX_FADING_OUT) return false;
    leftAt[heardName] = std::max(0.0, Mix_GetMusicPosition(music.get()));
    return Mix_FadeOutMusic(kMusicFades) != 0;
  }

  void beginMusic(const Content& content) {
    // The old music reads from musicContent, so it must go before that is replaced.
    music.reset();
    musicContent = content;
    music.reset(Mix_LoadMUS_RW(reader(musicContent), 1));
    heardName = musicName;
    const int fades = musicFrom > 0 ? kMusicFades : 0;
    if (!music || Mix_FadeInMusicPos(music.get(), musicLoops ? -1 : 1, fades, musicFrom) != 0)
      logWarning("无法播放音乐 " + musicName + ": " + Mix_GetError());
  }

  const std::vector<std::string> folders;
  bool hasDevice = false;
  std::map<std::string, Coming, std::less<>> contents;
  std::map<std::string, Chunk, std::less<>> chunks;
  std::array<Effect, kMostEffects> effects;  // by channel
  SoundId lastId = 0;
  std::string musicName;
  Coming nextMusic;  // valid until it starts
  bool musicLoops = false;
  double musicFrom = 0;  // seconds
  bool musicPaused = false;
  std::string heardName;                              // of the music below
  std::map<std::string, double, std::less<>> leftAt;  // seconds, by name
  Content musicContent;                               // read while the music plays
  Music music{nullptr, &Mix_FreeMusic};
};

Sound::Sound(bool withDevice, std::vector<std::string> folders)
    : mixer_(std::make_unique<Mixer>(withDevice, std::move(folders))) {}

Sound::~Sound() = default;

bool Sound::add(std::string name, std::span<const uint8_t> content) {
  if (!looksLikeSound(content)) return false;
  // The chunk decoded from the old content must go, or play would go on using it.
  mixer_->chunks.erase(name);
  mixer_->contents.insert_or_assign(std::move(name), arrived({content.begin(), content.end()}));
  return true;
}

// The first question reads the file or sets a tune going, so asking early also prepares the sound.
bool Sound::has(std::string_view name) const {
  return mixer_->content(name).valid();
}

// It begins with the next frame.
void Sound::playMusic(std::string_view name, bool loop) {
  // Stopping first notes where the music is, so the same looped music played again goes on from
  // there after its fade.
  stopMusic();
  const Coming& content = mixer_->content(name);
  if (!content.valid()) return;
  mixer_->musicName = name;
  if (!mixer_->hasDevice) return;
  mixer_->nextMusic = content;
  mixer_->musicLoops = loop;
  mixer_->musicFrom = loop ? mixer_->leftAt[mixer_->musicName] : 0;
  mixer_->musicPaused = false;
}

void Sound::frame() {
  const Coming next = mixer_->nextMusic;
  // Music waits until it is worked out, is not paused, and what was heard before has faded away.
  // Waiting zero seconds only asks and does not block. Without a device nextMusic is never set,
  // and the first test ends the call before SDL_mixer is asked.
  if (!next.valid() || mixer_->musicPaused || Mix_PlayingMusic() != 0 ||
      next.wait_for(std::chrono::seconds(0)) != std::future_status::ready)
    return;
  // Cleared before it begins, so music that fails to load is not tried again in each frame.
  mixer_->nextMusic = {};
  mixer_->beginMusic(next.get());
}

void Sound::stopMusic() {
  mixer_->fadeMusic();
  mixer_->nextMusic = {};
  mixer_->musicName.clear();
}

void Sound::pauseMusic() {
  mixer_->musicPaused = true;
  // When nothing is heard, or only a fade, waiting music simply keeps waiting. Otherwise what was
  // heard becomes the next music, from the place just noted, and frame begins it once resumeMusic
  // has cleared the flag.
  if (!mixer_->fadeMusic()) return;
  mixer_->nextMusic = mixer_->content(mixer_->musicName);
  mixer_->musicFrom = mixer_->leftAt[mixer_->musicName];
}

void Sound::resumeMusic() {
  mixer_->musicPaused = false;
}

const std::string& Sound::music() const {
  return mixer_->musicName;
}

void Sound::musicVolume(float volume) {
  if (mixer_->hasDevice) Mix_VolumeMusic(mixerVolume(volume));
}

SoundId Sound::play(std::string_view name, float volume, float pitch, bool loop) {
  if (!has(name)) return 0;
  // A stopped effect keeps its channel until its fade ends; with all 32 busy, a new effect is
  // refused rather than an old one cut.
  std::size_t channel = 0;
  while (channel < kMostEffects && mixer_->isPlaying(channel)) ++channel;
  if (channel == kMostEffects) return 0;
  Chunk chunk;
  if (mixer_->hasDevice) {
    chunk = mixer_->chunk(name);
    if (!chunk) return 0;
    if (pitch != 1) chunk = withPitch(chunk, pitch);
    const int number = static_cast<int>(channel);
    Mix_Volume(number, mixerVolume(volume));
    Mix_PlayChannel(number, chunk.get(), loop ? -1 : 0);
  }
  mixer_->effects[channel] = {++mixer_->lastId, loop, std::move(chunk)};
  return mixer_->lastId;
}

void Sound::stop(SoundId sound) {
  const std::size_t channel = mixer_->channelOf(sound);
  if (channel == kMostEffects) return;
  if (mixer_->hasDevice) Mix_FadeOutChannel(static_cast<int>(channel), kEffectFades);
  // The id goes at once, so playing says false during the fade, while the channel itself stays
  // taken.
  mixer_->effects[channel].id = 0;
}

bool Sound::playing(SoundId sound) const {
  return mixer_->channelOf(sound) < kMostEffects;
}

}  // namespace engine
