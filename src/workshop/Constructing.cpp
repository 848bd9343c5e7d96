#include "workshop/Constructing.h"

#include "engine/reflect/Describe.h"
#include "motion/components/WorkerAvatar.h"
#include "workshop/AConstructingSub.h"
#include "workshop/ConstructingPart.h"
#include "workshop/ConstructingPieceRemote.h"
#include "workshop/ConstructionManager.h"
#include "workshop/ConstructionView.h"

using namespace ElbrinExtra::ObjectExtensions;

DESCRIBE(Constructing) {}

ConstructionView* Constructing::ConstructionView() const { return AutoGetParentAndCache(this, view_, true); }
const std::vector<engine::Ref<ConstructingPart>>& Constructing::Parts() const {
  return AutoGetAndCache(this, parts_, true);
}
const std::vector<engine::Ref<ConstructingPieceRemote>>& Constructing::RemotePieces() const {
  return AutoGetAndCache(this, remotePieces_, true);
}

const WorkerAvatar* Constructing::WorkerAvatar() const {
  const ConstructionManager* manager = ConstructionView() ? ConstructionView()->Manager() : nullptr;
  return manager ? manager->WorkerAvatar() : nullptr;
}

void Constructing::OnEnable() {
  if (!ConstructionView()) return;
  ConstructionView()->events.onConstructionChanged.Set<&Constructing::OnConstructionChanged>(this);
}
void Constructing::OnDisable() {
  if (view_) view_->events.onConstructionChanged.Remove<&Constructing::OnConstructionChanged>(this);
}
void Constructing::OnConstructionChanged() {
  for (AConstructingSub* sub : Owner().GetAllInChildren<AConstructingSub>(true)) sub->OnConstructionSet();
}
