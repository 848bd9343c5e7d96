#pragma once
#include <cstdint>
#include <string>

/// What the game asks the platform.
namespace Utils {

std::int32_t GetAppVersionCode();
std::string GetAppVersionName();

}  // namespace Utils
