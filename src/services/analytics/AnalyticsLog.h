#pragma once
#include <string_view>

#include "engine/object/Log.h"
#include "engine/text/Format.h"

namespace Corvane::Analytics {

/// What is reported also stands in the log, with the function that reports it.
template <class... A> void Log(std::string_view tag, std::string_view format, const A&... arguments) {
  engine::LogInfo(engine::Format("Analytics.{0}: {1}", tag, engine::Format(format, arguments...)));
}
/// Only for whoever starts the game with --verbose.
template <class... A> void Detail(std::string_view tag, std::string_view format, const A&... arguments) {
  engine::LogDetail(engine::Format("Analytics.{0}: {1}", tag, engine::Format(format, arguments...)));
}
template <class... A> void Error(std::string_view tag, std::string_view format, const A&... arguments) {
  engine::LogError(engine::Format("Analytics.{0}: {1}", tag, engine::Format(format, arguments...)));
}

}  // namespace Corvane::Analytics
