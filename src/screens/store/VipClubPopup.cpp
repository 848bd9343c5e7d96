#include "screens/store/VipClubPopup.h"

#include "engine/reflect/Describe.h"

DESCRIBE(VipClubPopup) {}
