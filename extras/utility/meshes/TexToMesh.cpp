#include "utility/meshes/TexToMesh.h"

#include "engine/render/Outline.h"
#include "utility/core/Math2DUtils.h"

using glm::ivec2;

namespace ElbrinExtra::Textures {

std::vector<glm::vec2> PixelRegion::PixelToNormalized(const Pixels& ps) const {
  std::vector<glm::vec2> places;
  for (const ivec2 pixel : ps) {
    const ivec2 isLast(glm::equal(pixel + 1, size));
    places.push_back(glm::vec2(pixel + isLast) / glm::vec2(size));
  }
  return places;
}

namespace {

constexpr ivec2 kBeside[]{{0, 1}, {1, 0}, {0, -1}, {-1, 0}};
constexpr ivec2 kAround[]{{0, 1}, {1, 1}, {1, 0}, {1, -1}, {0, -1}, {-1, -1}, {-1, 0}, {-1, 1}};  // clockwise

// ---- loops

/// Walks from pixel to pixel, along the edge on its right, and takes each one out of `left`.
Pixels Walk(ivec2 start, Grid<bool>& left) {
  Pixels loop{start};
  left(start.x, start.y) = false;
  std::size_t direction = 0;
  for (std::size_t turn = 0; turn < 8; ++turn) {
    const std::size_t next = (direction + 12 - turn) % 8;  // from backwards on, counter-clockwise
    const ivec2 pixel = loop.back() + kAround[next];
    if (!left.Contains(pixel.x, pixel.y) || !left(pixel.x, pixel.y)) continue;
    left(pixel.x, pixel.y) = false;
    loop.push_back(pixel);
    direction = next;
    turn = static_cast<std::size_t>(-1);
  }
  return loop;
}

bool HasCorner(const Pixels& loop) {
  for (std::size_t i = 0; i + 1 < loop.size(); ++i) {
    const ivec2 next = loop[(i + 2) % loop.size()];
    if (!Math2DUtils::AreParallel(loop[i + 1] - loop[i], next - loop[i + 1])) return true;
  }
  return false;
}

/// The longest way across it, squared.
float Extent(const Pixels& loop) {
  const glm::vec2 size = Math2DUtils::GetVectorsRect(loop).Size();
  return glm::dot(size, size);
}

/// The largest first.
std::vector<Pixels> FindLoops(const Pixels& edges, Grid<bool>& left) {
  for (const ivec2 pixel : edges) left(pixel.x, pixel.y) = true;
  std::vector<Pixels> loops;
  for (const ivec2 pixel : edges) {
    if (!left(pixel.x, pixel.y)) continue;
    Pixels loop = Walk(pixel, left);
    if (loop.size() > 2 && HasCorner(loop)) loops.push_back(std::move(loop));
  }
  std::stable_sort(loops.begin(), loops.end(),
                   [](const Pixels& a, const Pixels& b) { return Extent(a) > Extent(b); });
  return loops;
}

/// Turns of less than 45 degrees only make an edge jagged.
bool IsCorner(ivec2 in, ivec2 out) {
  if (in == ivec2(0) || out == ivec2(0) || Math2DUtils::AreParallel(out, in)) return false;
  static_assert(TexToMesh::OptimizeJaggedAngle == 45);  // which whole numbers tell exactly
  const int ahead = in.x * out.x + in.y * out.y, aside = in.x * out.y - in.y * out.x;
  return ahead <= 0 || std::abs(aside) >= ahead;
}

/// Goes once around the loop, from its end.
Pixels Simplified(Pixels loop) {
  ivec2 next = loop.front();
  for (std::size_t i = loop.size(); i-- > 0 && loop.size() > 3;) {
    const ivec2 pixel = loop[i], before = i ? loop[i - 1] : loop.back();
    if (IsCorner(before - pixel, pixel - next)) {
      next = pixel;
    } else {
      loop.erase(loop.begin() + static_cast<std::ptrdiff_t>(i));
    }
  }
  return loop;
}

// ---- regions

class Tracer {
 public:
  Tracer(const Grid<bool>& carved, const Grid<bool>* inside)
      : carved_(carved),
        inside_(inside),
        passed_(carved.Width(), carved.Height()),
        onEdge_(carved.Width(), carved.Height()) {}

  std::vector<PixelRegion> FindRegions() {
    std::vector<PixelRegion> regions;
    for (int x = 0; x < carved_.Width(); ++x) {
      for (int y = 0; y < carved_.Height(); ++y) {
        if (passed_(x, y) || carved_(x, y)) continue;
        PixelRegion region = Fill({x, y});
        if (region.area >= TexToMesh::MinRegionPixelCount && Outline(region))
          regions.push_back(std::move(region));
      }
    }
    return regions;
  }

 private:
  bool IsSolid(ivec2 pixel) const { return carved_.Contains(pixel.x, pixel.y) && !carved_(pixel.x, pixel.y); }

  PixelRegion Fill(ivec2 seed) {
    PixelRegion region;
    region.size = {carved_.Width(), carved_.Height()};
    region.coordList = {seed};
    passed_(seed.x, seed.y) = true;
    for (std::size_t i = 0; i < region.coordList.size(); ++i) {
      const ivec2 pixel = region.coordList[i];
      ivec2 blocked(0);  // sides along x and along y
      for (const ivec2 step : kBeside) {
        if (!IsSolid(pixel + step)) blocked += glm::abs(step);
      }
      if (blocked != ivec2(0)) region.edgeList.push_back(pixel);
      if (inside_ && (*inside_)(pixel.x, pixel.y)) ++region.innerArea;
      const bool isThin = blocked != ivec2(0) && blocked.x % 2 == 0 && blocked.y % 2 == 0;
      if (isThin) continue;
      for (const ivec2 step : kBeside) {
        const ivec2 next = pixel + step;
        if (!IsSolid(next) || passed_(next.x, next.y)) continue;
        passed_(next.x, next.y) = true;
        region.coordList.push_back(next);
      }
    }
    region.area = static_cast<int>(region.coordList.size());
    return region;
  }

  /// False when it has no outline.
  bool Outline(PixelRegion& region) {
    std::vector<Pixels> loops = FindLoops(region.edgeList, onEdge_);
    if (loops.empty()) return false;
    region.outLoopRaw = loops.front();
    region.outLoop = Simplified(loops.front());
    region.inLoopsRaw.assign(loops.begin() + 1, loops.end());
    for (const Pixels& loop : region.inLoopsRaw) region.inLoops.push_back(Simplified(loop));
    return true;
  }

  const Grid<bool>& carved_;
  const Grid<bool>* inside_;
  Grid<bool> passed_, onEdge_;
};

}  // namespace

TexMeshData TexToMesh::CreateTexMeshData(const Grid<bool>& carve) {
  return {nullptr, {}, Tracer(carve, nullptr).FindRegions()};
}

TexMeshData TexToMesh::CreateTexMeshData(engine::Texture& tex) {
  Grid<bool> carved(tex.Width(), tex.Height()), inside(tex.Width(), tex.Height());
  for (int y = 0; y < tex.Height(); ++y) {
    for (int x = 0; x < tex.Width(); ++x) {
      const engine::Color color = tex.At(x, y);
      carved(x, y) = IsCarvedColor(color);
      inside(x, y) = IsInsideColor(color);
    }
  }
  return {&tex, {}, Tracer(carved, &inside).FindRegions()};
}

// ---- triangles

TexToMeshBuilder::FlatMesh TexToMeshBuilder::BuildRaw(const PixelRegion& region) {
  FlatMesh mesh;
  const std::vector<glm::vec2> outline = engine::Counterclockwise(region.PixelToNormalized(region.outLoop));
  std::vector<std::vector<glm::vec2>> holes;
  for (const Pixels& loop : region.inLoops) holes.push_back(region.PixelToNormalized(loop));
  mesh.triangles = engine::Triangulate(outline, holes);
  mesh.points = outline;
  for (const auto& hole : holes) mesh.points.insert(mesh.points.end(), hole.begin(), hole.end());
  return mesh;
}

std::shared_ptr<engine::Mesh> TexToMeshBuilder::Build(const PixelRegion& region, glm::vec3 min,
                                                      glm::vec3 max) {
  const FlatMesh flat = BuildRaw(region);
  if (flat.points.empty()) return nullptr;
  auto mesh = engine::Make<engine::Mesh>();
  engine::MeshData& data = mesh->Change();
  for (const glm::vec2 point : flat.points)
    data.positions.push_back({glm::mix(min.x, max.x, point.x), max.y, glm::mix(min.z, max.z, point.y)});
  data.texCoords[0] = flat.points;
  data.normals.assign(flat.points.size(), glm::vec3(0, 1, 0));
  for (const auto& [a, b, c] : flat.triangles) {
    for (const std::size_t corner : {c, b, a})
      data.triangles[0].push_back(static_cast<std::uint32_t>(corner));
  }
  return mesh;
}

}  // namespace ElbrinExtra::Textures
