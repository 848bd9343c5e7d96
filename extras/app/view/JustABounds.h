#pragma once
#include "engine/base/Bounds.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// A box in the space of its object, for whoever asks for it.
class JustABounds : public engine::Component {
  DESCRIBED(JustABounds, engine::Component)

 public:
  engine::Bounds Bounds() const { return bounds_; }

 private:
  engine::Bounds bounds_;
};
