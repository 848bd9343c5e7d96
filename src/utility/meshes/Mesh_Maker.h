#pragma once
#include <array>
#include <optional>

#include "engine/render/Mesh.h"

namespace Tavomir {

/// Collects triangles for a mesh. They share no corners.
class Mesh_Maker {
 public:
  /// Of the three corners of a triangle.
  template <class T> using Three = std::array<T, 3>;
  /// Clockwise as seen from its front.
  struct Triangle {
    Three<glm::vec3> vertices{};
    Three<glm::vec2> uvs{};
    Three<glm::vec3> normals{};
    Three<glm::vec4> tangents{};
    Three<engine::Color> colors{};
  };

  /// The mesh has tangents if all of them do.
  void AddTriangle(const Three<glm::vec3>& vertices, const Three<glm::vec2>& uvs,
                   const Three<glm::vec3>& normals, const std::optional<Three<glm::vec4>>& tangents,
                   std::size_t submesh, const Three<engine::Color>& colors = {});
  void AddTriangle(const Triangle& triangle, std::size_t submesh) {
    AddTriangle(triangle.vertices, triangle.uvs, triangle.normals, triangle.tangents, submesh,
                triangle.colors);
  }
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
