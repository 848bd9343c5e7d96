#pragma once
#include "engine/scene/Component.h"
#include "events_tutorial/TutorialPhase.h"

/// Ties a screen to a phase of the tutorial.
class TutorialPhaseView : public engine::Component {
  DESCRIBED(TutorialPhaseView, engine::Component)

 public:
  engine::Ref<TutorialPhase> phase;

  void CompletePhase();
};
