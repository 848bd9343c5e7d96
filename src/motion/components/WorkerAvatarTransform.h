#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// A numbered place on a figure, where something can be attached: 0 is the left hand, 1 the right one, 3
/// where both hold a saw.
class WorkerAvatarTransform : public engine::Component {
  DESCRIBED(WorkerAvatarTransform, engine::Component)

 public:
  std::int32_t index = 0;
  std::int32_t Index() const { return index; }
};
