#include "app/world/FactoryBasedVariant.h"

#include <algorithm>

#include "app/world/World.h"
#include "engine/content/Instantiate.h"
#include "engine/reflect/Describe.h"

namespace ObjectExtensions = ElbrinExtra::ObjectExtensions;

DESCRIBE(FactoryBasedVariant::VariantConfig) {
  type.Field<&VariantConfig::original>("template");
  type.Field<&VariantConfig::templateSelector>("templateSelector");
  type.Field<&VariantConfig::factoryIndex>("factoryIndex");
}
DESCRIBE(FactoryBasedVariant) {
  type.Field<&FactoryBasedVariant::variants>("variants");
  type.Field<&FactoryBasedVariant::clearAllBeforeSpawn>("clearAllBeforeSpawn");
}

const engine::SceneObject* FactoryBasedVariant::VariantConfig::GetTemplate() const {
  return AssetSelector::UseValue(templateSelector, original.Get());
}

void FactoryBasedVariant::ResetVariant() { SetVariant(WorldData() ? WorldData()->PrestigeIndex() : 0); }

void FactoryBasedVariant::SetVariant(std::int32_t i) {
  if (clearAllBeforeSpawn) ObjectExtensions::ClearChildren(Owner(), true);
  const VariantConfig* best = nullptr;
  for (const VariantConfig& one : variants) {
    const bool fits = one.factoryIndex <= std::max(i, 0);
    if (fits && (!best || one.factoryIndex >= best->factoryIndex)) best = &one;
  }
  const engine::SceneObject* original = best ? best->GetTemplate() : nullptr;
  if (original) ObjectExtensions::ResetToIdentity(*engine::Instantiate(*original, &Owner()), false);
}
