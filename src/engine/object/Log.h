#pragma once
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

namespace engine {

class Object;

enum class LogLevel : std::uint8_t { Detail, Info, Warning, Error };

struct LogLine {
  LogLevel level;
  std::string text;
  std::string context;  // the object that the line is about, as text; often empty
};

/// Writes one line, from any thread. It never throws.
void Log(LogLevel level, std::string_view text, const Object* context = nullptr) noexcept;
inline void LogDetail(std::string_view text, const Object* context = nullptr) noexcept {
  Log(LogLevel::Detail, text, context);
}
inline void LogInfo(std::string_view text, const Object* context = nullptr) noexcept {
  Log(LogLevel::Info, text, context);
}
inline void LogWarning(std::string_view text, const Object* context = nullptr) noexcept {
  Log(LogLevel::Warning, text, context);
}
inline void LogError(std::string_view text, const Object* context = nullptr) noexcept {
  Log(LogLevel::Error, text, context);
}

/// Standard error gets no details, and what repeats only once, unless this is set.
void SetLogVerbose(bool verbose);

/// Where lines go; standard error by default. One line at a time reaches it. Returns the sink before.
using LogSink = std::function<void(const LogLine&)>;
LogSink SetLogSink(LogSink sink);

}  // namespace engine
