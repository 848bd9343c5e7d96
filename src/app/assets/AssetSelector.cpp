/*
 * Looks its id up in the AssetManager and keeps the entry, but asks again after a search that
 * found nothing.
 */
#include "app/assets/AssetSelector.h"

#include "app/assets/AssetManager.h"
#include "engine/reflect/Describe.h"

namespace Zumo::AssetManager {

DESCRIBE(AssetSelector) {
  type.Field<&AssetSelector::id>("id");
  type.StandsFor<std::string>();
}

AssetEntry* AssetSelector::Entry() const {
  if (!entry_ && IsValid()) entry_ = AssetManager::Instance().Find(id);
  return entry_.Get();
}

}  // namespace Zumo::AssetManager
