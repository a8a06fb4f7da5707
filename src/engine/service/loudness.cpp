/*
 * Finds the loudest moment of a sound from a sliding sum of squares, and lowers peaks with a gain
 * averaged over a window. Both add the value that enters and take off the one that leaves, so no
 * window is summed anew. Scaling a sound moves its peaks, so limiting comes after it.
 */
#include "engine/service/loudness.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace engine {

float loudness(const Samples& sound, int rate) {
  constexpr float kMoment = 0.4F;  // seconds; the ear takes it as one
  constexpr float kLow = 250;      // small speakers hardly play what lies below
  const float follows =
      1 - std::exp(-2 * std::numbers::pi_v<float> * kLow / static_cast<float>(rate));
  const auto moment = static_cast<std::size_t>(kMoment * static_cast<float>(rate));
  std::vector<float> squares(sound.size());
  float low = 0, lower = 0;
  double sum = 0, loudest = 0;
  for (std::size_t i = 0; i < sound.size(); ++i) {
    // Taking away a smoothed copy leaves what is high; doing it twice makes the lows fall off more
    // steeply.
    low += (sound[i] - low) * follows;
    const float high = sound[i] - low;
    lower += (high - lower) * follows;
    squares[i] = (high - lower) * (high - lower);
    sum += squares[i];
    if (i >= moment) sum -= squares[i - moment];
    loudest = std::max(loudest, sum);
  }
  // Divides by a whole moment even when the sound is shorter, so a brief click counts as quieter.
  return static_cast<float>(std::sqrt(loudest / static_cast<double>(moment)));
}

void limitPeaks(Samples& sound, float peak, int rate) {
  constexpr float kAround = 0.005F;  // seconds before and after a peak
  const std::size_t size = sound.size();
  if (size == 0) return;
  // Keeps the window no longer than the sound, so that going round does not count a sample twice.
  const std::size_t around =
      std::min((size - 1) / 2, static_cast<std::size_t>(kAround * static_cast<float>(rate)));
  const std::size_t window = 2 * around + 1;
  std::vector<float> gain(size, 1.0F);
  for (std::size_t i = 0; i < size; ++i)
    if (const float needed = peak / std::max(std::abs(sound[i]), peak); needed < 1)
      for (std::size_t j = 0; j < window; ++j) {
        float& near = gain[(i + size + j - around) % size];
        near = std::min(near, needed);
      }
  // The mean of a window in which all are low enough is low enough.
  double sum = 0;
  for (std::size_t j = 0; j < window; ++j) sum += gain[(size + j - around) % size];
  for (std::size_t i = 0; i < size; ++i) {
    sound[i] *= static_cast<float>(sum / static_cast<double>(window));
    sum += gain[(i + around + 1) % size] - gain[(i + size - around) % size];
  }
}

}  // namespace engine
