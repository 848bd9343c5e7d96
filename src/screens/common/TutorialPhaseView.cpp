#include "screens/common/TutorialPhaseView.h"

#include "engine/reflect/Describe.h"

DESCRIBE(TutorialPhaseView) {
  type.Field<&TutorialPhaseView::phase>("phase");
  type.Method<&TutorialPhaseView::CompletePhase>("CompletePhase");
}

void TutorialPhaseView::CompletePhase() {
  if (phase) phase->Complete();
}
