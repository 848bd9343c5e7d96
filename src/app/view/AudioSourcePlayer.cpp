#include "app/view/AudioSourcePlayer.h"

#include <cmath>

#include "app/view/AudioSourceManager.h"
#include "app/world/Settings.h"
#include "engine/reflect/Describe.h"
#include "utility/runtime/DelayedActions.h"
#include "utility/runtime/ObjectExtensions.h"

using Corvane::Settings::SfxEnabled, Corvane::Settings::SfxVolume;
using namespace ElbrinExtra::ObjectExtensions;

DESCRIBE(AudioSourcePlayer::Clip) {
  type.Field<&Clip::clipSelector>("clipSelector");
  type.Field<&Clip::clip>("clip");
  type.Field<&Clip::loop>("loop");
  type.Field<&Clip::fadeIn>("fadeIn");
  type.Field<&Clip::fadeOut>("fadeOut");
  type.Field<&Clip::volume>("volume");
  type.Field<&Clip::start>("start");
  type.Field<&Clip::endPoint>("endPoint");
}

DESCRIBE(AudioSourcePlayer) {
  type.Field<&AudioSourcePlayer::playTheseOneByOneOnStart>("playTheseOneByOneOnStart");
  type.Field<&AudioSourcePlayer::playTheseOneByOneOnStop>("playTheseOneByOneOnStop");
  type.Field<&AudioSourcePlayer::fadingDuration>("fadingDuration");
  type.Field<&AudioSourcePlayer::earlierSwitching>("earlierSwitching");
  type.Field<&AudioSourcePlayer::masterVolume>("masterVolume");
  type.Field<&AudioSourcePlayer::fadeInOnStart>("fadeInOnStart");
  type.Field<&AudioSourcePlayer::fadeOutOnStop>("fadeOutOnStop");
  type.Method<&AudioSourcePlayer::Play>("Play");
  type.Method<&AudioSourcePlayer::Stop>("Stop");
}

engine::AudioSource* AudioSourcePlayer::AudioSource() const {
  if (!audioSource_) audioSource_ = Owner().Get<engine::AudioSource>();
  return audioSource_.Get();
}

void AudioSourcePlayer::OnStart() {
  SfxEnabled().Changed.Set<&AudioSourcePlayer::SetEffectOn>(this);
  SfxVolume().Changed.Set<&AudioSourcePlayer::SetSystemVolume>(this);
  FollowSettings();
  if (AudioSourceManager* manager = AudioSourceManager::Instance()) manager->Register(this);
}

void AudioSourcePlayer::FollowSettings() {
  SetEffectOn(SfxEnabled());
  SetSystemVolume(SfxVolume());
}

void AudioSourcePlayer::SetEffectOn(bool enable) {
  if (AudioSource()) AudioSource()->isMuted = !enable;
}

void AudioSourcePlayer::UpdateVolume() {
  if (AudioSource()) AudioSource()->volume = currentClipVolume_ * logicVolume_ * masterVolume * systemVolume_;
}
void AudioSourcePlayer::SetSystemVolume(float volume) {
  systemVolume_ = volume;
  UpdateVolume();
}
void AudioSourcePlayer::SetLogicVolume(float volume) {
  logicVolume_ = volume;
  UpdateVolume();
}

void AudioSourcePlayer::Play() {
  if (!AudioSource()) return;
  StopAllRoutines();
  if (!playTheseOneByOneOnStart.empty()) return PlayFrom(playTheseOneByOneOnStart, 0);
  currentClipVolume_ = 1;  // it may have faded out
  UpdateVolume();
  if (AudioSource()->clip) AudioSource()->Play();
}

void AudioSourcePlayer::Stop() {
  if (!AudioSource()) return;
  StopAllRoutines();
  PlayFrom(playTheseOneByOneOnStop, 0);
}

void AudioSourcePlayer::PlayFrom(const Clips& clips, std::size_t i) {
  while (i < clips.size() && !clips[i].AClip()) ++i;
  if (i == clips.size()) {
    if (&clips == &playTheseOneByOneOnStop) FallSilent();
    return;
  }
  const Clip& clip = clips[i];
  Begin(clip);
  if (clip.loop) return;
  if (clip.fadeOut) {
    const float next = i + 1 < clips.size() ? clips[i + 1].volume : 0;
    Extensions::Delay(
        *this, clip.Length() - fadingDuration, [this, from = clip.volume, next] { Fade(from, next); },
        /*realtime=*/true);
  }
  const auto playNext = [this, &clips, i] {
    StopAllRoutines();
    PlayFrom(clips, i + 1);
  };
  Extensions::Delay(*this, clip.Length() - earlierSwitching, playNext, /*realtime=*/true);
}

void AudioSourcePlayer::Begin(const Clip& clip) {
  engine::AudioSource& source = *AudioSource();
  const float before = source.IsPlaying() ? currentClipVolume_ : 0;
  const bool isPart = clip.End() < clip.AClip()->Length();
  source.clip = clip.AClip();
  source.loops = clip.loop;
  source.loopStart = isPart ? clip.Start() : 0;
  source.loopEnd = isPart ? clip.End() : 0;
  currentClipVolume_ = clip.volume;
  UpdateVolume();
  source.Play(clip.Start());
  if (clip.fadeIn || fadeInOnStart) Fade(before, clip.volume);
}

void AudioSourcePlayer::FallSilent() {
  if (!AudioSource()->IsPlaying() || currentClipVolume_ <= 0 || !fadeOutOnStop) return StopSource();
  Fade(currentClipVolume_, 0, &AudioSourcePlayer::StopSource);
}

void AudioSourcePlayer::StopSource() {
  if (AudioSource()) AudioSource()->Stop();
}

void AudioSourcePlayer::Fade(float from, float to, void (AudioSourcePlayer::*whenOver)()) {
  const auto show = [this, from, to](float t) {
    currentClipVolume_ = std::lerp(from, to, t);
    UpdateVolume();
  };
  const auto end = [this, show, whenOver] {
    show(1);
    if (whenOver) (this->*whenOver)();
  };
  if (fadingDuration <= 0) return end();
  QURNRepeatCall(
      *this, [show, all = fadingDuration](float t, float) { show(t / all); }, fadingDuration, 0, true, end);
}
