#include "ui/framework/switches/StateSwitcher.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "utility/runtime/Logger.h"

namespace Corvane {

DESCRIBE(ConstantBinder) {
  type.Field<&ConstantBinder::data>("data");
  type.Field<&ConstantBinder::converter>("converter");
  type.Field<&ConstantBinder::target>("target");
}
DESCRIBE(StateSwitcher::State) {
  type.Field<&State::name>("name");
  type.Field<&State::bindings>("bindings");
}
DESCRIBE(StateSwitcher) {
  type.Field<&StateSwitcher::states>("states");
  type.Property<&StateSwitcher::StateCount>("StateCount");
  type.Method<&StateSwitcher::Apply>("Apply");
  type.Method<&StateSwitcher::Switch>("Switch");
}

void StateSwitcher::State::Apply() {
  if (!initialized_) return ForceApply();
  for (const Binder& binder : bindings) binder.Bind();
}

void StateSwitcher::State::ForceApply() {
  initialized_ = true;
  for (Binder& binder : bindings) binder.Init();
  Apply();
}

void StateSwitcher::Apply(std::int32_t index) {
  if (index < 0 || index >= StateCount()) {
    Logger::Error<StateSwitcher>(&Owner(), "No state {0}", index);
  } else {
    states[static_cast<std::size_t>(index)].Apply();
  }
}

}  // namespace Corvane
