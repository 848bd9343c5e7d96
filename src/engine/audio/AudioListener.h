#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {

/// Where the player's ears are. Without one, everything is heard as if it were near.
class AudioListener final : public Component {
  DESCRIBED(AudioListener, engine::Component)
 public:
  float volume = 1;  // of all that is heard

  void OnEnable() override;
  void OnDisable() override;
};

}  // namespace engine
