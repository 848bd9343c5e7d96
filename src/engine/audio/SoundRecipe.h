#pragma once
#include <stop_token>
#include <vector>

#include "engine/audio/SoundLayer.h"

namespace engine {

/// What files say of a sound.
struct SoundRecipe {
  std::vector<SoundLayer> layers;
  float peak = 0.7f;  // of the whole; layers count only beside each other
  float echo = 0;     // how much comes back from around, from 0 to 1
  // Sounds that go on for ever. So much of the end, in seconds, is blended into the beginning, or rings on
  // over it.
  float seam = 0, ring = 0;

  float Length() const;  // in seconds
  /// kSampleRate samples a second. Somebody else may stop it, and gets nothing.
  std::vector<float> Play(const std::stop_token& stop = {}) const;
};

}  // namespace engine
