#include "events_tutorial/TutorialPhase.h"

DESCRIBE(TutorialPhase) {}
