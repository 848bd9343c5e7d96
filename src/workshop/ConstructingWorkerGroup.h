#pragma once
#include <string>
#include <vector>

#include "app/assets/AssetSelector.h"
#include "motion/components/WorkerTool.h"
#include "workshop/AConstructingSub.h"

class WorkerAvatar;

/// What those who work below it have in common, unless they or a group between say otherwise.
class ConstructingWorkerGroup : public AConstructingSub {
  DESCRIBED(ConstructingWorkerGroup, AConstructingSub)

 public:
  using Tools = std::vector<WorkerTool::ToolType>;

  std::string mainAnimState;
  engine::Ref<WorkerAvatar> workerAvatar;  // the figure; none: that of the group above, or of the workshop
  AssetSelector workerAvatarSelector;
  Tools tools;

  ConstructingWorkerGroup* ParentGroup() const;
  const WorkerAvatar* Avatar() const;
  std::string MainAnimState() const;
  const Tools& GetTools() const;

  void OnConstructionSet() override {}

 private:
  mutable engine::Ref<ConstructingWorkerGroup> parentGroup_;
};
