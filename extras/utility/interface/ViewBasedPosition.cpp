/*
 * Converts between world points and a position stored relative to a viewport anchor. The type
 * decides whether the offset is added in viewport space or in world space, scaled by the camera's
 * view. Each inverse stores what its forward method needs to return the same point.
 */
#include "utility/interface/ViewBasedPosition.h"

#include "engine/reflect/Describe.h"
#include "engine/render/Camera.h"

using engine::Camera;

namespace ElbrinExtra {

DESCRIBE(ViewBasedPosition) {
  type.Field<&ViewBasedPosition::anchor>("anchor");
  type.Field<&ViewBasedPosition::position>("position");
  type.Field<&ViewBasedPosition::type>("type");
}

glm::vec3 ViewBasedPosition::TransformAnchor(const Camera& camera, float d) const {
  return camera.ViewportToWorld(ViewportAnchor(d));
}

void ViewBasedPosition::InverseTransformAnchor(const Camera& camera, float d, glm::vec3 world) {
  SetViewportAnchor(camera.WorldToViewport(world), d);
}

// With an orthographic size of 5 and an aspect of 2, a position of 1 means 5 units for OrthoSized
// and 10 for OrthoWidthSized.
float ViewBasedPosition::Unit(const Camera& camera) const {
  return type == Type::OrthoSized        ? camera.orthographicSize
         : type == Type::OrthoWidthSized ? camera.orthographicSize * camera.Aspect()
                                         : 1;
}

glm::vec3 ViewBasedPosition::TransformPosition(const Camera& camera, float d) const {
  if (type == Type::Normalized) return camera.ViewportToWorld(ViewportAnchor(d) + position);
  return TransformAnchor(camera, d) + position * Unit(camera);
}

void ViewBasedPosition::InverseTransformPosition(const Camera& camera, float d, glm::vec3 world) {
  // Solves for the position alone and leaves the anchor, so a later change of anchor or type moves
  // the point.
  position = type == Type::Normalized ? camera.WorldToViewport(world) - ViewportAnchor(d)
                                      : (world - TransformAnchor(camera, d)) / Unit(camera);
}

}  // namespace ElbrinExtra
