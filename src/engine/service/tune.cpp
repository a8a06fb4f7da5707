/*
 * Turns a score written as text into a WAV file in memory. Each line either changes a setting or
 * has its notes rendered by an instrument function and mixed in. Each instrument keeps its own
 * time, so its lines follow one another while different instruments sound together. Key and beat
 * hold for the lines after them, loudness and looping for the whole tune. Once the lines are read,
 * echo, loop or fade-out, and loudness are applied to the mix itself, so this last step must run
 * only once.
 */
#include "engine/service/tune.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <initializer_list>
#include <map>
#include <numbers>
#include <stdexcept>
#include <string>
#include <utility>

#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/core/vec.h"
#include "engine/core/words.h"
#include "engine/service/loudness.h"

namespace engine {

namespace {

constexpr int kRate = 22050;
constexpr float kSameTime = 0.001F;
constexpr float kTwoPi = 2 * std::numbers::pi_v<float>;
constexpr float kEchoAfter = 0.19F, kEcho = 0.28F;  // seconds, and how much comes back
constexpr float kEchoes = 4;                        // so many can be heard
constexpr float kLoudness = 0.12F, kPeak = 0.62F;   // leaves room for music below an effect

struct Note {
  float start, length;  // seconds
  float pitch;          // oscillations a second
  float volume;
};

std::size_t samples(float seconds) {
  return static_cast<std::size_t>(seconds * kRate);
}

void fadeOut(Samples& sound) {
  // A shorter sound fades over its whole length; the very last sample becomes 0.
  const std::size_t length = std::min(sound.size(), samples(0.3F));
  for (std::size_t i = 0; i < length; ++i)
    sound[sound.size() - 1 - i] *= static_cast<float>(i) / static_cast<float>(length);
}

// A plucked string: its bend runs round and round and loses its edge. Each value is blurred
// with the two that follow it, which makes a round shorter by half a sample and up to one more; so
// every pitch can be met.
Samples zither(const Note& note) {
  constexpr float kRings = 2.6F, kKept = 0.996F;
  constexpr float kPlucked = 0.2F, kNail = 0.4F;  // where on the string, and its noise
  // At 440 Hz a round takes 50.11 samples: round is 50.61, the string gets 51 values, and
  // shortened is 0.39. The blur takes off 0.5 + 0.39, which leaves 50.11 again.
  const float round = kRate / note.pitch + 0.5F, shortened = std::ceil(round) - round;
  Random noise(7);
  Samples string(static_cast<std::size_t>(std::ceil(round)));
  for (std::size_t i = 0; i < string.size(); ++i) {
    const float place = static_cast<float>(i) / std::ceil(round);
    const float bent = place < kPlucked ? place / kPlucked : (1 - place) / (1 - kPlucked);
    string[i] = 2 * bent - 1 + noise.range(-kNail, kNail);
  }
  Samples sound(samples(kRings));
  const auto after = [&](std::size_t place) { return place + 1 < string.size() ? place + 1 : 0; };
  for (std::size_t i = 0, at = 0; i < sound.size(); ++i, at = after(at)) {
    const float next = string[after(at)], second = string[after(after(at))];
    sound[i] = string[at];
    string[at] = (string[at] * (1 - shortened) + next + second * shortened) / 2 * kKept;
  }
  fadeOut(sound);
  return sound;
}

Samples flute(const Note& note) {
  constexpr float kAttack = 0.07F, kRelease = 0.16F, kTremble = 0.004F, kTrembles = 5;
  Samples sound(samples(note.length + kRelease));
  float phase = 0;
  for (std::size_t i = 0; i < sound.size(); ++i) {
    const float time = static_cast<float>(i) / kRate;
    const float in = std::min(1.0F, time / kAttack);
    const float out = std::clamp((note.length + kRelease - time) / kRelease, 0.0F, 1.0F);
    // The phase is summed up step by step, so the trembling pitch bends without a jump in the
    // wave.
    phase += kTwoPi * note.pitch * (1 + kTremble * std::sin(kTwoPi * kTrembles * time)) / kRate;
    // With its first two overtones, sin 2p and sin 3p.
    const float s = std::sin(phase), c = std::cos(phase);
    // sin 2p is 2sc and sin 3p is s(3 - 4ss), so one sine and one cosine are enough for all three
    // tones.
    sound[i] = in * out * s * (0.6F + 0.22F * 2 * c + 0.06F * (3 - 4 * s * s));
  }
  return sound;
}

// Several tones that fade, each in its own time.
Samples strike(const Note& note, std::initializer_list<Vec2> tones, float rings, float drop = 0) {
  Samples sound(samples(rings));
  for (const auto [times, strength] : tones) {
    // A tone is down to e^-5, under 1 %, after the time in rings, and a higher one sooner in
    // proportion. Tones below the note fade no slower than the note, or they would be cut off at
    // the end.
    const float kept = std::exp(-5 * std::max(1.0F, times) / rings / kRate);
    // The extra pitch shrinks to a twentieth in 0.1 seconds: with a drop of 1.5 a drum begins at
    // 2.5 times its pitch and is then only about 7 % above it.
    const float falling = std::exp(-30.0F / kRate);
    float phase = 0, loud = strength, higher = drop;
    for (float& sample : sound) {
      phase += kTwoPi * note.pitch * times * (1 + higher) / kRate;
      sample += loud * std::sin(phase);
      loud *= kept;
      higher *= falling;
    }
  }
  return sound;
}

Samples bell(const Note& note) {
  return strike(note, {{1, 0.5F}, {2.76F, 0.3F}, {5.4F, 0.14F}}, 2.4F);
}

Samples drum(const Note& note) {
  return strike(
      note,
      {{0.25F, 0.5F}, {0.41F, 0.3F}, {0.9F, 0.3F}, {1.43F, 0.25F}, {2.3F, 0.2F}, {3.7F, 0.12F}},
      0.5F, 1.5F);
}

// Air that rushes past: noise that sounds most at the note, to which it climbs and from which it
// falls again.
Samples wind(const Note& note) {
  constexpr float kNarrow = 0.96F, kReach = 0.6F;  // how much of it is tone, and how far it climbs
  Samples sound(samples(note.length));
  Random noise(7);
  float last = 0, beforeLast = 0;
  for (std::size_t i = 0; i < sound.size(); ++i) {
    const float near = std::sin(std::numbers::pi_v<float> * static_cast<float>(i) /
                                static_cast<float>(sound.size()));
    // near goes from 0 to 1 and back, so for a note of 440 Hz the tone climbs from 176 to 440 and
    // falls towards 176 again.
    const float turn = kTwoPi * note.pitch * (1 - kReach + kReach * near) / kRate;
    // A resonance fed with noise: the two values before keep it swinging at turn. kNarrow must
    // stay below 1, or it would swell without end. The sine makes up for low tones resonating more
    // strongly.
    const float value = noise.range(-1.0F, 1.0F) * (1 - kNarrow) * 4 * std::sin(turn) +
                        2 * kNarrow * std::cos(turn) * last - kNarrow * kNarrow * beforeLast;
    beforeLast = std::exchange(last, value);
    sound[i] = value * near * near;
  }
  return sound;
}

const std::map<std::string_view, Samples (*)(const Note&), std::less<>> kInstruments = {
    {"zither", zither}, {"flute", flute}, {"bell", bell}, {"drum", drum}, {"wind", wind}};

class Tune {
 public:
  void read(std::string_view line) {
    const std::string_view head = takeWord(line);
    if (head.empty() || head.starts_with('#')) return;
    const std::string value(takeWord(line));
    if (head == "key") {
      key_ = pitchOfKey(value);
    } else if (head == "beat") {
      beat_ = std::stof(value);
    } else if (head == "loud") {
      loud_ = std::stof(value);
    } else if (head == "loops") {
      loops_ = true;
    } else if (const auto instrument = kInstruments.find(head); instrument != kInstruments.end()) {
      readNotes(line, instrument->second, std::stof(value), ends_[instrument->first]);
    } else {
      logWarning("乐谱里没有这种乐器：" + std::string(head));
    }
  }

  std::vector<uint8_t> wave() {
    float end = 0;
    for (const auto& [instrument, time] : ends_) end = std::max(end, time);
    const std::size_t length = samples(end);
    mix_.resize(std::max(mix_.size(), length) + samples(kEchoes * kEchoAfter));
    addEcho();
    if (loops_ && length > 0) {
      // What rings on after the end is laid over the beginning, as it will be heard when the tune
      // comes round: with a length of 100, sample 130 is added to 30. The remainder also folds a
      // tail longer than the tune.
      for (std::size_t i = length; i < mix_.size(); ++i) mix_[i % length] += mix_[i];
      mix_.resize(length);
    } else {
      fadeOut(mix_);
    }
    setLoudness();
    return asWave();
  }

 private:
  static float pitchOfKey(std::string_view key) {
    constexpr std::array kSemitones{9, 11, 0, 2, 4, 5, 7};  // of a to g above c
    // d4 is 2 semitones above middle C, about 293.7 Hz; a3 is 9 - 12 = -3, which gives 220. For
    // other letters or a key that is too short, at throws, and playTune reports the line.
    const int note = kSemitones.at(static_cast<std::size_t>(key.at(0) - 'a'));
    const int octave = key.at(1) - '4';
    constexpr float kMiddleC = 261.63F;
    return kMiddleC * std::exp2(static_cast<float>(note + 12 * octave) / 12);
  }

  void readNotes(std::string_view line, Samples (*instrument)(const Note&), float volume,
                 float& time) {
    std::vector<Note> notes;
    for (std::string_view word = takeWord(line); !word.empty(); word = takeWord(line)) {
      if (word == "|") continue;
      // Each underscore halves the beat: with a beat of 0.5, 5__ lasts 0.125 seconds.
      const float length = beat_ / static_cast<float>(1 << std::ranges::count(word, '_'));
      const bool goesOn = word.front() == '-';
      // A dash lengthens every note of this line that ends at this moment, thus a whole chord.
      // After a rest there is none, and only time passes. kSameTime allows for rounding in the
      // sums.
      for (Note& note : notes)
        if (goesOn && note.start + note.length > time - kSameTime) note.length += length;
      while (!goesOn && !word.empty()) {
        const std::string_view one = word.substr(0, word.find('+'));
        word.remove_prefix(std::min(one.size() + 1, word.size()));
        if (const float pitch = pitchOf(one); pitch > 0)
          notes.push_back({time, length, pitch, volume});
      }
      time += length;
    }
    // The volume is not part of the key, as add applies it.
    std::map<std::pair<float, float>, Samples> played;  // a tune is made of few different notes
    for (const Note& note : notes) {
      Samples& sound = played[{note.pitch, note.length}];
      if (sound.empty()) sound = instrument(note);
      add(note, sound);
    }
  }

  // 0 is silence.
  float pitchOf(std::string_view word) const {
    constexpr int kSteps[] = {0, 2, 4, 5, 7, 9, 11};
    const int degree = word.front() - '1';
    if (degree < 0 || degree >= 7) return 0;
    int semitones = kSteps[degree];
    for (const char mark : word.substr(1)) semitones += mark == '\'' ? 12 : mark == ',' ? -12 : 0;
    // With key_ at 293.66, 5 lies 7 semitones up, at 440 Hz; an apostrophe makes it 19 and 880 Hz,
    // a comma -5 and 220 Hz. Other marks, such as the underscore, do not change the pitch.
    return key_ * std::exp2(static_cast<float>(semitones) / 12);
  }

  void add(const Note& note, const Samples& sound) {
    const std::size_t start = samples(note.start);
    if (mix_.size() < start + sound.size()) mix_.resize(start + sound.size());
    for (std::size_t i = 0; i < sound.size(); ++i) mix_[start + i] += sound[i] * note.volume;
  }

  void addEcho() {
    const std::size_t delay = samples(kEchoAfter);
    // Going forward in place, each echo is echoed again: 0.28 of the sound, then 0.08, then 0.02.
    for (std::size_t i = delay; i < mix_.size(); ++i) mix_[i] += mix_[i - delay] * kEcho;
  }

  void setLoudness() {
    const float now = loudness(mix_, kRate);
    if (now == 0) return;
    for (float& value : mix_) value *= kLoudness * loud_ / now;
    // Comes last because scaling moves the peaks; below kPeak the samples fit into the 16 bits of
    // asWave.
    limitPeaks(mix_, kPeak, kRate);
  }

  std::vector<uint8_t> asWave() const {
    std::vector<uint8_t> file;
    const auto text = [&](std::string_view part) {
      file.insert(file.end(), part.begin(), part.end());
    };
    const auto number = [&](std::size_t value, int bytes) {
      for (int i = 0; i < bytes; ++i) file.push_back(static_cast<uint8_t>(value >> (8 * i)));
    };
    const std::size_t size = mix_.size() * 2;
    file.reserve(size + 44);
    // The first size counts what follows it: 44 bytes of header less 8, plus the samples.
    text("RIFF"), number(36 + size, 4), text("WAVEfmt "), number(16, 4);
    number(1, 2), number(1, 2), number(kRate, 4), number(kRate * 2, 4), number(2, 2), number(16, 2);
    text("data"), number(size, 4);
    constexpr float kFull = 32767;
    for (const float value : mix_) {
      const auto sample = static_cast<int16_t>(value * kFull);
      file.insert(file.end(), {static_cast<uint8_t>(sample), static_cast<uint8_t>(sample >> 8)});
    }
    return file;
  }

  float key_ = 293.66F, beat_ = 0.5F;
  float loud_ = 1;
  bool loops_ = false;
  std::map<std::string_view, float> ends_;  // how far each instrument is, in seconds
  Samples mix_;
};

}  // namespace

std::vector<uint8_t> playTune(std::string_view text) {
  Tune tune;
  while (!text.empty()) {
    const std::size_t end = std::min(text.find('\n'), text.size());
    const std::string_view line = text.substr(0, end);
    // A line that throws is reported and left out; the lines before and after it still count.
    try {
      tune.read(line);
    } catch (const std::exception&) {
      logWarning("乐谱里有看不懂的一行：" + std::string(line));
    }
    text.remove_prefix(std::min(end + 1, text.size()));
  }
  return tune.wave();
}

}  // namespace engine
