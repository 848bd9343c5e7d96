#include "app/view/SignFitter.h"

#include <algorithm>
#include <cmath>
#include <glm/trigonometric.hpp>

#include "app/view/WorldCamBillboard.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Camera.h"

DESCRIBE(SignFitter) {
  type.Field<&SignFitter::leastView>("leastView");
  type.Field<&SignFitter::mostView>("mostView");
  type.Field<&SignFitter::corner>("corner");
  type.Field<&SignFitter::isOnVehicle>("isOnVehicle");
  type.Field<&SignFitter::nearer>("nearer");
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

void SignFitter::OnWake() {
  scale_ = Owner().LocalScale();
  place_ = Owner().LocalPosition();
}

void SignFitter::Fit() {
  ComeNearer();
  FitView();
}

void SignFitter::OnLate() {
  if (!isOnVehicle) return FitView();
  if (auto* board = Owner().Get<WorldCamBillboard>()) board->Rotate();
  Fit();
}

/// Things keep their place on the screen only while the view has no perspective.
void SignFitter::ComeNearer() {
  const engine::Camera* eye = nearer > 0 ? WorldCamBillboard::Eye() : nullptr;
  if (!eye) return;
  Owner().SetLocalPosition(place_);
  if (eye->orthographic) Owner().SetPosition(Owner().Position() - nearer * eye->Owner().Forward());
}

void SignFitter::FitView() {
  const engine::Camera* eye =
      leastView > 0 || mostView > 0 || corner.y > 0 ? engine::Camera::Main() : nullptr;
  if (!eye) return;
  const glm::vec3 place = Owner().Position();
  if (eye->ViewNumber() != seenIn_ || place != seenAt_) {
    seenIn_ = eye->ViewNumber();
    seenAt_ = place;
    fitting_ = IsInCorner(*eye, place) ? glm::vec3(0) : scale_ * SizeIn(ViewAt(*eye, place));
  }
  if (fitting_ != Owner().LocalScale()) Owner().SetLocalScale(fitting_);  // or all below it moves each frame
}

float SignFitter::SizeIn(float view) const {
  float size = 1;
  if (leastView > 0) size = std::min(size, view / leastView);
  if (mostView > 0) size = std::max(size, view / mostView);
  return size;
}

bool SignFitter::IsInCorner(const engine::Camera& eye, glm::vec3 place) const {
  const glm::vec2 screen = eye.TargetSize(), at = eye.WorldToScreen(place);
  const glm::vec2 free = corner * std::min(screen.x, screen.y);
  return std::min(at.x, screen.x - at.x) < free.x && screen.y - at.y < free.y;
}
