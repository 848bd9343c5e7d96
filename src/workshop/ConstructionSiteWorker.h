#pragma once
#include <glm/gtc/quaternion.hpp>

#include "engine/reflect/Type.h"
#include "utility/core/Ranges.h"
#include "utility/runtime/ObjectExtensions.h"

class NodeTarget;
class WorkerAvatar;
namespace ElbrinExtra::Pathing {
class NodeMover;
class OWNode;
class OWNodeGroup;
}  // namespace ElbrinExtra::Pathing

/// Builds the workshop: works in his place, and strolls over the site in between.
class ConstructionSiteWorker : public engine::Component {
  DESCRIBED(ConstructionSiteWorker, engine::Component)

 public:
  using OWNode = ElbrinExtra::Pathing::OWNode;

  glm::vec2 workingTimeRange{5, 10};  // seconds
  float moveSpeed = 7;

  /// The ways of the site.
  ElbrinExtra::Pathing::OWNodeGroup* Path() const;

  void OnStart() override;

 private:
  engine::Routine Live();
  engine::Routine Work();
  engine::Routine HangOut();
  engine::Routine GoHome();
  engine::Routine WalkTo(engine::Ref<OWNode> node);
  NodeTarget* ChooseTarget() const;
  WorkerAvatar* Avatar() const;
  void Animate(const char* state);

  engine::Ref<ElbrinExtra::Pathing::NodeMover> mover_;
  engine::Ref<OWNode> homeNode_;
  glm::vec3 workingPosition_{0};
  glm::quat workingRotation_{1, 0, 0, 0};
  bool hasArrived_ = false;
  mutable engine::Ref<WorkerAvatar> avatar_;
};
