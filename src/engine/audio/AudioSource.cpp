/*
 * Keeps the time of each sound that a source plays: its own clip, which can loop, pause and seek,
 * and any one-shots beside it. Advance moves them on by real seconds times the pitch, and
 * AudioWorld reads these times to tell the mix what is heard. The source is in the world's list
 * only between OnEnable and OnDisable.
 */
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
  type.Field<&AudioSource::loopStart>("loopStart");
  type.Field<&AudioSource::loopEnd>("loopEnd");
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
  // A new id makes the mix take this for a new sound; under the old one its head would go on from
  // where it is.
  own_ = {AudioWorld::Current().NewId(), clip, from, from, 1};
}

void AudioSource::PlayOneShot(AudioClip* sound, float loudness) {
  if (sound && IsActiveAndEnabled())
    oneShots_.push_back({AudioWorld::Current().NewId(), sound, 0, 0, loudness});
}

void AudioSource::Advance(float seconds) {
  const double step = double{seconds} * std::max(pitch, 0.0f);
  // One-shots go on even while the source is paused or stopped, and leave at the end of their
  // clip. A clip still in the making holds its time, so nothing of its beginning is lost.
  std::erase_if(oneShots_, [step](Sound& shot) {
    if (shot.clip && shot.clip->IsReady()) shot.time += step;
    return !shot.clip || shot.time >= shot.clip->Length();
  });
  if (!IsPlaying()) return;
  // Another clip set while playing begins at 0.
  if (clip != own_.clip) SetTime(0);
  if (clip && !clip->IsReady()) return;
  own_.time += step;
  const double begin = loopStart, end = LoopEnd();
  if (own_.time < end) return;
  if (loops && begin < end) {
    // In a loop from 1 to 3 seconds, 3.25 becomes 1.25, so the overshoot is kept.
    own_.time = begin + std::fmod(own_.time - begin, end - begin);
  } else {
    Stop();
    own_.time = 0;
  }
}

// `loopEnd` counts only while looping, and never beyond the clip. Without a clip this is 0, so
// Advance stops the source.
double AudioSource::LoopEnd() const {
  const float length = clip ? clip->Length() : 0;
  return loops && loopEnd > 0 ? std::min(loopEnd, length) : length;
}

}  // namespace engine
