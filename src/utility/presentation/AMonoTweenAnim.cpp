#include "utility/presentation/AMonoTweenAnim.h"

#include "engine/scene/SceneObject.h"

using namespace engine;

namespace ElbrinExtra::MonoAnim {

DESCRIBE(ConfigEase) {
  type.Field<&ConfigEase::type>("type");
  type.Field<&ConfigEase::ease>("ease");
  type.Field<&ConfigEase::curve>("curve");
}

DESCRIBE(ConfigTween) {
  type.Field<&ConfigTween::delay>("delay");
  type.Field<&ConfigTween::loops>("loops");
  type.Field<&ConfigTween::loopType>("loopType");
  type.Field<&ConfigTween::relative>("relative");
  type.Field<&ConfigTween::realTime>("realTime");
  type.Field<&ConfigTween::updateType>("updateType");
  type.Field<&ConfigTween::easing>("easing");
}

DESCRIBE(AMonoTweenAnim) { type.Field<&AMonoTweenAnim::tweenConfig_>("tweenConfig"); }

Tween& ConfigEase::Apply(Tween& tween) const {
  if (type == EaseType::Ease) tween.SetEase(ease);
  if (type == EaseType::Curve) tween.SetEase([curve = curve](float t) { return curve.Evaluate(t); });
  return tween;
}

Tween& ConfigTween::Apply(Tween& tween) const {
  tween.SetLoops(loops, loopType).SetRelative(relative).SetPhase(updateType, realTime);
  easing.Apply(tween);
  if (delay > 0) tween.SetDelay(delay);
  return tween;
}

Tween AMonoTweenAnim::SetupTween(Tween tween) {
  const Ref<AMonoTweenAnim> self(this);
  return tweenConfig_.Apply(tween)
      .SetId(TweenID())
      .Link(Owner())
      .OnStart([self] {
        if (self) self->InvokeOnStart();
      })
      .OnComplete([self] {
        if (self) self->InvokeOnComplete();
      });
}

void AMonoTweenAnim::DoRevert() { Tweens::Stop(TweenID()); }
void AMonoTweenAnim::DoStop() { Tweens::Stop(TweenID()); }
void AMonoTweenAnim::Pause() { Tweens::Pause(TweenID()); }
void AMonoTweenAnim::Resume() { Tweens::Resume(TweenID()); }

}  // namespace ElbrinExtra::MonoAnim
