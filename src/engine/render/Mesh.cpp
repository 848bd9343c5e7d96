/*
 * Holds mesh data that is filled at the first look and measured only when needed. Data and Change
 * both run Prepare first, so Fill never overwrites what a caller wrote through Change.
 */
#include "engine/render/Mesh.h"

#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"

namespace engine {

DESCRIBE(Mesh) {}

void Mesh::Prepare() const {
  if (filled_) return;
  auto& self = const_cast<Mesh&>(*this);  // the same triangles to every reader
  // Set before Fill, so that a Fill which calls Data or Change does not start itself again.
  self.filled_ = true;
  self.Fill(self.data_);
}

const MeshData& Mesh::Data() const {
  Prepare();
  return data_;
}

MeshData& Mesh::Change() {
  Prepare();
  ++revision_;
  return data_;
}

const Bounds& Mesh::GetBounds() const {
  // Revisions start at 1 and this mark at 0, so the first call measures.
  if (measured_ == revision_) return bounds_;
  measured_ = revision_;
  const std::vector<glm::vec3>& points = Data().positions;
  if (points.empty()) return bounds_ = Bounds();
  glm::vec3 low = points.front(), high = low;
  for (glm::vec3 p : points) {
    low = glm::min(low, p);
    high = glm::max(high, p);
  }
  return bounds_ = Bounds::Between(low, high);
}

namespace {

class Square final : public Mesh {
  void Fill(MeshData& data) override {
    data.positions = {{-1, -1, 0}, {-1, 1, 0}, {1, 1, 0}, {1, -1, 0}};
    data.normals.assign(4, glm::vec3(0, 0, -1));
    data.texCoords[0] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
    data.triangles = {{0, 1, 2, 0, 2, 3}};
  }
};

}  // namespace

const Mesh& UnitSquare() { return Static<Square>(); }

}  // namespace engine
