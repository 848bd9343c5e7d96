#include "utility/runtime/DelayRunner.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "utility/runtime/CustomWait.h"

using namespace engine;

DESCRIBE(DelayRunner) {
  type.Field<&DelayRunner::runOnEnable>("runOnEnable");
  type.Field<&DelayRunner::waits>("waits");
  type.Field<&DelayRunner::events>("events");
  type.Method<&DelayRunner::Run>("Run");
  type.Method<&DelayRunner::Run_2>("Run_2");
}

DESCRIBE(DelayRunner::WaitEntry) {
  type.Field<&WaitEntry::type>("type");
  type.Field<&WaitEntry::frameCount>("frameCount");
  type.Field<&WaitEntry::seconds>("seconds");
  type.Field<&WaitEntry::realtime>("realtime");
}

DESCRIBE(DelayRunner::Events) {
  type.Field<&Events::onBegin>("onBegin");
  type.Field<&Events::onAfterEntry>("onAfterEntry");
  type.Field<&Events::onEnd>("onEnd");
}

void DelayRunner::OnEnable() {
  if (runOnEnable) Run();
}

void DelayRunner::Run() {
  if (Owner().IsActive()) StartRoutine(RunWaits());
}

Routine DelayRunner::RunWaits() {
  events.onBegin();
  for (std::size_t i = 0; i < waits.size(); ++i) {
    const WaitEntry entry = waits[i];
    switch (entry.type) {
      case Type::NextFrame:
        co_await NextFrame();
        break;
      case Type::EndOfFrame:
        co_await EndOfFrame();
        break;
      case Type::NextFixedUpdate:
        co_await PhysicsStep();
        break;
      case Type::FrameCount: {
        WaitForCountdown countdown(entry.frameCount);
        co_await countdown;
        break;
      }
      case Type::Seconds:
        if (entry.realtime) {
          co_await RealSeconds(entry.seconds);
        } else {
          co_await engine::Seconds(entry.seconds);
        }
        break;
    }
    events.onAfterEntry();
  }
  events.onEnd();
}
