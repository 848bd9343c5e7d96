#pragma once
#include <array>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <set>
#include <vector>

#include "engine/render/Mesh.h"
#include "engine/render/Texture.h"
#include "utility/core/Grid.h"

namespace ElbrinExtra::Textures {

using Pixels = std::vector<glm::ivec2>;

/// Pixels that hang together, and the lines around them.
struct PixelRegion {
  glm::ivec2 size{0};  // of the whole picture
  int area = 0;        // in pixels
  int innerArea = 0;   // those that are marked as inside
  Pixels coordList;    // all of them, and those at an edge, in the order in which they were found
  struct Order {
    bool operator()(glm::ivec2 a, glm::ivec2 b) const { return a.x != b.x ? a.x < b.x : a.y < b.y; }
  };
  std::set<glm::ivec2, Order> coordSet;  // for callers who look pixels up: it is left empty
  Pixels edgeList;
  Pixels outLoop;               // around the region, counter-clockwise, without what makes it jagged
  std::vector<Pixels> inLoops;  // around its holes
  Pixels outLoopRaw;            // the same, pixel by pixel
  std::vector<Pixels> inLoopsRaw;

  /// From 0 to 1. The last column and row lie at the far edges.
  std::vector<glm::vec2> PixelToNormalized(const Pixels& ps) const;
};

struct PixelData {
  bool isCarved = false;
};
struct TexMeshData {
  engine::Ref<engine::Texture> rawTexture;  // that it was made from, if any
  Grid<PixelData> rawData;                  // for callers as well
  std::vector<PixelRegion> regions;
};

/// Finds the shapes in a picture. Parts that are one pixel wide join nothing and make no shape.
namespace TexToMesh {

constexpr int MinRegionPixelCount = 4;     // smaller ones are left out
constexpr float OptimizeJaggedAngle = 45;  // degrees: lesser turns are no corners
constexpr bool IsCarvedColor(const engine::Color& c) { return c.r > 0.5f; }
constexpr bool IsInsideColor(const engine::Color& c) { return c.g > 0.5f; }

/// Pixels that are true are empty.
TexMeshData CreateTexMeshData(const Grid<bool>& carve);
/// Red pixels are empty, green ones inside.
TexMeshData CreateTexMeshData(engine::Texture& tex);

}  // namespace TexToMesh

/// Fills the shapes with triangles.
namespace TexToMeshBuilder {

/// Counter-clockwise triangles, as places in the list of points. These go from 0 to 1.
struct FlatMesh {
  std::vector<glm::vec2> points;
  std::vector<std::array<std::size_t, 3>> triangles;
};
FlatMesh BuildRaw(const PixelRegion& region);
/// Faces up, on top of the box between two corners. Null for a region without an outline.
std::shared_ptr<engine::Mesh> Build(const PixelRegion& region, glm::vec3 min, glm::vec3 max);

}  // namespace TexToMeshBuilder
}  // namespace ElbrinExtra::Textures
