#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace ElbrinExtra::Pathing {
class NodeMover;
class OWNodeGroup;
}  // namespace ElbrinExtra::Pathing

/// Drives one way over new roads, for whoever lays them out.
class TestCar : public engine::Component {
  DESCRIBED(TestCar, engine::Component)

 public:
  engine::Ref<ElbrinExtra::Pathing::NodeMover> mover;
  engine::Ref<engine::SceneObject> from, to;
  engine::Ref<ElbrinExtra::Pathing::OWNodeGroup> nodeGroup;
  float subdivLength = 2;  // the roads get a node every so many metres

  void Move();

  void OnWake() override;
};
