#pragma once
#include <memory>
#include <optional>

#include "engine/audio/SoundRecipe.h"
#include "engine/content/Asset.h"

namespace engine {

/// A sound, authored as a recipe, which stands once somebody has asked for it.
class AudioClip : public Asset, public SoundRecipe {
  DESCRIBED(AudioClip, engine::Asset)
 public:
  using Samples = std::shared_ptr<const std::vector<float>>;

  float Length() const;  // in seconds
  /// Whether it can be heard without somebody waiting for it.
  bool IsReady() const { return !isBeingMade_; }
  /// What is heard. It is worked out when somebody first listens, unless a ClipMaker has done so.
  const Samples& Listen() const;
  void Check(const ContentCheck& check) const override;

 private:
  friend class ClipMaker;
  mutable std::optional<float> length_;
  mutable Samples samples_;
  bool isBeingMade_ = false;
};

}  // namespace engine
