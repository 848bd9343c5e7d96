#include "services/persistence/server/SignInTestConfig.h"

#include "engine/content/Content.h"
#include "engine/object/Static.h"
#include "engine/platform/Device.h"
#include "engine/reflect/Describe.h"
#include "services/persistence/server/host/CryptoUtils.h"

namespace Corvane::Authentication {

DESCRIBE(SignInTestConfig) {
  type.Field<&SignInTestConfig::email>("email");
  type.Field<&SignInTestConfig::deviceId>("deviceId");
}

SignInTestConfig& SignInTestConfig::Instance() {
  auto& current = engine::Static<engine::Ref<SignInTestConfig>>();
  if (!current) current = engine::Content::Current().Get<SignInTestConfig>("SignInTestConfig");
  return current ? *current : engine::Static<SignInTestConfig>();
}

std::string SignInTestConfig::DeviceId() const { return deviceId.empty() ? Utils::GetDeviceId() : deviceId; }

std::string Utils::GetDeviceId() { return engine::DeviceId(); }
std::string Utils::GenerateSHA256NonceFromRawNonce(std::string_view rawNonce) {
  return CryptoUtils::Sha256Hash(rawNonce);
}

}  // namespace Corvane::Authentication
