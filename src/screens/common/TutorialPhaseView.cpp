#include "screens/common/TutorialPhaseView.h"

DESCRIBE(TutorialPhaseView) {
  type.Field<&TutorialPhaseView::phase>("phase");
  type.Method<&TutorialPhaseView::CompletePhase>("CompletePhase");
}

void TutorialPhaseView::CompletePhase() {
  if (phase) phase->Complete();
}
