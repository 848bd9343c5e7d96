#pragma once
#include <optional>
#include <span>

#include "app/life/WorldSub.h"
#include "engine/base/Bounds.h"
#include "engine/base/Rect.h"
#include "engine/reflect/Type.h"
#include "ui/framework/popups/Popup.h"
#include "utility/core/Ranges.h"

class CameraBlender;
struct GameFinger;
namespace Corvane {
class ISheetData;
}
namespace engine {
class AudioListener;
class Camera;
}  // namespace engine

/// The camera that looks down on a world. A finger moves it, two of them zoom, and neither leads it out of
/// the world. Another camera can focus on something in the upper half of the screen.
class WorldCam : public WorldSub {
  DESCRIBED(WorldCam, engine::Component)

 public:
  engine::Ref<CameraBlender> blender;                  // from the player's camera to the one that focuses
  engine::Ref<engine::Transform> normalMoveReference;  // where the pivot is going
  engine::Ref<engine::Transform> normalMove;           // the pivot, on the ground
  engine::Ref<engine::Transform> normalDist;           // below it; holds the camera at a distance
  engine::Ref<engine::Camera> normalCam;
  engine::Ref<engine::AudioListener> normalAudio;
  // Each frame goes (frame time) ^ smooth of the way that is left.
  float moveSmooth = 0.85f, swipeSmooth = 0.85f, zoomSmooth = 0.85f;
  float swipeSensitivity = 2.5f;
  float upswipeSensitivity = 10;  // for the last step before the finger lifts
  float pinchSensitivity = 0.1f, mobileZoomMult = 6;
  ElbrinExtra::RangeFloat orthoSizeRange{30, 80};  // half of the height that is seen
  // At the two ends of that range.
  ElbrinExtra::RangeFloat shadowDistanceRange{150, 350}, offsetRange{75, 200};
  engine::Ref<engine::Transform> focusMove, focusDist;
  engine::Ref<engine::Camera> focusCam;
  engine::Ref<engine::AudioListener> focusAudio;
  float focusDuration = 0.4f;
  engine::Rect wideFree;       // what sheets leave of a wide screen; empty: its upper half, as of others
  bool unfocusInPlace = true;  // the player's camera goes on where the focus was

  /// The part of the ground that is seen, around the pivot.
  const engine::Bounds& LocalViewBounds() const { return localViewBounds_; }
  bool IsFocusing() const { return isFocusing_; }
  bool IsSwiping() const { return isSwiping_; }
  float TargetOrthoSize() const { return targetOrthoSize_; }
  float CurrentMoveSmooth() const { return isSwiping_ ? swipeSmooth : moveSmooth; }

  void MoveTo(glm::vec3 position);
  void ZoomTo(float orthoSize) { targetOrthoSize_ = orthoSize; }
  void ZoomTo(std::span<const glm::vec3> worldPoints);
  float CalculateOrthoSize(std::span<const glm::vec3> worldCorners) const;
  void UpdateViewBounds();
  void Focus(std::span<const glm::vec3> worldCorners);
  void Unfocus();

  void OnEnable() override;
  void OnDisable() override;
  void OnLate() override;

 private:
  void OnFingerUpdate(const GameFinger& finger);
  void OnFingerSwipe(const GameFinger& finger);
  void OnFingerPinch(float scale);
  void OnSheetShown(Corvane::ISheetData& sheet);
  void OnPopup(Corvane::Popup& popup, Corvane::Popup::Moment moment);
  void MoveReference(glm::vec3 offset);
  glm::vec3 ScreenToWorldPos(glm::vec2 screenPos) const;
  void FocusAgain();
  void MoveFocus(glm::vec3 position, float orthoSize, float duration);
  void UpdateAudioListeners(bool listens);
  void UpdateOffsetDistanceAndShadow(float camOrthoSize, engine::Transform* distance);

  engine::Bounds localViewBounds_;
  bool isFocusing_ = false, isSwiping_ = false;
  std::optional<glm::vec3> goal_;  // of MoveTo: as it zooms in, it comes nearer to that
  float targetOrthoSize_ = 0;
  float aspect_ = 0;
};
