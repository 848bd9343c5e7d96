#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Color.h"
#include "engine/object/Log.h"

/// Log lines with a prefix that may be coloured: "Stopwatch: start took 5 ms".
namespace ElbrinExtra::SuperLog {

using LogAction = std::function<void(const std::string& text, const engine::Object* context)>;

/// Writes to the engine's log unless `logAction` takes the line.
void Log(std::string_view s, const engine::Object* context = nullptr, std::string_view prefix = {},
         const std::optional<engine::Color>& prefixColor = {}, const LogAction& logAction = {});
void LogError(std::string_view s, const engine::Object* context = nullptr, std::string_view prefix = {},
              const std::optional<engine::Color>& prefixColor = {});

// Lines for a developer who puts them in: these write nothing.
template <class... A> void Log_(const A&...) {}
template <class... A> void LogError_(const A&...) {}

}  // namespace ElbrinExtra::SuperLog
