#include "app/view/SlamParticles.h"

#include <glm/gtx/norm.hpp>

#include "engine/reflect/Describe.h"

namespace FX {

DESCRIBE(SlamParticles) {
  type.Field<&SlamParticles::left>("left");
  type.Field<&SlamParticles::right>("right");
  type.Field<&SlamParticles::spacing>("spacing");
  type.Method<&SlamParticles::SetSpacing>("SetSpacing");
}

void SlamParticles::SetSpacing(float newSpacing) {
  spacing = newSpacing;
  for (const auto& side : {left, right}) {
    const glm::vec3 place = side ? side->LocalPosition() : glm::vec3(0);
    if (glm::length2(place) > 0) side->SetLocalPosition(glm::normalize(place) * spacing * 0.5f);
  }
}

}  // namespace FX
