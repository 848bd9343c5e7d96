/*
 * Keeps the stack of active configurations and resolves keys against it. The default lies at the
 * bottom and overridings_ above it, so a lookup walks the stack in reverse and takes the first
 * hit. SetOverride alone changes overridings_, and it then raises the events that make others look
 * again.
 */
#include "app/assets/VariantManager.h"

#include <algorithm>

#include "engine/content/Content.h"
#include "engine/object/Log.h"
#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"

namespace Varnook::Variant {

DESCRIBE(VariantManager) { type.Field<&VariantManager::defaultVariant>("defaultVariant"); }

VariantManager* VariantManager::Instance() {
  auto& current = engine::Static<engine::Ref<VariantManager>>();
  // While the content has no manager, `current` stays empty and each call asks again.
  if (!current) current = engine::Content::Current().Get<VariantManager>("VariantManager");
  return current.Get();
}

engine::Event<>& VariantManager::OnVariantChanged_Static() {
  // engine::Static is asked by type alone, so a type of its own keeps this event apart from other
  // static events.
  struct Changed {
    engine::Event<> event;
  };
  return engine::Static<Changed>().event;
}

engine::Value VariantManager::Get(std::string_view key) {
  const VariantEntry* entry = Instance() ? Instance()->GetEntry(key) : nullptr;
  return entry ? entry->GetValue() : engine::Value();
}

std::vector<VariantConfig*> VariantManager::GetConfigStack_BottomUp() const {
  std::vector<VariantConfig*> stack;
  if (defaultVariant) stack.push_back(defaultVariant.Get());
  for (const auto& config : overridings_) {
    // Empty references are left out, so callers may follow every pointer in the stack.
    if (config) stack.push_back(config.Get());
  }
  return stack;
}

std::vector<VariantConfig*> VariantManager::GetConfigStack_TopDown() const {
  auto stack = GetConfigStack_BottomUp();
  std::reverse(stack.begin(), stack.end());
  return stack;
}

std::vector<const VariantEntry*> VariantManager::GetEntries(std::string_view key) const {
  std::vector<const VariantEntry*> entries;
  for (const VariantConfig* config : GetConfigStack_TopDown()) {
    if (const VariantEntry* entry = config->FindEntry(key)) entries.push_back(entry);
  }
  return entries;
}

const VariantEntry* VariantManager::GetEntry(std::string_view key) const {
  const auto entries = GetEntries(key);
  return entries.empty() ? nullptr : entries.front();
}

void VariantManager::SetOverride(VariantConfig* va, bool ov, bool bringToTop) {
  engine::LogDetail(
      engine::Format("VariantManager: Setting variant {0} - {1} (top {2})", va, ov, bringToTop));
  const auto place = std::find(overridings_.begin(), overridings_.end(), engine::Ref(va));
  const bool stays = place != overridings_.end() && ov && !bringToTop;
  // Erasing before adding keeps each configuration in the list once. From A, B, switching A on
  // with bringToTop gives B, A; without it the order stays; switching A off leaves B. The events
  // below come in every case, even when nothing moved.
  if (!stays) {
    if (place != overridings_.end()) overridings_.erase(place);
    if (ov) overridings_.push_back(va);
  }
  OnVariantChanged();
  OnVariantChanged_Static()();
}

}  // namespace Varnook::Variant
