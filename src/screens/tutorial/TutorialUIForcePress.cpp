#include "screens/tutorial/TutorialUIForcePress.h"

#include "engine/reflect/Describe.h"
#include "screens/tutorial/TutorialUIForcePressFollower.h"

DESCRIBE(TutorialUIForcePress) {
  type.Field<&TutorialUIForcePress::target>("target");
  type.Field<&TutorialUIForcePress::toggleOnEnability>("toggleOnEnability");
  type.Method<&TutorialUIForcePress::RegisterForce>("RegisterForce");
  type.Method<&TutorialUIForcePress::UnregisterForce>("UnregisterForce");
}

void TutorialUIForcePress::RegisterForce() { TutorialUIForcePressFollower::RegisterForce(target); }
void TutorialUIForcePress::UnregisterForce() { TutorialUIForcePressFollower::UnregisterForce(target); }

void TutorialUIForcePress::OnEnable() {
  if (toggleOnEnability) RegisterForce();
}
void TutorialUIForcePress::OnDisable() {
  if (toggleOnEnability) UnregisterForce();
}
