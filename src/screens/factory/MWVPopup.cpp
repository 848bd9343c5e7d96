#include "screens/factory/MWVPopup.h"

#include "engine/reflect/Describe.h"

DESCRIBE(MWVPopup) {}
