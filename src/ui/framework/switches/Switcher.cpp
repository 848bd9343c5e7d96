#include "ui/framework/switches/Switcher.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "utility/runtime/Logger.h"

namespace Corvane {

DESCRIBE(Switcher) {
  type.Field<&Switcher::bindOnEnable>("bindOnEnable");
  type.Field<&Switcher::onStates>("onStates");
  type.Field<&Switcher::offStates>("offStates");
  type.Method<&Switcher::Switch>("Switch");
}

void Switcher::Init() {
  if (std::exchange(didInit_, true)) return;
  for (Binder& binder : onStates) binder.Init();
  for (Binder& binder : offStates) binder.Init();
}

void Switcher::OnEnable() {
  Init();
  if (bindOnEnable) Switch(State());
}

void Switcher::Switch(bool state) {
  Init();
  for (const Binder& binder : state ? onStates : offStates) binder.Bind();
}

DESCRIBE(Toggler) {
  type.Field<&Toggler::getter>("getter");
  type.Field<&Toggler::setter>("setter");
  type.Method<&Toggler::Toggle>("Toggle");
  type.Method<&Toggler::Flip>("Flip");
}

void Toggler::Flip() {
  if (!std::exchange(initialized_, true)) getter.Setup();
  const engine::Value value = getter.GetValue();
  if (const bool* now = value.As<bool>()) {
    setter(!*now);
  } else {
    Logger::Error<Toggler>(&Owner(), "{0} is no bool", getter.member);
  }
}

}  // namespace Corvane
