#pragma once
#include <optional>

#include "engine/render/Mesh.h"
#include "utility/core/MeshProp.h"

namespace ElbrinExtra::Meshes {

/// The lists of a mesh, to be filled bit by bit.
class MeshWriter {
 public:
  MeshProp WriteProps = MeshProp::Verts | MeshProp::Norms | MeshProp::Tris | MeshProp::UV1s;
  int SubmeshIndex = 0;       // which the triangles belong to
  bool PostOptimize = false;  // neighbouring triangles follow each other, which draws faster

  std::vector<glm::vec3> Verts, Norms;
  std::vector<std::uint32_t> Tris;
  std::vector<glm::vec2> UV1s, UV2s, UV3s, UV4s, UV5s, UV6s, UV7s, UV8s;
  std::vector<engine::Color> Colors;
  std::vector<glm::vec4> Tangents;

  /// Writes some of them, by default those of `WriteProps`; the mesh keeps its others.
  void Write(engine::Mesh& mesh, std::optional<MeshProp> overrideProps = {}) const;
};

}  // namespace ElbrinExtra::Meshes
