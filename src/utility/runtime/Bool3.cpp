/*
 * Describes `state` for reflection and lets a plain bool stand for it.
 */
#include "utility/runtime/Bool3.h"

#include "engine/reflect/Describe.h"

DESCRIBE(Bool3) {
  type.Field<&Bool3::state>("state");
  type.StandsFor<bool>();
}
