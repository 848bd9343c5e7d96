/*
 * Mixes the layers of a recipe into one buffer, adds the echo, folds the surplus end over the
 * beginning and scales the result to the peak. Play makes the buffer longer than Length by the
 * larger of seam and ring, and cuts that surplus off once it is folded in.
 */
#include "engine/audio/SoundRecipe.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

constexpr float kEchoLength = 0.5f;  // seconds after the last layer

/// A few reflections, each as often as its wall is away, ever weaker and duller.
void AddEcho(std::vector<float>& samples, float amount) {
  // Reflections read this copy, so that one wall's echo does not feed the next.
  const std::vector<float> dry = samples;
  for (const int delay : {1423, 2017, 2711, 3469}) {
    const auto away = static_cast<std::size_t>(delay);
    std::vector<float> wet(samples.size());
    float dull = 0;
    for (std::size_t i = away; i < wet.size(); ++i) {
      // A low pass that loses more treble with each round trip; the factor 0.62 makes the rounds
      // die away.
      dull += 0.4f * (dry[i - away] + 0.62f * wet[i - away] - dull);
      wet[i] = dull;
      samples[i] += wet[i] * amount * 0.5f;
    }
  }
}

std::size_t SamplesIn(float seconds) { return static_cast<std::size_t>(seconds * kSampleRate); }

}  // namespace

float SoundRecipe::Length() const {
  float end = 0;
  for (const SoundLayer& layer : layers) end = std::max(end, layer.End());
  // A layer that ends at 2 s, with echo and a seam of 0.25 s, gives 2 + 0.5 - 0.25 = 2.25 s.
  return std::max(end + (echo > 0 ? kEchoLength : 0) - seam - ring, 0.0f);
}

std::vector<float> SoundRecipe::Play(const std::stop_token& stop) const {
  const std::size_t length = SamplesIn(Length());
  const std::size_t blended = std::min(length, SamplesIn(seam)), ringing = std::min(length, SamplesIn(ring));
  std::vector<float> samples(length + std::max(blended, ringing));
  for (const SoundLayer& layer : layers) {
    if (stop.stop_requested()) return {};
    layer.AddTo(samples);
  }
  if (echo > 0) AddEcho(samples, echo);
  for (std::size_t i = 0; i < ringing; ++i) samples[i] += samples[length + i];
  // Sample 0 comes wholly from the surplus, which follows on from the last sample kept, so the
  // loop closes without a jump. The squares of the two factors add up to 1, which keeps the
  // loudness even.
  for (std::size_t i = 0; i < blended; ++i) {
    const float t = static_cast<float>(i) / static_cast<float>(blended);
    samples[i] = samples[i] * std::sqrt(t) + samples[length + i] * std::sqrt(1 - t);
  }
  samples.resize(length);
  float highest = 0;
  for (const float sample : samples) highest = std::max(highest, std::abs(sample));
  if (highest > 0) {
    for (float& sample : samples) sample *= peak / highest;
  }
  return samples;
}

}  // namespace engine
