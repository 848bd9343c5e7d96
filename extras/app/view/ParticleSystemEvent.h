#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {
class ParticleSystem;
}

/// Knows the particles of its object, for what is wired to them.
class ParticleSystemEvent : public engine::Component {
  DESCRIBED(ParticleSystemEvent, engine::Component)

 public:
  engine::ParticleSystem* Particles();

 private:
  engine::Ref<engine::ParticleSystem> particles_;
};
