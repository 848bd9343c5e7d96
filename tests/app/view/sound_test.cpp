#include <gtest/gtest.h>

#include <algorithm>

#include "app/view/AudioSourceManager.h"
#include "app/view/AudioSourcePlayer.h"
#include "app/view/SfxPlayer.h"
#include "app/world/Settings.h"
#include "engine/audio/AudioWorld.h"
#include "engine/canvas/Button.h"
#include "tests/TestRuntime.h"

using Corvane::Popup;
using engine::AudioClip;
using engine::AudioSource;

namespace {

struct Sound : testing::Test {
  TestRuntime game;
  std::shared_ptr<AudioClip> hum = MakeClip(10), squeak = MakeClip(1);

  static std::shared_ptr<AudioClip> MakeClip(float seconds) {
    auto clip = engine::Make<AudioClip>();
    clip->layers.resize(1);
    clip->layers[0].length = seconds;
    return clip;
  }
  SoundManager* MakeManager() {
    return game.Spawn<SoundManager>([this](SoundManager& manager) {
      manager.background = manager.truck = hum;
      manager.button = squeak;
      for (auto* source : {&manager.music, &manager.sfx}) {
        *source = game.Spawn<AudioSource>();
        (*source)->volume = 0.5f;
      }
    });
  }
  /// On an object with a source.
  AudioSourcePlayer* MakePlayer(const std::function<void(AudioSourcePlayer&)>& setup) {
    auto* player = game.Spawn<AudioSource>()->Owner().Add<AudioSourcePlayer>(setup);
    game.Step(0.01f);
    return player;
  }
  std::size_t Heard() { return engine::AudioWorld::Current().Voices().size(); }
};

}  // namespace

TEST_F(Sound, FollowsTheSwitchesAndChangedVolumes) {
  Corvane::Settings::MusicEnabled().SetValue(false);
  Corvane::Settings::MusicVolume().SetValue(0.9f);
  SoundManager* sounds = MakeManager();
  game.Step(0.1f);
  EXPECT_TRUE(sounds->music->IsPlaying() && sounds->music->loops);
  EXPECT_TRUE(sounds->music->isMuted);
  EXPECT_EQ(sounds->music->volume, 0.5f) << "stored volumes count only when they change";
  Corvane::Settings::MusicEnabled().SetValue(true);
  Corvane::Settings::MusicVolume().SetValue(0.4f);
  EXPECT_EQ(Heard(), 1u);
  EXPECT_EQ(sounds->music->volume, 0.4f);

  auto* button = game.Spawn<engine::Button>();
  button->OnPointerClick({});
  EXPECT_EQ(Heard(), 2u);
  auto* player = game.Spawn<SfxPlayer>([](SfxPlayer& p) { p.audioClip.name = "truck"; });
  player->Play();
  EXPECT_EQ(Heard(), 3u);
  sounds->MuteAll();
  EXPECT_EQ(Heard(), 0u);
  sounds->ResumeAll();
  Corvane::Settings::SfxEnabled().SetValue(false);
  EXPECT_EQ(Heard(), 1u);

  auto* wrong = game.Spawn<SfxPlayer>([](SfxPlayer& p) { p.audioClip.name = "music"; });
  wrong->Play();
  wrong->Play();
  EXPECT_EQ(std::count(game.log.begin(), game.log.end(), "Property music not found in SoundManager"), 2);
  EXPECT_TRUE(game.HasLogged("No audio clip!!!"));
  MakeManager();
  EXPECT_TRUE(game.HasLogged("SoundManager should be singleton"));
  EXPECT_EQ(SoundManager::Instance(), sounds);
}

TEST_F(Sound, PlaysPartsOneByOneAndFadesThem) {
  MakeManager();
  AudioSourcePlayer* player = MakePlayer([&](AudioSourcePlayer& p) {
    AudioSourcePlayer::Clip part;
    part.clipSelector.name = "truck";
    part.endPoint = 0.2f;
    part.fadeIn = true;
    p.playTheseOneByOneOnStart.resize(1);  // without a clip
    p.playTheseOneByOneOnStart.push_back(part);
    part = {};
    part.clip = hum;
    part.start = 0.2f;
    part.endPoint = 0.5f;
    part.loop = true;
    part.volume = 0.5f;
    p.playTheseOneByOneOnStart.push_back(part);
    p.masterVolume = 0.8f;
    p.fadeOutOnStop = true;
  });
  const AudioSource& source = *player->AudioSource();
  player->Play();
  EXPECT_EQ(source.volume, 0);
  game.Run(0.5);
  EXPECT_NEAR(source.volume, 0.4f, 0.01f);
  game.Run(1);
  EXPECT_FLOAT_EQ(source.volume, 0.8f);
  game.Run(0.6);
  EXPECT_FLOAT_EQ(source.volume, 0.4f);
  EXPECT_NEAR(source.Time(), 2.1f, 0.11f);
  game.Run(4);
  EXPECT_NEAR(source.Time(), 3.1f, 0.11f) << "it repeats its part alone";
  player->Stop();
  game.Run(0.5);
  EXPECT_NEAR(source.volume, 0.2f, 0.01f);
  game.Run(0.6);
  EXPECT_FALSE(source.IsPlaying());
}

TEST_F(Sound, OfOneClipIsHeardAgainAfterItHasFadedOut) {
  AudioSourcePlayer* player = MakePlayer([](AudioSourcePlayer& p) { p.fadeOutOnStop = true; });
  player->AudioSource()->clip = hum;
  player->Play();
  player->Stop();
  game.Run(0.5);
  player->Play();
  game.Run(2);
  EXPECT_TRUE(player->AudioSource()->IsPlaying()) << "the fade has ended with the new beginning";
  player->Stop();
  game.Run(1.1);
  EXPECT_FALSE(player->AudioSource()->IsPlaying());
  player->Play();
  EXPECT_EQ(Heard(), 1u);
}

TEST_F(Sound, OfTheWorldStepsBackBehindPopupsAndAdvertisements) {
  auto* manager = game.Spawn<AudioSourceManager>();
  const engine::Ref<AudioSourcePlayer> gone = MakePlayer([](auto&) {});
  const AudioSourcePlayer* player = MakePlayer([](auto&) {});
  Destroy(&gone->Owner());
  auto* popup = game.Spawn<Popup>();
  popup->Show({}, false);
  EXPECT_FLOAT_EQ(player->AudioSource()->volume, 0.1f);
  const AudioSourcePlayer* late = MakePlayer([](auto&) {});
  EXPECT_FLOAT_EQ(late->AudioSource()->volume, 0.1f);
  popup->Dismiss(false);
  EXPECT_FLOAT_EQ(player->AudioSource()->volume, 1);
  EXPECT_FLOAT_EQ(late->AudioSource()->volume, 1);

  Mediation::Instance().OnAdShown(Mediation::AdType::Rewarded);
  EXPECT_TRUE(player->AudioSource()->isMuted);
  EXPECT_TRUE(MakePlayer([](auto&) {})->AudioSource()->isMuted) << "who begins meanwhile is silent as well";
  Corvane::Settings::SfxEnabled().SetValue(true);
  EXPECT_FALSE(player->AudioSource()->isMuted) << "the switch does not ask for advertisements";
  Corvane::Settings::SfxEnabled().SetValue(false);
  Mediation::Instance().OnAdDismissed(Mediation::AdType::Rewarded);
  EXPECT_TRUE(player->AudioSource()->isMuted);
  game.Spawn<AudioSourceManager>();
  EXPECT_TRUE(game.HasLogged("AudioSourceManager should be singleton"));
  EXPECT_EQ(AudioSourceManager::Instance(), manager);
}
