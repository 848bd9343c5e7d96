#pragma once
#include <deque>
#include <string>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {
class Text;
}

/// A banner that slides in at the edge of the screen, says one thing after another, and leaves. The game
/// tells it nothing yet.
class NotificationDrawer : public engine::Component {
  DESCRIBED(NotificationDrawer, engine::Component)

 public:
  engine::Ref<engine::Text> text;
  float animationDuration = 0.3f, displayDuration = 3;  // in real seconds

  /// The one that woke last.
  static NotificationDrawer* Current();
  void Show(const std::string& message);
  void RandomText();

  void OnWake() override;
  void OnEnable() override { Begin(); }

 private:
  void Begin();
  engine::Routine Display();
  void SlideTo(float y);
  void GrowTo(float scale);

  static constexpr float kGrowing = 0.2f;  // seconds

  std::deque<std::string> messages_;  // that of the front is just being told
  engine::RoutineHandle display_;
  float yShown_ = 0, yHidden_ = 0;
  int randomTexts_ = 0;
};
