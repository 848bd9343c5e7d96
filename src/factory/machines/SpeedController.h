#pragma once
#include <glm/vec2.hpp>
#include <optional>
#include <vector>

#include "engine/object/Event.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class SpeedModifier;
namespace Corvane::Idle {
class IParameter;
}

/// How fast everything at a machine moves: by the level of its speed, and more while it is boosted.
class SpeedController : public engine::Component {
  DESCRIBED(SpeedController, engine::Component)

 public:
  std::vector<engine::Ref<SpeedModifier>> speedModifiers;
  bool autoLerp = true;  // the range of GameConfig, by the level
  glm::vec2 lerpRange{1.4f, 1.8f};

  bool AutoLerp() const { return autoLerp; }
  void SetAutoLerp(bool on) { autoLerp = on; }
  glm::vec2 LerpingRange() const { return lerpRange; }
  void SetLerpingRange(glm::vec2 range) { lerpRange = range; }
  float Speed() const { return speed_; }
  void SetSpeed(float speed);
  engine::Event<float> OnSpeedChanged;

  void AddSpeedModifier(SpeedModifier& modifier);
  /// From 0 for a new machine up to 1. A boost goes before.
  void UpdateSpeedViaLerpRange(float level);
  /// Follows a boost: a factor that is above 1 while it lasts.
  void Register(Corvane::Idle::IParameter* parameter);
  void Unregister();
  bool UpdateSpeedByPowerUp() const;
  float PowerUpSpeedFactor() const;

  void OnWake() override;

 private:
  void Connect(SpeedModifier& modifier);
  void OnParameterChanged(Corvane::Idle::IParameter& parameter);
  void Boost();

  float speed_ = 1, toldSpeed_ = -1;
  std::optional<float> speedBeforeBoost_;
  engine::Ref<Corvane::Idle::IParameter> parameter_;
};
