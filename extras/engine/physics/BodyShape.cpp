#include "engine/physics/BodyShape.h"

#include <algorithm>

#include "engine/physics/MeshCollider.h"

namespace engine {
namespace {

constexpr float kSkin = 0.005f;  // around meshes, which otherwise have no depth

}  // namespace

void BodyShape::Add(const Collider& collider, const Pose& seenFrom, bool isMoved) {
  const glm::mat4 place = glm::inverse(seenFrom.Matrix()) * collider.Owner().LocalToWorld();
  const glm::vec3 scale = glm::abs(collider.Owner().LossyScale());
  const glm::quat turn = glm::inverse(seenFrom.rotation) * collider.Owner().Rotation();
  const auto at = [&place](glm::vec3 point) { return glm::vec3(place * glm::vec4(point, 1)); };
  if (const auto* box = dynamic_cast<const BoxCollider*>(&collider)) {
    const glm::vec3 half = glm::max(glm::abs(box->Size()) * scale * 0.5f, 0.001f);
    auto piece = std::make_unique<btBoxShape>(To(half));
    piece->setSafeMargin(To(half));
    Add(std::move(piece), btTransform(To(turn), To(at(box->Center()))));
  } else if (const auto* ball = dynamic_cast<const SphereCollider*>(&collider)) {
    const float radius = ball->Radius() * std::max({scale.x, scale.y, scale.z});
    Add(std::make_unique<btSphereShape>(radius),
        btTransform(btQuaternion::getIdentity(), To(at(ball->Center()))));
  } else if (const auto* mesh = dynamic_cast<const MeshCollider*>(&collider); mesh && mesh->SharedMesh()) {
    AddMesh(mesh->SharedMesh()->Data(), place, isMoved);
  }
  colliders_.emplace_back(const_cast<Collider*>(&collider));
}

void BodyShape::AddMesh(const MeshData& data, const glm::mat4& place, bool isMoved) {
  std::vector<btVector3> corners;
  for (const glm::vec3& corner : data.positions) {
    corners.push_back(To(glm::vec3(place * glm::vec4(corner, 1))));
  }
  if (corners.empty()) return;
  if (isMoved) {
    auto hull = std::make_unique<btConvexHullShape>(&corners[0][0], static_cast<int>(corners.size()));
    hull->optimizeConvexHull();
    hull->setMargin(kSkin);
    return Add(std::move(hull), btTransform::getIdentity());
  }
  auto triangles = std::make_unique<btTriangleMesh>();
  for (const std::vector<std::uint32_t>& subMesh : data.triangles) {
    for (std::size_t i = 0; i + 2 < subMesh.size(); i += 3) {
      triangles->addTriangle(corners[subMesh[i]], corners[subMesh[i + 1]], corners[subMesh[i + 2]]);
    }
  }
  if (triangles->getNumTriangles() == 0) return;
  auto surface = std::make_unique<btBvhTriangleMeshShape>(triangles.get(), true);
  surface->setMargin(kSkin);
  Add(std::move(surface), btTransform::getIdentity());
  meshes_.push_back(std::move(triangles));
}

void BodyShape::Add(std::unique_ptr<btCollisionShape> piece, const btTransform& place) {
  whole_.addChildShape(place, piece.get());
  pieces_.push_back(std::move(piece));
}

glm::vec3 BodyShape::Center() {
  if (IsEmpty()) return glm::vec3(0);
  btVector3 low, high;
  whole_.getAabb(btTransform::getIdentity(), low, high);
  const btVector3 middle = (low + high) / 2;
  for (int i = 0; i < whole_.getNumChildShapes(); ++i) {
    btTransform place = whole_.getChildTransform(i);
    place.setOrigin(place.getOrigin() - middle);
    whole_.updateChildTransform(i, place, false);
  }
  whole_.recalculateLocalAabb();
  return From(middle);
}

btCollisionShape& BodyShape::Simplest() {
  const bool isSimple = pieces_.size() == 1 && whole_.getChildTransform(0) == btTransform::getIdentity();
  return isSimple ? *pieces_[0] : whole_;
}

bool BodyShape::Ignores(const BodyShape& other) const {
  return std::any_of(colliders_.begin(), colliders_.end(), [&other](const Ref<Collider>& own) {
    return own && std::any_of(other.colliders_.begin(), other.colliders_.end(),
                              [&own](const Ref<Collider>& one) { return one && own->Ignores(*one); });
  });
}

}  // namespace engine
