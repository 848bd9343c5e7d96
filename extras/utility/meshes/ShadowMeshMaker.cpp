/*
 * Bakes the shadow of chosen objects into a flat mesh at the height of this one. The triangles of
 * all casters are projected along the light onto a horizontal plane, then drawn into a square
 * grid, and the regions of that grid become the final mesh, so overlapping casters merge into one
 * shape. The grid works in reverse: cells start as true, and the shadow is carved out as false.
 * The result is a snapshot, and casters that move need another Bake.
 */
#include "utility/meshes/ShadowMeshMaker.h"

#include "engine/base/Vectors.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Lights.h"
#include "engine/render/MeshRenderer.h"
#include "engine/text/Format.h"
#include "engine/time/FrameTime.h"
#include "utility/core/Math2DUtils.h"
#include "utility/core/MathExtensions.h"
#include "utility/meshes/TexToMesh.h"
#include "utility/runtime/ObjectExtensions.h"

using engine::MeshRenderer;
using engine::Plane;
using engine::Rect;

namespace ElbrinExtra::Shadows {

DESCRIBE(ShadowMeshMaker) {
  type.Field<&ShadowMeshMaker::targets>("targets");
  type.Field<&ShadowMeshMaker::resolution>("resolution");
  type.Field<&ShadowMeshMaker::offset>("offset");
  type.Field<&ShadowMeshMaker::bakeOnStart>("bakeOnStart");
  type.Field<&ShadowMeshMaker::disableOriginalCastShadow>("disableOriginalCastShadow");
}

MeshRenderer* ShadowMeshMaker::MF() const { return ObjectExtensions::AutoGetAndCache(this, renderer_, true); }

void ShadowMeshMaker::OnStart() {
  if (bakeOnStart) Bake();
}

void ShadowMeshMaker::Bake() {
  const auto* sun = engine::Scenes::Current().FindFirst<engine::Sun>();
  // Without a sun the light falls at a slant. Its length doesn't matter, since Project normalizes
  // it.
  Bake(sun ? sun->Owner().Forward() : glm::vec3(1, -1, 1));
}

std::vector<MeshRenderer*> ShadowMeshMaker::Casters() const {
  std::vector<MeshRenderer*> casters;
  for (const auto& target : targets) {
    if (!target) continue;
    for (MeshRenderer* renderer : target->GetAllInChildren<MeshRenderer>(true)) {
      // Renderers below this object are left out, so that a shadow shown there doesn't cast one
      // itself. The mesh must be there, because baking reads it without another test.
      if (renderer->Enabled() && renderer->SharedMesh() && !renderer->Owner().IsChildOf(Owner()))
        casters.push_back(renderer);
    }
  }
  return casters;
}

void ShadowMeshMaker::Bake(glm::vec3 dir) {
  ClearBaked();
  const Plane plane = Plane::Through(Owner().Position(), engine::kUp);
  const std::vector<MeshRenderer*> casters = Casters();
  bakedMesh_ = ShadowMeshMakerUtils::Bake(*this, resolution, dir, plane, casters);
  bakedMesh_->SetName(engine::Format("baked_shadow_mesh_{0}_{1}", Name(), engine::Time().frame));
  if (MeshRenderer* renderer = MF()) renderer->SetSharedMesh(bakedMesh_);
  if (!disableOriginalCastShadow) return;
  // Happens after baking, with the same list. Casters doesn't look at this setting, so a later
  // Bake still includes them.
  for (MeshRenderer* caster : casters) caster->SetCastsShadows(false);
}

void ShadowMeshMaker::ClearBaked() { bakedMesh_ = nullptr; }

// ---- geometry

namespace ShadowMeshMakerUtils {

std::shared_ptr<engine::Mesh> Bake(const ShadowMeshMaker& maker, int resolution, glm::vec3 direction,
                                   const Plane& plane, const std::vector<MeshRenderer*>& mfs) {
  Triangles flat;
  for (const MeshRenderer* mf : mfs) Bake(direction, plane, *mf, flat);
  const Triangles hull = FindHull(flat, resolution, plane);
  auto mesh = engine::Make<engine::Mesh>();
  mesh->SetName("baked_shadow");
  engine::MeshData& data = mesh->Change();
  // The offset is added after the change of space, so it runs along this object's own axes.
  for (const glm::vec3 vert : hull.verts)
    data.positions.push_back(maker.Owner().ToLocal(vert) + maker.offset);
  data.normals.assign(hull.verts.size(), engine::kUp);
  data.triangles[0] = hull.tris;
  return mesh;
}

void Bake(glm::vec3 direction, const Plane& plane, const MeshRenderer& mf, Triangles& flat) {
  const engine::MeshData& data = mf.SharedMesh()->Data();
  // Taken before the corners are added: if 100 are there already, index 0 of this mesh becomes
  // 100. All its submeshes go into the one list.
  const auto first = static_cast<std::uint32_t>(flat.verts.size());
  for (const auto& corners : data.triangles) {
    for (const std::uint32_t corner : corners) flat.tris.push_back(first + corner);
  }
  for (const glm::vec3 vert : data.positions) {
    flat.verts.push_back(Project(mf.Owner().ToWorld(vert), direction, plane));
  }
}

glm::vec3 Project(glm::vec3 worldVert, glm::vec3 direction, const Plane& plane) {
  const glm::vec3 way = engine::Normalized(direction);
  const float approach = glm::dot(plane.normal, way);
  // Light along the plane never meets it, and the division below would be by 0.
  if (approach == 0) return worldVert;
  // The signed distance to the plane, divided by how much of it one step covers. On a plane at
  // height 0, the point (0, 2, 0) with direction (1, -1, 1) lands on (2, 0, 2). Points below the
  // plane move back against the light.
  return worldVert - way * ((glm::dot(plane.normal, worldVert) + plane.distance) / approach);
}

Triangles FindHull(const Triangles& flat, int resolution, const Plane& plane) {
  // The point of the plane nearest to the world's origin. It is taken off before the turn and
  // added again after the turn back, so both places must use the same one.
  const glm::vec3 center = plane.normal * -plane.distance;
  // Turns the normal onto the forward axis, so that the plane lies in x and y and the z dropped
  // below is about 0.
  const glm::quat toFlat(plane.normal, engine::kForward), back = glm::inverse(toFlat);
  std::vector<glm::vec2> xyVerts;
  for (const glm::vec3 vert : flat.verts) xyVerts.emplace_back(toFlat * (vert - center));
  const Rect rect = Math2DUtils::GetVectorsRect(xyVerts);

  Triangles hull;
  const Grid<bool> grid = FlatMeshToCarvedGrid(resolution, xyVerts, rect, flat.tris);
  for (const auto& region : Textures::TexToMesh::CreateTexMeshData(grid).regions) {
    const auto mesh = Textures::TexToMeshBuilder::BuildRaw(region);
    // Each region counts its corners from 0, so its triangles are shifted by those already in the
    // hull.
    const std::size_t first = hull.verts.size();
    for (const glm::vec2 point : mesh.points)
      hull.verts.push_back(back * glm::vec3(MathExtensions::InnerLerp(rect, point), 0) + center);
    for (const auto& triangle : mesh.triangles) {
      for (const std::size_t corner : triangle)
        hull.tris.push_back(static_cast<std::uint32_t>(first + corner));
    }
  }
  return hull;
}

Grid<bool> FlatMeshToCarvedGrid(int resolution, const std::vector<glm::vec2>& xyVerts, const Rect& rect,
                                const std::vector<std::uint32_t>& tris) {
  Grid<bool> grid(resolution, resolution);
  for (int x = 0; x < resolution; ++x) {
    for (int y = 0; y < resolution; ++y) grid(x, y) = true;
  }
  // Also keeps the cell size, by which is divided below, above 0.
  if (rect.width <= 0 || rect.height <= 0) return grid;  // a line has no shadow
  constexpr glm::vec2 kInCell(0.5f, 0.4f);  // the seams of rectangles run through the very middle
  // The grid is stretched over the bounds of the shadow, so cells are oblong when these aren't
  // square, and a larger shadow gets coarser cells.
  const glm::vec2 cell = rect.Size() / static_cast<float>(resolution);
  for (std::size_t i = 0; i + 2 < tris.size(); i += 3) {
    const glm::vec2 a = xyVerts[tris[i]], b = xyVerts[tris[i + 1]], c = xyVerts[tris[i + 2]];
    const Rect box = Math2DUtils::GetVectorsRect(a, b, c);
    // Only the cells in the triangle's own box are tested. This can't fall below 0, as the
    // rectangle encloses all corners.
    const glm::ivec2 first = MathExtensions::Floored<2>((box.Position() - rect.Position()) / cell);
    const glm::ivec2 last = MathExtensions::Floored<2>((box.Max() - rect.Position()) / cell);
    // A corner on the far border gives one cell too many: with a width of 4 and 8 cells of 0.5, 4
    // / 0.5 is 8, while the last cell is 7.
    for (int x = first.x; x <= std::min(last.x, resolution - 1); ++x) {
      for (int y = first.y; y <= std::min(last.y, resolution - 1); ++y) {
        const glm::vec2 sample = rect.Position() + (glm::vec2(x, y) + kInCell) * cell;
        // Cells are only ever cleared here, so the order of the triangles and their overlaps make
        // no difference.
        if (Math2DUtils::IsPointInTriangle(sample, a, b, c)) grid(x, y) = false;
      }
    }
  }
  return grid;
}

}  // namespace ShadowMeshMakerUtils
}  // namespace ElbrinExtra::Shadows
