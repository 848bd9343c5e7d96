#pragma once
#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/scene/Component.h"

namespace engine {

/// Makes sounds. It plays on in real time, whether anybody can hear it or not.
class AudioSource final : public Component {
  DESCRIBED(AudioSource, engine::Component)
 public:
  Ref<AudioClip> clip;
  float volume = 1, pitch = 1;  // a pitch of 2 is twice as high and as fast
  bool loops = false, isMuted = false;
  /// What it repeats when it loops, in seconds of the clip; to the end when `loopEnd` is 0.
  float loopStart = 0, loopEnd = 0;
  bool playsWhenEnabled = false;
  /// Whether it is heard from where it stands: in full up to `fullDistance` from the listener, and not at all
  /// from `farDistance` on.
  bool isInSpace = false;
  float fullDistance = 10, farDistance = 100;

  /// From a moment of the clip on, in seconds.
  void Play(float from = 0);
  void Restart() { Play(); }
  void Stop() { isPlaying_ = false; }
  void Pause() { isPaused_ = true; }
  void Resume() { isPaused_ = false; }
  /// Another clip, once, over all else that it plays.
  void PlayOneShot(AudioClip* sound, float loudness = 1);
  bool IsPlaying() const { return isPlaying_ && !isPaused_; }
  /// Of its clip, in seconds.
  float Time() const { return static_cast<float>(own_.time); }
  void SetTime(float seconds);

  void OnEnable() override;
  void OnDisable() override;

 private:
  friend class AudioWorld;
  struct Sound {
    std::uint32_t id = 0;
    Ref<AudioClip> clip;
    double from = 0, time = 0;  // where it began, and where it is
    float loudness = 1;
  };
  void Advance(float seconds);
  double LoopEnd() const;

  Sound own_;
  std::vector<Sound> oneShots_;
  bool isPlaying_ = false, isPaused_ = false;
};

}  // namespace engine
