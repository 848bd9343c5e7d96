#include "app/view/ParticleSystemEvent.h"

#include "engine/reflect/Describe.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(ParticleSystemEvent) { type.Property<&ParticleSystemEvent::Particles>("Particles"); }

engine::ParticleSystem* ParticleSystemEvent::Particles() {
  if (!particles_) particles_ = Owner().Get<engine::ParticleSystem>();
  return particles_.Get();
}
