#include "services/persistence/server/host/ReadJson.h"

#include <stdexcept>

namespace Corvane::Server {

using nlohmann::json;

json ReadJson(std::string_view text) {
  constexpr int mostDepth = 64;
  const auto check = [](int depth, json::parse_event_t, json&) {
    if (depth > mostDepth) throw std::runtime_error("nested too deep");
    return true;
  };
  json data = json::parse(text, check, /*allow_exceptions=*/false);
  if (data.is_discarded()) throw std::runtime_error("no JSON");
  return data;
}

}  // namespace Corvane::Server
