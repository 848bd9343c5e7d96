#include "app/view/Vibrator.h"

#include "app/world/Settings.h"
#include "engine/object/Static.h"
#include "utility/runtime/TimeUtils.h"

namespace VibratorAndroid {
namespace {
Motor& CurrentMotor() { return engine::Static<Motor>(); }
}  // namespace

void SetMotor(Motor motor) { CurrentMotor() = std::move(motor); }
void Vibrate(std::int64_t milliseconds, std::int32_t amplitude) {
  if (CurrentMotor()) CurrentMotor()(milliseconds, amplitude);
}

}  // namespace VibratorAndroid

namespace Vibrator {
namespace {

void IfEnabled(std::int64_t milliseconds) {
  if (Enabled()) VibratorAndroid::Vibrate(milliseconds);
}

struct LastBlow {
  double seconds = 0;
};

}  // namespace

bool Enabled() { return Corvane::Settings::VibrateEnabled(); }

void Tap() { IfEnabled(25); }
void Upgrade() { IfEnabled(25); }
void GearSuccess() { IfEnabled(45); }
void GearIncredible() { IfEnabled(75); }

void ChopTree() {
  double& last = engine::Static<LastBlow>().seconds;
  const double now = TimeUtils::CurrentSeconds();
  if (!Enabled() || now - last < TapticRate) return;
  last = now;
  VibratorAndroid::Vibrate(25);
}

void Select() { VibratorAndroid::Vibrate(50); }
void Peek() { VibratorAndroid::Vibrate(45); }
void Pop() { VibratorAndroid::Vibrate(75); }
void Success() { VibratorAndroid::Vibrate(45); }
void Cancel() { VibratorAndroid::Vibrate(60); }
void Fail() { VibratorAndroid::Vibrate(75); }

}  // namespace Vibrator
