#pragma once
#include <glm/vec3.hpp>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace ElbrinExtra::Pathing {
class SimpleMover;
}

/// Room that somebody or something takes up on the ground. On a figure below a mover it makes the figure step
/// aside, as it walks, for all others who have some: the mover itself keeps to its way, and arrives in time.
class ElbowRoom : public engine::Component {
  DESCRIBED(ElbowRoom, engine::Component)

 public:
  float radius = 0.4f;

  void OnWake() override;
  void OnEnable() override;
  void OnLate() override;
  void OnDisable() override;

 private:
  glm::vec3 FindPlace(float speed) const;

  engine::Ref<ElbrinExtra::Pathing::SimpleMover> mover_;  // none: it stands there for ever
  glm::vec3 home_{0};
  glm::vec3 place_{0}, velocity_{0}, aside_{0};  // on his way, and beside it
};
