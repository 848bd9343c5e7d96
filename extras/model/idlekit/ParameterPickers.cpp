#include "model/idlekit/ParameterPickers.h"

#include "engine/content/Content.h"
#include "engine/reflect/Describe.h"
#include "model/idlekit/Universe.h"

namespace ElbrinExtra::Idle {

DESCRIBE(AParameterPicker) { type.Field<&AParameterPicker::paramName>("paramName"); }
DESCRIBE(AManualParameterPicker) { type.Field<&AManualParameterPicker::blueprint>("blueprint"); }
DESCRIBE(ParametersBlueprintManager) {
  type.Field<&ParametersBlueprintManager::worldParams>("worldParams");
  type.Field<&ParametersBlueprintManager::shopParams>("shopParams");
  type.Field<&ParametersBlueprintManager::sectionParams>("sectionParams");
  type.Field<&ParametersBlueprintManager::cageParams>("cageParams");
}
DESCRIBE(WorldParameterPicker) {}

std::shared_ptr<AParameter> AParameterPicker::Parameter() const {
  const ParameterPack* pack = Pack();
  return pack ? (*pack)[paramName] : nullptr;
}

ParametersBlueprintManager* ParametersBlueprintManager::Instance() {
  return engine::Content::Current().Get<ParametersBlueprintManager>("ParametersBlueprintManager");
}

ParametersBlueprint* WorldParameterPicker::Blueprint() const {
  const auto* manager = ParametersBlueprintManager::Instance();
  return manager ? manager->worldParams.Get() : nullptr;
}
ParameterPack* WorldParameterPicker::Pack() const {
  const Universe* universe = Universe::Active();
  const World* world = universe ? universe->CurrentWorld() : nullptr;
  return world ? world->Parameters().get() : nullptr;
}

}  // namespace ElbrinExtra::Idle
