#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>
#include <vector>

#include "engine/base/Ray.h"
#include "engine/base/Rect.h"
#include "engine/reflect/Type.h"
#include "engine/render/DrawList.h"
#include "engine/scene/Component.h"

namespace engine {

/// Sees what stands before its object. Screen points are pixels from the lower left corner, viewport points
/// go from (0, 0) to (1, 1) in its own rectangle; the third number is the distance before the camera.
class Camera final : public Component {
  DESCRIBED(Camera, engine::Component)
 public:
  bool orthographic = false;
  float orthographicSize = 5;  // half the height that it sees
  float fieldOfView = 60;      // from bottom to top, in degrees
  float nearPlane = 0.3f, farPlane = 1000;
  float aspect = 0;           // its width by its height; 0 for that of its viewport
  glm::vec2 shift{0};         // moves the picture on the screen, in halves of it
  Rect viewport{0, 0, 1, 1};  // its part of the screen or of its texture
  float depth = 0;            // later ones draw over earlier ones
  std::int32_t layers = -1;   // bit i: objects that had layer i when they were enabled
  Clear clear = Clear::Haze;
  Color background{0, 0, 0, 1};
  Ref<Texture> target;   // in place of the screen
  Ref<Material> effect;  // its colour filters the finished picture, its _Width softens that, unless only the
                         // depth is cleared

  /// The first that draws on the screen; null if there is none.
  static Camera* Main();

  /// In pixels, of the whole target.
  glm::ivec2 TargetSize() const;
  float Aspect() const;
  const View& GetView() const;
  /// No two views of all cameras have the same.
  std::uint32_t ViewNumber() const;

  glm::vec3 WorldToViewport(glm::vec3 point) const;
  glm::vec3 ViewportToWorld(glm::vec3 point) const;
  glm::vec3 ViewportToScreen(glm::vec3 point) const;
  glm::vec3 ScreenToViewport(glm::vec3 point) const;
  glm::vec3 WorldToScreen(glm::vec3 point) const { return ViewportToScreen(WorldToViewport(point)); }
  glm::vec3 ScreenToWorld(glm::vec3 point) const { return ViewportToWorld(ScreenToViewport(point)); }
  /// From the near plane on.
  Ray ViewportRay(glm::vec2 point) const;
  Ray ScreenRay(glm::vec2 point) const;

  /// Takes one picture now, whether the camera is enabled or not. Without a device the texture stays as it
  /// is.
  void DrawTo(Texture& texture);

  void OnEnable() override;
  void OnDisable() override;

 private:
  /// All that its view follows from.
  struct Lens {
    glm::vec3 place;
    glm::quat rotation;
    bool orthographic;
    float size, fieldOfView, nearPlane, farPlane, aspect;
    glm::vec2 shift;
    bool operator==(const Lens&) const = default;
  };
  View FindView() const;

  mutable std::optional<Lens> seenThrough_;
  mutable View view_;  // many things ask where they are on the screen
  mutable std::uint32_t viewNumber_ = 0;
};

}  // namespace engine
