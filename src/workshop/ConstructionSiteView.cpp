#include "workshop/ConstructionSiteView.h"

#include "engine/object/Follow.h"
#include "engine/reflect/Describe.h"
#include "motion/paths/OWNodeGroup.h"
#include "ui/framework/Tag.h"
#include "utility/runtime/EventDispatcher.h"
#include "utility/runtime/Executor.h"
#include "utility/runtime/Logger.h"
#include "workshop/ConstructionManager.h"
#include "workshop/ConstructionManagerView.h"
#include "workshop/ConstructionSite.h"
#include "workshop/ConstructionSiteStageView.h"

using Corvane::EventType;
using ElbrinExtra::ObjectExtensions::AutoGetAndCache;

DESCRIBE(ConstructionSiteView) {
  using Self = ConstructionSiteView;
  type.Field<&Self::autoSetup>("autoSetup");
  type.Field<&Self::refreshTexts>("refreshTexts");
  type.Field<&Self::onBuildConfirmed>("onBuildConfirmed");
  type.Field<&Self::onBuild>("onBuild");
  type.Field<&Self::hidePendingStageViews>("hidePendingStageViews");
  type.Property<&Self::Site>("Site");
  type.Property<&Self::ShowInit>("ShowInit");
  type.Property<&Self::IsBuilt>("IsBuilt");
  type.Property<&Self::IsBuilding>("IsBuilding");
  type.Property<&Self::ShouldShowSkip>("ShouldShowSkip");
  type.Property<&Self::ShouldShowNoAdsBanner>("ShouldShowNoAdsBanner");
  type.Property<&Self::CurrentStageProgress>("CurrentStageProgress");
  type.Method<&Self::SetupFromManager>("SetupFromManager");
}

const std::vector<std::string>& ConstructionSiteView::BindingFilters() const {
  static const std::vector<std::string> filters{"default", "progress"};
  return filters;
}

const std::vector<engine::Ref<ConstructionSiteStageView>>& ConstructionSiteView::Views() const {
  return AutoGetAndCache(this, views_, true);
}
ElbrinExtra::Pathing::OWNodeGroup* ConstructionSiteView::Path() const {
  return AutoGetAndCache(this, path_, true);
}

// ---- how it stands

namespace {

ConstructionSiteStage* CurrentStage(const ConstructionSite* site) {
  return site ? site->CurrentStage() : nullptr;
}

}  // namespace

bool ConstructionSiteView::ShowInit() const {
  if (!site_) return true;
  const auto& stages = site_->Stages();
  return std::none_of(stages.begin(), stages.end(), [](const auto& stage) { return stage->IsStarted; });
}
bool ConstructionSiteView::IsBuilt() const { return site_ && site_->IsLastStageCompleted(); }
bool ConstructionSiteView::IsBuilding() const {
  const ConstructionSiteStage* stage = CurrentStage(Site());
  return stage && stage->IsBuilding();
}
bool ConstructionSiteView::ShouldShowSkip() const {
  const ConstructionSiteStage* stage = CurrentStage(Site());
  return stage && stage->IsStarted && !stage->IsBuildDone;
}
float ConstructionSiteView::CurrentStageProgress() const {
  const ConstructionSiteStage* stage = CurrentStage(Site());
  return stage ? stage->Progress() : 0;
}

// ---- what it shows

void ConstructionSiteView::OnEnable() {
  if (autoSetup) SetupFromManager(ConstructionManagerView::CurrentManager());
}
void ConstructionSiteView::OnDisable() {
  if (autoSetup) Setup(nullptr);
}
void ConstructionSiteView::SetupFromManager(ConstructionManager* manager) {
  Setup(manager ? manager->Site() : nullptr);
}

void ConstructionSiteView::Setup(ConstructionSite* site) {
  Listen(false);
  site_ = site;
  if (!site) return;
  const auto& stages = site->Stages();
  for (std::size_t i = 0; i < std::min(stages.size(), Views().size()); ++i) {
    ConstructionSiteStageView& view = *Views()[i];
    view.SetDisplayIndex(engine::Format("{0}/{1}", stages[i]->Number(), stages.size()));
    view.Setup(stages[i].Get());
  }
  Listen(true);
  TriggerChangedAll();
  RefreshViewList();
}

void ConstructionSiteView::Listen(bool listen) {
  using Self = ConstructionSiteView;
  if (!site_) return;
  Follow<&Self::OnStageChanged>(site_->OnCurrentStageChanged, this, listen);
  Follow<&Self::OnStageChanged>(site_->OnStatusChanged, this, listen);
  Follow<&Self::OnSiteProgress>(site_->OnProgress, this, listen);
  for (const auto& stage : site_->Stages()) {
    Follow<&Self::OnStageBuild>(stage->OnBuild, this, listen);
    Follow<&Self::OnStageComplete>(stage->OnComplete, this, listen);
  }
  EventDispatcher& bus = EventDispatcher::Instance();
  bus.RemoveListener<&Self::OnLanguageChanged>(EventType::LanguageChanged, this);
  if (listen && refreshTexts) bus.AddListener<&Self::OnLanguageChanged>(EventType::LanguageChanged, this, 1);
}

void ConstructionSiteView::RefreshViewList() {
  if (!hidePendingStageViews) return;
  bool isShown = true;
  for (const auto& view : Views()) {
    view->Owner().SetActive(isShown);
    isShown = isShown && view->IsCompleted();
  }
}

void ConstructionSiteView::OnStageChanged() {
  TriggerChangedAll();
  for (const auto& view : Views()) view->OnStatusChanged();
  RefreshViewList();
}

void ConstructionSiteView::OnStageComplete() {
  onBuildConfirmed();
  TriggerChanged("default");
  Logger::Detail<ConstructionSiteView>("OnBuildConfirmed");
}

/// What is around them goes off for a moment. It comes back also when this view is gone by then.
void ConstructionSiteView::OnLanguageChanged(EventType /*event*/, const engine::Value& /*data*/) {
  constexpr float kMoment = 0.1f;  // seconds
  std::vector<engine::Ref<engine::SceneObject>> places;
  for (const auto* tag : Owner().GetAllInChildren<Corvane::Tag>(true)) {
    if (tag->tag == "refresh") places.emplace_back(tag->Owner().Parent());
  }
  const auto show = [places](bool on) {
    for (const auto& place : places) {
      if (place) place->SetActive(on);
    }
  };
  Executor* executor = Executor::Instance();
  if (!executor) return;
  executor->Delay(kMoment, [executor, show] {
    show(false);
    executor->Delay(kMoment, [show] { show(true); });
  });
}
