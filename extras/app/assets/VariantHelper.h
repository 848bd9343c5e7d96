#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace Varnook::Variant {

/// Notes an object whose look still needs a key; it does nothing by itself.
class VariantHelper : public engine::Component {
  DESCRIBED(VariantHelper, engine::Component)

 public:
  engine::Ref<engine::Object> unknownTarget;
};

}  // namespace Varnook::Variant
