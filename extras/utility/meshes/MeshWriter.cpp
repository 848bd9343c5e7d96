#include "utility/meshes/MeshWriter.h"

namespace ElbrinExtra::Meshes {

void MeshWriter::Write(engine::Mesh& mesh, std::optional<MeshProp> overrideProps) const {
  const MeshProp props = overrideProps.value_or(WriteProps);
  if (props == MeshProp{}) return;
  engine::MeshData& data = mesh.Change();
  const auto write = [props](MeshProp prop, const auto& from, auto& to) {
    if (MeshPropExt::Contains(props, prop)) to = from;
  };
  const auto submesh = static_cast<std::size_t>(SubmeshIndex);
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
}

}  // namespace ElbrinExtra::Meshes
