#pragma once
#include "engine/canvas/RectTransform.h"

/// Stands on a button that the player can be asked to press.
class TutorialUIForcePress : public engine::Component {
  DESCRIBED(TutorialUIForcePress, engine::Component)

 public:
  engine::Ref<engine::RectTransform> target;
  bool toggleOnEnability = false;  // asks for as long as it is enabled

  void RegisterForce();
  void UnregisterForce();

  void OnEnable() override;
  void OnDisable() override;
};
