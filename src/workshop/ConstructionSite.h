#pragma once
#include <vector>

#include "engine/content/Asset.h"
#include "model/values/ResourceAmount.h"

/// A part of the workshop's house: what it costs, and how far it is.
class ConstructionSiteStage : public engine::Asset {
  DESCRIBED(ConstructionSiteStage, engine::Asset)

 public:
  std::vector<ResourceAmount> buildCosts;
  std::int32_t Index = 0;  // among the stages, from 0
  bool IsStarted = false, IsCompleted = false;
  bool IsBuilding() const { return IsStarted && !IsCompleted; }
};

/// The workshop's house, which is built stage by stage. Nobody can begin one yet.
class ConstructionSite : public engine::Asset {
  DESCRIBED(ConstructionSite, engine::Asset)

 public:
  std::vector<engine::Ref<ConstructionSiteStage>> constructionStages;

  /// The first that is not completed; null when all are.
  ConstructionSiteStage* CurrentStage() const;
  bool IsBuilt() const { return !constructionStages.empty() && constructionStages.back()->IsCompleted; }
};
