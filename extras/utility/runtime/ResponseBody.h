#pragma once
#include <optional>
#include <string>

#include "engine/platform/HttpRequest.h"

namespace Extensions {

/// What was answered. Nothing while there is no answer, after an error, and for an empty one.
inline std::optional<std::string> GetResponseBody(engine::HttpRequest& request) {
  if (!request.IsDone() || !request.Result().error.empty() || request.Result().body.empty())
    return std::nullopt;
  return request.Result().body;
}

}  // namespace Extensions
