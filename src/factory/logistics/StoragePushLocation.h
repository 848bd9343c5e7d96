#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"

class IPackage;

/// A place in a storage: in the world, under an object.
struct StoragePushLocation {
  engine::Ref<engine::SceneObject> parent;
  glm::vec3 position{0};
  glm::quat rotation{1, 0, 0, 0};

  /// Flies a package there in an arc, turning by no more than a quarter. It stays under its present parent,
  /// or `parent`. It ends without a call when somebody takes the package meanwhile.
  void CommonJump(IPackage& package, float height, float duration,
                  std::function<void()> onComplete = {}) const;
};

/// Ends the flight of a package where it is.
void StopFlight(IPackage& package);
