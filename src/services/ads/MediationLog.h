#pragma once
#include <string_view>

#include "engine/object/Log.h"
#include "engine/text/Format.h"

/// What Mediation writes into the log, with the function that does.
namespace MediationLog {

template <class... A> void Log(std::string_view method, std::string_view format, const A&... arguments) {
  engine::LogInfo(engine::Format("[Mediation.{0}]: {1}", method, engine::Format(format, arguments...)));
}
/// Only for whoever starts the game with --verbose.
template <class... A> void Detail(std::string_view method, std::string_view format, const A&... arguments) {
  engine::LogDetail(engine::Format("[Mediation.{0}]: {1}", method, engine::Format(format, arguments...)));
}
template <class... A> void Error(std::string_view method, std::string_view format, const A&... arguments) {
  engine::LogError(engine::Format("Mediation.{0}: {1}", method, engine::Format(format, arguments...)));
}

}  // namespace MediationLog
