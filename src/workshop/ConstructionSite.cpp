#include "workshop/ConstructionSite.h"

#include "engine/reflect/Describe.h"

DESCRIBE(ConstructionSiteStage) {}
DESCRIBE(ConstructionSite) {}

ConstructionSiteStage* ConstructionSite::CurrentStage() const {
  for (const auto& stage : constructionStages) {
    if (!stage->IsCompleted) return stage.Get();
  }
  return nullptr;
}
