#include "screens/developer/Logify.h"

#include <stdexcept>

#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"

namespace Corvane {

DESCRIBE(Logify) {
  type.Field<&Logify::logType>("logType");
  type.Field<&Logify::clearFormat>("clearFormat");
  type.Field<&Logify::separator>("separator");
  type.Field<&Logify::msg>("msg");
  type.Method<&Logify::Clear>("Clear");
  type.Method<&Logify::Append>("Append");
  type.Method<&Logify::Out>("Out");
  type.Method<&Logify::Log>("Log");
}

void Logify::Clear(const std::string& data) { msg = engine::Format(clearFormat, data); }

void Logify::Out(const std::string& data) {
  Append(data);
  Log(msg);
}

void Logify::Log(const std::string& data) const {
  switch (logType) {
    case LogType::Log:
      return engine::LogInfo(data);
    case LogType::Warning:
      return engine::LogWarning(data);
    case LogType::Error:
      return engine::LogError(data);
  }
  throw std::out_of_range("there is no such kind of log line");
}

}  // namespace Corvane
