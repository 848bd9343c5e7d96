#pragma once
#include "engine/reflect/WiredEvent.h"
#include "utility/runtime/ObjectExtensions.h"

class TrainPart;

/// A train that passes by again and again. Its wagons are seen only on their way.
class EventTrain : public engine::Component {
  DESCRIBED(EventTrain, engine::Component)

 public:
  engine::WiredEvent<> onRun, onStop;

  /// Below it, in their order.
  const std::vector<engine::Ref<TrainPart>>& TrainParts() const;
  void Run();

  void OnStart() override;
  void OnDestroy() override;

 private:
  void OnReachTheEnd(TrainPart& part);

  mutable ElbrinExtra::ObjectExtensions::CachedList<TrainPart> parts_;
};
