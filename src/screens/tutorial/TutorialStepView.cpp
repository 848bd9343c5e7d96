#include "screens/tutorial/TutorialStepView.h"

#include "engine/reflect/Describe.h"

DESCRIBE(TutorialStepView) {
  type.Field<&TutorialStepView::step>("step");
  type.Field<&TutorialStepView::checkCompleteOnEnable>("checkCompleteOnEnable");
  type.Field<&TutorialStepView::onComplete>("onComplete");
  type.Field<&TutorialStepView::onPhaseShow>("onPhaseShow");
  type.Field<&TutorialStepView::onPhaseComplete>("onPhaseComplete");
}

std::vector<std::string> TutorialStepView::CategoryNames() const {
  return step ? step->CategoryNames() : std::vector<std::string>();
}

/// For good: conditions wait for it also while nobody sees it.
void TutorialStepView::OnWake() {
  if (step) step->ValueChanged.Set<&TutorialStepView::PassOn>(this);
}

void TutorialStepView::OnEnable() {
  if (step) {
    step->OnComplete.Set<&TutorialStepView::OnStepComplete>(this);
    step->OnAPhaseShow.Set<&TutorialStepView::OnAPhaseShow>(this);
    step->OnAPhaseComplete.Set<&TutorialStepView::OnAPhaseComplete>(this);
  }
  TriggerChangedAll();
  if (step && checkCompleteOnEnable && step->IsCompleted()) onComplete(step.Get());
}

void TutorialStepView::OnDisable() {
  if (!step) return;
  step->OnComplete.Remove<&TutorialStepView::OnStepComplete>(this);
  step->OnAPhaseShow.Remove<&TutorialStepView::OnAPhaseShow>(this);
  step->OnAPhaseComplete.Remove<&TutorialStepView::OnAPhaseComplete>(this);
}

void TutorialStepView::OnStepComplete(TutorialStep& completed) {
  onComplete(&completed);
  TriggerChangedAll();
}
void TutorialStepView::OnAPhaseShow(TutorialStep& owner, TutorialPhase& phase) {
  onPhaseShow(&owner, &phase);
  TriggerChangedAll();
}
void TutorialStepView::OnAPhaseComplete(TutorialStep& owner, TutorialPhase& phase) {
  onPhaseComplete(&owner, &phase);
  TriggerChangedAll();
}
