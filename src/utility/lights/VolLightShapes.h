#pragma once
#include <array>
#include <memory>

#include "utility/lights/AVolLight.h"

namespace engine {
class Mesh;
class MeshRenderer;
}  // namespace engine

namespace ElbrinExtra {

namespace Meshes {
class MeshDetail;
}

class VolLightBox : public AVolLight {
  DESCRIBED(VolLightBox, AVolLight)
 public:
  engine::Bounds localBounds{{0, 0, 0}, {5, 5, 5}};

  float GetValue(glm::vec3 position) const override;
  engine::Bounds GetLocalBounds() const override { return localBounds; }
};

/// A ball that was pulled along x.
class VolLightCapsule : public AVolLight {
  DESCRIBED(VolLightCapsule, AVolLight)
 public:
  float radius = 1, length = 1;

  float GetValue(glm::vec3 position) const override;
  engine::Bounds GetLocalBounds() const override;
};

/// It opens along y.
class VolLightCone : public AVolLight {
  DESCRIBED(VolLightCone, AVolLight)
 public:
  bool softAtEnd = false;           // its far end has a rim, too
  float radius = 0.5f, length = 2;  // the radius is that of its start
  float angle = 35;                 // degrees, between its axis and its side

  glm::vec3 LConeStart() const { return {0, 0, 0}; }
  glm::vec3 LConeForward() const { return {0, 1, 0}; }
  glm::vec3 LConeRight() const { return {1, 0, 0}; }
  /// Four around the start and four around the end, by turns.
  std::array<glm::vec3, 8> GetLocalCornerPoints() const;

  float GetValue(glm::vec3 position) const override;
  engine::Bounds GetLocalBounds() const override;

 private:
  float RadiusAt(float part) const;
};

/// Whatever a closed mesh encloses. Its rim lies outside.
class VolLightMesh : public AVolLight {
  DESCRIBED(VolLightMesh, AVolLight)
 public:
  engine::Ref<engine::Mesh> mesh;  // unless the renderer has one
  engine::Ref<engine::MeshRenderer> mf;

  VolLightMesh();
  ~VolLightMesh() override;

  engine::Mesh* Mesh() const;
  /// Of the mesh as it was when this was first asked for; null while there is none.
  const Meshes::MeshDetail* Detail() const;
  engine::Bounds LocalBounds() const;

  float GetValue(glm::vec3 position) const override;
  engine::Bounds GetLocalBounds() const override { return LocalBounds(); }

 private:
  mutable std::unique_ptr<Meshes::MeshDetail> detail_;
};

}  // namespace ElbrinExtra
