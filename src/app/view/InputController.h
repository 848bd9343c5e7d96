#pragma once
#include <optional>

#include "engine/input/Input.h"
#include "engine/object/Event.h"
#include "engine/reflect/Type.h"
#include "utility/runtime/SingletonMono.h"

/// A finger on the world.
struct GameFinger : engine::Finger {
  bool isSwiping = false;  // it left the screen in a quick sweep
  glm::vec2 SwipeDelta() const { return position - start; }
};

/// What one finger does to the world, after the interface has taken what is its own. While several touch the
/// screen, only their pinch counts.
class InputController : public ElbrinExtra::SingletonMono<InputController> {
  DESCRIBED(InputController, engine::Component)

 public:
  using FingerEvent = engine::Event<const GameFinger&>;
  static FingerEvent& OnGameFinger();  // in each frame, also in that in which it lifts
  static FingerEvent& OnGameFingerUp();
  static FingerEvent& OnGameFingerDown();
  static FingerEvent& OnGameFingerSwipe();
  static FingerEvent& OnGameFingerTap();
  /// How much the fingers spread since the last frame, as a factor; the wheel counts as well, unless
  /// it turns over the interface.
  static engine::Event<float>& OnGameFingerPinch();
  static bool IsMultiTouching();

  /// Whether it listens to fingers.
  void Register(bool listens);
  const std::optional<GameFinger>& CurrGameFinger() const { return current_; }
  void ReleaseGameFinger();

  void OnEnable() override { Register(true); }
  void OnDisable() override { Register(false); }
  void OnFrame() override;

 private:
  void Follow(const GameFinger& finger);
  static void Pinch();

  std::optional<GameFinger> current_;
  bool listens_ = false;
};
