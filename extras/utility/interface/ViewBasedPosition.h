#pragma once
#include <glm/vec3.hpp>

#include "engine/reflect/Type.h"

namespace engine {
class Camera;
}

namespace ElbrinExtra {

/// A place in the world by what a camera sees: an anchor in its picture, and a position seen from there. `d`
/// is how much further away all of it lies.
struct ViewBasedPosition {
  DESCRIBED(ViewBasedPosition)

  enum class Type : std::int32_t {
    Normalized = 0,       // the position counts in parts of the picture
    OrthoSized = 1,       // in halves of the height that is seen
    OrthoWidthSized = 2,  // in halves of the width
    WorldSpace = 3        // in the units and along the axes of the world
  };
  friend DESCRIBED_ENUM(Type, Normalized, OrthoSized, OrthoWidthSized, WorldSpace)

      glm::vec3 anchor{0},
      position{0};
  Type type = Type::Normalized;

  glm::vec3 ViewportAnchor(float d) const { return anchor + glm::vec3(0, 0, d); }
  void SetViewportAnchor(glm::vec3 v, float d) { anchor = v - glm::vec3(0, 0, d); }
  /// Into the world and back; the inverses store what they find.
  glm::vec3 TransformAnchor(const engine::Camera& camera, float d) const;
  void InverseTransformAnchor(const engine::Camera& camera, float d, glm::vec3 world);
  glm::vec3 TransformPosition(const engine::Camera& camera, float d) const;
  void InverseTransformPosition(const engine::Camera& camera, float d, glm::vec3 world);

 private:
  float Unit(const engine::Camera& camera) const;
};

}  // namespace ElbrinExtra
