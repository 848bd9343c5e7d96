#pragma once
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Parks three or four cars, others each time that it starts.
class CarParkRandomizer : public engine::Component {
  DESCRIBED(CarParkRandomizer, engine::Component)

 public:
  engine::Ref<engine::SceneObject> carSlotContainer;  // its children are the slots
  engine::Ref<engine::SceneObject> vanSlot;           // one of them, which takes only vans
  std::vector<engine::Ref<engine::SceneObject>> cars, vans;

  const std::vector<engine::SceneObject*>& Slots() const;
  const std::vector<engine::Ref<engine::SceneObject>>& Cars() const { return cars; }
  /// Those that were parked before drive away.
  void Randomize();

  void OnStart() override { Randomize(); }

 private:
  std::vector<engine::Ref<engine::SceneObject>> instantiated_;
};
