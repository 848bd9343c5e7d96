#pragma once

/// What layouts ask about the device.
namespace Corvane::Device {

/// The shorter side of the screen divided by the longer one.
float Aspect();
/// Whether the screen is as broad as a tablet's; found out once.
bool IsTablet();
constexpr bool iPhoneX() { return false; }
constexpr bool IsAndroid() { return true; }
constexpr bool IsIPhone() { return false; }

}  // namespace Corvane::Device
