#include "events_tutorial/TutorialPhase.h"

#include "engine/reflect/Describe.h"

DESCRIBE(TutorialPhase) {}
