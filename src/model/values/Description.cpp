#include "engine/reflect/Describe.h"
#include "model/values/SecuredDouble.h"
#include "model/values/SecuredFloat.h"
#include "model/values/SecuredInt.h"
#include "model/values/SecuredLong.h"

// Files write plain numbers for them.
DESCRIBE_FROM_OUTSIDE(SecuredDouble) { type.StandsFor<double>(); }
DESCRIBE_FROM_OUTSIDE(SecuredFloat) { type.StandsFor<float>(); }
DESCRIBE_FROM_OUTSIDE(SecuredInt) { type.StandsFor<std::int32_t>(); }
DESCRIBE_FROM_OUTSIDE(SecuredLong) { type.StandsFor<std::int64_t>(); }
