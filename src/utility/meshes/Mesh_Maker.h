#pragma once
#include <array>

#include "engine/render/Mesh.h"

namespace Tavomir {

/// Collects triangles for a mesh. They share no corners.
class Mesh_Maker {
 public:
  struct Corner {
    glm::vec3 position{0}, normal{0};
    glm::vec2 uv{0};
    glm::vec4 tangent{0};
    engine::Color color;

    static Corner Between(const Corner& a, const Corner& b, float t);
  };
  /// Clockwise as seen from its front.
  using Triangle = std::array<Corner, 3>;

  void AddTriangle(const Triangle& triangle, std::size_t submesh);
  bool IsEmpty() const { return data_.positions.empty(); }
  /// A new one.
  std::shared_ptr<engine::Mesh> GetMesh() const;
  /// The mesh consists of these triangles, and of nothing else.
  void WriteTo(engine::Mesh& mesh) const;
  void Clear() { data_ = {}; }

 private:
  engine::MeshData data_;
};

}  // namespace Tavomir
