#pragma once
#include <string>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace ElbrinExtra {

enum class LogType : std::int32_t { Normal = 0, Warning = 1, Error = 2 };
DESCRIBED_ENUM(LogType, Normal, Warning, Error)

/// Writes a line into the log when it is told to.
class MonoLogger : public engine::Component {
  DESCRIBED(MonoLogger, engine::Component)

 public:
  std::string text;
  LogType type = LogType::Normal;

  void Log() const;
};

}  // namespace ElbrinExtra
