#pragma once
#include <functional>

/// Some devices want their owner to be asked before anybody follows him. This one does not.
namespace Corvane::AppTrackingTransparency {

constexpr bool ShouldRequest() { return false; }
inline void Request(const std::function<void()>& /*onAnswer*/) {}

}  // namespace Corvane::AppTrackingTransparency
