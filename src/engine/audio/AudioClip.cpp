/*
 * Describes the recipe fields of a clip, and works out its length and its samples when they are
 * first asked for, keeping both for later calls.
 */
#include "engine/audio/AudioClip.h"

#include "engine/audio/Melody.h"
#include "engine/reflect/Describe.h"

namespace engine {

DESCRIBE(AudioClip) {
  type.Field<&AudioClip::layers>("layers");
  type.Field<&AudioClip::peak>("peak");
  type.Field<&AudioClip::echo>("echo");
  type.Field<&AudioClip::seam>("seam");
  type.Field<&AudioClip::ring>("ring");
}

float AudioClip::Length() const {
  if (!length_) length_ = SoundRecipe::Length();
  return *length_;
}

const AudioClip::Samples& AudioClip::Listen() const {
  if (!samples_) samples_ = std::make_shared<const std::vector<float>>(Play());
  return samples_;
}

// Reports each layer whose melody fails to parse; an empty melody reads as one without notes and
// passes.
void AudioClip::Check(const ContentCheck& check) const {
  for (const SoundLayer& layer : layers) {
    if (!Melody::Read(layer.melody)) check.report("this melody cannot be read: " + layer.melody);
  }
}

}  // namespace engine
