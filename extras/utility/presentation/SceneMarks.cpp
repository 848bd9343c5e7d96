#include "utility/presentation/SceneMarks.h"

#include "engine/reflect/Describe.h"

namespace ElbrinExtra {

DESCRIBE(ObjectLinkWarner) {}
DESCRIBE(ShouldNotHaveInPlay) {}

}  // namespace ElbrinExtra
