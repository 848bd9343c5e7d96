#include "app/view/WorldCam.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "app/view/CameraBlender.h"
#include "app/view/InputController.h"
#include "app/view/SheetTriggerBox.h"
#include "app/world/WorldVisual.h"
#include "engine/audio/AudioListener.h"
#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderWorld.h"
#include "engine/time/FrameTime.h"
#include "engine/tween/Tween.h"
#include "ui/framework/sheets/SheetController.h"
#include "utility/core/Math3DUtils.h"

using Corvane::Popup;
using Corvane::SheetController;
using engine::Bounds;
using engine::Rect;
using glm::vec2;
using glm::vec3;

DESCRIBE(WorldCam) {
  type.Field<&WorldCam::blender>("blender");
  type.Field<&WorldCam::normalMoveReference>("normalMoveReference");
  type.Field<&WorldCam::normalMove>("normalMove");
  type.Field<&WorldCam::normalDist>("normalDist");
  type.Field<&WorldCam::normalCam>("normalCam");
  type.Field<&WorldCam::normalAudio>("normalAudio");
  type.Field<&WorldCam::moveSmooth>("moveSmooth");
  type.Field<&WorldCam::swipeSmooth>("swipeSmooth");
  type.Field<&WorldCam::swipeSensitivity>("swipeSensitivity");
  type.Field<&WorldCam::upswipeSensitivity>("upswipeSensitivity");
  type.Field<&WorldCam::zoomSmooth>("zoomSmooth");
  type.Field<&WorldCam::pinchSensitivity>("pinchSensitivity");
  type.Field<&WorldCam::mobileZoomMult>("mobileZoomMult");
  type.Field<&WorldCam::orthoSizeRange>("orthoSizeRange");
  type.Field<&WorldCam::shadowDistanceRange>("shadowDistanceRange");
  type.Field<&WorldCam::offsetRange>("offsetRange");
  type.Field<&WorldCam::focusMove>("focusMove");
  type.Field<&WorldCam::focusDist>("focusDist");
  type.Field<&WorldCam::focusCam>("focusCam");
  type.Field<&WorldCam::focusAudio>("focusAudio");
  type.Field<&WorldCam::focusDuration>("focusDuration");
  type.Field<&WorldCam::wideFree>("wideFree");
  type.Field<&WorldCam::unfocusInPlace>("unfocusInPlace");
  type.Method<&WorldCam::MoveTo>("MoveTo");
  type.Method<&WorldCam::Unfocus>("Unfocus");
}

namespace {

constexpr float kTall = 0.5625f;  // 9:16

/// Where the line of the ray, in either direction, has that height.
std::optional<vec3> AtHeight(const engine::Ray& ray, float height) {
  if (std::abs(ray.direction.y) < 1e-6f) return std::nullopt;
  return ray.At((height - ray.origin.y) / ray.direction.y);
}

/// How much of the way that is left goes in this frame.
float StepOf(float smooth) { return engine::Clamp01(std::pow(engine::Time().delta, smooth)); }

/// What the corners cover of the camera's picture, in metres.
Rect SeenBy(const engine::Camera& camera, std::span<const vec3> worldCorners) {
  vec2 low(INFINITY), high(-INFINITY);
  for (const vec3& corner : worldCorners) {
    const vec2 point = camera.Owner().ToLocal(corner);
    low = glm::min(low, point);
    high = glm::max(high, point);
  }
  return Rect::Between(low, high);
}

/// Half the height of a picture in whose upper half the rectangle has room.
float SizeFor(const Rect& rect, const engine::Camera& camera) {
  return std::max(rect.height, rect.width * 0.5f / camera.Aspect());
}

/// Keeps what is seen within the area; what is wider than that stays in the middle of it, or it would jump
/// from one end to the other.
float ClampWay(float way, float least, float most) {
  return least > most ? (least + most) / 2 : engine::Clamp(way, least, most);
}

}  // namespace

void WorldCam::OnEnable() {
  InputController::OnGameFinger().Set<&WorldCam::OnFingerUpdate>(this);
  InputController::OnGameFingerSwipe().Set<&WorldCam::OnFingerSwipe>(this);
  InputController::OnGameFingerPinch().Set<&WorldCam::OnFingerPinch>(this);
  auto* sheets = SheetController::Instance();
  if (sheets) {
    sheets->OnShow.Set<&WorldCam::OnSheetShown>(this);
    sheets->OnDismiss.Set<&WorldCam::Unfocus>(this);
  }
  Popup::Happened().Set<&WorldCam::OnPopup>(this);
  UpdateViewBounds();
  if (blender) blender->ToggleTarget(true);
  UpdateAudioListeners(true);
  if (isFocusing_ && !(sheets && sheets->Showing())) Unfocus();  // it has closed meanwhile
  if (!normalCam) return;
  UpdateOffsetDistanceAndShadow(normalCam->orthographicSize, normalDist.Get());
  targetOrthoSize_ = normalCam->orthographicSize;
  aspect_ = normalCam->Aspect();
}

void WorldCam::OnDisable() {
  InputController::OnGameFinger().Remove<&WorldCam::OnFingerUpdate>(this);
  InputController::OnGameFingerSwipe().Remove<&WorldCam::OnFingerSwipe>(this);
  InputController::OnGameFingerPinch().Remove<&WorldCam::OnFingerPinch>(this);
  if (auto* sheets = SheetController::Instance()) {
    sheets->OnShow.Remove<&WorldCam::OnSheetShown>(this);
    sheets->OnDismiss.Remove<&WorldCam::Unfocus>(this);
  }
  Popup::Happened().Remove<&WorldCam::OnPopup>(this);
  if (blender) blender->ToggleTarget(false);  // it stands beside this object, and so do the ears
  UpdateAudioListeners(false);
}

// ---- fingers

vec3 WorldCam::ScreenToWorldPos(vec2 screenPos) const {
  return AtHeight(normalCam->ScreenRay(screenPos), 0).value_or(vec3(0));
}

void WorldCam::OnFingerUpdate(const GameFinger& finger) {
  if (isFocusing_) return;
  goal_.reset();
  const vec3 delta = ScreenToWorldPos(finger.before) - ScreenToWorldPos(finger.position);
  if (delta == vec3(0)) return;
  if (isSwiping_ && !finger.isSwiping) {
    MoveReference(normalMove->Position() - normalMoveReference->Position());
  }
  MoveReference(delta);
  isSwiping_ = finger.isSwiping;
  if (finger.IsDown()) return;
  MoveReference(delta * upswipeSensitivity);
  isSwiping_ = true;
}

void WorldCam::OnFingerSwipe(const GameFinger& finger) {
  if (isFocusing_) return;
  const vec3 way = ScreenToWorldPos(finger.before) - ScreenToWorldPos(finger.before + finger.SwipeDelta());
  MoveReference(way * swipeSensitivity);
  isSwiping_ = finger.isSwiping;
}

void WorldCam::OnFingerPinch(float scale) {
  if (isFocusing_) return;
  goal_.reset();
  targetOrthoSize_ =
      orthoSizeRange.Clamp(targetOrthoSize_ / std::pow(scale, pinchSensitivity * mobileZoomMult));
}

// ---- moving

void WorldCam::MoveTo(vec3 position) {
  goal_ = position;
  MoveReference(position - normalMoveReference->Position());
}

void WorldCam::MoveReference(vec3 offset) {
  if (const WorldVisual* world = World()) {
    const Bounds& area = world->ViewableBounds();
    const Bounds view{normalMoveReference->Position() + localViewBounds_.center, localViewBounds_.size};
    const vec3 least = area.Min() - view.Min(), most = area.Max() - view.Max();
    offset.x = ClampWay(offset.x, least.x, most.x);
    offset.z = ClampWay(offset.z, least.z, most.z);
  }
  normalMoveReference->SetPosition(normalMoveReference->Position() + offset);
}

void WorldCam::OnLate() {
  if (!normalCam || !normalMove || !normalMoveReference) return;
  const vec3 left = normalMoveReference->Position() - normalMove->Position();
  const bool moves = glm::dot(left, left) > 0.001f;
  if (moves) normalMove->SetPosition(normalMove->Position() + left * StepOf(CurrentMoveSmooth()));
  float& size = normalCam->orthographicSize;
  const float aspect = normalCam->Aspect();
  const bool isReshaped = aspect != aspect_;
  aspect_ = aspect;
  if (isReshaped) {
    targetOrthoSize_ = size;  // it has just been fitted to the new screen
    FocusAgain();
  }
  const bool zooms = isReshaped || size != targetOrthoSize_;
  if (zooms) {
    size = glm::mix(size, targetOrthoSize_, StepOf(zoomSmooth));
    if (std::abs(size - targetOrthoSize_) < 0.1f) size = targetOrthoSize_;
    UpdateOffsetDistanceAndShadow(size, normalDist.Get());
    UpdateViewBounds();
    MoveReference(goal_ ? *goal_ - normalMoveReference->Position() : vec3(0));
  } else {
    goal_.reset();
  }
  if ((moves || zooms) && blender) blender->UpdateBlend();
}

void WorldCam::UpdateOffsetDistanceAndShadow(float camOrthoSize, engine::Transform* distance) {
  const float t = orthoSizeRange.InverseLerp(camOrthoSize);
  if (distance) distance->SetLocalPosition(vec3(0, 0, -offsetRange.Lerp(t)));
  engine::RenderWorld::Current().shadowDistance = shadowDistanceRange.Lerp(t);
}

void WorldCam::UpdateViewBounds() {
  localViewBounds_ = {};
  if (!normalCam || !normalMove) return;
  const vec3 pivot = normalMove->Position();
  std::vector<vec3> corners;
  for (const vec2 corner : {vec2(0, 0), vec2(0, 1), vec2(1, 1), vec2(1, 0)}) {
    if (const auto hit = AtHeight(normalCam->ViewportRay(corner), pivot.y)) corners.push_back(*hit - pivot);
  }
  localViewBounds_ = ElbrinExtra::Math3DUtils::GetBounds(corners);
}

// ---- focus

float WorldCam::CalculateOrthoSize(std::span<const vec3> worldCorners) const {
  return SizeFor(SeenBy(*focusCam, worldCorners), *focusCam);
}

void WorldCam::ZoomTo(std::span<const vec3> worldPoints) { ZoomTo(CalculateOrthoSize(worldPoints)); }

void WorldCam::OnSheetShown(Corvane::ISheetData& sheet) {
  if (const auto* box = SheetTriggerBox::Of(sheet.Identifier())) Focus(box->WorldViewPoints());
}

/// The sheet leaves another part of a screen of another shape.
void WorldCam::FocusAgain() {
  const auto* sheets = SheetController::Instance();
  if (!isFocusing_ || !sheets || !sheets->Showing()) return;
  OnSheetShown(*sheets->CurrentSheet()->Data);
  engine::Tweens::Complete(focusCam);
}

/// Nobody has to draw a world that is covered.
void WorldCam::OnPopup(Popup& popup, Popup::Moment moment) {
  if (!popup.disableWorldCam || !blender) return;
  if (moment == Popup::Moment::Shown || moment == Popup::Moment::Resumed) blender->ToggleTarget(false);
  if (moment == Popup::Moment::Paused || moment == Popup::Moment::BeginDismiss) blender->ToggleTarget(true);
}

void WorldCam::Focus(std::span<const vec3> worldCorners) {
  if (!focusCam || !focusMove || !blender) return;
  const Rect rect = SeenBy(*focusCam, worldCorners);
  const float aspect = focusCam->Aspect();
  float size = SizeFor(rect, *focusCam);
  vec2 way(0, size * -0.5f);  // from the middle of the rectangle to the middle of the screen
  if (aspect < kTall) way.y /= (1080 / aspect - 960) / 960;
  if (aspect > 1 && wideFree.width > 0) {
    size = std::max(rect.height / wideFree.height, rect.width / wideFree.width / aspect) / 2;
    way = (vec2(0.5f) - wideFree.Center()) * 2.0f * size * vec2(aspect, 1);
  }
  const engine::Transform& camera = focusCam->Owner();
  const engine::Ray ray{camera.ToWorld(vec3(rect.Center() + way, 0)), camera.Forward()};
  UpdateOffsetDistanceAndShadow(focusCam->orthographicSize, focusDist.Get());
  if (const auto target = AtHeight(ray, focusMove->Position().y)) {
    MoveFocus(*target, size, isFocusing_ ? focusDuration * 0.95f : 0);
  }
  blender->BlendTo(1, focusDuration);
  isFocusing_ = true;
  UpdateAudioListeners(true);
}

void WorldCam::MoveFocus(vec3 position, float orthoSize, float duration) {
  engine::Tweens::Stop(focusCam);
  position.y = focusMove->Position().y;
  if (duration <= 0) {
    focusCam->orthographicSize = orthoSize;
    focusMove->SetPosition(position);
    return;
  }
  engine::TweenNumber(focusCam->orthographicSize, orthoSize, duration, [camera = focusCam](float now) {
    if (camera) camera->orthographicSize = now;
  }).SetId(focusCam);
  engine::MoveTo(*focusMove, position, duration).SetId(focusCam);
}

void WorldCam::Unfocus() {
  if (normalCam) UpdateOffsetDistanceAndShadow(normalCam->orthographicSize, normalDist.Get());
  engine::Tweens::Stop(focusCam);
  if (unfocusInPlace && focusMove) {
    goal_.reset();
    normalMove->SetPosition(focusMove->Position());
    normalMoveReference->SetPosition(focusMove->Position());
  }
  if (blender) blender->BlendTo(0, focusDuration);
  isFocusing_ = false;
  UpdateAudioListeners(true);
}

void WorldCam::UpdateAudioListeners(bool listens) {
  if (normalAudio) normalAudio->Owner().SetActive(listens && !isFocusing_);
  if (focusAudio) focusAudio->Owner().SetActive(listens && isFocusing_);
}
