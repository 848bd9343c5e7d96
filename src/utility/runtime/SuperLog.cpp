#include "utility/runtime/SuperLog.h"

#include "utility/core/ColorUtils.h"

namespace ElbrinExtra::SuperLog {

void Log(std::string_view s, const engine::Object* context, std::string_view prefix,
         const std::optional<engine::Color>& prefixColor, const LogAction& logAction) {
  std::string text;
  if (!prefix.empty()) {
    text = std::string(prefix) + ": ";
    if (prefixColor) text = ColorUtils::ColoredText(text, *prefixColor);
  }
  text += s;
  if (logAction) {
    logAction(text, context);
  } else {
    engine::LogInfo(text, context);
  }
}

void LogError(std::string_view s, const engine::Object* context, std::string_view prefix,
              const std::optional<engine::Color>& prefixColor) {
  Log(s, context, prefix, prefixColor,
      [](const std::string& text, const engine::Object* about) { engine::LogError(text, about); });
}

}  // namespace ElbrinExtra::SuperLog
