#pragma once
#include <array>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <vector>

#include "engine/base/Color.h"
#include "engine/object/Object.h"

namespace engine {

class Texture;

/// One colour laid over another.
inline Color operator*(const Color& a, const Color& b) {
  return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a};
}

enum class Ink : std::uint8_t { Panel, Icon, Letter, Texture, Plain };

/// One thing to draw: a piece of a picture, a letter, or a panel with round corners. Its corners, in pixels
/// of the canvas: lower left, lower right, upper left, upper right.
struct Quad {
  std::array<glm::vec2, 4> corners;
  std::array<std::array<std::uint16_t, 2>, 4> picture;  // parts of 65535
  std::array<Color32, 4> colors;
  glm::vec4 clip;  // left, bottom, right, top
  glm::vec2 half;  // of a panel: half its size
  float radius, border;
  float softness;  // how far its edge blurs
  float clipRadius;
  float slice = 1;  // how much of it is seen, clockwise from the top around its middle
  Color32 edge;
  Ink ink;
  std::uint8_t unused[3];
};
static_assert(sizeof(Quad) == 116);

/// What a graphic, or a whole canvas, looks like.
struct Drawing {
  /// Quads in a row that show the same texture; null for those that need none.
  struct Batch {
    Ref<const Texture> texture;
    std::size_t end;
  };
  std::vector<Quad> quads;
  std::vector<Batch> batches;
  std::vector<std::shared_ptr<const Texture>> held;  // textures that would end if nobody showed them

  void Clear();
  void Add(const Quad& quad, const Texture* texture);
  void Add(const Drawing& other);
};

}  // namespace engine
