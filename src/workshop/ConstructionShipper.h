#pragma once
#include "engine/reflect/Type.h"
#include "utility/runtime/ObjectExtensions.h"

class ConstructionSection;
class ConstructionSlot;
class ConstructionTrain;
namespace ElbrinExtra::Pathing {
class SimplePath;
}

/// Brings finished buildings to the train. They stand below it until they are out of sight.
class ConstructionShipper : public engine::Component {
  DESCRIBED(ConstructionShipper, engine::Component)

 public:
  engine::Ref<ElbrinExtra::Pathing::SimplePath> trainPath;  // from the workshop to the outside
  engine::Ref<engine::SceneObject> slotConnectPosition;     // where they wait for the train

  ConstructionSection* Section() const;
  /// Made when it is first needed. Null when the workshop has none, or no rail.
  ConstructionTrain* Train();
  void CreateTrain();
  /// A copy of the slot leaves. Without a train, the building is gone at once.
  void Ship(const ConstructionSlot& slot);

  void OnDisable() override;

 private:
  engine::Routine ShipRoutine(engine::Ref<ConstructionSlot> slot, engine::Ref<ConstructionTrain> train);

  engine::Ref<ConstructionTrain> train_;
  mutable engine::Ref<ConstructionSection> section_;
};
