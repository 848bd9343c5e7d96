#include "app/view/FXLocator.h"

#include "engine/reflect/Describe.h"

DESCRIBE(FXLocator) { type.Field<&FXLocator::fxType>("fxType"); }
