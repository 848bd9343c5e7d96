/*
 * Resolves keys for the setters below an object from a stack of its own. The stack is built anew
 * for each lookup: the extra configurations from last to first, then the main one, then what the
 * VariantManager adds if that is wanted. SetConfig changes only the data, while Wear also makes
 * the setters apply it.
 */
#include "app/assets/VariantOverrider.h"

#include "app/assets/VariantManager.h"
#include "app/assets/VariantSetter.h"
#include "engine/reflect/Describe.h"

namespace Varnook::Variant {

DESCRIBE(VariantOverrider) {
  type.Field<&VariantOverrider::includeDefault>("includeDefault");
  type.Field<&VariantOverrider::includeCurrent>("includeCurrent");
  type.Field<&VariantOverrider::config>("config");
  type.Field<&VariantOverrider::extraConfigs>("extraConfigs");
  type.Method<&VariantOverrider::Wear>("Wear");
  type.Method<&VariantOverrider::TriggerChildSetters>("TriggerChildSetters");
}

void VariantOverrider::SetConfig(VariantConfig* cfg) {
  config = cfg;
  extraConfigs.clear();
}
void VariantOverrider::Wear(VariantConfig* cfg) {
  SetConfig(cfg);
  TriggerChildSetters();
}

std::vector<VariantConfig*> VariantOverrider::GetStack_TopDown() const {
  std::vector<VariantConfig*> stack;
  for (auto extra = extraConfigs.rbegin(); extra != extraConfigs.rend(); ++extra)
    stack.push_back(extra->Get());
  stack.push_back(config.Get());
  if (const VariantManager* manager = VariantManager::Instance()) {
    // The current stack already ends with the default, so includeDefault matters only without
    // includeCurrent.
    if (includeCurrent) {
      const auto current = manager->GetConfigStack_TopDown();
      stack.insert(stack.end(), current.begin(), current.end());
    } else if (includeDefault) {
      stack.push_back(manager->defaultVariant.Get());
    }
  }
  // Clears out unset references in one go, since GetEntry follows each pointer without a test.
  std::erase(stack, nullptr);
  return stack;
}

const VariantEntry* VariantOverrider::GetEntry(std::string_view key, Overriders overriders) {
  for (const auto& overrider : overriders) {
    if (!overrider) continue;
    // The whole stack of one overrider is asked before the next overrider. One that includes the
    // default therefore answers from it even if a later overrider has the key in its own
    // configuration.
    for (const VariantConfig* config : overrider->GetStack_TopDown()) {
      if (const VariantEntry* entry = config->FindEntry(key)) return entry;
    }
  }
  return nullptr;
}

engine::Value VariantOverrider::Get(std::string_view key, Overriders overriders) {
  const VariantEntry* entry = GetEntry(key, overriders);
  return entry ? entry->GetValue() : engine::Value();
}

// Setters keep the overriders they found, so they must search again when this one wakes after
// them.
void VariantOverrider::RefreshChildSetters() {
  for (auto* setter : Owner().GetAllInChildren<VariantSetter>(true)) setter->RefreshParentOverriders();
}

void VariantOverrider::TriggerChildSetters() {
  for (auto* setter : Owner().GetAllInChildren<VariantSetter>(true)) setter->Set();
}

}  // namespace Varnook::Variant
