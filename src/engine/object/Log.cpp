#include "engine/object/Log.h"

#include <cstdio>
#include <mutex>
#include <utility>

#include "engine/object/Object.h"

namespace engine {
namespace {

void WriteToStandardError(const LogLine& line) {
  constexpr const char* marks[] = {"", "warning: ", "error: "};
  std::fprintf(stderr, "%s%s%s%s\n", marks[static_cast<int>(line.level)], line.text.c_str(),
               line.context.empty() ? "" : " - ", line.context.c_str());
}

struct Output {
  std::recursive_mutex mutex;  // a sink may log
  LogSink sink = WriteToStandardError;
};

// Never destroyed: what ends after main may still write.
Output& TheOutput() {
  static auto& output = *new Output;
  return output;
}

}  // namespace

void Log(LogLevel level, std::string_view text, const Object* context) noexcept {
  try {
    Output& output = TheOutput();
    const std::lock_guard lock(output.mutex);
    output.sink({level, std::string(text), context ? context->ToString() : std::string()});
  } catch (...) {  // nothing is left to tell it to
  }
}

LogSink SetLogSink(LogSink sink) {
  Output& output = TheOutput();
  const std::lock_guard lock(output.mutex);
  return std::exchange(output.sink, sink ? std::move(sink) : WriteToStandardError);
}

}  // namespace engine
