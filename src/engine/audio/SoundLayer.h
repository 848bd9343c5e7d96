#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "engine/reflect/Type.h"

namespace engine {

/// A plucked string keeps the pitch with which it begins, and grows dull by itself.
enum class Wave : std::uint8_t { Sine, Triangle, Square, Saw, Noise, String };
DESCRIBED_ENUM(Wave, Sine, Triangle, Square, Saw, Noise, String)

/// One voice of a sound's recipe. Lists are values in equal steps over its length.
struct SoundLayer {
  DESCRIBED(SoundLayer)
  Wave wave = Wave::Sine;
  float at = 0, length = 0.2f;    // in seconds
  std::vector<float> pitch{440};  // in hertz
  std::vector<float> volume{1, 0};
  float decay = 0;  // the seconds in which it falls to a tenth, on top of the volume; 0: never
  std::vector<float> lowPass, highPass;  // in hertz; without them everything passes
  float resonance = 0.7f;                // above 1 it rings where the low pass cuts
  float vibrato = 0, vibratoSpeed = 6;   // in half-tones, and swings a second
  float flutter = 0, flutterSpeed = 8;   // how much of the volume comes and goes, and how often
  /// The whole is played once for each note, so many half-tones higher, every `step` seconds.
  std::vector<float> notes{0};
  float step = 0.1f;
  /// In place of the notes, as Melody reads it; its pitches are right over 440 hertz. A note lasts for its
  /// steps, and rings on for the `length`.
  std::string melody;
  int times = 1;               // it is played, one after another
  std::vector<float> accents;  // how loud a note is, by the step that it begins with, in turns

  float End() const;  // of its last note
  void AddTo(std::span<float> samples) const;

 private:
  void AddMelody(std::span<float> samples) const;
  std::vector<float> Note(float halfTones, float seconds, std::uint32_t seed) const;
};

inline constexpr int kSampleRate = 44100;

}  // namespace engine
