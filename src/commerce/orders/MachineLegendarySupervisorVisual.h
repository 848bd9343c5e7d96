#pragma once
#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"

class NodeTarget;
namespace ElbrinExtra::Pathing {
class NodeMover;
}

/// Has a figure stroll from one idle stop of a path to another.
class MachineLegendarySupervisorVisual : public engine::Component {
  DESCRIBED(MachineLegendarySupervisorVisual, engine::Component)

 public:
  engine::Ref<NodeTarget> nodeTarget;  // where it begins
  engine::WiredEvent<> onReachNewNode, onMove;
  engine::Ref<engine::SceneObject> path;  // above the stops

  NodeTarget* GetNodeTarget() const { return nodeTarget.Get(); }
  ElbrinExtra::Pathing::NodeMover* Mover() const;
  void SetupMover();
  void StartMoving();

  void OnEnable() override;
  void OnDisable() override;

 private:
  void MoveOnAfter(float seconds);

  mutable engine::Ref<ElbrinExtra::Pathing::NodeMover> mover_;
  engine::RoutineHandle pause_;
};
