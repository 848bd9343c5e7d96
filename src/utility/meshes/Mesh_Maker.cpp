#include "utility/meshes/Mesh_Maker.h"

#include <glm/common.hpp>

namespace Tavomir {

Mesh_Maker::Corner Mesh_Maker::Corner::Between(const Corner& a, const Corner& b, float t) {
  return {glm::mix(a.position, b.position, t), glm::mix(a.normal, b.normal, t), glm::mix(a.uv, b.uv, t),
          glm::mix(a.tangent, b.tangent, t),
          engine::Color{std::lerp(a.color.r, b.color.r, t), std::lerp(a.color.g, b.color.g, t),
                        std::lerp(a.color.b, b.color.b, t), std::lerp(a.color.a, b.color.a, t)}};
}

void Mesh_Maker::AddTriangle(const Triangle& triangle, std::size_t submesh) {
  if (data_.triangles.size() <= submesh) data_.triangles.resize(submesh + 1);
  for (const Corner& corner : triangle) {
    data_.triangles[submesh].push_back(static_cast<std::uint32_t>(data_.positions.size()));
    data_.positions.push_back(corner.position);
    data_.normals.push_back(corner.normal);
    data_.texCoords[0].push_back(corner.uv);
    data_.tangents.push_back(corner.tangent);
    data_.colors.push_back(corner.color);
  }
}

std::shared_ptr<engine::Mesh> Mesh_Maker::GetMesh() const {
  auto mesh = engine::Make<engine::Mesh>();
  mesh->SetName("Generated Mesh");
  WriteTo(*mesh);
  return mesh;
}

void Mesh_Maker::WriteTo(engine::Mesh& mesh) const {
  engine::MeshData& data = mesh.Change();
  data = data_;
  data.texCoords[1] = data.texCoords[0];
}

}  // namespace Tavomir
