#include "screens/common/TutorialPhaseView.h"

#include "engine/reflect/Describe.h"
#include "utility/runtime/EventDispatcher.h"

using Corvane::EventType;

DESCRIBE(TutorialPhaseView) {
  type.Field<&TutorialPhaseView::phase>("phase");
  type.Field<&TutorialPhaseView::checkShowOnEnable>("checkShowOnEnable");
  type.Field<&TutorialPhaseView::checkCompleteOnEnable>("checkCompleteOnEnable");
  type.Field<&TutorialPhaseView::onlyCompleteWhenShowing>("onlyCompleteWhenShowing");
  type.Field<&TutorialPhaseView::onShow>("onShow");
  type.Field<&TutorialPhaseView::onComplete>("onComplete");
  type.Method<&TutorialPhaseView::CompletePhase>("CompletePhase");
}

void TutorialPhaseView::CompletePhase() {
  if (phase && (!onlyCompleteWhenShowing || phase->IsShowing())) phase->Complete();
}

const engine::Type* TutorialPhaseView::GetDataType() const {
  return phase ? engine::See(*phase).type : &engine::TypeOf<TutorialPhase>();
}

void TutorialPhaseView::OnEnable() {
  if (phase) {
    phase->OnShow.Set<&TutorialPhaseView::OnPhaseShow>(this);
    phase->OnComplete.Set<&TutorialPhaseView::OnPhaseComplete>(this);
  }
  EventDispatcher::Instance().AddListener<&TutorialPhaseView::OnLanguageChanged>(EventType::LanguageChanged,
                                                                                 this);
  TriggerChangedAll();
  if (phase && checkShowOnEnable && phase->IsShowing()) onShow(phase.Get());
  if (phase && checkCompleteOnEnable && phase->IsCompleted()) onComplete(phase.Get());
}

void TutorialPhaseView::OnDisable() {
  if (phase) {
    phase->OnShow.Remove<&TutorialPhaseView::OnPhaseShow>(this);
    phase->OnComplete.Remove<&TutorialPhaseView::OnPhaseComplete>(this);
  }
  EventDispatcher::Instance().RemoveListener<&TutorialPhaseView::OnLanguageChanged>(
      EventType::LanguageChanged, this);
}

void TutorialPhaseView::OnPhaseShow(TutorialPhase& shown) {
  onShow(&shown);
  TriggerChangedAll();
}
void TutorialPhaseView::OnPhaseComplete(TutorialPhase& completed) {
  onComplete(&completed);
  TriggerChangedAll();
}
