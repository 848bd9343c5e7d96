#pragma once
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace ElbrinExtra {

/// Gives its object a number among its siblings that does not depend on their order: saved data is found by
/// it.
class SiblingIndexer : public engine::Component {
  DESCRIBED(SiblingIndexer, engine::Component)

 public:
  std::int32_t value = 0;
  std::int32_t CalculatingValue() const { return value; }

  /// How many siblings come before it by their values; equal values count by the order of the objects.
  std::int32_t Index() const;
  /// 0 for an object without one.
  static std::int32_t GetIndex(const engine::SceneObject& object);
  /// Those on its object and on the siblings of that.
  std::vector<SiblingIndexer*> GetSiblingIndexers() const;
};

}  // namespace ElbrinExtra
