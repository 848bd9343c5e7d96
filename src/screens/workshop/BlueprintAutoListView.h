#pragma once
#include "workshop/ConstructionManagerView.h"

namespace Corvane {
class SubViewList;
}

/// All blueprints of a workshop: those that can be built first, then those that can be had. They keep their
/// places while they are looked at.
class BlueprintAutoListView : public ConstructionManagerView {
  DESCRIBED(BlueprintAutoListView, ConstructionManagerView)

 public:
  engine::Ref<Corvane::SubViewList> list;

  void SetManager(ConstructionManager* manager) override;
};
