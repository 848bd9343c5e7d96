#include "utility/runtime/IGalleryItemProvider.h"

#include "engine/reflect/Describe.h"

namespace ElbrinExtra {

DESCRIBE(IGalleryItemProvider) {}

}  // namespace ElbrinExtra
