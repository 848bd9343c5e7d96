#include "workshop/TrainPart.h"

#include "engine/reflect/Describe.h"
#include "motion/paths/SimplePath.h"
#include "motion/paths/SimplePathMover.h"
#include "utility/runtime/DelayedActions.h"

using ElbrinExtra::Pathing::SimplePathMover;
using namespace ElbrinExtra::ObjectExtensions;

DESCRIBE(TrainPart) {
  type.Field<&TrainPart::path>("path");
  type.Field<&TrainPart::delay>("delay");
}

SimplePathMover* TrainPart::Mover() const { return AutoGetAndCache(this, mover_, true); }

void TrainPart::Run(std::function<void()> onMove) {
  Stop();
  wait_ = Extensions::Delay(*this, delay, [this, onMove = std::move(onMove)] { Drive(onMove); });
}

void TrainPart::Drive(const std::function<void()>& onMove) {
  if (!Mover() || !path) return;
  const auto params = std::make_shared<SimplePathMover::PathMoveParams>(Mover()->autoPathParams);
  params->onComplete = {this, [this] { InvokeOnReachTheEnd(); }};
  Mover()->MoveAlong(*path, params);
  wait_ = Extensions::WaitForNextFrame(*this, onMove);
}

void TrainPart::Stop() {
  wait_.Stop();
  if (Mover()) Mover()->Stop();
}

void TrainPart::ToggleVisible(bool enabled) {
  const std::vector<engine::SceneObject*> children = Owner().Children();
  for (engine::SceneObject* child : children) child->SetActive(enabled);
}
