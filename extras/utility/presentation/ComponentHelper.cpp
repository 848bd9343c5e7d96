#include "utility/presentation/ComponentHelper.h"

#include <stdexcept>

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "utility/presentation/InspectorAttributes.h"

namespace ElbrinExtra {

DESCRIBE(ComponentHelper::Sub) {
  type.Field<&Sub::includeInactive>("includeInactive");
  type.Field<&Sub::typeName>("typeName")
      .With<InheritedTypeStringAttribute>(engine::TypeOf<engine::Component>());
  type.Field<&Sub::children>("children");
}

DESCRIBE(ComponentHelper) { type.Field<&ComponentHelper::subs>("subs"); }

void ComponentHelper::Find() {
  for (Sub& sub : subs) Find(sub);
}

void ComponentHelper::Find(Sub& sub) {
  if (sub.typeName.empty()) return;
  std::string why;
  const engine::Type* type = engine::Type::Named(sub.typeName, &why);
  if (!type) throw std::runtime_error(why);
  sub.children.clear();
  for (engine::Component* component : Owner().GetAllInChildren<engine::Component>(sub.includeInactive)) {
    if (const engine::Type* seen = component->SeenAs().type; seen && seen->Is(*type))
      sub.children.push_back(component);
  }
}

}  // namespace ElbrinExtra
