#pragma once
#include <vector>

#include "app/assets/AssetSelector.h"
#include "app/life/AWorldManager.h"
#include "engine/routine/Routine.h"
#include "ui/framework/IValueTrigger.h"
#include "workshop/ConstructionSiteStage.h"

class ConstructionSiteVisual;

/// The workshop's house, which the player builds stage by stage before there is a workshop.
class ConstructionSite : public AWorldManager, public IValueTrigger {
  DESCRIBED(ConstructionSite, AWorldManager, IValueTrigger)

 public:
  std::vector<engine::Ref<ConstructionSiteStage>> constructionStages;
  engine::Ref<ConstructionSiteVisual> siteVisual;  // the template of what is seen of it
  AssetSelector siteVisualSelector;

  bool CompletionConfirmed = false;

  engine::Event<> OnStatusChanged, OnCurrentStageChanged;
  engine::Event<> OnBuildConfirmed;  // a stage is complete
  engine::Event<> OnSiteCompleted;   // that was the last one
  engine::Event<> OnProgress;

  ConstructionManager* Manager() const { return manager_; }
  void SetManager(ConstructionManager* manager) { manager_ = manager; }
  ConstructionSiteVisual* SiteVisual() const;
  const std::vector<engine::Ref<ConstructionSiteStage>>& Stages() const { return constructionStages; }
  /// The first that is not completed; null when all are.
  ConstructionSiteStage* CurrentStage() const { return currentStage_.Get(); }

  /// The first stage can be built, or was.
  bool IsAvailable() const;
  bool IsLastStageCompleted() const;
  bool IsBuilt() const { return IsLastStageCompleted(); }

  /// Does what the present stage waits for, or shows the site's popup.
  void OnClick();
  void Complete();

  // ---- for developers
  void Test_ResetStages();
  void TestBuild();
  void TestAvailable();

  std::string Key() const override { return "ConstructionSite"; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Begin() override;
  void Shutdown() override;
  void RedataReset() override;
  void AfterRedata() override;
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

  /// What conditions can wait for.
  enum Category { kUnused, kAvailable, kBuilt, kCompletable };
  std::vector<std::string> CategoryNames() const override {
    return {"_UNUSED_", "Available", "Built", "Completable"};
  }
  double GetCategoryValue(int category) const override;
  std::string GetDescription(int category, double value) const override;

 private:
  void Announce(std::initializer_list<Category> categories);
  void UpdateCurrentStage();
  void OnStageStatusChanged();
  void OnStageAvailableChanged();
  void OnCurrentStageComplete();
  void CheckProgress();

  ConstructionManager* manager_ = nullptr;  // an asset, which lives as long as this one
  engine::Ref<ConstructionSiteStage> currentStage_;
  engine::RoutineHandle check_;
};
