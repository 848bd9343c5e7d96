#include "utility/presentation/AMonoAnim.h"

#include <algorithm>
#include <deque>

#include "engine/reflect/Describe.h"
#include "engine/text/Unicode.h"

namespace ElbrinExtra::MonoAnim {

DESCRIBE(AMonoAnim) {
  type.Field<&AMonoAnim::baseConfig_>("baseConfig");
  type.Field<&AMonoAnim::eventConfig_>("eventConfig");
  type.Method<&AMonoAnim::Run>("Run");
  type.Method<&AMonoAnim::Revert>("Revert");
  type.Method<&AMonoAnim::Stop>("Stop");
  type.Method<&AMonoAnim::Pause>("Pause");
  type.Method<&AMonoAnim::Resume>("Resume");
}

DESCRIBE(AMonoAnim::ConfigBase) {
  type.Field<&ConfigBase::tags>("tags");
  type.Field<&ConfigBase::runOnEnable>("runOnEnable");
  type.Field<&ConfigBase::revertBeforeRun>("revertBeforeRun");
  type.Field<&ConfigBase::revertOnDisable>("revertOnDisable");
  type.Field<&ConfigBase::duration>("duration");
}

DESCRIBE(AMonoAnim::ConfigEvent) {
  type.Field<&ConfigEvent::onStart>("onStart");
  type.Field<&ConfigEvent::onComplete>("onComplete");
  type.Field<&ConfigEvent::onRevert>("onRevert");
  type.Field<&ConfigEvent::onStop>("onStop");
}

DESCRIBE(ConfigAnim) {}
DESCRIBE(ConfigAnimWithFrom) { type.Field<&ConfigAnimWithFrom::useFrom>("useFrom"); }

std::vector<std::string> AMonoAnim::ConfigBase::Tags() const { return engine::SplitAt(tags, " ,;"); }

void AMonoAnim::Run() {
  if (baseConfig_.revertBeforeRun) Revert();
  isRunning_ = true;
  DoRun();
  DefaultOnRun();
}

void AMonoAnim::Revert() {
  if (!std::exchange(isRunning_, false)) return;
  DoRevert();
  InvokeOnRevert();
}

void AMonoAnim::Stop() {
  if (!std::exchange(isRunning_, false)) return;
  DoStop();
  InvokeOnStop();
}

bool AMonoAnim::IsTagged(std::string_view tag) const {
  const std::vector<std::string> own = baseConfig_.Tags();
  return std::find(own.begin(), own.end(), tag) != own.end();
}

bool AMonoAnim::IsTagged(LogicOperatorType logic, const std::vector<std::string>& tags) const {
  std::deque<bool> has;
  for (const std::string& tag : tags) has.push_back(IsTagged(tag));
  return LogicOperatorTypeUtils::Combine(logic, has);
}

void AMonoAnim::OnEnable() {
  if (baseConfig_.runOnEnable) Run();
}
void AMonoAnim::OnDisable() {
  if (baseConfig_.revertOnDisable) Revert();
}

}  // namespace ElbrinExtra::MonoAnim
