#include "utility/triggers/DurationDebugger.h"

#include <map>

#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "utility/runtime/SuperLog.h"
#include "utility/runtime/UtcTimeUtils.h"

namespace ElbrinExtra {

DESCRIBE(DurationDebugger) {
  type.Field<&DurationDebugger::mode>("mode");
  type.Field<&DurationDebugger::end>("end");
  type.Field<&DurationDebugger::startLabel>("startLabel");
  type.Field<&DurationDebugger::monoStage>("monoStage");
}

namespace {

struct Span {
  std::int64_t started;  // in ticks
  std::string label;
};
std::map<DurationDebugger::Mode, Span>& Spans() {
  return engine::Static<std::map<DurationDebugger::Mode, Span>>();
}

template <class... A> void Say(const DurationDebugger& who, std::string_view format, const A&... values) {
  SuperLog::Log(engine::Format(format, values...), &who, "DurationDebugger");
}

}  // namespace

void DurationDebugger::Work(LifecycleStage stage) const {
  if (!LifecycleStageUtils::Contains(monoStage, stage)) return;
  if (end) return End();
  if (Spans().contains(mode)) {
    Say(*this, "{0} already started. Ending and restarting", engine::EnumName(mode));
    End();
  }
  Start();
}

void DurationDebugger::Start() const {
  Spans()[mode] = {TimeUtils::CurrentTicks(), startLabel};
  Say(*this, "{0}: {1} start", startLabel, engine::EnumName(mode));
}

void DurationDebugger::End() const {
  const auto span = Spans().extract(mode);
  if (span.empty()) return Say(*this, "{0} has not started", engine::EnumName(mode));
  const double milliseconds = TimeUtils::TickToMillisec(TimeUtils::CurrentTicks() - span.mapped().started);
  Say(*this, "{0}: {1} took {2}ms", span.mapped().label, engine::EnumName(mode), milliseconds);
}

}  // namespace ElbrinExtra
