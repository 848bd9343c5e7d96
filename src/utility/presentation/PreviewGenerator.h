#pragma once
#include <glm/gtc/quaternion.hpp>
#include <memory>
#include <optional>

#include "engine/object/Event.h"
#include "engine/render/Texture.h"
#include "engine/scene/SceneObject.h"

namespace ElbrinExtra {

enum class ImageSizeType : std::int32_t {
  PixelsPerUnit = 0,
  Fit = 1,     // as large as it fits into the wanted size
  Fill = 2,    // as small as it covers that
  Stretch = 3  // just that size
};
enum class FilterMode : std::int32_t { Point = 0, Bilinear = 1 };
enum class CaptureTiming : std::int32_t {
  Instant = 0,
  EndOfFrame = 1,
  NextFrame = 2,
  NextSecond = 3,
  NextSecondRealtime = 4
};

/// Takes pictures of scene objects, each alone and far away from all others.
class PreviewGenerator {
 public:
  static constexpr int MaxTextureSize = 2048;
  static PreviewGenerator& Default();
  /// Pictures that were begun and not taken yet.
  static int LatePreviewQueued();

  // ---- the object
  glm::vec3 previewPosition{9999, 9999, -9999};
  glm::quat previewRotation{1, 0, 0, 0};
  bool previewRotationAdd = true;            // to its own
  glm::vec3 latePreviewOffset{100, 100, 0};  // for each picture that still waits

  // ---- the picture
  bool transparentBackground = true;
  engine::Color solidBackgroundColor{0.3f, 0.3f, 0.3f, 1};
  FilterMode imageFilterMode = FilterMode::Point;
  ImageSizeType sizingType = ImageSizeType::PixelsPerUnit;
  int pixelPerUnit = 32;
  int width = 256, height = 256;  // for all other sizes
  bool cameraOrtho = true;
  float cameraFOV = 60;

  // ---- the moment
  CaptureTiming captureTiming = CaptureTiming::Instant;
  float timingCounter = 1;  // frames or seconds

  using TexturePtr = std::shared_ptr<engine::Texture>;
  engine::Callback<const TexturePtr&> onCapturedCallback;  // null when there is no picture
  engine::Callback<engine::SceneObject&> onPreCaptureCallback;

  /// Without the callbacks.
  PreviewGenerator Copy() const;
  PreviewGenerator& OnCaptured(engine::Callback<const TexturePtr&> callback);
  PreviewGenerator& OnPreCaptured(engine::Callback<engine::SceneObject&> callback);
  PreviewGenerator& SetTiming(CaptureTiming timing, std::optional<float> counter = {});

  /// Null for what cannot be seen, and when the picture comes later. `clone` takes it of a copy, also where
  /// the object still waits for another one.
  TexturePtr CreatePreview(engine::SceneObject* object, bool clone);
  /// The same for ClipboardUtils.
  void CaptureToClipboard(engine::SceneObject* object, bool clone);
  glm::ivec2 ImageSize(glm::vec2 boundsSize) const;

 private:
  class Shot;
};

/// A component of an object that wants to look good in pictures.
class IPreviewComponent {
 public:
  virtual ~IPreviewComponent() = default;
  virtual void OnPreviewCapturing(PreviewGenerator& generator) = 0;
  virtual void OnPreviewCaptured(PreviewGenerator& generator) = 0;
};

}  // namespace ElbrinExtra
