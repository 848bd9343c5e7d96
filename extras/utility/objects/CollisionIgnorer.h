#pragma once
#include <vector>

#include "engine/physics/Collider.h"
#include "utility/runtime/Bool3.h"

namespace ElbrinExtra {

/// Lets two groups of colliders pass through each other without notice.
class CollisionIgnorer : public engine::Component {
  DESCRIBED(CollisionIgnorer, engine::Component)

 public:
  std::vector<engine::Ref<engine::Collider>> colliders1, colliders2;
  Bool3 ignoreOnAwake;

  void ToggleIgnore(bool b);
  void SetIgnore() { ToggleIgnore(true); }
  void SetAllow() { ToggleIgnore(false); }
  void OnWake() override;
};

}  // namespace ElbrinExtra
