/*
 * Keeps the column heights of a ground and has them turned into a mesh that is both seen and stood
 * on. Heights are sparse: a column without an entry takes the default, so the readers combine
 * both. Build needs a hub on its own object; it has GMGMeshBuilder make the mesh from the data,
 * names it and passes it to the hub, which shares it between renderer and collider. The hub must
 * have found or made those two before, through GetComps or Setup, for the mesh to appear.
 */
#include "utility/meshes/GMGBuilder.h"

#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Format.h"
#include "engine/time/FrameTime.h"
#include "utility/runtime/ObjectExtensions.h"

namespace ElbrinExtra::GridMeshGround {

DESCRIBE(GMGBuilder::Data) {
  type.Field<&GMGBuilder::Data::defaultHeight>("defaultHeight");
  type.Field<&GMGBuilder::Data::gridSize>("gridSize");
  type.Field<&GMGBuilder::Data::modelScale>("modelScale");
  type.Field<&GMGBuilder::Data::hasOuterEdge>("hasOuterEdge");
  type.Field<&GMGBuilder::Data::heights>("heights");
}
DESCRIBE(GMGBuilder) {
  type.Field<&GMGBuilder::data>("data");
  type.Method<&GMGBuilder::Build>("Build");
}
DESCRIBE(GMGHub) {
  type.Field<&GMGHub::mr>("mr");
  type.Field<&GMGHub::mc>("mc");
  type.Field<&GMGHub::builder>("builder");
}

// ---- heights

int GMGBuilder::Data::GetHeight(int x, int z) const {
  for (const glm::ivec3 column : heights) {
    // Entries are cut when read as well, because the list can be filled without SetHeight: with a
    // greatest height of 2, a stored 5 reads as 2.
    if (column.x == x && column.z == z) return std::clamp(column.y, 0, gridSize.y);
  }
  return std::max(defaultHeight, 0);
}

void GMGBuilder::Data::SetHeight(int x, int z, int h) {
  // Removing first keeps one entry for each column, which the count in AreAllSlotsModified relies
  // on. A negative height stops after this step.
  std::erase_if(heights, [x, z](glm::ivec3 column) { return column.x == x && column.z == z; });
  if (h >= 0) heights.push_back({x, std::min(h, gridSize.y), z});
}

bool GMGBuilder::Data::IsInGrid(glm::ivec3 v, bool includeFarEnd) const {
  // The far end belongs to corners, not to columns: with 10 columns, x runs from 0 to 9, and 10
  // passes only with the flag.
  const int beyond = includeFarEnd ? 1 : 0;
  return v.x >= 0 && v.z >= 0 && v.x < gridSize.x + beyond && v.z < gridSize.z + beyond;
}

bool GMGBuilder::Data::AreAllSlotsModified() const {
  return static_cast<int>(heights.size()) == gridSize.x * gridSize.z;
}

int GMGBuilder::Data::GetMaxHeight() const {
  // The default counts only while some column still uses it: with every column set to 1 and a
  // default of 5, the result is 1.
  int highest = AreAllSlotsModified() ? 0 : defaultHeight;
  for (const glm::ivec3 column : heights) highest = std::max(highest, column.y);
  return highest;
}

engine::Bounds GMGBuilder::Data::FlatTopBounds() const {
  const glm::vec3 size(gridSize);
  return {{0, size.y, 0}, {size.x * modelScale.x, 0, size.z * modelScale.z}};
}

// ---- meshes

GMGHub* GMGBuilder::hub() const { return Owner().Get<GMGHub>(); }
bool GMGBuilder::IsMeshFromBuilder(const engine::Mesh* mesh) {
  // The prefix must stay the same as the one CreateMesh gives.
  return mesh && mesh->Name().starts_with("gmg-temp-");
}

std::shared_ptr<engine::Mesh> GMGBuilder::Build() {
  if (!hub()) {
    engine::LogError("No GMGHub", this);
    return nullptr;
  }
  auto mesh = CreateMesh();
  hub()->SetMesh(mesh);
  return mesh;
}

std::shared_ptr<engine::Mesh> GMGBuilder::CreateMesh() const {
  auto mesh = GMGMeshBuilder::Build(data);
  mesh->SetName(engine::Format("gmg-temp-{0}", engine::Time().now));
  return mesh;
}

void GMGHub::GetComps() {
  ObjectExtensions::AutoGet(*this, mr, GetDir::Child, true);
  ObjectExtensions::AutoGet(*this, mc, GetDir::Child, true);
  ObjectExtensions::AutoGet(*this, builder, GetDir::Child, true);
}

void GMGHub::Setup() {
  GetComps();
  // One of them is enough to keep the objects as they are; the other then stays empty, and SetMesh
  // passes over it.
  if (!mr && !mc) {
    engine::Transform* root = ObjectExtensions::GetOrCreateChildTransform(Owner(), "root");
    engine::Transform* ground = ObjectExtensions::GetOrCreateChildTransform(*root, "ground");
    mr = ground->Add<engine::MeshRenderer>();
    mc = ground->Add<engine::MeshCollider>();
  }
  if (!builder) builder = Owner().Add<GMGBuilder>();
}

void GMGHub::SetMesh(std::shared_ptr<engine::Mesh> m) {
  mesh_ = std::move(m);
  if (mr) mr->SetSharedMesh(mesh_);
  if (mc) mc->SetSharedMesh(mesh_);
}

}  // namespace ElbrinExtra::GridMeshGround
