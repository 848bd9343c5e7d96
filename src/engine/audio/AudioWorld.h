#pragma once
#include <vector>

#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioMix.h"
#include "engine/audio/AudioSource.h"

namespace engine {

/// All that can be heard. It moves the sounds on in every frame, with a sound device or without one.
class AudioWorld : public Object {
 public:
  static AudioWorld& Current();
  AudioWorld();

  /// Of those that are enabled, the one that was so last; null without any.
  AudioListener* Listener() const { return listeners_.empty() ? nullptr : listeners_.back(); }
  /// Who mixes what is heard; null when nobody listens.
  void SetMix(AudioMix* mix) { mix_ = mix; }
  /// What is heard now.
  std::vector<Voice> Voices() const;

 private:
  friend class AudioListener;
  friend class AudioSource;
  void Add(AudioSource& source) { sources_.push_back(&source); }
  void Remove(AudioSource& source) { std::erase(sources_, &source); }
  std::uint32_t NewId() { return ++lastId_; }
  void Advance();
  /// How loud a source is at each ear.
  std::pair<float, float> Ears(const AudioSource& source) const;

  std::vector<AudioListener*> listeners_;
  std::vector<AudioSource*> sources_;
  AudioMix* mix_ = nullptr;
  std::uint32_t lastId_ = 0;
};

}  // namespace engine
