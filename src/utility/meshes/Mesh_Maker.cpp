#include "utility/meshes/Mesh_Maker.h"

namespace Tavomir {

void Mesh_Maker::AddTriangle(const Three<glm::vec3>& vertices, const Three<glm::vec2>& uvs,
                             const Three<glm::vec3>& normals, const std::optional<Three<glm::vec4>>& tangents,
                             std::size_t submesh, const Three<engine::Color>& colors) {
  if (data_.triangles.size() <= submesh) data_.triangles.resize(submesh + 1);
  const auto first = static_cast<std::uint32_t>(data_.positions.size());
  for (const std::uint32_t corner : {first, first + 1, first + 2}) data_.triangles[submesh].push_back(corner);
  const auto add = [](auto& to, const auto& three) { to.insert(to.end(), three.begin(), three.end()); };
  add(data_.positions, vertices);
  add(data_.texCoords[0], uvs);
  add(data_.normals, normals);
  if (tangents) add(data_.tangents, *tangents);
  add(data_.colors, colors);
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
  if (data.tangents.size() != data.positions.size()) data.tangents.clear();
}

}  // namespace Tavomir
