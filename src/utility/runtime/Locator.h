#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace ElbrinExtra {

/// Marks a place below some object, to be found there by its label.
class Locator : public engine::Component {
  DESCRIBED(Locator, engine::Component)

 public:
  std::string label;

  /// On a scene object, or that of a component, and below it.
  static std::vector<Locator*> Locate(engine::Object* object, bool includeInactive);
  static Locator* Locate(engine::Object* object, std::string_view label, bool includeInactive);
};

}  // namespace ElbrinExtra
