#include "motion/components/WorkerAvatarTransform.h"

#include "engine/reflect/Describe.h"

DESCRIBE(WorkerAvatarTransform) { type.Field<&WorkerAvatarTransform::index>("index"); }
