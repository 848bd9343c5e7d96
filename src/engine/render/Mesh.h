#pragma once
#include <array>
#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <string>
#include <vector>

#include "engine/base/Bounds.h"
#include "engine/base/Color.h"
#include "engine/content/Asset.h"

namespace engine {

/// Which bones move a corner, and how much. Bones are counted as the renderer lists them.
struct BoneWeight {
  int bones[4] = {};
  float weights[4] = {};
  bool operator==(const BoneWeight&) const = default;
};

/// The corners and triangles of a mesh. Each list is empty or as long as the positions.
struct MeshData {
  std::vector<glm::vec3> positions;
  std::vector<glm::vec3> normals;  // where there is none, or one without length, the surface shines by itself
  std::vector<glm::vec4> tangents;
  std::vector<Color> colors;
  std::array<std::vector<glm::vec2>, 8> texCoords;
  std::vector<BoneWeight> boneWeights;
  std::vector<glm::mat4> bindPoses;  // for each bone: from the mesh to the bone as the mesh was made
  /// One list for each sub-mesh: three corners a triangle, clockwise as seen from its front.
  std::vector<std::vector<std::uint32_t>> triangles{1};
};

/// What renderers show. It can be read and rewritten at any time; all who show it follow.
class Mesh : public Asset {
  DESCRIBED(Mesh, engine::Asset)
 public:
  const MeshData& Data() const;
  /// For writing. What is written is seen from the next picture on; ask again before writing later.
  MeshData& Change();
  int SubMeshCount() const { return static_cast<int>(Data().triangles.size()); }
  /// The box around all corners.
  const Bounds& GetBounds() const;

  /// Another number after each change.
  std::uint32_t Revision() const { return revision_; }

 protected:
  /// Meshes that are authored in another way make their triangles here, when they are first looked at.
  virtual void Fill(MeshData& /*data*/) {}

 private:
  void Prepare() const;

  MeshData data_;
  std::uint32_t revision_ = 1;
  bool filled_ = false;
  mutable std::uint32_t measured_ = 0;  // the revision that the bounds belong to
  mutable Bounds bounds_;
};

/// From -1 to 1 in x and y, seen from behind: what sprites and particles are drawn on.
const Mesh& UnitSquare();

}  // namespace engine
