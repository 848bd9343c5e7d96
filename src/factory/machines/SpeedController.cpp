#include "factory/machines/SpeedController.h"

#include <algorithm>
#include <cmath>

#include "app/world/GameConfig.h"
#include "engine/reflect/Describe.h"
#include "factory/machines/SpeedModifier.h"
#include "model/idle/IParameter.h"
#include "utility/runtime/Logger.h"

using Corvane::Idle::IParameter;

DESCRIBE(SpeedController) {
  type.Field<&SpeedController::speedModifiers>("speedModifiers");
  type.Field<&SpeedController::autoLerp>("autoLerp");
  type.Field<&SpeedController::lerpRange>("lerpRange");
}

void SpeedController::OnWake() {
  for (const auto& modifier : speedModifiers) Connect(*modifier);
  if (!autoLerp) return;
  lerpRange = GameConfig::Instance().MachineWorkerSpeedRange();
  SetSpeed(lerpRange.x);
}

void SpeedController::Connect(SpeedModifier& modifier) {
  modifier.Setup();
  OnSpeedChanged.Add<&SpeedModifier::UpdateSpeed>(&modifier);
  modifier.UpdateSpeed(speed_);
}

void SpeedController::AddSpeedModifier(SpeedModifier& modifier) {
  speedModifiers.push_back(&modifier);
  Connect(modifier);
}

void SpeedController::SetSpeed(float speed) {
  if (speed == toldSpeed_) return;
  speed_ = toldSpeed_ = speed;
  OnSpeedChanged(speed);
}

void SpeedController::UpdateSpeedViaLerpRange(float level) {
  if (!autoLerp || UpdateSpeedByPowerUp()) return;
  SetSpeed(std::lerp(lerpRange.x, lerpRange.y, std::clamp(level, 0.0f, 1.0f)));
}

// ---- boosts

bool SpeedController::UpdateSpeedByPowerUp() const { return parameter_ && parameter_->Value().AsFloat() > 1; }
float SpeedController::PowerUpSpeedFactor() const { return std::min(parameter_->Value().AsFloat(), 1.5f); }

void SpeedController::Boost() {
  speedBeforeBoost_ = speed_;
  SetSpeed(std::min(lerpRange.y, speed_ * PowerUpSpeedFactor()));
}

void SpeedController::Register(IParameter* parameter) {
  if (!parameter) return Logger::Error<SpeedController>(this, "Parameter not found");
  parameter_ = parameter;
  parameter->Changed.Set<&SpeedController::OnParameterChanged>(this);
  if (UpdateSpeedByPowerUp()) Boost();
}

void SpeedController::Unregister() {
  if (parameter_) parameter_->Changed.Remove<&SpeedController::OnParameterChanged>(this);
}

void SpeedController::OnParameterChanged(IParameter& parameter) {
  Logger::Detail<SpeedController>("{0} = {1}", parameter.Name(), parameter.Value());
  if (UpdateSpeedByPowerUp()) {
    Boost();
  } else if (speedBeforeBoost_) {
    SetSpeed(*std::exchange(speedBeforeBoost_, std::nullopt));
  }
}
