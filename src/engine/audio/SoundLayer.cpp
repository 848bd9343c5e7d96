/*
 * Works out the samples of one layer of a sound and adds them to what is there already. AddTo
 * places either the plain `notes`, `step` seconds apart, or a melody, as often as `times` says.
 * Both get their sound from Note, which makes a wave or a plucked string sample by sample, sends
 * it through the filters and then shapes its loudness. Noise comes from fixed seeds, so the same
 * layer gives the same samples each time.
 */
#include "engine/audio/SoundLayer.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numbers>

#include "engine/audio/Melody.h"
#include "engine/base/Ramp.h"
#include "engine/reflect/Describe.h"

namespace engine {
namespace {

constexpr float kTurn = 2 * std::numbers::pi_v<float>;
constexpr float kSoftEdge = 0.002f;  // seconds; no sound begins or ends with a click

/// Rounds the jump of a saw or square at phase 0, so that no false tones come in. `step` is that of the
/// phase.
float RoundedJump(float phase, float step) {
  // Only the samples within one step of the jump are changed. It gives -1 right at phase 0 and
  // nears 1 just before the end, so a saw, which takes it away, passes through 0 there instead of
  // leaping from 1 to -1.
  if (phase < step) {
    const float t = phase / step;
    return t + t - t * t - 1;
  }
  if (phase > 1 - step) {
    const float t = (phase - 1) / step;
    return t * t + t + t + 1;
  }
  return 0;
}

/// White noise, always the same for one seed.
class Noise {
 public:
  // The 1 keeps seed 0 away from state 0, which the shifts below would never leave.
  explicit Noise(std::uint32_t seed) : state_(seed * 2654435761u + 1) {}
  float Next() {
    state_ ^= state_ << 13;
    state_ ^= state_ >> 17;
    state_ ^= state_ << 5;
    return static_cast<float>(state_) * (2.0f / 4294967296.0f) - 1;
  }

 private:
  std::uint32_t state_;
};

/// Splits a sound at a frequency that may change from sample to sample.
class Filter {
 public:
  void Take(float sample, float hertz, float resonance) {
    // Kept below half the sample rate, where the tangent would grow without bound.
    const float g = std::tan(kTurn / 2 * std::clamp(hertz, 10.0f, kSampleRate * 0.45f) / kSampleRate);
    const float k = 1 / resonance;
    // Solves for the high part with this sample's own feedback already in it, not that of the
    // sample before. `resonance` is a divisor and must not be 0.
    const float v = (sample - low_ - band_ * (g + k)) / (1 + g * (g + k));
    const float band = g * v + band_;
    low = g * band + low_;
    high = v;
    band_ = g * v + band;
    low_ = g * band + low;
  }
  float low = 0, high = 0;

 private:
  float band_ = 0, low_ = 0;
};

/// What was plucked runs round and round in it, and loses a little of its edges each time.
class PluckedString {
 public:
  explicit PluckedString(float hertz) {
    hertz = std::clamp(hertz, 20.0f, 8000.0f);
    softness_ = 0.5f * std::min(220 / hertz, 1.0f);  // so that high ones shine as long as low ones
    // Softening delays the string by about `softness_` samples, which are taken off here so that
    // the pitch stays true.
    const float period = kSampleRate / hertz - softness_;
    // The whole samples go into the ring, the rest into `tuning_`: a period of 100.6 gives 100 and
    // 0.6, and a tuning of 0.4 / 1.6 = 0.25. Taking off 0.1 first keeps that rest away from 0,
    // where the tuning would be 1.
    const float whole = std::floor(period - 0.1f);
    tuning_ = (1 - (period - whole)) / (1 + (period - whole));
    round_.resize(static_cast<std::size_t>(whole));
    // With 100 samples, 22 start at 0.78 and 78 at -0.22, which add up to 0. Otherwise a constant
    // offset would go round too, and softening does not wear that down.
    const float finger = std::floor(0.22f * whole);  // where it is plucked; both sides weigh the same
    for (std::size_t i = 0; i < round_.size(); ++i)
      round_[i] = (static_cast<float>(i) < finger ? whole - finger : -finger) / whole;
  }
  float Next() {
    // What goes out is mixed with the sample before it, shifted by the part of a sample that the
    // ring cannot hold, and written back to the same place for the next round.
    const float out = round_[at_], soft = out + (last_ - out) * softness_;
    const float tuned = tuning_ * (soft - lastTuned_) + lastSoft_;
    last_ = out;
    lastSoft_ = soft;
    lastTuned_ = tuned;
    round_[at_] = tuned;
    at_ = (at_ + 1) % round_.size();
    return out;
  }

 private:
  std::vector<float> round_;
  std::size_t at_ = 0;
  float softness_, tuning_, last_ = 0, lastSoft_ = 0, lastTuned_ = 0;
};

float WaveAt(Wave wave, float phase, float step, Noise& noise) {
  switch (wave) {
    case Wave::Sine:
      return std::sin(phase * kTurn);
    case Wave::Triangle:
      return 1 - 4 * std::abs(phase - 0.5f);
    case Wave::Square: {
      // A square also jumps down at half its turn; moving the phase by a half lets the same
      // rounding serve there. The triangle has no jump and needs none.
      const float other = phase < 0.5f ? phase + 0.5f : phase - 0.5f;
      return (phase < 0.5f ? 1.0f : -1.0f) + RoundedJump(phase, step) - RoundedJump(other, step);
    }
    case Wave::Saw:
      return 2 * phase - 1 - RoundedJump(phase, step);
    case Wave::Noise:
    case Wave::String:
      break;
  }
  // Only noise gets here from Note, which takes strings from PluckedString.
  return noise.Next();
}

void Add(const std::vector<float>& sound, float loudness, double seconds, std::span<float> samples) {
  const double begin = seconds * kSampleRate;
  // A sound that begins outside the samples is dropped whole; one that runs over their end is cut
  // there.
  if (begin < 0 || begin >= static_cast<double>(samples.size())) return;
  const std::span<float> place = samples.subspan(static_cast<std::size_t>(begin));
  for (std::size_t i = 0; i < std::min(sound.size(), place.size()); ++i) place[i] += sound[i] * loudness;
}

}  // namespace

DESCRIBE(SoundLayer) {
  type.Field<&SoundLayer::wave>("wave");
  type.Field<&SoundLayer::at>("at");
  type.Field<&SoundLayer::length>("length");
  type.Field<&SoundLayer::pitch>("pitch");
  type.Field<&SoundLayer::volume>("volume");
  type.Field<&SoundLayer::decay>("decay");
  type.Field<&SoundLayer::lowPass>("lowPass");
  type.Field<&SoundLayer::highPass>("highPass");
  type.Field<&SoundLayer::resonance>("resonance");
  type.Field<&SoundLayer::vibrato>("vibrato");
  type.Field<&SoundLayer::vibratoSpeed>("vibratoSpeed");
  type.Field<&SoundLayer::flutter>("flutter");
  type.Field<&SoundLayer::flutterSpeed>("flutterSpeed");
  type.Field<&SoundLayer::notes>("notes");
  type.Field<&SoundLayer::step>("step");
  type.Field<&SoundLayer::melody>("melody");
  type.Field<&SoundLayer::times>("times");
  type.Field<&SoundLayer::accents>("accents");
}

float SoundLayer::End() const {
  // Three notes 0.5 seconds apart end at `at` + 1 + `length`. Counting at least one note keeps an
  // empty list from wrapping below 0.
  if (melody.empty())
    return at + length + step * static_cast<float>(std::max<std::size_t>(notes.size(), 1) - 1);
  const std::optional<Melody> read = Melody::Read(melody);
  // Steps of rests count too: 8 steps of 0.25 seconds, played twice, take 4 seconds, and `length`
  // rings on after them.
  return at + length + (read ? read->steps * step * static_cast<float>(times) : 0);
}

void SoundLayer::AddTo(std::span<float> samples) const {
  if (!melody.empty()) return AddMelody(samples);
  for (std::size_t i = 0; i < notes.size(); ++i) {
    // Each note has a seed of its own, so noise differs from one to the next.
    Add(Note(notes[i], length, static_cast<std::uint32_t>(i + 1)), 1,
        at + double{step} * static_cast<double>(i), samples);
  }
}

void SoundLayer::AddMelody(std::span<float> samples) const {
  const std::optional<Melody> read = Melody::Read(melody);
  if (!read) return;
  std::map<std::pair<float, float>, std::vector<float>> played;  // most notes come again and again
  std::uint32_t seed = 0;
  for (int time = 0; time < times; ++time) {
    for (const Melody::Note& note : read->notes) {
      std::vector<float>& sound = played[{note.halfTones, note.steps}];
      // A note of the same pitch and steps is worked out once and used again. Noise is made anew
      // with the next seed each time, so that repeated beats are not copies.
      if (sound.empty() || wave == Wave::Noise)
        sound = Note(note.halfTones, note.steps * step + length, ++seed);
      const float loudness =
          accents.empty() ? 1 : accents[static_cast<std::size_t>(note.at) % accents.size()];
      // The moment is worked out from the start each time, not summed up, so repeats do not drift.
      Add(sound, loudness, at + double{step} * (time * double{read->steps} + note.at), samples);
    }
  }
}

std::vector<float> SoundLayer::Note(float halfTones, float seconds, std::uint32_t seed) const {
  std::vector<float> samples(static_cast<std::size_t>(std::max(seconds, 0.0f) * kSampleRate));
  const std::size_t count = samples.size();
  // Twelve half tones double the frequency.
  const float ratio = std::exp2(halfTones / 12);
  // What each sample keeps of the strength, so that a tenth is left after `decay` seconds; 0 means
  // no fall.
  const float fall = decay > 0 ? std::pow(0.1f, 1 / (decay * kSampleRate)) : 1;
  // The start time goes into the seed, so layers that begin at different moments can have
  // different noise.
  Noise noise(seed + static_cast<std::uint32_t>(at * 1000));
  Filter lowFilter, highFilter;
  // A string is tuned once, to the pitch at the start; later changes of pitch and the vibrato do
  // not reach it.
  PluckedString string(RampAt(pitch, 0) * ratio);
  float phase = 0, strength = 1;
  for (std::size_t i = 0; i < count; ++i) {
    const float time = static_cast<float>(i) / kSampleRate,
                t = static_cast<float>(i) / static_cast<float>(count);
    float hertz = RampAt(pitch, t) * ratio;
    if (vibrato != 0) hertz *= std::exp2(vibrato / 12 * std::sin(time * vibratoSpeed * kTurn));
    // Less than half a turn per sample, so taking off 1 once is enough to bring the phase back.
    const float step = std::clamp(hertz / kSampleRate, 1e-6f, 0.49f);
    float sample = wave == Wave::String ? string.Next() : WaveAt(wave, phase, step, noise);
    phase += step;
    if (phase >= 1) phase -= 1;
    if (!lowPass.empty()) {
      lowFilter.Take(sample, RampAt(lowPass, t), std::max(resonance, 0.1f));
      sample = lowFilter.low;
    }
    if (!highPass.empty()) {
      highFilter.Take(sample, RampAt(highPass, t), 0.7f);
      sample = highFilter.high;
    }
    // Time to the nearer edge, in parts of the soft one: the loudness climbs from 0 at the start
    // and sinks at the end. A note under 4 milliseconds never gets to its full loudness.
    const float toEdge = std::min(time, static_cast<float>(count - i) / kSampleRate) / kSoftEdge;
    float loudness = RampAt(volume, t) * strength * std::min(toEdge, 1.0f);
    // Swings between 1 - `flutter` and 1, starting at the softest: 0.4 goes from 0.6 up to 1 and
    // back.
    if (flutter != 0) loudness *= 1 - flutter * (0.5f + 0.5f * std::cos(time * flutterSpeed * kTurn));
    strength *= fall;
    samples[i] = sample * loudness;
  }
  return samples;
}

}  // namespace engine
