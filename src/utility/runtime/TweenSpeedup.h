#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"

namespace ElbrinExtra {

/// Makes the tweens of one owner play faster or slower, those that it starts later as well.
class TweenSpeedup final : public engine::Component {
  DESCRIBED(TweenSpeedup, engine::Component)

 public:
  engine::Ref<engine::Object> tweenID;

  float TimeScale() const { return timeScale_; }
  void SetTimeScale(float scale);

  bool UseCustomTweenID() const { return useCustomTweenID_; }
  void SetUseCustomTweenID(bool use) { useCustomTweenID_ = use; }
  const engine::TweenId& CustomTweenID() const { return customTweenID_; }
  void SetCustomTweenID(engine::TweenId id) { customTweenID_ = std::move(id); }

  /// The scale on a scene object, or on that of a component; 1 without one.
  static float GetTweenSpeed(engine::Object* object);

 private:
  bool useCustomTweenID_ = false;
  engine::TweenId customTweenID_;
  float timeScale_ = 1;
};

}  // namespace ElbrinExtra
