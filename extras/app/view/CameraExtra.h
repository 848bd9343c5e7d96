#pragma once
#include <array>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>
#include <vector>

#include "engine/render/Camera.h"
#include "ui/framework/IResolutionChangedHandler.h"

/// Keeps what a camera sees from side to side on screens of other shapes: never less than on the narrowest
/// one that it was made for, never more than on the widest. Not for cameras with a CameraMaintainer, which
/// fits them too.
class CameraExtra : public engine::Component, public IResolutionChangedHandler {
  DESCRIBED(CameraExtra, engine::Component)

 public:
  bool keepMinHorizontalFov = true;
  glm::vec2 minReferenceAspect{9, 16};
  bool keepMaxHorizontalFov = true;
  glm::vec2 maxReferenceAspect{3, 4};

  /// That of its object, or the nearest above.
  engine::Camera* Camera() const { return camera_.Get(); }
  // As the camera was before anything changed it.
  float OriginalFov();
  float OriginalOrthorgraphicSize();
  float OrthographicSizeScaler() const { return orthographicSizeScaler_; }

  void Apply();
  void ApplyNewResolution() override;
  void RestoreOriginal();
  void KeepMinHorizontalFov();
  void KeepMaxHorizontalFov();
  void KeepHorizontalFov(float refAspect, bool min);
  /// Whatever the shape, as on the narrowest screen.
  void PreserveHorizontalFov();

  // In degrees.
  static float VFov2HFov(float vfov, float camAspect);
  static float HFov2VFov(float hfov, float camAspect);
  /// At the depth z of the world: lower left, upper left, upper right, lower right.
  void CalculateFrustumCorners(float z, std::vector<glm::vec3>& outCorners) const;
  float FrustumWidth(float z) const;
  float FrustumHeight(float z) const;

  void OnWake() override;

 private:
  engine::Ref<engine::Camera> camera_;
  std::optional<float> originalFov_, originalOrthographicSize_;
  float orthographicSizeScaler_ = 1;
};

/// Where something of the world is in the interface, and the other way round.
class CameraExchange : public engine::Component {
  DESCRIBED(CameraExchange, engine::Component)

 public:
  engine::Ref<engine::Camera> uiCamera, mainCamera;
  engine::Ref<engine::SceneObject> inforAnchor;
  float anchorYOffset = 5;

  /// Null when the scene has none.
  static CameraExchange* Instance();
  glm::vec3 UIToMain(glm::vec3 position) const;
  glm::vec3 MainToUI(glm::vec3 position) const;
  /// Above the anchor.
  glm::vec3 InforUiPosition() const;
  float GetPercentCamera() const { return mainCamera->orthographicSize / uiCamera->orthographicSize; }
};
