#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace Corvane {

/// Puts a message together from what events give, and logs it.
class Logify : public engine::Component {
  DESCRIBED(Logify, engine::Component)

 public:
  enum class LogType : std::int32_t { Log = 0, Warning = 1, Error = 2 };
  friend DESCRIBED_ENUM(LogType, Log, Warning, Error);

  LogType logType = LogType::Log;
  std::string clearFormat = "{0}", separator = "\n";
  std::string msg;

  void Clear(const std::string& data);
  void Append(const std::string& data) { msg += separator + data; }
  /// Appends it, and logs all of it.
  void Out(const std::string& data);
  void Log(const std::string& data) const;
};

}  // namespace Corvane
