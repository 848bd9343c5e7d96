#include "engine/audio/AudioClip.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "tests/TestRuntime.h"

using namespace engine;

namespace {

/// How often it swings in a second, by its crossings of zero.
float PitchOf(const std::vector<float>& samples, std::size_t from, std::size_t to) {
  int crossings = 0;
  for (std::size_t i = from + 1; i < to; ++i) crossings += samples[i - 1] < 0 && samples[i] >= 0;
  return static_cast<float>(crossings) * kSampleRate / static_cast<float>(to - from);
}

TEST(AudioClip, PlaysItsLayersOnceForEachNote) {
  AudioClip clip;
  SoundLayer tone;
  tone.at = 0.1f;
  tone.length = 0.5f;
  tone.step = 0.5f;
  tone.volume = {1};
  tone.notes = {0, 12};
  clip.layers = {tone};
  clip.peak = 0.5f;
  EXPECT_FLOAT_EQ(clip.Length(), 1.1f);
  const std::vector<float>& samples = *clip.Listen();
  ASSERT_NEAR(static_cast<float>(samples.size()), 1.1f * kSampleRate, 2);
  const auto at = [](float seconds) { return static_cast<std::size_t>(seconds * kSampleRate); };
  EXPECT_EQ(*std::max_element(samples.begin(), samples.begin() + static_cast<std::ptrdiff_t>(at(0.09f))), 0);
  EXPECT_NEAR(PitchOf(samples, at(0.15f), at(0.55f)), 440, 5);
  EXPECT_NEAR(PitchOf(samples, at(0.65f), at(1.05f)), 880, 5);
  EXPECT_NEAR(*std::max_element(samples.begin(), samples.end()), 0.5f, 0.001f);
}

TEST(AudioClip, HasNoStepWhereItBeginsAnew) {
  AudioClip clip;
  SoundLayer hum;
  hum.length = 1;
  hum.pitch = {101};
  hum.volume = {1};
  clip.layers = {hum};
  clip.seam = 0.2f;
  const std::vector<float>& samples = *clip.Listen();
  EXPECT_NEAR(clip.Length(), 0.8f, 1e-5f);
  EXPECT_NEAR(samples.front(), samples.back(), 0.03f);
}

TEST(AudioClip, FiltersTakeAwayWhatLiesBeyond) {
  const auto loudness = [](std::vector<float> lowPass, std::vector<float> highPass) {
    SoundLayer tone;
    tone.pitch = {1000};
    tone.volume = {1};
    tone.lowPass = std::move(lowPass);
    tone.highPass = std::move(highPass);
    std::vector<float> samples(kSampleRate / 5);
    tone.AddTo(samples);
    return *std::max_element(samples.begin() + 2000, samples.end() - 200);
  };
  EXPECT_NEAR(loudness({}, {}), 1, 0.01f);
  EXPECT_NEAR(loudness({8000}, {100}), 1, 0.05f);
  EXPECT_LT(loudness({200}, {}), 0.1f);
  EXPECT_LT(loudness({}, {5000}), 0.1f);
}

}  // namespace
