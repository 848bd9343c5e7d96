#pragma once
#include "engine/render/Shape.h"

namespace engine {

/// Writes primitives into a mesh: flat facets, each a little lighter or darker than the next.
class ShapeBuilder {
 public:
  explicit ShapeBuilder(MeshData& data) : data_(data) {}

  /// How the next primitives are made.
  struct Style {
    Color foot, top;
    float vary = 0.05f, cell = 1.1f;
    bool glow = false;
  };
  Style style;
  void SetPlace(const glm::mat4& place);

  void Add(const ShapeBox& box);
  void Add(const ShapeCylinder& cylinder);
  void Add(const ShapeCone& cone);
  void Add(const ShapeSphere& sphere);
  void Add(const ShapePrism& prism);
  void Add(const ShapePath& path);
  void Add(const ShapeField& field);

 private:
  /// Tells the next primitive where it will lie, for colours and texture coordinates.
  void Begin(glm::vec3 low, glm::vec3 high);
  float NextShade();
  // Corners run clockwise, as seen from outside.
  void Triangle(glm::vec3 a, glm::vec3 b, glm::vec3 c, float shade);
  void Quad(glm::vec3 a, glm::vec3 b, glm::vec3 c, glm::vec3 d);
  void Cap(float radius, float y, int sides, bool up, const std::string& color);

  MeshData& data_;
  glm::mat4 place_{1};
  bool mirrored_ = false;
  glm::vec3 low_{0}, size_{1};
  std::uint32_t seed_ = 1;
};

}  // namespace engine
