#pragma once
#include <vector>

#include "app/view/SoundManager.h"

/// Gives an audio source something to play when its object begins and ends what it does: parts of clips, one
/// after another, with fades. It follows the player's switch for effects, and becomes quieter behind popups.
class AudioSourcePlayer : public engine::Component {
  DESCRIBED(AudioSourcePlayer, engine::Component)

 public:
  struct Clip {
    DESCRIBED(Clip)
    AudioClipSelector clipSelector;
    engine::Ref<engine::AudioClip> clip;  // when the selector has no name
    bool loop = false, fadeIn = false, fadeOut = false;
    float volume = 1;
    float start = 0, endPoint = 1;  // parts of the clip's length

    engine::AudioClip* AClip() const { return clipSelector.name.empty() ? clip.Get() : clipSelector.Value(); }
    // In seconds.
    float Start() const { return ClipLength() * start; }
    float End() const { return ClipLength() * (start < endPoint ? endPoint : 1); }
    float Length() const { return End() - Start(); }

   private:
    float ClipLength() const { return AClip() ? AClip()->Length() : 0; }
  };

  std::vector<Clip> playTheseOneByOneOnStart, playTheseOneByOneOnStop;
  float fadingDuration = 1;    // in seconds
  float earlierSwitching = 0;  // so many seconds before a clip ends, the next one begins
  float masterVolume = 1;
  bool fadeInOnStart = false, fadeOutOnStop = false;

  /// Without clips to begin with, the source plays its own one.
  void Play();
  void Stop();
  void SetEffectOn(bool enable);
  void UpdateVolume();
  float LogicVolume() const { return logicVolume_; }
  void SetLogicVolume(float volume);
  engine::AudioSource* AudioSource() const;

  void OnWake() override { FollowSettings(); }
  void OnStart() override;

 private:
  using Clips = std::vector<Clip>;

  void FollowSettings();
  void SetSystemVolume(float volume);
  void PlayFrom(const Clips& clips, std::size_t i);
  void Begin(const Clip& clip);
  void FallSilent();
  void Fade(float from, float to, void (AudioSourcePlayer::*whenOver)() = nullptr);
  void StopSource();

  float systemVolume_ = 1, currentClipVolume_ = 1, logicVolume_ = 1;
  mutable engine::Ref<engine::AudioSource> audioSource_;
};
