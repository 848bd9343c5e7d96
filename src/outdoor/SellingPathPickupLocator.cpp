#include "outdoor/SellingPathPickupLocator.h"

#include "engine/reflect/Describe.h"

DESCRIBE(SellingPathPickupLocator) {}
