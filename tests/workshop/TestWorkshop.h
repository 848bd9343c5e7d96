#pragma once
#include "app/world/ResourceProxy.h"
#include "commerce/orders/CustomerConfig.h"
#include "services/persistence/PersistentData.h"
#include "tests/app/world/TestUniverse.h"
#include "workshop/Construction.h"
#include "workshop/ConstructionManager.h"
#include "workshop/ConstructionOrder.h"
#include "workshop/ConstructionSite.h"

/// A workshop with a site of two stages, and one blueprint of each size with three parts of ten minutes.
class TestWorkshop : public TestUniverse {
 public:
  TestWorkshop() {
    auto& content = engine::Content::Current();
    workshop = content.Make<ConstructionManager>();
    workshop->storageCapacity_ConstructionSite = {{ResourceType::Timbrex, 200}};
    workshop->site = site = content.Make<ConstructionSite>();
    for (const double timbrex : {50, 120}) {
      auto* stage = content.Make<ConstructionSiteStage>();
      stage->buildDuration = 600;
      stage->buildCosts = {{ResourceType::Timbrex, timbrex}};
      site->constructionStages.emplace_back(stage);
    }
    workshop->blueprints = content.Make<BlueprintManager>();
    for (const auto size : {ConstructionSize::Small, ConstructionSize::Medium, ConstructionSize::Large}) {
      auto* blueprint = content.Make<Blueprint>();
      blueprint->id = "house " + std::to_string(static_cast<int>(size));
      blueprint->isPreUnlocked = true;
      blueprint->info.size = size;
      blueprint->info.totalDuration = 1800;
      blueprint->info.cashMultiplies.steps = blueprint->info.reputationMultiplies.steps = {{1, 1}};
      blueprint->rewards.reputation = 2;
      for (const char* part : {"walls", "roof", "paint"}) {
        ConstructionPartConfig& config = blueprint->parts.emplace_back();
        config.id = part;
        config.durationWeight = 1;
        config.costs = {{ResourceType::Timbrex, 20}};
      }
      workshop->blueprints->blueprints.emplace_back(blueprint);
    }
    main->constructionManager = workshop;
  }

  void FinishSite() {
    for (const auto& stage : site->constructionStages) stage->ForceComplete();
  }
  /// The only building, for the first offer.
  std::shared_ptr<Construction> AcceptFirst() {
    workshop->Orders().front()->Accept();
    return workshop->Constructions().front();
  }
  void PayAll() {
    workshop->ChangeResourceAmount(ResourceType::Timbrex, 60, true);
    workshop->Constructions().front()->BuildAffordableParts();
  }
  /// The game ends, and goes on so many seconds later.
  void Restart(double seconds = 0) {
    Corvane::PersistentData data;
    workshop->SavePersistentData(data);
    workshop->Shutdown();
    clock.Advance(seconds);
    workshop->Wakeup(main);
    workshop->LoadPersistentData(data);
    workshop->Begin();
  }

  ConstructionManager* workshop;
  ConstructionSite* site;
};
