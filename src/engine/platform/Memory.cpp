#include "engine/platform/Memory.h"

#include <malloc.h>

namespace engine {

void FreeUnused() { malloc_trim(0); }

}  // namespace engine
