#include "utility/presentation/MonoAnimRunner.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace ElbrinExtra::MonoAnim {

DESCRIBE(MonoAnimRunner) {
  type.Field<&MonoAnimRunner::target>("target");
  type.Field<&MonoAnimRunner::animTag>("animTag");
  type.Field<&MonoAnimRunner::includeInactive>("includeInactive");
  type.Method<&MonoAnimRunner::Run>("Run");
  type.Method<&MonoAnimRunner::Pause>("Pause");
  type.Method<&MonoAnimRunner::Resume>("Resume");
  type.Method<&MonoAnimRunner::Revert>("Revert");
  type.Method<&MonoAnimRunner::Stop>("Stop");
  type.Method<&MonoAnimRunner::RunAll>("RunAll");
  type.Method<&MonoAnimRunner::PauseAll>("PauseAll");
  type.Method<&MonoAnimRunner::ResumeAll>("ResumeAll");
  type.Method<&MonoAnimRunner::RevertAll>("RevertAll");
  type.Method<&MonoAnimRunner::StopAll>("StopAll");
}

void MonoAnimRunner::Iterate(const engine::SceneObject& target, std::string_view tag, bool includeInactive,
                             const std::function<void(AMonoAnim&)>& action) {
  if (!action) return;
  for (AMonoAnim* anim : target.GetAllInChildren<AMonoAnim>(includeInactive)) {
    if (anim->IsAlive() && (tag.empty() || anim->IsTagged(tag))) action(*anim);
  }
}

const engine::SceneObject& MonoAnimRunner::Target() const { return target ? *target : Owner(); }

void MonoAnimRunner::ForEach(Step step) {
  Iterate(Target(), {}, includeInactive, [step](AMonoAnim& anim) { (anim.*step)(); });
}

void MonoAnimRunner::ForEachTagged(Step step) {
  Iterate(Target(), {}, includeInactive, [this, step](AMonoAnim& anim) {
    if (anim.IsTagged(animTag)) (anim.*step)();
  });
}

}  // namespace ElbrinExtra::MonoAnim
