#pragma once
#include <btBulletDynamicsCommon.h>

#include <memory>
#include <vector>

#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"

namespace engine {

struct MeshData;

inline btVector3 To(glm::vec3 v) { return {v.x, v.y, v.z}; }
inline btQuaternion To(const glm::quat& q) { return {q.x, q.y, q.z, q.w}; }
inline glm::vec3 From(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
inline glm::quat From(const btQuaternion& q) { return {q.w(), q.x(), q.y(), q.z()}; }

struct Pose {
  glm::vec3 position{0};
  glm::quat rotation{1, 0, 0, 0};

  static Pose Of(const SceneObject& object) { return {object.Position(), object.Rotation()}; }
  glm::mat4 Matrix() const {
    glm::mat4 matrix = glm::mat4_cast(rotation);
    matrix[3] = glm::vec4(position, 1);
    return matrix;
  }
  bool operator==(const Pose&) const = default;
};

/// What the colliders of a body, or one that stands still, take up, seen from the pose of their object.
class BodyShape {
 public:
  /// What moves is taken as convex.
  void Add(const Collider& collider, const Pose& seenFrom, bool isMoved);
  /// Moves all of it so that its middle is where its object was, and tells from where.
  glm::vec3 Center();
  bool IsEmpty() const { return pieces_.empty(); }
  /// The one piece that there is, if it stands in the middle: of these alone the library sees what they pass
  /// in a step.
  btCollisionShape& Simplest();
  bool Ignores(const BodyShape& other) const;

 private:
  void AddMesh(const MeshData& data, const glm::mat4& place, bool isMoved);
  void Add(std::unique_ptr<btCollisionShape> piece, const btTransform& place);

  std::vector<std::unique_ptr<btTriangleMesh>> meshes_;
  std::vector<std::unique_ptr<btCollisionShape>> pieces_;
  btCompoundShape whole_;
  std::vector<Ref<Collider>> colliders_;
};

}  // namespace engine
