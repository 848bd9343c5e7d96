/*
 * Finds the entry for a key, through a map while that is filled and otherwise by walking the list.
 * QuickActivate changes the manager's stack and the map together.
 */
#include "app/assets/VariantConfig.h"

#include <algorithm>

#include "app/assets/VariantManager.h"
#include "engine/reflect/Describe.h"

namespace Varnook::Variant {

DESCRIBE(VariantEntry) {
  type.Field<&VariantEntry::key>("key");
  type.Field<&VariantEntry::value>("value");
}
DESCRIBE(VariantConfig) { type.Field<&VariantConfig::entries>("entries"); }

const VariantEntry* VariantConfig::FindEntry(std::string_view key) const {
  if (const auto cached = cachedEntries_.find(key); cached != cachedEntries_.end()) return cached->second;
  const auto found = std::find_if(entries.begin(), entries.end(),
                                  [key](const VariantEntry& entry) { return entry.key == key; });
  return found == entries.end() ? nullptr : &*found;
}

void VariantConfig::QuickActivate(bool on) {
  VariantManager* manager = VariantManager::Instance();
  if (!manager) return;
  manager->SetOverride(this, on, true);
  on ? Cache() : Uncache();
}

void VariantConfig::Cache() {
  // The map holds views of the keys and pointers into `entries`. After any change to that vector
  // it must be built again or cleared before the next FindEntry.
  cachedEntries_.clear();
  for (const VariantEntry& entry : entries) cachedEntries_[entry.key] = &entry;
}

}  // namespace Varnook::Variant
