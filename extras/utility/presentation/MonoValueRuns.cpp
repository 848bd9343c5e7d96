#include "utility/presentation/MonoValueRuns.h"

#include "engine/base/Ramp.h"

using namespace engine;

namespace ElbrinExtra::MonoAnim {

DESCRIBE(ColorRunConfig) {
  type.Field<&ColorRunConfig::start>("start");
  type.Field<&ColorRunConfig::end>("end");
  type.Field<&ColorRunConfig::onValue>("onValue");
}
DESCRIBE(MonoColorRun) { type.Property<&MonoColorRun::LatestValue>("LatestValue"); }

DESCRIBE(FloatRunConfig) {
  type.Field<&FloatRunConfig::start>("start");
  type.Field<&FloatRunConfig::end>("end");
  type.Field<&FloatRunConfig::onValue>("onValue");
}
DESCRIBE(MonoFloatRun) { type.Property<&MonoFloatRun::LatestValue>("LatestValue"); }

void MonoColorRun::Tell(const Color& value) {
  latestValue_ = value;
  animConfig_.onValue(value);
}

void MonoColorRun::DoRun() {
  const auto step = [self = Ref(this)](float f) {
    if (self) self->Tell(RampAt({self->animConfig_.start, self->animConfig_.end}, f));
  };
  SetupTween(TweenNumber(0, 1, Duration(), step).SetEase(Ease::Linear));
}

void MonoColorRun::DoRevert() {
  AMonoTweenAnimOf::DoRevert();
  Tell(animConfig_.start);
}

void MonoFloatRun::Tell(float value) {
  latestValue_ = value;
  animConfig_.onValue(value);
}

void MonoFloatRun::DoRun() {
  const auto step = [self = Ref(this)](float value) {
    if (self) self->Tell(value);
  };
  SetupTween(TweenNumber(animConfig_.start, animConfig_.end, Duration(), step).SetEase(Ease::Linear));
}

void MonoFloatRun::DoRevert() {
  AMonoTweenAnimOf::DoRevert();
  Tell(animConfig_.start);
}

}  // namespace ElbrinExtra::MonoAnim
