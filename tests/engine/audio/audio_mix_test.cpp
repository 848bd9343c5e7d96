/*
 * Feeds voices to an AudioMix and looks at the samples that come out. Tell hands over the full
 * list of voices that should sound now, and Fill then moves the sound on by the samples it writes.
 * A voice is known again by its id, so a later Tell continues it, and one that is missing from the
 * list fades out.
 */
#include "engine/audio/AudioMix.h"

#include <gtest/gtest.h>

#include <cmath>

using namespace engine;

namespace {

Voice MakeVoice(std::uint32_t id, std::vector<float> samples) {
  Voice voice;
  voice.id = id;
  voice.samples = std::make_shared<const std::vector<float>>(std::move(samples));
  return voice;
}

/// The left side of the next samples.
std::vector<float> Fill(AudioMix& mix, std::size_t count) {
  // Left and right samples take turns in the buffer, so it holds two for each one asked for.
  std::vector<float> both(count * 2), left;
  mix.Fill(both);
  for (std::size_t i = 0; i < both.size(); i += 2) left.push_back(both[i]);
  return left;
}

// The limiter turns x into x * (27 + x * x) / (27 + 9 * x * x), which is about 0.0997 for 0.1.
const float kLoud = 0.1f * 27.01f / 27.09f;  // what the limiter makes of 0.1

TEST(AudioMix, GoesOnWhereItWasHoweverOftenItIsTold) {
  AudioMix mix;
  Voice steps = MakeVoice(1, {0, 0.01f, 0.02f, 0.03f});
  steps.speed = 0.5f;
  mix.Tell({steps});
  EXPECT_NEAR(Fill(mix, 3)[2], 0.01f, 1e-4f);
  steps.position = 1;  // the game's clock may lie a little beside the device's
  mix.Tell({steps});
  mix.Tell({steps});
  const std::vector<float> next = Fill(mix, 6);
  // Three samples at half speed lead to position 1.5, so the next is 0.015. Following the told
  // position 1 would repeat 0.01.
  EXPECT_NEAR(next[0], 0.015f, 1e-4f);
  EXPECT_NEAR(next[3], 0.03f, 1e-4f);
  EXPECT_EQ(next[5], 0);
}

TEST(AudioMix, LoopsWithoutAGap) {
  AudioMix mix;
  Voice voice = MakeVoice(1, {0.1f, 0.1f, 0.1f});
  voice.loops = true;
  mix.Tell({voice});
  Fill(mix, 20);  // it comes softly: nobody knows how a loop begins
  for (const float sample : Fill(mix, 20)) EXPECT_NEAR(sample, kLoud, 1e-5f);
}

TEST(AudioMix, RepeatsAPartExactlyAndWithoutAStep) {
  AudioMix mix;
  std::vector<float> rising(1000);
  for (std::size_t i = 0; i < rising.size(); ++i) rising[i] = static_cast<float>(i) * 1e-4f;
  Voice voice = MakeVoice(1, rising);
  voice.loops = true;
  voice.loopStart = 200;
  voice.loopEnd = 800;
  mix.Tell({voice});
  Fill(mix, 1);
  const std::vector<float> heard = Fill(mix, 3000);
  // One sample was taken before, so index 399 is position 400.
  EXPECT_NEAR(heard[399], 0.04f, 1e-4f);
  for (std::size_t i = 900; i < heard.size(); ++i) {
    EXPECT_EQ(heard[i], heard[i - 600]);
    // A bare jump from 800 back to 200 would be a step of 0.06; the limit is four times the
    // ordinary rise of 1e-4.
    EXPECT_LT(std::abs(heard[i] - heard[i - 1]), 4e-4f);
  }
}

TEST(AudioMix, LetsGoneVoicesFadeAway) {
  AudioMix mix;
  Voice voice = MakeVoice(1, std::vector<float>(1000, 0.1f));
  mix.Tell({voice});
  Fill(mix, 10);
  mix.Tell({});
  // Telling it again that the voice is gone must neither restart the fade nor cut it off.
  mix.Tell({});
  const std::vector<float> end = Fill(mix, 10);
  EXPECT_NEAR(end[4], kLoud / 2, 1e-3f);
  EXPECT_NEAR(end[9], 0, 1e-3f);
}

TEST(AudioMix, KeepsTheLoudestOfTooMany) {
  AudioMix mix;
  std::vector<Voice> voices;
  for (std::uint32_t i = 1; i <= 200; ++i) {
    voices.push_back(MakeVoice(i, {0.001f}));
    // Only voice 77 can be heard, at 0.001 * 100 = 0.1, and it stands amid silent ones, so the
    // choice has to go by loudness and not by order.
    voices.back().left = voices.back().right = i == 77 ? 100.0f : 0;
    voices.back().loops = true;
  }
  mix.Tell(voices);
  Fill(mix, 2);
  EXPECT_NEAR(Fill(mix, 2)[1], kLoud, 1e-5f);
}

}  // namespace
