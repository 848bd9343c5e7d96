#include "screens/tutorial/TutorialView.h"

#include "engine/reflect/Describe.h"

DESCRIBE(TutorialView) {
  type.Field<&TutorialView::onAnyPhaseShow>("onAnyPhaseShow");
  type.Field<&TutorialView::onAnyPhaseComplete>("onAnyPhaseComplete");
  type.Field<&TutorialView::onAnyStepComplete>("onAnyStepComplete");
}

void TutorialView::OnEnable() {
  if (TutorialManager* tutorial = TutorialManager::Instance()) {
    tutorial->OnAPhaseShow.Set<&TutorialView::OnAPhaseShow>(this);
    tutorial->OnAPhaseComplete.Set<&TutorialView::OnAPhaseComplete>(this);
    tutorial->OnAStepComplete.Set<&TutorialView::OnAStepComplete>(this);
  }
  TriggerChangedAll();
}

void TutorialView::OnDisable() {
  if (TutorialManager* tutorial = TutorialManager::Instance()) {
    tutorial->OnAPhaseShow.Remove<&TutorialView::OnAPhaseShow>(this);
    tutorial->OnAPhaseComplete.Remove<&TutorialView::OnAPhaseComplete>(this);
    tutorial->OnAStepComplete.Remove<&TutorialView::OnAStepComplete>(this);
  }
}

void TutorialView::Pass(engine::WiredEvent<>& event) {
  event();
  TriggerChangedAll();
}
