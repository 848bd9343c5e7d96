#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace Corvane {
class SplitTestManager;
}
namespace Corvane::Idle {
class Universe;
}
namespace Zumo::AssetManager {
class AssetManager;
}

/// Through which the game finds its universe. It survives the loading of scenes.
class ResourceProxy : public engine::Component {
  DESCRIBED(ResourceProxy, engine::Component)

 public:
  static ResourceProxy* Instance();

  engine::Ref<Corvane::Idle::Universe> universe;
  engine::Ref<Zumo::AssetManager::AssetManager> assetManager;
  engine::Ref<Corvane::SplitTestManager> splitTestManager;

  Corvane::Idle::Universe* Universe() const { return universe.Get(); }
  Corvane::SplitTestManager* SplitTestManager() const { return splitTestManager.Get(); }
  Zumo::AssetManager::AssetManager* AssetManager() const { return assetManager.Get(); }

  void OnWake() override;
};
