#pragma once
#include "engine/object/Static.h"
#include "engine/render/Material.h"

namespace ElbrinExtra::RenderUtils {

/// One block for everybody: fill it from a renderer, change it, give it back, and forget it.
inline engine::PropertyBlock& MPB() { return engine::Static<engine::PropertyBlock>(); }

}  // namespace ElbrinExtra::RenderUtils
