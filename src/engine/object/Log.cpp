#include "engine/object/Log.h"

#include <cstdio>
#include <mutex>
#include <unordered_set>
#include <utility>

#include "engine/object/Object.h"

namespace engine {
namespace {

constexpr std::size_t kRemembered = 10'000;

void WriteToStandardError(const LogLine& line);

struct Output {
  std::recursive_mutex mutex;  // a sink may log
  LogSink sink = WriteToStandardError;
  bool verbose = false;
  std::unordered_set<std::string> written;  // to standard error
};

// Never destroyed: what ends after main may still write.
Output& TheOutput() {
  static auto& output = *new Output;
  return output;
}

void WriteToStandardError(const LogLine& line) {
  constexpr const char* marks[] = {"", "", "warning: ", "error: "};
  const std::string text =
      marks[static_cast<int>(line.level)] + line.text + (line.context.empty() ? "" : " - ") + line.context;
  Output& output = TheOutput();
  if (!output.verbose) {
    if (output.written.size() >= kRemembered) output.written.clear();
    if (line.level == LogLevel::Detail || !output.written.insert(text).second) return;
  }
  std::fprintf(stderr, "%s\n", text.c_str());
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

void SetLogVerbose(bool verbose) {
  Output& output = TheOutput();
  const std::lock_guard lock(output.mutex);
  output.verbose = verbose;
}

LogSink SetLogSink(LogSink sink) {
  Output& output = TheOutput();
  const std::lock_guard lock(output.mutex);
  return std::exchange(output.sink, sink ? std::move(sink) : WriteToStandardError);
}

}  // namespace engine
