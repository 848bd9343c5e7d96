#include "utility/objects/Switches.h"

#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/FrameTime.h"

using namespace engine;

namespace ElbrinExtra {

DESCRIBE(ObjectToggler) {
  type.Field<&ObjectToggler::initOnAwake>("initOnAwake");
  type.Field<&ObjectToggler::initOnEnable>("initOnEnable");
  type.Field<&ObjectToggler::initValue>("initValue");
  type.Field<&ObjectToggler::toggleOnEnable>("toggleOnEnable");
  type.Field<&ObjectToggler::objects>("objects");
  type.Method<&ObjectToggler::SetInit>("SetInit");
  type.Method<&ObjectToggler::SetAll>("SetAll");
  type.Method<&ObjectToggler::Toggle>("Toggle");
}

void ObjectToggler::SetInit() {
  if (!initValue.IsNone()) SetAll(initValue.IsTrue());
}

void ObjectToggler::Switch(std::optional<bool> on) {
  for (const Ref<Object>& entry : std::vector(objects)) {
    if (auto* object = dynamic_cast<SceneObject*>(entry.Get())) {
      object->SetActive(on.value_or(!object->ActiveSelf()));
    } else if (auto* component = dynamic_cast<Component*>(entry.Get())) {
      component->SetEnabled(on.value_or(!component->Enabled()));
    } else if (entry) {
      LogError(entry->ToString() + " can not be toggled", this);
    }
  }
}

void ObjectToggler::OnWake() {
  if (initOnAwake) SetInit();
}
void ObjectToggler::OnEnable() {
  if (initOnEnable) SetInit();
  if (toggleOnEnable) Toggle();
}

DESCRIBE(MultiTargetSetActive) {
  type.Field<&MultiTargetSetActive::onSet>("onSet");
  type.Field<&MultiTargetSetActive::notBool>("notBool");
  type.Field<&MultiTargetSetActive::targets>("targets");
  type.Method<&MultiTargetSetActive::SetActive>("SetActive");
}

void MultiTargetSetActive::SetActive(bool active) {
  for (const Ref<SceneObject>& target : std::vector(targets)) {
    if (target) target->SetActive(active);
  }
  onSet(active != notBool);
}

DESCRIBE(InactiveIngame) {}

void InactiveIngame::OnWake() { Owner().SetActive(false); }

DESCRIBE(ReEnabler) {
  type.Field<&ReEnabler::targetMono>("targetMono");
  type.Field<&ReEnabler::targetGameObject>("targetGameObject");
  type.Field<&ReEnabler::oncePerFrame>("oncePerFrame");
  type.Method<&ReEnabler::ReEnable>("ReEnable");
  type.Method<&ReEnabler::ReActive>("ReActive");
  type.Method<&ReEnabler::ReEnable>("_ReEnable");  // wired calls may drop what an event gives
  type.Method<&ReEnabler::ReActive>("_ReActive");
}

bool ReEnabler::ShouldRe() const { return !oncePerFrame || lastReFrame_ < Time().frame; }
void ReEnabler::PreRe() { lastReFrame_ = Time().frame; }

void ReEnabler::ReEnable() {
  if (!ShouldRe()) return;
  PreRe();
  if (targetMono) targetMono->SetEnabled(false);
  if (targetMono) targetMono->SetEnabled(true);
}

void ReEnabler::ReActive() {
  if (!ShouldRe()) return;
  PreRe();
  const Ref<SceneObject> object = targetGameObject ? targetGameObject.Get() : &Owner();
  object->SetActive(false);
  if (object) object->SetActive(true);
}

}  // namespace ElbrinExtra
