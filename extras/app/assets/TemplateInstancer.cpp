/*
 * Keeps at most one copy of a catalogue template under its owner. With instanceOnEnable the copy
 * is made at each enabling and destroyed at disabling; otherwise it is made once at the start and
 * outlives disabling.
 */
#include "app/assets/TemplateInstancer.h"

#include "engine/content/Instantiate.h"
#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"

namespace Zumo::AssetManager {

DESCRIBE(TemplateInstancer) {
  type.Field<&TemplateInstancer::instanceOnEnable>("instanceOnEnable");
  type.Field<&TemplateInstancer::selector>("selector");
}

void TemplateInstancer::OnEnable() {
  if (instanceOnEnable) Instance();
}
void TemplateInstancer::OnStart() {
  if (!instanceOnEnable) Instance();
}
void TemplateInstancer::OnDisable() {
  if (instanceOnEnable && instanced_) Destroy(instanced_.Get());
}

void TemplateInstancer::Instance() {
  // The old copy goes before the lookup, so a failed lookup leaves no copy at all.
  if (instanced_) Destroy(instanced_.Get());
  selector.Invalidate();
  const AssetEntry* entry = selector.Entry();
  const auto* original = entry ? entry->GetRuntimeAsset<engine::SceneObject>() : nullptr;
  if (!original) {
    const std::string address = entry ? entry->address.ToString() : "";
    engine::LogError(engine::Format("No template for selector {0} - {1}", Name(), address), this);
    return;
  }
  instanced_ = engine::Instantiate(*original, &Owner(), [](engine::SceneObject& copy) {
    copy.SetLocalPosition(glm::vec3(0));
    // The quaternion takes w first, so this is no rotation. The scale stays that of the template.
    copy.SetLocalRotation(glm::quat(1, 0, 0, 0));
  });
}

}  // namespace Zumo::AssetManager
