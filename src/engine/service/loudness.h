// How loud a sound is to the ear, and how it stays below its peak without being cut.
#pragma once

#include <vector>

namespace engine {

using Samples = std::vector<float>;

// That of its loudest moment, as small speakers play it: they leave out what is low.
float loudness(const Samples& sound, int rate);
// Turns moments down, softly, that would go beyond the peak. The sound may go round and round.
void limitPeaks(Samples& sound, float peak, int rate);

}  // namespace engine
