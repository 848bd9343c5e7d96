/*
 * Turns the grid of column heights into one mesh of flat tops and upright walls. Merging first
 * covers the grid with rectangles of equal height, and each gives one quad. Then each pair of
 * rectangles is tested for a shared side with a step in height, and the four outer sides are
 * walked for walls that start at 0. All of this is reckoned in whole slots from the corner of the
 * grid; the centring and the scale come last, over all the finished positions.
 */
#include <optional>

#include "engine/base/Numbers.h"
#include "engine/base/Vectors.h"
#include "utility/core/Grid.h"
#include "utility/meshes/GMGBuilder.h"

using glm::ivec3;
using glm::vec3;

namespace ElbrinExtra::GridMeshGround {
namespace {

using Data = GMGBuilder::Data;

/// Columns of one height; y is that height.
struct Region {
  ivec3 minSlot, maxSlot;
};

struct Edge {
  ivec3 edgeMin, edgeMax;  // opposite corners of the wall
  vec3 normal;
};

// ---- regions

class Merging {
 public:
  // The data is held by reference and must outlive this object.
  explicit Merging(const Data& data) : data_(data), isUsed_(data.gridSize.x, data.gridSize.z) {}

  std::vector<Region> GetRegions() {
    std::vector<Region> regions;
    for (int x = 0; x < data_.gridSize.x; ++x) {
      for (int z = 0; z < data_.gridSize.z; ++z) {
        // A slot that no earlier rectangle took starts a new one, so each slot ends up in exactly
        // one region.
        if (!isUsed_(x, z)) regions.push_back(Grow({x, data_.GetHeight(x, z), z}));
      }
    }
    return regions;
  }

 private:
  /// Takes one row after another on each side, as long as all of it is free and has the same height.
  Region Grow(ivec3 start) {
    Region region{start, start};
    isUsed_(start.x, start.z) = true;
    std::vector<ivec3> directions{{1, 0, 0}, {-1, 0, 0}, {0, 0, 1}, {0, 0, -1}};
    // Each round tries one more row per remaining side. A side that fails once can go for good:
    // growth on the other sides only lengthens its next row, which still contains the slot that
    // blocked it.
    while (!directions.empty())
      std::erase_if(directions, [&](ivec3 direction) { return !Expand(region, direction); });
    return region;
  }

  bool Expand(Region& region, ivec3 direction) {
    const bool isForward = direction.x + direction.z > 0;
    const int axis = direction.x != 0 ? 0 : 2;
    ivec3 low = region.minSlot, high = region.maxSlot;
    // Both ends move to the row just outside, while the other axis keeps its full width: for x
    // from 2 to 4, going forward tests x = 5 and going back tests x = 1.
    low[axis] = high[axis] = (isForward ? high[axis] : low[axis]) + direction[axis];
    for (int x = low.x; x <= high.x; ++x) {
      for (int z = low.z; z <= high.z; ++z) {
        // The grid test has to come first, as it keeps the lookups after it inside the grid. The
        // whole row is tested before any of it is marked, so a refused row stays free for other
        // regions.
        if (!data_.IsInGrid({x, 0, z}) || isUsed_(x, z) || data_.GetHeight(x, z) != low.y) return false;
      }
    }
    for (int x = low.x; x <= high.x; ++x) {
      for (int z = low.z; z <= high.z; ++z) isUsed_(x, z) = true;
    }
    // The height survives this, since the row carries the same y as the region.
    region = {glm::min(region.minSlot, low), glm::max(region.maxSlot, high)};
    return true;
  }

  const Data& data_;
  Grid<bool> isUsed_;
};

// ---- walls

/// It faces the lower one. None where they don't touch, or are equally high.
std::optional<Edge> TryCreateEdge(const Region& r1, const Region& r2) {
  const int h1 = r1.minSlot.y, h2 = r2.minSlot.y;
  if (h1 == h2) return std::nullopt;
  for (const int axis : {0, 2}) {
    // Slots are inclusive, so neighbours differ by one: x from 0 to 2 touches x from 3 to 5, and
    // the wall stands at x = 3, the smaller side of the later one.
    const bool isBefore = r1.maxSlot[axis] + 1 == r2.minSlot[axis];
    if (!isBefore && r1.minSlot[axis] != r2.maxSlot[axis] + 1) continue;
    const int side = 2 - axis;
    Edge edge{};
    edge.edgeMin[axis] = edge.edgeMax[axis] = (isBefore ? r2 : r1).minSlot[axis];
    edge.edgeMin[side] = std::max(r1.minSlot[side], r2.minSlot[side]);
    // The + 1 turns the last shared slot into its far border.
    edge.edgeMax[side] = std::min(r1.maxSlot[side], r2.maxSlot[side]) + 1;
    // They meet at a corner at most. The other axis need not be tried: regions that are neighbours
    // along x share no x slot, so they can't have a side in common along z.
    if (edge.edgeMin[side] >= edge.edgeMax[side]) return std::nullopt;
    edge.edgeMin.y = std::min(h1, h2);
    edge.edgeMax.y = std::max(h1, h2);
    // With r1 before r2 and higher, the lower ground lies ahead and the normal is 1; if either of
    // these turns round, so does the normal.
    edge.normal[axis] = isBefore == (h2 < h1) ? 1 : -1;
    return edge;
  }
  return std::nullopt;
}

/// One wall for each run of equal columns along a side of the ground.
void AddOuterEdges(std::vector<Edge>& edges, const Data& data, ivec3 slotOrigin, ivec3 posOffset,
                   ivec3 direction, vec3 normal) {
  ivec3 start = slotOrigin;
  for (ivec3 next = start + direction; data.IsInGrid(start); next += direction) {
    const int height = data.GetHeight(start.x, start.z);
    // The run goes on while the height stays. Heights 1, 1, 2 give one wall from 0 to 2 and
    // another from 2 to 3; leaving the grid closes the last run.
    if (data.IsInGrid(next) && data.GetHeight(next.x, next.z) == height) continue;
    edges.push_back({start + posOffset, next + posOffset + ivec3(0, height, 0), normal});
    start = next;
  }
}

std::vector<Edge> GetOuterEdges(const Data& data) {
  std::vector<Edge> edges;
  // The far walls stand on the outer border of the last slots, one further than their own
  // coordinates: with 10 columns, slot 9 and an offset of 1 give 10.
  const ivec3 farCorner(data.gridSize.x - 1, 0, data.gridSize.z - 1), beyond(1, 0, 1);
  AddOuterEdges(edges, data, ivec3(0), ivec3(0), {1, 0, 0}, -engine::kForward);
  AddOuterEdges(edges, data, ivec3(0), ivec3(0), {0, 0, 1}, -engine::kRight);
  AddOuterEdges(edges, data, farCorner, beyond, {-1, 0, 0}, engine::kForward);
  AddOuterEdges(edges, data, farCorner, beyond, {0, 0, -1}, engine::kRight);
  return edges;
}

// ---- the mesh

/// The second and third corner lie beside the first, the fourth opposite to it.
void AddQuad(engine::MeshData& mesh, const std::array<vec3, 4>& corners, vec3 normal, glm::vec2 uv) {
  // Taken before the corners are added, as the indices count from here. Quads share no corners, so
  // each keeps its own normal and colour.
  const auto n = static_cast<std::uint32_t>(mesh.positions.size());
  mesh.positions.insert(mesh.positions.end(), corners.begin(), corners.end());
  mesh.normals.insert(mesh.normals.end(), 4, normal);
  mesh.texCoords[0].insert(mesh.texCoords[0].end(), 4, uv);
  for (const std::uint32_t corner : {0, 1, 2, 1, 3, 2}) mesh.triangles[0].push_back(n + corner);
}

void AddWall(engine::MeshData& mesh, const Edge& edge, glm::vec2 uv) {
  const vec3 low = edge.edgeMin, high = edge.edgeMax;
  std::array<vec3, 4> corners{low, {low.x, high.y, low.z}, {high.x, low.y, high.z}, high};
  // The far sides are walked backwards, so a wall can run either way. If the first triangle would
  // face against the normal, swapping the two middle corners turns both triangles round.
  if (glm::dot(glm::cross(corners[1] - low, corners[2] - low), edge.normal) < 0)
    std::swap(corners[1], corners[2]);
  AddQuad(mesh, corners, edge.normal, uv);
}

}  // namespace

std::shared_ptr<engine::Mesh> GMGMeshBuilder::Build(const Data& data) {
  auto mesh = engine::Make<engine::Mesh>();
  engine::MeshData& body = mesh->Change();
  const std::vector<Region> regions = Merging(data).GetRegions();
  for (const Region& region : regions) {
    const vec3 low = region.minSlot, high = region.maxSlot + ivec3(1, 0, 1);
    // Height 1 of 2 gives 0.5 and so u = 0.5; the tops use 0.1 to 0.9 of the texture's width.
    const float height = engine::InverseLerp(0, static_cast<float>(data.gridSize.y), low.y);
    AddQuad(body, {low, {low.x, low.y, high.z}, {high.x, low.y, low.z}, high}, engine::kUp,
            {0.1f + 0.8f * height, 0.8f});
  }
  for (std::size_t i = 0; i < regions.size(); ++i) {
    // Starting after i tests each pair once; otherwise each wall would be there twice.
    for (std::size_t j = i + 1; j < regions.size(); ++j) {
      if (const auto edge = TryCreateEdge(regions[i], regions[j])) AddWall(body, *edge, {0.2f, 0.2f});
    }
  }
  for (const Edge& edge : GetOuterEdges(data)) AddWall(body, edge, {0.8f, 0.2f});
  const vec3 middle(static_cast<float>(data.gridSize.x) / 2, 0, static_cast<float>(data.gridSize.z) / 2);
  // 10 columns at scale 1 run from -5 to 5. Only x and z are centred, so height 0 stays at 0. The
  // normals lie along the axes, so a positive scale doesn't turn them.
  for (vec3& position : body.positions) position = (position - middle) * data.modelScale;
  return mesh;
}

}  // namespace ElbrinExtra::GridMeshGround
