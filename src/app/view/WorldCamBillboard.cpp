#include "app/view/WorldCamBillboard.h"

#include <algorithm>
#include <cmath>
#include <glm/trigonometric.hpp>

#include "app/world/WorldVisual.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Camera.h"

DESCRIBE(WorldCamBillboard) {
  type.Field<&WorldCamBillboard::leastView>("leastView");
  type.Field<&WorldCamBillboard::highest>("highest");
  type.Field<&WorldCamBillboard::isOnVehicle>("isOnVehicle");
  type.Method<&WorldCamBillboard::Rotate>("Rotate");
}

namespace {

/// How many metres it sees along the shorter side of the screen, where that point is.
float ViewAt(const engine::Camera& camera, glm::vec3 point) {
  const float side = 2 * std::min(1.0f, camera.Aspect());
  if (camera.orthographic) return side * camera.orthographicSize;
  const float distance = glm::dot(point - camera.Owner().Position(), camera.Owner().Forward());
  return side * std::max(distance, 0.0f) * std::tan(glm::radians(camera.fieldOfView) / 2);
}

}  // namespace

void WorldCamBillboard::Rotate() {
  const WorldVisual* world = WorldVisual::Active();
  const engine::Camera* camera = world ? world->ActiveCamera() : engine::Camera::Main();
  if (camera) Owner().SetRotation(camera->Owner().Rotation());
  FitView();
}

void WorldCamBillboard::FitView() {
  const engine::Camera* eye = leastView > 0 || highest < 1 ? engine::Camera::Main() : nullptr;
  if (!eye) return;
  const glm::vec3 place = Owner().Position();
  const bool isGone = highest < 1 && eye->WorldToViewport(place).y > highest;
  const float size = leastView > 0 ? std::min(1.0f, ViewAt(*eye, place) / leastView) : 1;
  const glm::vec3 scale = isGone ? glm::vec3(0) : scale_ * size;
  if (scale != Owner().LocalScale()) Owner().SetLocalScale(scale);  // or all below it moves each frame
}
