#pragma once
#include <string>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace Corvane {

/// A word by which views find parts of themselves.
class Tag : public engine::Component {
  DESCRIBED(Tag, engine::Component)

 public:
  std::string tag;
};

}  // namespace Corvane
