#pragma once
#include <optional>

#include "engine/render/Mesh.h"

namespace engine {

// The primitives of solid shapes. Each stands with the middle of its foot at its place.

struct ShapeBox {
  DESCRIBED(ShapeBox)
  glm::vec3 size{1};
  float bevel = 0;
};

struct ShapeCylinder {
  DESCRIBED(ShapeCylinder)
  float radius = 0.5f;
  std::optional<float> top;  // its radius there
  float height = 1;
  std::int32_t sides = 8;
  std::string cap;  // another colour for both ends, with a ring, like cut wood
};

struct ShapeCone {
  DESCRIBED(ShapeCone)
  float radius = 0.5f, height = 1;
  std::int32_t sides = 7;
  float jag = 0;  // every other edge stands out by that part
};

struct ShapeSphere {
  DESCRIBED(ShapeSphere)
  glm::vec3 size{1};
  std::int32_t detail = 1;
  float jag = 0;  // corners lie off by up to that part
};

/// An outline in x and z, drawn up.
struct ShapePrism {
  DESCRIBED(ShapePrism)
  std::vector<glm::vec2> outline;
  float height = 1, bevel = 0, round = 0;
};

/// A strip along a smooth curve through points in x and z. Without a bevel it has no sides.
struct ShapePath {
  DESCRIBED(ShapePath)
  std::vector<glm::vec2> points;
  float width = 1, height = 0.05f, bevel = 0;
};

/// Open ground in uneven facets; patches of it have the second colour.
struct ShapeField {
  DESCRIBED(ShapeField)
  glm::vec2 size{10};
  float cell = 2, bump = 0.1f, patch = 9;
};

struct ShapeRepeat {
  DESCRIBED(ShapeRepeat)
  std::int32_t count = 1;
  glm::vec3 step{0}, turn{0};
  glm::vec3 jitter{0};  // each copy lies off by up to that much
};

class Shape;

/// Some primitives, other parts and whole shapes, placed together. Colours are names of the palette, such as
/// wood, wood*0.9 or #A1B2C3; parts inherit them.
struct ShapePart {
  DESCRIBED(ShapePart)
  std::optional<ShapeBox> box;
  std::optional<ShapeCylinder> cylinder;
  std::optional<ShapeCone> cone;
  std::optional<ShapeSphere> sphere;
  std::optional<ShapePrism> prism;
  std::optional<ShapePath> path;
  std::optional<ShapeField> field;
  Ref<Shape> use;
  std::vector<ShapePart> parts;

  glm::vec3 at{0}, turn{0}, scale{1};
  std::optional<ShapeRepeat> repeat;
  std::string color, to;      // at the foot, at the top
  std::optional<bool> glow;   // it shines by itself
  std::optional<float> vary;  // how much lighter or darker single faces are
  std::optional<float> cell;  // large faces are cut into pieces of that size, so that lamps can light them
};

/// A mesh that is authored as a few coloured primitives.
class Shape final : public Mesh {
  DESCRIBED(Shape, engine::Mesh)
 public:
  std::vector<ShapePart> parts;
  float cell = 1.1f;

  void Check(const ContentCheck& check) const override;

 protected:
  void Fill(MeshData& data) override;
};

}  // namespace engine
