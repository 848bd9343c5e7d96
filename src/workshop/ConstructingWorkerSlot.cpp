#include "workshop/ConstructingWorkerSlot.h"

#include "engine/reflect/Describe.h"
#include "motion/components/WorkerAvatarWrapper.h"
#include "utility/presentation/Pooling.h"
#include "workshop/Constructing.h"

using namespace ElbrinExtra::ObjectExtensions;
using Hand = WorkerTool::Hand;

DESCRIBE(ConstructingWorkerSlot) {
  type.Field<&ConstructingWorkerSlot::mainAnimState>("mainAnimState");
  type.Field<&ConstructingWorkerSlot::workerAvatar>("workerAvatar");
  type.Field<&ConstructingWorkerSlot::tools>("tools");
}

WorkerAvatarWrapper* ConstructingWorkerSlot::Wrapper() const { return AutoGetAndCache(this, wrapper_, true); }
ConstructingWorkerGroup* ConstructingWorkerSlot::Group() const {
  return AutoGetParentAndCache(this, group_, true);
}

void ConstructingWorkerSlot::ResetAvatar() {
  if (!Wrapper()) return;
  const WorkerAvatar* original = workerAvatar     ? workerAvatar.Get()
                                 : Group()        ? Group()->Avatar()
                                 : Constructing() ? Constructing()->WorkerAvatar()
                                                  : nullptr;
  if (original) {
    Wrapper()->SwapAvatar(*original);
    Wrapper()->Avatar()->ShowTools(tools.empty() && Group() ? Group()->GetTools() : tools,
                                   Hand::Left | Hand::Right);
  }
  const std::string shared = Group() ? Group()->MainAnimState() : "";
  const std::string& state = shared.empty() ? mainAnimState : shared;
  if (!state.empty()) Wrapper()->AnimateToState(state, 0);
}

void ConstructingWorkerSlot::AnimateIdle() {
  if (Wrapper()) Wrapper()->AnimateToState("idle");
}
void ConstructingWorkerSlot::AnimateWalk() {
  if (Wrapper()) Wrapper()->AnimateToState("walk");
}

void ConstructingWorkerSlot::RemoveFX() {
  namespace Pool = ElbrinExtra::Pooling::Pooling;
  if (FX) Pool::DespawnOrDestroy(FX.Get());
  FX = nullptr;
}

/// Whoever is not there gets his figure when he comes.
void ConstructingWorkerSlot::OnConstructionSet() {
  if (IsActiveAndEnabled()) ResetAvatar();
}
