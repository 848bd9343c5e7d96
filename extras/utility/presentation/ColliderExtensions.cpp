#include "utility/presentation/ColliderExtensions.h"

#include <limits>

#include "utility/core/MathExtensions.h"

using namespace engine;

namespace ElbrinExtra {

std::array<glm::vec2, 4> ObjectExtensions::GetLocalCorners(const BoxCollider2D& bc2) {
  const glm::vec2 size = bc2.Size();
  return MathExtensions::GetCorners(Rect::Between(bc2.offset - size * 0.5f, bc2.offset + size * 0.5f));
}

std::array<glm::vec2, 4> ObjectExtensions::GetWorldCorners(const BoxCollider2D& bc2) {
  const std::vector<glm::vec2> outline = bc2.Outline();
  return {outline[0], outline[1], outline[2], outline[3]};
}

void ObjectUtils::CopyRigidbody(const Rigidbody& from, Rigidbody& to) {
  to.mass = from.mass;
  to.drag = from.drag;
  to.angularDrag = from.angularDrag;
  to.constraints = from.constraints;  // those of its rotation with them
  to.useGravity = from.useGravity;
  to.isKinematic = from.isKinematic;
  to.collisionDetectionMode = from.collisionDetectionMode;
}

bool PhysicsUtils::RaycastShortest(const Ray& ray, RaycastHit& hit, const std::vector<Collider*>& cols,
                                   float maxDist) {
  hit = {};
  for (const Collider* collider : cols) {
    RaycastHit found;
    if (collider->Raycast(ray, found, maxDist) && (!hit.collider || found.distance < hit.distance))
      hit = found;
  }
  return static_cast<bool>(hit.collider);
}

}  // namespace ElbrinExtra

glm::vec3 Extensions::AverageNormal(const Collision& collision) {
  glm::vec3 sum(0);
  for (const ContactPoint& contact : collision.contacts) sum += contact.normal;
  return glm::dot(sum, sum) > std::numeric_limits<float>::min() ? glm::normalize(sum) : sum;
}
