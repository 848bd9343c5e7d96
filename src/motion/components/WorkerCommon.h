#pragma once
#include <glm/vec3.hpp>
#include <vector>

#include "engine/object/Event.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class WorkerAvatar;
namespace ElbrinExtra {
class TweenSpeedup;
namespace Pathing {
class OWNodeGroup;
class SimpleMover;
}  // namespace Pathing
}  // namespace ElbrinExtra

/// Somebody who walks to his work: a mover, and the figure that it moves.
class WorkerCommon : public engine::Component {
  DESCRIBED(WorkerCommon, engine::Component)

 public:
  engine::Ref<ElbrinExtra::Pathing::OWNodeGroup> ways;  // he keeps to them; none: he goes straight

  // On its object or below; null for what it does not have.
  ElbrinExtra::Pathing::SimpleMover* Mover() const;
  ElbrinExtra::TweenSpeedup* MoveSpeedup() const;
  WorkerAvatar* Avatar() const;

  /// In units per second. Without a speed-up it is that of the mover, and cannot be set.
  float MoveSpeed() const;
  void SetMoveSpeed(float speed);

  /// To the stand position, in place of where he was going.
  void MoveTo(glm::vec3 target, float distance, engine::Callback<> onComplete);
  /// So far before the target, as seen from where he is.
  glm::vec3 CalculateStandPosition(glm::vec3 target, float distance) const;
  /// He stops, and is there at once, looking at the target.
  void StandAt(glm::vec3 target, float distance);

 private:
  std::vector<glm::vec3> FindWay(glm::vec3 target) const;
  void WalkOn();

  mutable engine::Ref<ElbrinExtra::Pathing::SimpleMover> mover_;
  mutable engine::Ref<ElbrinExtra::TweenSpeedup> moveSpeedup_;
  mutable engine::Ref<WorkerAvatar> avatar_;
  std::vector<glm::vec3> way_;  // what is left of it, the end first
  engine::Callback<> onArrived_;
};
