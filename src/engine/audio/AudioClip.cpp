#include "engine/audio/AudioClip.h"

#include <algorithm>
#include <cmath>

#include "engine/reflect/Describe.h"

namespace engine {
namespace {

constexpr float kEchoLength = 0.5f;  // seconds after the last layer

/// A few reflections, each as often as its wall is away, ever weaker and duller.
void AddEcho(std::vector<float>& samples, float amount) {
  const std::vector<float> dry = samples;
  for (const int delay : {1423, 2017, 2711, 3469}) {
    const auto away = static_cast<std::size_t>(delay);
    std::vector<float> wet(samples.size());
    float dull = 0;
    for (std::size_t i = away; i < wet.size(); ++i) {
      dull += 0.4f * (dry[i - away] + 0.62f * wet[i - away] - dull);
      wet[i] = dull;
      samples[i] += wet[i] * amount * 0.5f;
    }
  }
}

}  // namespace

DESCRIBE(AudioClip) {
  type.Field<&AudioClip::layers>("layers");
  type.Field<&AudioClip::peak>("peak");
  type.Field<&AudioClip::echo>("echo");
  type.Field<&AudioClip::seam>("seam");
}

float AudioClip::Length() const {
  float end = 0;
  for (const SoundLayer& layer : layers) end = std::max(end, layer.End());
  return std::max(end + (echo > 0 ? kEchoLength : 0) - seam, 0.0f);
}

const AudioClip::Samples& AudioClip::Listen() const {
  if (samples_) return samples_;
  const auto length = static_cast<std::size_t>(Length() * kSampleRate);
  const auto overlap = std::min(length, static_cast<std::size_t>(seam * kSampleRate));
  std::vector<float> samples(length + overlap);
  for (const SoundLayer& layer : layers) layer.AddTo(samples);
  if (echo > 0) AddEcho(samples, echo);
  for (std::size_t i = 0; i < overlap; ++i) {
    const float t = static_cast<float>(i) / static_cast<float>(overlap);
    samples[i] = samples[i] * std::sqrt(t) + samples[length + i] * std::sqrt(1 - t);
  }
  samples.resize(length);
  float highest = 0;
  for (const float sample : samples) highest = std::max(highest, std::abs(sample));
  if (highest > 0) {
    for (float& sample : samples) sample *= peak / highest;
  }
  return samples_ = std::make_shared<const std::vector<float>>(std::move(samples));
}

}  // namespace engine
