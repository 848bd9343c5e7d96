/*
 * Adjusts a camera's vertical extent so that its horizontal extent stays within limits set by two
 * reference aspects, and converts points between two cameras. Waking finds the camera and applies
 * the limits; a new resolution first restores the remembered original, then applies them again.
 * Starting from the original keeps repeated changes from adding up. Orthographic cameras are
 * fitted by size, the others by field of view.
 */
#include "app/view/CameraExtra.h"

#include <cmath>
#include <glm/trigonometric.hpp>

#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/Scenes.h"

DESCRIBE(CameraExtra) {
  type.Field<&CameraExtra::keepMinHorizontalFov>("keepMinHorizontalFov");
  type.Field<&CameraExtra::minReferenceAspect>("minReferenceAspect");
  type.Field<&CameraExtra::keepMaxHorizontalFov>("keepMaxHorizontalFov");
  type.Field<&CameraExtra::maxReferenceAspect>("maxReferenceAspect");
}
DESCRIBE(CameraExchange) {
  type.Field<&CameraExchange::uiCamera>("uiCamera");
  type.Field<&CameraExchange::mainCamera>("mainCamera");
  type.Field<&CameraExchange::inforAnchor>("inforAnchor");
  type.Field<&CameraExchange::anchorYOffset>("anchorYOffset");
}

float CameraExtra::OriginalFov() {
  // Remembered at the first call, so that call has to come before anything changes the camera.
  if (!originalFov_) originalFov_ = camera_->fieldOfView;
  return *originalFov_;
}
float CameraExtra::OriginalOrthorgraphicSize() {
  if (!originalOrthographicSize_) originalOrthographicSize_ = camera_->orthographicSize;
  return *originalOrthographicSize_;
}

void CameraExtra::OnWake() {
  camera_ = Owner().GetInParents<engine::Camera>(true);
  Apply();
}

void CameraExtra::Apply() {
  if (!camera_) return;
  if (keepMinHorizontalFov) KeepMinHorizontalFov();
  if (keepMaxHorizontalFov) KeepMaxHorizontalFov();
}
void CameraExtra::ApplyNewResolution() {
  if (!camera_) return;
  RestoreOriginal();
  Apply();
}
void CameraExtra::RestoreOriginal() {
  if (camera_->orthographic) {
    camera_->orthographicSize = OriginalOrthorgraphicSize();
  } else {
    camera_->fieldOfView = OriginalFov();
  }
}

void CameraExtra::KeepMinHorizontalFov() {
  KeepHorizontalFov(minReferenceAspect.x / minReferenceAspect.y, true);
}
void CameraExtra::KeepMaxHorizontalFov() {
  KeepHorizontalFov(maxReferenceAspect.x / maxReferenceAspect.y, false);
}

void CameraExtra::KeepHorizontalFov(float refAspect, bool min) {
  const float aspect = camera_->Aspect();
  // Between the default limits, 0.5625 and 0.75, both calls find that it fits and the camera is
  // left alone.
  const bool fits = min ? aspect >= refAspect : aspect <= refAspect;
  if (camera_->orthographic) {
    const float original = OriginalOrthorgraphicSize();  // remembered from now on, also where it fits
    if (fits) return;
    // Width is size times aspect, so the size grows as the aspect shrinks. For a reference of 9:16
    // and a screen of 1:2, the scaler is 0.5625 / 0.5 = 1.125; a size of 10 becomes 11.25, and
    // half the width stays 5.625.
    orthographicSizeScaler_ = refAspect / aspect;
    camera_->orthographicSize = original * orthographicSizeScaler_;
  } else if (!fits) {
    // First the horizontal angle that the original would have at the reference aspect, then the
    // vertical angle that gives the same on this screen.
    camera_->fieldOfView = HFov2VFov(VFov2HFov(OriginalFov(), refAspect), aspect);
  }
}

// Starts from the camera's current values, not from the remembered originals, and applies in both
// directions, on wider screens as on narrower ones.
void CameraExtra::PreserveHorizontalFov() {
  const float aspect = camera_->Aspect(), reference = minReferenceAspect.x / minReferenceAspect.y;
  if (camera_->orthographic) {
    camera_->orthographicSize *= reference / aspect;
  } else {
    camera_->fieldOfView = HFov2VFov(VFov2HFov(camera_->fieldOfView, reference), aspect);
  }
}

float CameraExtra::VFov2HFov(float vfov, float camAspect) {
  // Angles do not scale with the aspect, but the tangents of their halves do. At 90 degrees and
  // aspect 0.5, tan(45°) * 0.5 = 0.5, which gives about 53.13 degrees; the inverse, with aspect 2,
  // leads back to 90.
  return glm::degrees(2 * std::atan(std::tan(glm::radians(vfov) / 2) * camAspect));
}
float CameraExtra::HFov2VFov(float hfov, float camAspect) { return VFov2HFov(hfov, 1 / camAspect); }

void CameraExtra::CalculateFrustumCorners(float z, std::vector<glm::vec3>& outCorners) const {
  // Depth is the plain difference in z, which fits a camera that looks along the world's z axis.
  // FrustumHeight measures it in the same way.
  const float depth = z - camera_->Owner().Position().z;
  outCorners.resize(4);
  const glm::vec2 corners[] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
  for (std::size_t i = 0; i < 4; ++i) {
    outCorners[i] = camera_->ViewportToWorld({corners[i].x, corners[i].y, depth});
  }
}
float CameraExtra::FrustumHeight(float z) const {
  const float depth = z - camera_->Owner().Position().z;
  // Holds for perspective cameras: at 60 degrees and depth 10 the height is 2 * 10 * tan(30°),
  // about 11.55.
  return 2 * depth * std::tan(glm::radians(camera_->fieldOfView) / 2);
}
float CameraExtra::FrustumWidth(float z) const { return FrustumHeight(z) * camera_->Aspect(); }

// ---- points of both

CameraExchange* CameraExchange::Instance() {
  auto& instance = engine::Static<engine::Ref<CameraExchange>>();
  // Searches again when the remembered one is gone, for instance after its scene was left.
  if (!instance) instance = engine::Scenes::Current().FindFirst<CameraExchange>();
  return instance.Get();
}

glm::vec3 CameraExchange::UIToMain(glm::vec3 position) const {
  // Viewport coordinates are the common ground of both cameras. The depth from the first is handed
  // on to the second unchanged. Both cameras must be set.
  return mainCamera->ViewportToWorld(uiCamera->WorldToViewport(position));
}
glm::vec3 CameraExchange::MainToUI(glm::vec3 position) const {
  return uiCamera->ViewportToWorld(mainCamera->WorldToViewport(position));
}
glm::vec3 CameraExchange::InforUiPosition() const {
  return MainToUI(inforAnchor->Position() + glm::vec3(0, anchorYOffset, 0));
}
