#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

// What designers note at an object of a scene. The game does not care.

namespace ElbrinExtra {

class ObjectLinkWarner : public engine::Component {
  DESCRIBED(ObjectLinkWarner, engine::Component)
};

class ShouldNotHaveInPlay : public engine::Component {
  DESCRIBED(ShouldNotHaveInPlay, engine::Component)
};

}  // namespace ElbrinExtra
