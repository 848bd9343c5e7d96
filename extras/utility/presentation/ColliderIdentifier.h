#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace Tavomir {

/// A number by which others tell what they have touched.
class ColliderIdentifier : public engine::Component {
  DESCRIBED(ColliderIdentifier, engine::Component)

 public:
  std::int32_t id = 0;
  std::int32_t Id() const { return id; }
};

}  // namespace Tavomir
