#include "workshop/ConstructingWorkerGroup.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "motion/components/WorkerAvatar.h"
#include "workshop/Constructing.h"

DESCRIBE(ConstructingWorkerGroup) {
  type.Field<&ConstructingWorkerGroup::mainAnimState>("mainAnimState");
  type.Field<&ConstructingWorkerGroup::workerAvatar>("workerAvatar");
  type.Field<&ConstructingWorkerGroup::workerAvatarSelector>("workerAvatarSelector");
  type.Field<&ConstructingWorkerGroup::tools>("tools");
}

ConstructingWorkerGroup* ConstructingWorkerGroup::ParentGroup() const {
  const engine::SceneObject* parent = Owner().Parent();
  if (!parentGroup_ && parent) parentGroup_ = parent->GetInParents<ConstructingWorkerGroup>(true);
  return parentGroup_.Get();
}

const WorkerAvatar* ConstructingWorkerGroup::Avatar() const {
  if (workerAvatar) return workerAvatar.Get();
  if (const auto* variant = AssetSelector::UseValue<WorkerAvatar>(workerAvatarSelector, nullptr))
    return variant;
  if (ParentGroup()) return ParentGroup()->Avatar();
  return Constructing() ? Constructing()->WorkerAvatar() : nullptr;
}

std::string ConstructingWorkerGroup::MainAnimState() const {
  return mainAnimState.empty() && ParentGroup() ? ParentGroup()->mainAnimState : mainAnimState;
}

const ConstructingWorkerGroup::Tools& ConstructingWorkerGroup::GetTools() const {
  return tools.empty() && ParentGroup() ? ParentGroup()->GetTools() : tools;
}
