#include "engine/audio/AudioSource.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/AudioWorld.h"
#include "engine/reflect/Describe.h"

namespace engine {

DESCRIBE(AudioSource) {
  type.Field<&AudioSource::clip>("clip");
  type.Field<&AudioSource::volume>("volume");
  type.Field<&AudioSource::pitch>("pitch");
  type.Field<&AudioSource::loops>("loops");
  type.Field<&AudioSource::isMuted>("isMuted");
  type.Field<&AudioSource::playsWhenEnabled>("playsWhenEnabled");
  type.Field<&AudioSource::isInSpace>("isInSpace");
  type.Field<&AudioSource::fullDistance>("fullDistance");
  type.Field<&AudioSource::farDistance>("farDistance");
  type.Method<&AudioSource::Restart>("Play");
  type.Method<&AudioSource::Stop>("Stop");
  type.Method<&AudioSource::Pause>("Pause");
  type.Method<&AudioSource::Resume>("Resume");
}

void AudioSource::OnEnable() {
  AudioWorld::Current().Add(*this);
  if (playsWhenEnabled) Play();
}

void AudioSource::OnDisable() {
  Stop();
  oneShots_.clear();
  AudioWorld::Current().Remove(*this);
}

void AudioSource::Play(float from) {
  isPlaying_ = clip && IsActiveAndEnabled();
  isPaused_ = false;
  SetTime(from);
}

void AudioSource::SetTime(float seconds) {
  const float from = std::max(seconds, 0.0f);
  own_ = {AudioWorld::Current().NewId(), clip, from, from, 1};
}

void AudioSource::PlayOneShot(AudioClip* sound, float loudness) {
  if (sound && IsActiveAndEnabled())
    oneShots_.push_back({AudioWorld::Current().NewId(), sound, 0, 0, loudness});
}

void AudioSource::Advance(float seconds) {
  const double step = double{seconds} * std::max(pitch, 0.0f);
  std::erase_if(oneShots_, [step](Sound& shot) {
    shot.time += step;
    return !shot.clip || shot.time >= shot.clip->Length();
  });
  if (!IsPlaying()) return;
  if (clip != own_.clip) SetTime(0);
  const double length = clip ? clip->Length() : 0;
  own_.time += step;
  if (own_.time < length) return;
  if (loops && length > 0) {
    own_.time = std::fmod(own_.time, length);
  } else {
    Stop();
    own_.time = 0;
  }
}

}  // namespace engine
