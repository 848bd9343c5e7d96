/*
 * Gathers the sounds of all enabled sources into voices, each as loud at either ear as the
 * listener's place makes it, and hands them to the mix if there is one. This runs whenever the
 * runtime calls Picture. Sources and listeners enter and leave the lists by themselves; the lists
 * own nothing, so each has to leave before it dies.
 */
#include "engine/audio/AudioWorld.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Numbers.h"
#include "engine/object/Static.h"
#include "engine/scene/Runtime.h"
#include "engine/scene/SceneObject.h"

namespace engine {

AudioWorld& AudioWorld::Current() { return Static<AudioWorld>(); }

AudioWorld::AudioWorld() { Runtime::Current().Picture.Add<&AudioWorld::Advance>(this); }

void AudioWorld::Advance() {
  // Told before it is moved on, so a sound started since the last call is first told from its very
  // beginning.
  if (mix_) mix_->Tell(Voices());
  for (AudioSource* source : sources_) source->Advance(Time().realDelta);
}

std::pair<float, float> AudioWorld::Ears(const AudioSource& source) const {
  if (source.isMuted) return {0, 0};
  const AudioListener* listener = Listener();
  const float volume = std::max(source.volume, 0.0f) * (listener ? listener->volume : 1);
  if (!source.isInSpace || !listener) return {volume, volume};
  const glm::vec3 way = listener->Owner().ToLocal(source.Owner().Position());
  const float distance = glm::length(way);
  // Loudness falls with the square: between 10 and 100, a distance of 55 gives a `near` of 0.5 and
  // a quarter of the loudness.
  const float near = 1 - InverseLerp(source.fullDistance, source.farDistance, distance);
  // A source 20 to the right, with a full distance of 10, has a side of 0.6: the left ear gets 0.4
  // of it, the right one all. Dividing by at least `fullDistance` keeps a close source from
  // leaping from ear to ear.
  const float side = 0.6f * way.x / std::max(distance, source.fullDistance);
  return {volume * near * near * std::min(1 - side, 1.0f), volume * near * near * std::min(1 + side, 1.0f)};
}

std::vector<Voice> AudioWorld::Voices() const {
  std::vector<Voice> voices;
  for (const AudioSource* source : sources_) {
    const auto [left, right] = Ears(*source);
    const auto add = [&, left = left, right = right](const AudioSource::Sound& sound, bool loops) {
      const float most = std::max(left, right) * sound.loudness;
      // What is too soft is left out, yet its time runs on in the source, so it comes back at the
      // right place.
      if (!sound.clip || !sound.clip->IsReady() || most < 0.001f) return;
      // The device may look a little later than the game, and must not miss how a sound begins.
      const double at = std::abs(sound.time - sound.from) < 0.1 ? sound.from : sound.time;
      // Listen may work out the samples right here. The position matters only to a new head; a
      // known id goes on by itself.
      voices.push_back({sound.id, sound.clip->Listen(), at * kSampleRate, std::max(source->pitch, 0.0f),
                        left * sound.loudness, right * sound.loudness, loops,
                        double{source->loopStart} * kSampleRate, double{source->loopEnd} * kSampleRate});
    };
    if (source->IsPlaying()) add(source->own_, source->loops);
    for (const AudioSource::Sound& shot : source->oneShots_) add(shot, false);
  }
  return voices;
}

}  // namespace engine
