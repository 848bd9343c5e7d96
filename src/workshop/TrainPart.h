#pragma once
#include <functional>

#include "engine/reflect/Type.h"
#include "utility/runtime/ObjectExtensions.h"

namespace ElbrinExtra::Pathing {
class SimplePath;
class SimplePathMover;
}  // namespace ElbrinExtra::Pathing

/// A wagon of a train that passes by. It drives by itself, as far behind the others as its delay says.
class TrainPart : public engine::Component {
  DESCRIBED(TrainPart, engine::Component)

 public:
  engine::Ref<ElbrinExtra::Pathing::SimplePath> path;
  float delay = 0;  // seconds

  engine::Event<TrainPart&> OnReachTheEnd;

  /// `onMove` comes once it is on its way.
  void Run(std::function<void()> onMove);
  void Stop();
  void ToggleVisible(bool enabled);
  virtual void InvokeOnReachTheEnd() { OnReachTheEnd(*this); }

  void OnDestroy() override { Stop(); }

 private:
  ElbrinExtra::Pathing::SimplePathMover* Mover() const;
  void Drive(const std::function<void()>& onMove);

  engine::RoutineHandle wait_;
  mutable engine::Ref<ElbrinExtra::Pathing::SimplePathMover> mover_;
};
