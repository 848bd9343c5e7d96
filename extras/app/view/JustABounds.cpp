/*
 * Registers the member bounds_ for reflection under the name "bounds".
 */
#include "app/view/JustABounds.h"

#include "engine/reflect/Describe.h"

DESCRIBE(JustABounds) { type.Field<&JustABounds::bounds_>("bounds"); }
