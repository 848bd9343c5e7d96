#pragma once
#include <cstdint>
#include <functional>

/// The motor of a phone. There is none here: what would shake it reaches only who listens.
namespace VibratorAndroid {

/// Strongest at 255; -1 is as strong as usual.
using Motor = std::function<void(std::int64_t milliseconds, std::int32_t amplitude)>;

void SetMotor(Motor motor);
void Vibrate(std::int64_t milliseconds, std::int32_t amplitude = -1);

}  // namespace VibratorAndroid

/// Lets the player feel what happens under his fingers.
namespace Vibrator {

inline constexpr double TapticRate = 0.5;  // seconds between two blows of an axe that are felt

bool Enabled();
constexpr std::int32_t SupportLevel() { return 0; }

// As far as the player wants that.
void Tap();
void Upgrade();
void GearSuccess();
void GearIncredible();
void ChopTree();

// In any case.
void Select();
void Peek();
void Pop();
void Success();
void Cancel();
void Fail();

}  // namespace Vibrator
