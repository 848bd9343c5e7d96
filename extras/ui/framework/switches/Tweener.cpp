#include "ui/framework/switches/Tweener.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "utility/runtime/Logger.h"

namespace Corvane {

DESCRIBE(Tweener) {
  type.Field<&Tweener::startValue>("startValue");
  type.Field<&Tweener::endValue>("endValue");
  type.Field<&Tweener::duration>("duration");
  type.Field<&Tweener::target>("target");
  type.Field<&Tweener::runOnEnable>("runOnEnable");
  type.Field<&Tweener::pauseOnDisable>("pauseOnDisable");
  type.Field<&Tweener::autoKill>("autoKill");
  type.Field<&Tweener::delay>("delay");
  type.Field<&Tweener::ease>("ease");
  type.Field<&Tweener::from>("from");
  type.Field<&Tweener::relative>("relative");
  type.Field<&Tweener::loops>("loops");
  type.Field<&Tweener::loopType>("loopType");
  type.Method<&Tweener::Run>("Run");
  type.Method<&Tweener::Stop>("Stop");
  type.Method<&Tweener::Pause>("Pause");
  type.Method<&Tweener::Resume>("Resume");
  type.Method<&Tweener::Restart>("Restart");
}

template <class T> engine::Tween Tweener::Make(T PrimitiveData::*value) {
  T start = startValue.*value, end = endValue.*value;
  if (relative) end += start;
  if (from) std::swap(start, end);
  const auto write = [this, value](const T& now) {
    PrimitiveData data{endValue.type};
    data.*value = now;
    target.SetValue(data.Value());
  };
  engine::Tween tween = engine::TweenTo<T>([start] { return start; }, write, end, duration);
  if (from) tween.From(start);  // it is seen at once
  return tween;
}

void Tweener::Run() {
  using Type = PrimitiveData::Type;
  Stop();
  target.Setup();
  switch (endValue.type) {
    case Type::Int:
    case Type::Float:
    case Type::Double:
      tween_ = Make(&PrimitiveData::doubleValue);
      break;
    case Type::Vector2:
    case Type::Vector3:
    case Type::Vector4:
    case Type::Color:
      tween_ = Make(&PrimitiveData::vector4Value);
      break;
    default:
      Logger::Error<Tweener>(&Owner(), "No tween created");
      return;
  }
  tween_.SetDelay(delay).SetLoops(loops, loopType).SetEase(ease).SetId(this).Link(Owner());
  if (!autoKill) tween_.Keep();
}

void Tweener::Resume() { tween_.IsPlaying() ? tween_.Pause() : tween_.Resume(); }

void Tweener::OnEnable() {
  if (runOnEnable) Run();
}

void Tweener::OnDisable() {
  if (pauseOnDisable) Pause();
}

}  // namespace Corvane
