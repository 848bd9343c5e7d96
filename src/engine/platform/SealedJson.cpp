#include "engine/platform/SealedJson.h"

#include <nlohmann/json.hpp>

#include "engine/platform/SaveFolder.h"

namespace engine {
namespace {

constexpr const char* kChecksum = "~checksum";  // of all others

/// Whatever is no proper text must not stop the rest from being kept.
std::string PlainText(const nlohmann::json& object) {
  return object.dump(2, ' ', false, nlohmann::json::error_handler_t::replace);
}

}  // namespace

std::string SealedText(nlohmann::json object) {
  object[kChecksum] = Checksum(PlainText(object));
  return PlainText(object) + "\n";
}

nlohmann::json ReadSealed(const std::string& text) {
  auto object = nlohmann::json::parse(text, nullptr, false);
  if (!object.is_object()) return {};
  if (!object.contains(kChecksum)) return object;
  const nlohmann::json checksum = object[kChecksum];
  object.erase(kChecksum);
  return checksum == Checksum(PlainText(object)) ? object : nlohmann::json();
}

}  // namespace engine
