#include "model/idle/ParameterUtils.h"

#include "model/idle/IParameter.h"
#include "utility/runtime/Logger.h"
#include "utility/runtime/ReflectionUtils.h"

namespace Corvane::Idle {

std::vector<std::string> ParameterUtils::AttributedPropertyNames(const engine::Type& type) {
  std::vector<std::string> names;
  for (const auto& [property, mark] : ReflectionUtils::GetInstanceAttributedProperties<InnerParameter>(type))
    names.emplace_back(property->name);
  return names;
}

IParameter* ParameterUtils::GetAttributedProperty(const engine::Object& target, std::string_view name) {
  const engine::Accessor property = engine::See(target).type->Find(name);
  if (property && property->Get<InnerParameter>())
    return dynamic_cast<IParameter*>(property.Get(&target).AsObject());
  Logger::Error("ParameterUtils", "Cannot find property {0} in {1}", name, engine::TypeName(typeid(target)));
  return nullptr;
}

}  // namespace Corvane::Idle
