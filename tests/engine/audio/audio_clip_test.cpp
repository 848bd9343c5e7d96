/*
 * Renders sounds from layers of notes and measures the raw samples: how many there are, how loud
 * they get and how fast they swing. Most tests fill a clip's layers and settings first and then
 * ask for its samples with Listen, while some let a single layer add itself to an empty buffer.
 * One test has clips made in the background and checks that a source waits for them.
 */
#include "engine/audio/AudioClip.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <thread>

#include "engine/audio/AudioSource.h"
#include "engine/audio/AudioWorld.h"
#include "engine/audio/ClipMaker.h"
#include "engine/audio/Melody.h"
#include "engine/content/Content.h"
#include "tests/TestRuntime.h"

using namespace engine;

namespace {

/// How often it swings in a second, by its crossings of zero.
float PitchOf(const std::vector<float>& samples, std::size_t from, std::size_t to) {
  // Only rising crossings count, one for each swing. The count is whole, so a window of 0.4 s can
  // tell pitches apart by 2.5 Hz at best, and the tolerances must allow for that. The range must
  // not be empty, as its length divides the result.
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
  // The second note begins at 0.1 + 0.5 = 0.6 and lasts 0.5 s, which makes 1.1.
  EXPECT_FLOAT_EQ(clip.Length(), 1.1f);
  const std::vector<float>& samples = *clip.Listen();
  ASSERT_NEAR(static_cast<float>(samples.size()), 1.1f * kSampleRate, 2);
  const auto at = [](float seconds) { return static_cast<std::size_t>(seconds * kSampleRate); };
  EXPECT_EQ(*std::max_element(samples.begin(), samples.begin() + static_cast<std::ptrdiff_t>(at(0.09f))), 0);
  // Notes count in half tones, so 12 doubles the pitch. The windows keep 0.05 s away from where
  // notes begin and end.
  EXPECT_NEAR(PitchOf(samples, at(0.15f), at(0.55f)), 440, 5);
  EXPECT_NEAR(PitchOf(samples, at(0.65f), at(1.05f)), 880, 5);
  EXPECT_NEAR(*std::max_element(samples.begin(), samples.end()), 0.5f, 0.001f);
}

TEST(AudioClip, PlaysMelodies) {
  AudioClip clip;
  SoundLayer tune;
  tune.length = 0;
  tune.step = 0.2f;
  tune.volume = {1};
  tune.melody = "a4:2 - | c#5 bb3:1.5";
  tune.times = 2;
  tune.accents = {1, 1, 1, 0.5f};
  clip.layers = {tune};
  clip.peak = 1;
  // The notes take 2 + 1 + 1 + 1.5 = 5.5 steps, the bar line none; 5.5 * 0.2 s * 2 rounds = 2.2 s.
  EXPECT_FLOAT_EQ(clip.Length(), 2.2f);
  const std::vector<float>& samples = *clip.Listen();
  const auto at = [](float seconds) { return static_cast<std::size_t>(seconds * kSampleRate); };
  const auto loudness = [&](float from, float to) {
    return *std::max_element(samples.begin() + static_cast<std::ptrdiff_t>(at(from)),
                             samples.begin() + static_cast<std::ptrdiff_t>(at(to)));
  };
  for (const float begin : {0.0f, 1.1f}) {
    EXPECT_NEAR(PitchOf(samples, at(begin + 0.01f), at(begin + 0.39f)), 440, 5);
    EXPECT_EQ(loudness(begin + 0.41f, begin + 0.59f), 0);
    EXPECT_NEAR(PitchOf(samples, at(begin + 0.61f), at(begin + 0.79f)), 554, 8);
    EXPECT_NEAR(PitchOf(samples, at(begin + 0.81f), at(begin + 1.09f)), 233, 6);
    // Accents go by steps and not by notes: c#5 begins on step 3 and gets the fourth accent. They
    // start anew with each round, as in the second one it lies 8.5 steps from the beginning and is
    // still halved.
    EXPECT_NEAR(loudness(begin + 0.61f, begin + 0.79f), 0.5f, 0.01f);
  }
  for (const char* wrong : {"h4", "a", "a10", "a4:", "a4:0", "a4:-1", "-4", "a4:x", "c##4"})
    EXPECT_FALSE(Melody::Read(wrong)) << wrong;
}

TEST(AudioClip, PlucksStringsThatAreInTune) {
  for (const float hertz : {98.0f, 440.0f, 987.8f}) {
    SoundLayer string;
    string.wave = Wave::String;
    string.length = 2;
    string.pitch = {hertz};
    string.volume = {1};
    // Damping what lies above the base tone keeps overtones from adding crossings of their own.
    string.lowPass = {hertz * 1.2f};
    std::vector<float> samples(kSampleRate * 2);
    string.AddTo(samples);
    // Measured over nearly a second, the pitch is exact to about 1 Hz, hence the tolerance.
    EXPECT_NEAR(PitchOf(samples, kSampleRate, kSampleRate * 2 - 200), hertz, 1.1f);
    const auto loudest = [&](int from) {
      return *std::max_element(samples.begin() + from, samples.begin() + from + kSampleRate / 10);
    };
    EXPECT_LT(loudest(kSampleRate), loudest(0) * 0.95f);
  }
}

TEST(AudioClip, RingsOnOverItsBeginning) {
  AudioClip clip;
  SoundLayer tone;
  tone.length = 1;
  tone.volume = {1};
  clip.layers = {tone};
  clip.ring = 0.25f;
  const std::vector<float>& samples = *clip.Listen();
  // The last 0.25 s are laid over the beginning, so 1 s of tone leaves 0.75 s.
  EXPECT_EQ(samples.size(), 0.75f * kSampleRate);
  EXPECT_NEAR(samples.front(), samples.back(), 0.05f);
}

TEST(ClipMaker, MakesClipsMeanwhileAndWhoPlaysThemWaits) {
  TestRuntime game;
  auto* clip = Content::Current().Make<AudioClip>([](AudioClip& made) { made.layers.resize(1); });
  auto* source = game.Spawn<AudioSource>([&](AudioSource& s) { s.clip = clip; });
  source->Play();
  {
    const ClipMaker maker;
    EXPECT_FALSE(clip->IsReady());
    EXPECT_TRUE(AudioWorld::Current().Voices().empty());
    // The bound keeps the test from hanging if the clip never gets ready; the check after the
    // block reports that.
    for (int i = 0; i < 10'000'000 && !clip->IsReady(); ++i) {
      EXPECT_EQ(source->Time(), 0);
      game.Step(0.001f);
      std::this_thread::yield();
    }
  }
  EXPECT_TRUE(clip->IsReady());
  // The voice appears without another Play, so the call made before the clip was ready is not
  // lost.
  EXPECT_EQ(AudioWorld::Current().Voices().size(), 1u);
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
  // The seam is taken from the length. In 0.8 s a tone of 101 Hz swings 80.8 times, so without
  // blending its end would not meet its beginning.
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
    // Both ends are left out, so that neither the settling of the filters nor the edges of the
    // tone count.
    return *std::max_element(samples.begin() + 2000, samples.end() - 200);
  };
  EXPECT_NEAR(loudness({}, {}), 1, 0.01f);
  EXPECT_NEAR(loudness({8000}, {100}), 1, 0.05f);
  EXPECT_LT(loudness({200}, {}), 0.1f);
  EXPECT_LT(loudness({}, {5000}), 0.1f);
}

}  // namespace
