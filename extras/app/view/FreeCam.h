/*
 * Declares a singleton component that holds settings for a flying camera: the object to move, the
 * camera, sensitivities, speed factors and a speed mode. It has no methods of its own.
 */
#pragma once
#include <glm/vec3.hpp>
#include <optional>

#include "engine/reflect/Type.h"
#include "utility/runtime/SingletonMono.h"

namespace engine {
class Camera;
}

/// How a camera shall fly with which developers look around. Nothing moves it yet.
class FreeCam : public ElbrinExtra::SingletonMono<FreeCam> {
  DESCRIBED(FreeCam, engine::Component)

 public:
  enum class SpeedMode : std::int32_t { Normal = 0, Sprint = 1, Slow = 2 };
  friend DESCRIBED_ENUM(SpeedMode, Normal, Sprint, Slow);

  engine::Ref<engine::SceneObject> mover;
  engine::Ref<engine::Camera> cam;
  float moveSensitivity = 1, scrollSensitivity = 6, lookSensitivity = 10;
  float sprintMult = 3, slowMult = 0.25f;
  bool worldUp = true;
  float lerpSpeed = 5;
  SpeedMode speedMode = SpeedMode::Normal;
  // Empty can stand for no position yet, which a zero vector could not tell from a real one.
  std::optional<glm::vec3> lastMouseScreen;
};
