/*
 * Copies chosen lists of the writer into a mesh and can then reorder the triangles there. The
 * flags decide list by list, and those not chosen stay as the mesh had them. The writer itself
 * isn't changed, so it can write again or fill several meshes.
 */
#include "utility/meshes/MeshWriter.h"

#include <algorithm>

namespace ElbrinExtra::Meshes {

namespace {

/// By their first corners: the device then finds in its cache what their neighbours share.
void SortTriangles(std::vector<std::uint32_t>& corners) {
  std::vector<std::array<std::uint32_t, 3>> triangles;
  for (std::size_t i = 0; i + 2 < corners.size(); i += 3)
    triangles.push_back({corners[i], corners[i + 1], corners[i + 2]});
  // The key is the smallest index in each triangle: 5, 6, 7, 0, 2, 1 becomes 0, 2, 1, 5, 6, 7. The
  // order inside a triangle stays, or it would face the other way.
  std::ranges::stable_sort(triangles, {}, [](const auto& triangle) { return std::ranges::min(triangle); });
  corners.clear();
  for (const auto& triangle : triangles) corners.insert(corners.end(), triangle.begin(), triangle.end());
}

}  // namespace

void MeshWriter::Write(engine::Mesh& mesh, std::optional<MeshProp> overrideProps) const {
  const MeshProp props = overrideProps.value_or(WriteProps);
  if (props == MeshProp{}) return;
  engine::MeshData& data = mesh.Change();
  const auto write = [props](MeshProp prop, const auto& from, auto& to) {
    // A chosen list that is empty empties the one in the mesh.
    if (MeshPropExt::Contains(props, prop)) to = from;
  };
  const auto submesh = static_cast<std::size_t>(SubmeshIndex);
  // Makes room for the submesh but doesn't drop later ones: index 2 in a mesh with one list adds
  // two.
  data.triangles.resize(std::max(data.triangles.size(), submesh + 1));
  write(MeshProp::Verts, Verts, data.positions);
  write(MeshProp::Norms, Norms, data.normals);
  write(MeshProp::Tris, Tris, data.triangles[submesh]);
  write(MeshProp::UV1s, UV1s, data.texCoords[0]);
  write(MeshProp::UV2s, UV2s, data.texCoords[1]);
  write(MeshProp::UV3s, UV3s, data.texCoords[2]);
  write(MeshProp::UV4s, UV4s, data.texCoords[3]);
  write(MeshProp::UV5s, UV5s, data.texCoords[4]);
  write(MeshProp::UV6s, UV6s, data.texCoords[5]);
  write(MeshProp::UV7s, UV7s, data.texCoords[6]);
  write(MeshProp::UV8s, UV8s, data.texCoords[7]);
  write(MeshProp::Colors, Colors, data.colors);
  write(MeshProp::Tangents, Tangents, data.tangents);
  if (!PostOptimize) return;
  // This reorders all submeshes, not just the one written.
  for (auto& corners : data.triangles) SortTriangles(corners);
}

}  // namespace ElbrinExtra::Meshes
