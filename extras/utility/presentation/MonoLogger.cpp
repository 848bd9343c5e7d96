#include "utility/presentation/MonoLogger.h"

#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"

namespace ElbrinExtra {

DESCRIBE(MonoLogger) {
  type.Field<&MonoLogger::text>("text");
  type.Field<&MonoLogger::type>("type");
  type.Method<&MonoLogger::Log>("Log");
}

void MonoLogger::Log() const {
  const auto level = type == LogType::Error     ? engine::LogLevel::Error
                     : type == LogType::Warning ? engine::LogLevel::Warning
                                                : engine::LogLevel::Info;
  engine::Log(level, text, this);
}

}  // namespace ElbrinExtra
