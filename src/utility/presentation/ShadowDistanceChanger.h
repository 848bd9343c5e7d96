#pragma once
#include <optional>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace ElbrinExtra {

/// While it is enabled, shadows are seen up to another distance: nearer ones are sharper.
class ShadowDistanceChanger : public engine::Component {
  DESCRIBED(ShadowDistanceChanger, engine::Component)
 public:
  float distance = 100;

  void OnEnable() override;
  /// Whoever has changed it meanwhile wins.
  void OnDisable() override;

 private:
  std::optional<float> cachedDistance_;
};

}  // namespace ElbrinExtra
