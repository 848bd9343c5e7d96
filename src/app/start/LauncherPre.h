#pragma once
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {
class Font;
}

/// What the Launcher does before anything else.
class LauncherPre : public engine::Component {
  DESCRIBED(LauncherPre, engine::Component)

 public:
  std::vector<engine::Ref<engine::Font>> fontsToClear;  // their letters are drawn anew

  void Setup();
};
