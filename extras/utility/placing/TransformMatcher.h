#pragma once
#include "engine/scene/Component.h"
#include "utility/placing/Space.h"
#include "utility/runtime/TransformProperty.h"

namespace ElbrinExtra {

/// Puts one object where another one is, when it is called.
class TransformMatcher : public engine::Component {
  DESCRIBED(TransformMatcher, engine::Component)

 public:
  engine::Ref<engine::Component> target;  // whose object is put there; a mover goes on in the new direction
  Space space = Space::World;
  TransformProperty props = static_cast<TransformProperty>(-1);

  void Match(engine::Object* c);
};

}  // namespace ElbrinExtra
