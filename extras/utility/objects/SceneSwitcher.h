#pragma once
#include <string>

#include "engine/reflect/Type.h"
#include "engine/scene/Scenes.h"

namespace engine {
DESCRIBED_ENUM(LoadMode, Replace, Add)
}

namespace ElbrinExtra {

/// Loads a scene.
class SceneSwitcher : public engine::Component {
  DESCRIBED(SceneSwitcher, engine::Component)

 public:
  std::string sceneName;
  engine::LoadMode mode = engine::LoadMode::Replace;

  /// Not the one in which it is itself.
  void Switch();
};

}  // namespace ElbrinExtra
