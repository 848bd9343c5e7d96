#include "workshop/ConstructionSite.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "services/persistence/PersistentDataHelper.h"
#include "ui/framework/popups/PopupController.h"
#include "utility/runtime/Executor.h"
#include "workshop/ConstructionSiteVisual.h"

DESCRIBE(ConstructionSite) {
  type.Field<&ConstructionSite::constructionStages>("constructionStages");
  type.Field<&ConstructionSite::siteVisual>("siteVisual");
  type.Field<&ConstructionSite::siteVisualSelector>("siteVisualSelector");
}

ConstructionSiteVisual* ConstructionSite::SiteVisual() const {
  return AssetSelector::UseValue(siteVisualSelector, siteVisual.Get());
}

bool ConstructionSite::IsAvailable() const {
  return !constructionStages.empty() && constructionStages.front()->IsAvailable();
}
bool ConstructionSite::IsLastStageCompleted() const {
  return !constructionStages.empty() && constructionStages.back()->IsCompleted;
}

void ConstructionSite::OnClick() {
  if (currentStage_ && currentStage_->IsAvailable() && !currentStage_->OnClick()) return;
  auto* popups = Corvane::PopupController::Instance();
  if (popups) popups->ShowNamed("ConstructionSitePopup", this);
}
void ConstructionSite::Complete() {
  if (currentStage_) currentStage_->ForceComplete();
}

// ---- the present stage

void ConstructionSite::Announce(std::initializer_list<Category> categories) {
  for (const Category category : categories) ValueChanged(category, GetCategoryValue(category));
}

void ConstructionSite::UpdateCurrentStage() {
  const auto next = std::find_if(constructionStages.begin(), constructionStages.end(),
                                 [](const auto& stage) { return !stage->IsCompleted; });
  ConstructionSiteStage* stage = next == constructionStages.end() ? nullptr : next->Get();
  if (stage == currentStage_.Get()) return;
  if (currentStage_) currentStage_->OnComplete.Remove<&ConstructionSite::OnCurrentStageComplete>(this);
  currentStage_ = stage;
  if (stage) {
    stage->OnComplete.Set<&ConstructionSite::OnCurrentStageComplete>(this);
    stage->OnStatusChanged();
  }
  OnCurrentStageChanged();
  Announce({kAvailable, kBuilt, kCompletable});
}

void ConstructionSite::OnStageStatusChanged() {
  Announce({kBuilt, kCompletable});
  UpdateCurrentStage();
  OnStatusChanged();
}
void ConstructionSite::OnStageAvailableChanged() {
  Announce({kAvailable});
  UpdateCurrentStage();
  OnStatusChanged();
}
void ConstructionSite::OnCurrentStageComplete() {
  OnBuildConfirmed();
  if (IsLastStageCompleted()) OnSiteCompleted();
}

void ConstructionSite::CheckProgress() {
  if (!currentStage_ || !currentStage_->IsStarted || currentStage_->CheckBuildDone()) return;
  currentStage_->OnStatusChanged();
  OnProgress();
}

// ---- life

void ConstructionSite::Wakeup(Corvane::Idle::World* world) {
  AWorldManager::Wakeup(world);
  std::int32_t index = 0;
  for (const auto& stage : constructionStages) {
    stage->SetSite(this);
    stage->Index = index++;
    stage->OnAvailableChanged.Set<&ConstructionSite::OnStageAvailableChanged>(this);
    stage->OnStatusChanged.Set<&ConstructionSite::OnStageStatusChanged>(this);
  }
  for (const auto& stage : constructionStages) stage->Wakeup(world);
}

void ConstructionSite::Begin() {
  constexpr float kCheckInterval = 0.5f;
  for (const auto& stage : constructionStages) stage->Begin();
  UpdateCurrentStage();
  check_.Stop();
  if (Executor* executor = Executor::Instance()) {
    check_ = executor->ScheduleRepeat([this](float) { CheckProgress(); }, kCheckInterval, false);
  }
}

void ConstructionSite::Shutdown() {
  for (const auto& stage : constructionStages) {
    stage->OnAvailableChanged.Remove<&ConstructionSite::OnStageAvailableChanged>(this);
    stage->OnStatusChanged.Remove<&ConstructionSite::OnStageStatusChanged>(this);
    stage->Shutdown();
  }
  check_.Stop();
}

void ConstructionSite::RedataReset() {
  for (const auto& stage : constructionStages) stage->RedataReset();
}
/// The stages may be others now.
void ConstructionSite::AfterRedata() { OnStageStatusChanged(); }

void ConstructionSite::SavePersistentData(Corvane::PersistentData& data) {
  PersistentDataHelper::SaveList(data, "ConstructionStages", constructionStages);
  data.Set("CompletionConfirmed", CompletionConfirmed);
}
void ConstructionSite::LoadPersistentData(Corvane::PersistentData& data) {
  PersistentDataHelper::LoadList(data, "ConstructionStages", constructionStages);
  CompletionConfirmed = data.Get<bool>("CompletionConfirmed");
}

// ---- what conditions can wait for

double ConstructionSite::GetCategoryValue(int category) const {
  const auto& all = constructionStages;
  switch (category) {
    case kAvailable:
      return IsAvailable();
    case kBuilt:
      return IsLastStageCompleted();
    case kCompletable:
      return std::all_of(all.begin(), all.end(), [](const auto& stage) { return stage->IsBuildDone; }) &&
             std::any_of(all.begin(), all.end(), [](const auto& stage) { return !stage->IsCompleted; });
    default:
      return 0;
  }
}
std::string ConstructionSite::GetDescription(int category, double value) const {
  const auto names = CategoryNames();
  const bool isKnown = category >= 0 && category < std::ssize(names);
  return engine::Format("{0}: {1}", isKnown ? names[static_cast<std::size_t>(category)] : "", value);
}

// ---- for developers

void ConstructionSite::Test_ResetStages() {
  for (const auto& stage : constructionStages) stage->ForceResetAll();
  CompletionConfirmed = false;
}
void ConstructionSite::TestBuild() {
  if (currentStage_) currentStage_->Build();
}
void ConstructionSite::TestAvailable() {
  for (const auto& stage : constructionStages) stage->SetManuallyAvailable(true);
}
