#include "services/ads/AdsConsole.h"

#include "engine/reflect/Describe.h"

DESCRIBE(AdsConsole) {}
