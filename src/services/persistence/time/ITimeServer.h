#pragma once
#include <functional>
#include <optional>
#include <string>

#include "engine/time/DateTime.h"

namespace Corvane {

/// A question for the time that is on its way: called once a frame until it gives a result.
using TimeTask = std::function<std::optional<engine::DateTime>()>;

/// What a source answers that has failed. Any year below 1000 means that.
inline constexpr engine::DateTime kNoTime{0, engine::DateKind::Utc};

class ITimeServer {
 public:
  virtual ~ITimeServer() = default;
  virtual std::string Name() const = 0;
  virtual TimeTask GetTimeAsync() = 0;
};

}  // namespace Corvane
