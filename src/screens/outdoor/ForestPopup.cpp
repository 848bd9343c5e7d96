#include "screens/outdoor/ForestPopup.h"

#include "engine/reflect/Describe.h"

DESCRIBE(ForestPopup) {}
