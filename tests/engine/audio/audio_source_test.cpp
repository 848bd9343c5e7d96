/*
 * Plays sources in a running game and checks their clock and the voices that they hand to the
 * AudioWorld. The voices are asked for anew after each change, so they show at once what place,
 * listener, volume or muting make of a source. The clips are 1 s and 0.5 s long, which the
 * expected times build on.
 */
#include "engine/audio/AudioSource.h"

#include <gtest/gtest.h>

#include "engine/audio/AudioWorld.h"
#include "engine/scene/SceneObject.h"
#include "tests/TestRuntime.h"

using namespace engine;

namespace {

class AudioSourceTest : public testing::Test {
 protected:
  AudioSourceTest() {
    for (const auto& clip : {second, half}) clip->layers.resize(1);
    second->layers[0].length = 1;
    half->layers[0].length = 0.5f;
    source = game.Spawn<AudioSource>([this](AudioSource& s) { s.clip = second; });
  }
  std::vector<Voice> Voices() { return AudioWorld::Current().Voices(); }

  TestRuntime game;
  std::shared_ptr<AudioClip> second = Make<AudioClip>(), half = Make<AudioClip>();
  AudioSource* source;
};

TEST_F(AudioSourceTest, PlaysByTimeAloneInRealSeconds) {
  EXPECT_FALSE(source->IsPlaying());
  source->Play(0.25f);
  engine::Time().scale = 0;
  game.Run(0.5);
  EXPECT_TRUE(source->IsPlaying());
  // Game time stands still at scale 0, yet the sound goes on: 0.25 + 0.5 = 0.75.
  EXPECT_NEAR(source->Time(), 0.75f, 1e-4f);
  source->Pause();
  game.Run(1);
  EXPECT_FALSE(source->IsPlaying());
  source->Resume();
  source->pitch = 2;
  game.Run(0.2);
  // The pause did not count, and the remaining 0.25 s take 0.125 s at double pitch.
  EXPECT_FALSE(source->IsPlaying());
  source->loops = true;
  source->Play();
  game.Run(0.6);
  EXPECT_NEAR(source->Time(), 0.2f, 1e-4f);
  source->loopStart = 0.5f;
  source->loopEnd = 0.75f;
  game.Run(0.3);
  // From 0.2 the sound moves on by 0.3 * 2 = 0.6 to 0.8. That is 0.05 beyond the end of the loop,
  // so it stands at 0.5 + 0.05.
  EXPECT_NEAR(source->Time(), 0.55f, 1e-4f);
}

TEST_F(AudioSourceTest, OneShotsSoundOverItsClip) {
  source->Play();
  source->PlayOneShot(half.get(), 0.5f);
  source->PlayOneShot(half.get());
  ASSERT_EQ(Voices().size(), 3u);
  // The source's own clip comes first, then the one-shots in the order of their calls.
  EXPECT_EQ(Voices()[1].left, 0.5f);
  game.Run(0.6);
  EXPECT_EQ(Voices().size(), 1u);
  source->Owner().SetActive(false);
  EXPECT_TRUE(Voices().empty());
  source->Play();
  EXPECT_FALSE(source->IsPlaying());
}

TEST_F(AudioSourceTest, IsHeardFromWhereItStands) {
  source->Play();
  source->isInSpace = true;
  source->fullDistance = 5;
  source->farDistance = 50;
  auto* listener = game.Spawn<AudioListener>();
  listener->volume = 0.5f;
  source->Owner().SetPosition({4, 0, 0});
  EXPECT_GT(Voices()[0].right, Voices()[0].left);
  // Within the full distance only the listener's volume lowers the nearer side; the other side is
  // quieter still.
  EXPECT_FLOAT_EQ(Voices()[0].right, 0.5f);
  source->Owner().SetPosition({0, 0, 20});
  EXPECT_LT(Voices()[0].right, 0.3f);
  source->Owner().SetPosition({0, 0, 60});
  EXPECT_TRUE(Voices().empty());
  game.Spawn<AudioListener>()->SetEnabled(false);
  EXPECT_TRUE(Voices().empty()) << "the first one listens again";
  listener->SetEnabled(false);
  // With no listener enabled the place no longer matters, and the source sounds at full volume
  // even from 60 away.
  EXPECT_EQ(Voices()[0].left, 1);
  source->isMuted = true;
  EXPECT_TRUE(Voices().empty());
  // Muting takes the voice away but does not stop the source.
  EXPECT_TRUE(source->IsPlaying());
}

}  // namespace
