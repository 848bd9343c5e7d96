#pragma once
#include <glm/vec3.hpp>
#include <memory>
#include <vector>

#include "engine/base/Bounds.h"
#include "engine/physics/MeshCollider.h"
#include "engine/render/MeshRenderer.h"

namespace ElbrinExtra::GridMeshGround {

class GMGHub;

/// Builds ground of square columns with whole heights.
class GMGBuilder : public engine::Component {
  DESCRIBED(GMGBuilder, engine::Component)
 public:
  struct Data {
    DESCRIBED(Data)

    int defaultHeight = 1;
    glm::ivec3 gridSize{10, 2, 10};  // columns along x, the greatest height, columns along z
    glm::vec3 modelScale{1};
    bool hasOuterEdge = true;         // for authors: there are walls around it in any case
    std::vector<glm::ivec3> heights;  // those columns that were set: x, height, z

    int GetHeight(int x, int z) const;
    int GetHeight(glm::ivec2 v) const { return GetHeight(v.x, v.y); }
    int GetHeight(glm::ivec3 v) const { return GetHeight(v.x, v.z); }
    /// A negative height brings the default back.
    void SetHeight(int x, int z, int h);
    void SetHeight(glm::ivec2 v, int h) { SetHeight(v.x, v.y, h); }
    void SetHeight(glm::ivec3 v) { SetHeight(v.x, v.z, v.y); }
    bool IsInGrid(glm::ivec3 v, bool includeFarEnd = false) const;
    bool AreAllSlotsModified() const;
    int GetMaxHeight() const;
    /// The flat box on top of the highest columns.
    engine::Bounds FlatTopBounds() const;
    Data Clone() const { return *this; }
  };
  Data data;

  /// Gives a new mesh to the hub on the same object. Null when there is none.
  std::shared_ptr<engine::Mesh> Build();
  std::shared_ptr<engine::Mesh> CreateMesh() const;
  static bool IsMeshFromBuilder(const engine::Mesh* mesh);
  GMGHub* hub() const;
};

/// Shows the ground, and lets others stand on it.
class GMGHub : public engine::Component {
  DESCRIBED(GMGHub, engine::Component)
 public:
  engine::Ref<engine::MeshRenderer> mr;
  engine::Ref<engine::MeshCollider> mc;
  engine::Ref<GMGBuilder> builder;

  /// Finds them on the object or below it.
  void GetComps();
  /// Makes those that are missing.
  void Setup();
  /// The mesh before ends, unless somebody else has it.
  void SetMesh(std::shared_ptr<engine::Mesh> m);

 private:
  std::shared_ptr<engine::Mesh> mesh_;
};

namespace GMGMeshBuilder {

/// Equal columns side by side share a flat top; walls stand between different heights and down to 0 around
/// the ground. Its middle is the origin. Tops take their colour from a texture by their height.
std::shared_ptr<engine::Mesh> Build(const GMGBuilder::Data& data);

}  // namespace GMGMeshBuilder
}  // namespace ElbrinExtra::GridMeshGround
