#pragma once
#include <chrono>
#include <future>
#include <string>
#include <string_view>

#include "engine/content/Asset.h"

namespace Corvane::Authentication {

/// With whom the tests of a provider sign in: content/SignInTestConfig.yaml.
class SignInTestConfig : public engine::Asset {
  DESCRIBED(SignInTestConfig, engine::Asset)

 public:
  std::string email, deviceId;

  /// One with the defaults while there is no such file.
  static SignInTestConfig& Instance();
  const std::string& Email() const { return email; }
  /// That of this device unless another one is named.
  std::string DeviceId() const;
  void ChangeDeviceId() {}
};

namespace Utils {

std::string GetDeviceId();
std::string GenerateSHA256NonceFromRawNonce(std::string_view rawNonce);

/// It is over, and has thrown nothing.
template <class T> bool IsSuccess(const std::shared_future<T>& task) {
  if (!task.valid() || task.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return false;
  try {
    task.get();
    return true;
  } catch (...) {
    return false;
  }
}

}  // namespace Utils
}  // namespace Corvane::Authentication
