#pragma once
#include <memory>
#include <vector>

#include "engine/audio/SoundLayer.h"
#include "engine/content/Asset.h"

namespace engine {

/// A sound, authored as a recipe.
class AudioClip : public Asset {
  DESCRIBED(AudioClip, engine::Asset)
 public:
  using Samples = std::shared_ptr<const std::vector<float>>;

  std::vector<SoundLayer> layers;
  float peak = 0.7f;  // of the whole; layers count only beside each other
  float echo = 0;     // how much comes back from around, from 0 to 1
  /// So much of its end, in seconds, is blended into its beginning, that it can go on for ever.
  float seam = 0;

  float Length() const;  // in seconds
  /// What is heard, kSampleRate a second. It is worked out when somebody first listens.
  const Samples& Listen() const;

 private:
  mutable Samples samples_;
};

}  // namespace engine
