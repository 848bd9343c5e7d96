#include "workshop/EventTrain.h"

#include "engine/base/Random.h"
#include "engine/reflect/Describe.h"
#include "utility/runtime/DelayedActions.h"
#include "workshop/TrainPart.h"

using namespace ElbrinExtra::ObjectExtensions;

DESCRIBE(EventTrain) {
  type.Field<&EventTrain::onRun>("onRun");
  type.Field<&EventTrain::onStop>("onStop");
}

const std::vector<engine::Ref<TrainPart>>& EventTrain::TrainParts() const {
  return AutoGetAndCache(this, parts_, true);
}

void EventTrain::OnStart() {
  for (const auto& part : TrainParts()) {
    part->ToggleVisible(false);
    part->OnReachTheEnd.Set<&EventTrain::OnReachTheEnd>(this);
  }
  Run();
}
void EventTrain::OnDestroy() {
  for (const auto& part : TrainParts()) {
    if (part) part->OnReachTheEnd.Remove<&EventTrain::OnReachTheEnd>(this);
  }
}

void EventTrain::Run() {
  for (const auto& part : TrainParts()) {
    if (part) part->Run([part] { part->ToggleVisible(true); });
  }
  onRun();
}

void EventTrain::OnReachTheEnd(TrainPart& part) {
  part.ToggleVisible(false);
  if (&part != TrainParts().back().Get()) return;
  Extensions::Delay(*this, engine::Random::Shared().Range(4.0f, 8.0f), [this] { Run(); });
  onStop();
}
