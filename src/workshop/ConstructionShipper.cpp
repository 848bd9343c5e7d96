#include "workshop/ConstructionShipper.h"

#include "engine/content/Instantiate.h"
#include "engine/reflect/Describe.h"
#include "motion/SimpleMover.h"
#include "motion/paths/SimplePath.h"
#include "workshop/ConstructionManager.h"
#include "workshop/ConstructionSection.h"
#include "workshop/ConstructionSlot.h"
#include "workshop/ConstructionTrain.h"

using namespace ElbrinExtra::ObjectExtensions;
using ElbrinExtra::Pathing::SimpleMover;
using engine::Ref;

DESCRIBE(ConstructionShipper) {
  type.Field<&ConstructionShipper::trainPath>("trainPath");
  type.Field<&ConstructionShipper::slotConnectPosition>("slotConnectPosition");
}

ConstructionSection* ConstructionShipper::Section() const {
  return AutoGetParentAndCache(this, section_, true);
}

ConstructionTrain* ConstructionShipper::Train() {
  if (!train_) CreateTrain();
  return train_.Get();
}

void ConstructionShipper::CreateTrain() {
  const ConstructionManager* manager = Section() ? Section()->Manager() : nullptr;
  const ConstructionTrain* original = manager ? manager->ConstructionTrain() : nullptr;
  const auto end = trainPath ? trainPath->GetPathEnd(/*worldSpace=*/true) : std::nullopt;
  if (!original || !end) return;
  train_ = engine::Instantiate(*original, &Owner());
  train_->Owner().SetPose(end->pos, engine::LookRotation(end->forward));
  train_->SetPath(trainPath.Get());
}

void ConstructionShipper::Ship(const ConstructionSlot& slot) {
  ConstructionTrain* train = Train();
  if (!train) return;
  auto* leaving = engine::Instantiate(slot, &Owner());
  leaving->Owner().SetPose(slot.Owner().Position(), slot.Owner().Rotation());
  leaving->SetConstruction(slot.Construction());
  StartRoutine(ShipRoutine(leaving, train));
}

engine::Routine ConstructionShipper::ShipRoutine(Ref<ConstructionSlot> slot, Ref<ConstructionTrain> train) {
  const Ref<engine::SceneObject> house = &slot->Owner();
  train->RequestIn(*house);
  auto* mover = house->Add<SimpleMover>([](SimpleMover& one) {
    one.moveSpeed = 10;
    one.faceForward = false;
  });
  if (slotConnectPosition) mover->MoveTo(slotConnectPosition->Position());
  co_await mover->WaitUntilDoneMoving();
  co_await engine::Until([train] { return !train || train->IsIn(); });
  if (slot && train) {
    slot->Connect(*train);
    train->UnrequestIn(*house);
    co_await engine::Seconds(0.5);
  }
  if (house && train && !train->IsOut()) {
    train->RequestOut(*house);
    co_await engine::Until([train] { return !train || train->IsOut(); });
  }
  if (house && train) train->UnrequestOut(*house);
  if (house) engine::Destroy(house.Get());
}

/// Nobody leads them any more.
void ConstructionShipper::OnDisable() { ClearChildrenOfType<ConstructionSlot>(Owner()); }
